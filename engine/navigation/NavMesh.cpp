/*
 * Builds walkable meshes from colliders and answers queries for near points and paths on them. A
 * query comes in world space, has the mesh or its links made if they are lacking, runs in the
 * surface's own space and is turned back into the world. Enabled surfaces sit in one shared list,
 * from which the global queries pick one and through which links announce their changes.
 */
#include "engine/navigation/NavMesh.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Singleton.h"
#include "engine/draw/Mesh.h"
#include "engine/navigation/WalkableMesh.h"
#include "engine/physics/Colliders.h"
#include "engine/physics/Physics.h"

namespace engine {

COMPONENT(NavMeshSurface)
COMPONENT(NavMeshModifier)
COMPONENT(NavMeshLink)

namespace {

constexpr float kLaneWidth = 0.5f; // a wide link is a row of lanes
constexpr int kMostLanes = 33;

struct Surfaces {
    std::vector<NavMeshSurface*> m_active;
};

// A mesh collider gives its own triangles; another shape is approximated by triangles and also
// added as a solid with an exact test for points inside.
void AddTriangles(WalkableMesh::Source& source, const Collider& collider, const glm::mat4& toSurface)
{
    const NavMeshModifier* modifier = collider.Object().GetAbove<NavMeshModifier>();
    const auto add = [&](const MeshCollider::Triangle& triangle) {
        for (const Vec3& corner : triangle)
            source.m_corners.emplace_back(toSurface * Vec4(corner, 1));
        source.m_areas.push_back(modifier ? modifier->m_area : 0);
    };
    if (const auto* mesh = dynamic_cast<const MeshCollider*>(&collider)) {
        const Bounds bounds = mesh->WorldBounds();
        return mesh->VisitNear({bounds.m_min - 1.0f, bounds.m_max + 1.0f}, add);
    }

    const RoundedBox volume = collider.Volume();
    const Shared<const Mesh> shape = Mesh::Shape(volume.m_radius > 0 ? MeshShape::Sphere : MeshShape::Box);
    const auto corner = [&](std::size_t index) {
        const Vec3 unit = shape->Vertices()[shape->Indices()[index]].m_position * 2.0f;
        // Each vertex goes to the box corner on its side and then out by the radius. A half of (0,
        // 1, 0) with radius 0.5 pulls the sphere's halves apart into a capsule; radius 0 leaves
        // the plain box.
        return volume.m_center + volume.m_rotation * (glm::sign(unit) * volume.m_half + unit * volume.m_radius);
    };
    for (std::size_t i = 0; i + 2 < shape->Indices().size(); i += 3)
        add({corner(i), corner(i + 1), corner(i + 2)});
    // The test gets points in the surface's space, while the volume is in the world. Both are
    // captured by value, as the lambda outlives this call.
    source.m_solids.push_back(
        {collider.WorldBounds().Transformed(toSurface), [volume, toWorld = glm::inverse(toSurface)](const Vec3& point) {
             return volume.Contains(Vec3(toWorld * Vec4(point, 1)));
         }});
}

std::vector<WalkableMesh::Link> LanesBelow(const SceneObject& surface)
{
    std::vector<WalkableMesh::Link> lanes;
    for (const NavMeshLink* link : surface.AllBelow<NavMeshLink>()) {
        const Vec3 start = surface.ToLocal(link->Object().ToWorld(link->m_startPoint));
        const Vec3 end = surface.ToLocal(link->Object().ToWorld(link->m_endPoint));
        if (!link->IsEnabled() || !std::isfinite(glm::distance(start, end)))
            continue;
        const Vec3 side = glm::cross(Vec3(0, 1, 0), end - start);
        // A vertical link has no side to spread to, so it becomes a single lane, and the zero
        // vector is never normalized.
        const float width = glm::length(side) > 0 && link->m_width > 0 ? link->m_width : 0;
        const int count = static_cast<int>(std::min(width / kLaneWidth + 1, static_cast<float>(kMostLanes)));
        for (int i = 0; i < count; ++i) {
            // Lanes sit in the middle of equal strips. Width 2 gives 2 / 0.5 + 1 = 5 lanes,
            // shifted by -0.8, -0.4, 0, 0.4 and 0.8.
            const float part = (static_cast<float>(i) + 0.5f) / static_cast<float>(count) - 0.5f;
            const Vec3 shift = count > 1 ? glm::normalize(side) * width * part : Vec3(0);
            lanes.push_back({start + shift, end + shift, link->m_area, link->m_isBidirectional});
        }
    }
    return lanes;
}

} // namespace

// Defined here, where WalkableMesh is a complete type, as the unique_ptr to it needs that for
// deletion.
NavMeshSurface::NavMeshSurface() = default;
NavMeshSurface::~NavMeshSurface() = default;

void NavMeshSurface::OnEnable() { Single<Surfaces>().m_active.push_back(this); }
void NavMeshSurface::Start() { Built(); }

void NavMeshSurface::OnDisable()
{
    std::erase(Single<Surfaces>().m_active, this);
    if (!IsEnabled()) // a stage that is only hidden keeps its mesh
        m_mesh.reset();
}

// Mesh and links are made separately, so a changed link costs no new mesh. The reference holds
// until the component is switched off.
WalkableMesh& NavMeshSurface::Built()
{
    if (!m_mesh) {
        WalkableMesh::Source source;
        const glm::mat4 toSurface = glm::inverse(Object().WorldMatrix());
        // The mask keeps the shift below 32 bits. With 0xB00000, layer 20 leaves 0xB, whose lowest
        // bit is set, and layer 22 leaves 2, whose lowest bit is not.
        for (const Collider* collider : Object().AllBelow<Collider>())
            if (collider->IsEnabled() && !collider->m_isTrigger && (m_layers >> (collider->Object().Layer() & 31) & 1) != 0)
                AddTriangles(source, *collider, toSurface);
        m_mesh = std::make_unique<WalkableMesh>(source, *this);
        m_hasLinks = false;
        if (m_mesh->IsEmpty())
            Log::Warning("'{0}' has no walkable ground", Object().Path());
    }
    if (!std::exchange(m_hasLinks, true))
        m_mesh->SetLinks(LanesBelow(Object()));
    return *m_mesh;
}

/// The mesh knows heights only to a cell, so the colliders are asked for the exact one.
Vec3 NavMeshSurface::OnGround(const Vec3& point) const
{
    const Vec3 up(0, 1, 0);
    // Starts one step height above the point and ends one below: with 0.35, ground up to 0.35 off
    // is found. Otherwise the point stays as it was.
    const std::optional<RaycastHit> hit = Physics::Raycast({point + up * m_stepHeight, -up}, 2 * m_stepHeight, m_layers);
    return hit && !hit->m_collider->m_isTrigger ? hit->m_point : point;
}

std::optional<Vec3> NavMeshSurface::Nearest(const Vec3& point, float reach, u32 areas)
{
    const std::optional<Vec3> nearest = Built().Nearest(Object().ToLocal(point), reach, areas);
    return nearest ? std::optional(OnGround(Object().ToWorld(*nearest))) : std::nullopt;
}

NavMeshPath NavMeshSurface::FindPath(const Vec3& from, const Vec3& to, float reach, u32 areas)
{
    NavMeshPath path = Built().FindPath(Object().ToLocal(from), Object().ToLocal(to), reach, areas);
    for (Vec3& corner : path.m_corners)
        corner = Object().ToWorld(corner);
    // Just the end is put on the exact ground; the other corners keep the mesh's height. An
    // invalid path may have no corner to take.
    if (path)
        path.m_corners.back() = OnGround(path.m_corners.back());
    return path;
}

void NavMeshLink::SetArea(int area)
{
    m_area = area;
    UpdateLink();
}

// Marks the lanes as outdated and no more; the next query collects them, so many changes in a row
// cost one pass.
void NavMeshLink::UpdateLink()
{
    // A link that is being destroyed has left its stage already, so the surface cannot be found from here.
    std::ranges::for_each(Single<Surfaces>().m_active, &NavMeshSurface::InvalidateLinks);
}

NavMeshSurface* NavMesh::SurfaceAt(const Vec3& point, float reach, u32 areas)
{
    NavMeshSurface* best = nullptr;
    float least = INFINITY;
    // Asking a surface may build its mesh. Of two equally near ones the one enabled first wins.
    for (NavMeshSurface* surface : Single<Surfaces>().m_active)
        if (const std::optional<Vec3> nearest = surface->Nearest(point, reach, areas);
            nearest && glm::distance(*nearest, point) < least) {
            least = glm::distance(*nearest, point);
            best = surface;
        }
    return best;
}

NavMeshPath NavMesh::FindPath(const Vec3& from, const Vec3& to, u32 areas)
{
    const std::vector<NavMeshSurface*>& active = Single<Surfaces>().m_active;
    // A lone surface is taken without a search. Among several the start decides, not the goal;
    // with none the path is Invalid by default.
    NavMeshSurface* surface = active.size() == 1 ? active.front() : SurfaceAt(from, kReach, areas);
    return surface ? surface->FindPath(from, to, kReach, areas) : NavMeshPath();
}

} // namespace engine
