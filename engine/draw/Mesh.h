#pragma once
#include <array>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Life.h"

namespace engine {

struct MeshVertex {
    Vec3 m_position{0};
    Vec3 m_normal{0, 1, 0};
    Vec2 m_uv{0}; // 0, 0 is the picture's bottom left corner
    u32 m_color = 0xFFFFFFFF; // bytes in the order red, green, blue, alpha
};

/// A named change of a mesh's form, such as a smile. A weight between two frames mixes them; at 0 nothing changes.
struct BlendShape {
    struct Frame {
        float m_weight = 100;
        std::vector<Vec3> m_positions, m_normals, m_tangents; // what is added: one for each vertex that moves, or none
        std::vector<u32> m_moved; // the vertices that move; empty: all
    };
    std::string m_name;
    std::vector<Frame> m_frames; // by rising weight
};

/// How the vertices of a mesh hang on joints.
struct MeshSkin {
    static constexpr std::size_t kMostJoints = 72; // their matrices fit the uniforms that every device offers

    struct Vertex {
        std::array<u8, 4> m_joints{};
        Vec4 m_weights{1, 0, 0, 0}; // their sum is 1
    };
    struct Joint {
        std::string m_name;
        glm::mat4 m_bindPose{1}; // from the mesh's space into the joint's
        float m_reach = -1; // how far from it its vertices lie; negative when it moves none. Mesh::SetSkin measures it.
    };
    std::vector<Vertex> m_vertices;
    std::vector<Joint> m_joints;
};

/// The indices that one material covers.
struct SubMesh {
    u32 m_first = 0, m_count = 0;
};

ENUM(MeshShape, u8, None, Box, Sphere, Capsule, Cylinder, Plane, Quad, Cone)

/// Triangles in local space; seen from outside, their corners run clockwise.
class Mesh {
public:
    Mesh(std::vector<MeshVertex> vertices, std::vector<u32> indices);
    ~Mesh();
    Mesh(const Mesh&) = delete;

    /// One unit large around the origin, a capsule two high; a cone points up, a plane lies flat and looks up, a quad
    /// stands and faces back along z. Each is made once.
    static Shared<const Mesh> Shape(MeshShape shape);

    const std::vector<MeshVertex>& Vertices() const { return m_vertices; }
    const std::vector<u32>& Indices() const { return m_indices; }
    float Radius() const { return m_radius; } // around the origin: nothing lies further out

    /// Other triangles, in the memory of the last ones. Its blend shapes, sub-meshes and skin go.
    void Set(std::span<const MeshVertex> vertices, std::span<const u32> indices);
    u32 Version() const { return m_version; } // grows with every change
    u32 IndicesVersion() const { return m_indicesVersion; } // grows when more than the vertices changed

    /// Material i covers sub-mesh i. Without sub-meshes each material covers all triangles.
    const std::vector<SubMesh>& SubMeshes() const { return m_subMeshes; }
    void SetSubMeshes(std::vector<SubMesh> subMeshes); // an error when one does not fit

    const MeshSkin* Skin() const { return m_skin.get(); }
    void SetSkin(MeshSkin skin); // an error when it does not fit

    const std::vector<BlendShape>& BlendShapes() const { return m_blendShapes; }
    void AddBlendShape(BlendShape shape); // an error when it does not fit
    /// Its vertices with a weight for each of the first blend shapes. Beyond a shape's last frame that one holds.
    void Blend(std::span<const float> weights, std::vector<MeshVertex>& vertices) const;

    /// Becomes the other mesh without its blend shapes. After that, Reblend changes the vertices alone.
    void Follow(const Mesh& other);
    void Reblend(const Mesh& other, std::span<const float> weights);

    struct Device {
        virtual ~Device() = default;
    };
    mutable std::unique_ptr<Device> m_device; // the renderer's

private:
    std::vector<MeshVertex> m_vertices;
    std::vector<u32> m_indices;
    std::vector<BlendShape> m_blendShapes;
    std::vector<SubMesh> m_subMeshes;
    Shared<const MeshSkin> m_skin;
    float m_radius = 0;
    u32 m_version = 1, m_indicesVersion = 1;
};

} // namespace engine
