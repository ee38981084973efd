#pragma once
#include <functional>

#include "engine/navigation/NavMesh.h"
#include "engine/scene/Collider.h"

namespace engine {

/// The polygons that Recast makes of some triangles, and Detour's search over them. All points are in one space.
class WalkableMesh {
public:
    /// No ground remains inside a solid.
    struct Solid {
        Bounds m_bounds;
        std::function<bool(const Vec3&)> m_contains;
    };
    struct Source {
        std::vector<Vec3> m_corners; // three for each triangle
        std::vector<int> m_areas; // one for each triangle
        std::vector<Solid> m_solids;
    };
    struct Link {
        Vec3 m_start, m_end;
        int m_area;
        bool m_isBidirectional;
    };

    WalkableMesh(const Source& source, const NavMeshSurface& settings);
    ~WalkableMesh();

    bool IsEmpty() const;
    void SetLinks(const std::vector<Link>& links); // queries find nothing before the first call

    std::optional<Vec3> Nearest(const Vec3& point, float reach, u32 areas) const;
    NavMeshPath FindPath(const Vec3& from, const Vec3& to, float reach, u32 areas) const;

private:
    struct Data;
    std::unique_ptr<Data> m_data;
};

} // namespace engine
