#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Life.h"

namespace engine {

struct MeshVertex {
    Vec3 m_position{0};
    Vec3 m_normal{0, 1, 0};
    Vec2 m_uv{0};                                              // 0, 0 is the picture's bottom left corner
};

ENUM(MeshShape, u8, None, Box, Sphere, Capsule, Cylinder, Plane, Quad)

/// Triangles in local space; seen from outside, their corners run clockwise. It does not change once it is made.
class Mesh {
public:
    Mesh(std::vector<MeshVertex> vertices, std::vector<u32> indices);
    ~Mesh();
    Mesh(const Mesh&) = delete;

    /// One unit large around the origin, a capsule two high; a plane lies flat and looks up, a quad stands and faces
    /// back along z. Each is made once.
    static Shared<const Mesh> Shape(MeshShape shape);

    const std::vector<MeshVertex>& Vertices() const { return m_vertices; }
    const std::vector<u32>& Indices() const { return m_indices; }
    float Radius() const { return m_radius; }                  // around the origin: nothing lies further out

    struct Device {
        virtual ~Device() = default;
    };
    mutable std::unique_ptr<Device> m_device;                  // the renderer's

private:
    std::vector<MeshVertex> m_vertices;
    std::vector<u32> m_indices;
    float m_radius = 0;
};

} // namespace engine
