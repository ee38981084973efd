#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

class WalkableMesh;

/// Areas are numbered 0 to 15, and bit n of a mask stands for area n.
inline constexpr u32 kAllAreas = 0xFFFFFFFF;
inline constexpr int kNotWalkableArea = 1;

ENUM(PathStatus, u8, Complete, Partial, Invalid)

struct NavMeshPath {
    PathStatus m_status = PathStatus::Invalid; // a partial one ends as near to the goal as it can
    std::vector<Vec3> m_corners; // with both ends
    std::vector<std::size_t> m_linkStarts; // the corners from which a link leads to the next corner

    explicit operator bool() const { return m_status != PathStatus::Invalid; }
};

/// Makes a walkable mesh of the active colliders below its object, in that object's own space, so the stage may move.
/// The mesh is built at the start or for the first query, and again after the component was switched off and on.
class NavMeshSurface : public Component {
public:
    u32 m_layers = 0xB00000; // of the colliders, one bit each: 20, 21 and 23
    float m_agentRadius = 0.25f;
    float m_agentHeight = 1.6f;
    float m_stepHeight = 0.35f;
    float m_maxSlope = 45; // degrees
    float m_cellSize = 0.125f;
    SETTINGS(m_layers, m_agentRadius, m_agentHeight, m_stepHeight, m_maxSlope, m_cellSize)

    NavMeshSurface();
    ~NavMeshSurface() override;

    // Points are in the world. The reach is how far beside the mesh one may lie; above and below it is twice as far.
    std::optional<Vec3> Nearest(const Vec3& point, float reach, u32 areas = kAllAreas);
    NavMeshPath FindPath(const Vec3& from, const Vec3& to, float reach, u32 areas);

    void InvalidateLinks() { m_hasLinks = false; }

    void OnEnable() override;
    void Start() override;
    void OnDisable() override;

private:
    WalkableMesh& Built();
    Vec3 OnGround(const Vec3& point) const;

    std::unique_ptr<WalkableMesh> m_mesh;
    bool m_hasLinks = false;
};

/// Gives the colliders on its object and below it another area. No mesh is made on kNotWalkableArea.
class NavMeshModifier : public Component {
public:
    int m_area = kNotWalkableArea;
    SETTINGS(m_area)
};

/// Joins two places of the surface above it that no walk joins. Its width runs across the line between its ends.
class NavMeshLink : public Component {
public:
    Vec3 m_startPoint{0, 0, -2.5f}, m_endPoint{0, 0, 2.5f}; // in its object's space
    float m_width = 0;
    int m_area = 0;
    bool m_isBidirectional = true;
    SETTINGS(m_startPoint, m_endPoint, m_width, m_area, m_isBidirectional)

    void SetArea(int area);
    void UpdateLink(); // after it was moved or a member was changed

    void OnEnable() override { UpdateLink(); }
    void OnDisable() override { UpdateLink(); }
};

/// Queries against all active surfaces.
class NavMesh {
public:
    static constexpr float kReach = 1;

    /// Invalid when an end lies off the mesh; so a path from a point to itself tells whether it is on the mesh.
    static NavMeshPath FindPath(const Vec3& from, const Vec3& to, u32 areas = kAllAreas);
    static NavMeshSurface* SurfaceAt(const Vec3& point, float reach = kReach, u32 areas = kAllAreas); // the nearest one, or null
};

} // namespace engine
