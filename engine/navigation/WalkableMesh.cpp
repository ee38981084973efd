/*
 * Turns triangles into a polygon mesh with Recast and answers searches for near points and paths
 * on it with Detour. The constructor runs Build once, and its polygons are kept, so that SetLinks
 * can be called again with other links without repeating the costly part. SetLinks packs polygons
 * and links into one Detour tile and makes the query object over it. Nearest and FindPath both
 * begin with Locate, which finds nothing while there is no query. An area travels through the
 * whole chain as one bit of a polygon's flags, against which the caller's mask is tested.
 */
#include "engine/navigation/WalkableMesh.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

namespace engine {

namespace {

constexpr float kCellHeight = 0.05f;
constexpr float kMostCellsAcross = 1500; // a larger stage gets coarser cells
constexpr int kLastArea = 15; // Detour's flags have 16 bits
// The last two are the sizes of the fixed arrays in FindPath. A path that fills the corner array
// counts as partial, because it may have been cut off.
constexpr int kSearchNodes = 4096, kLongestCorridor = 1024, kMostCorners = 256;

template <class T, void (*Free)(T*)>
struct Freeing {
    // The function that frees is part of the type, so a Held pointer stores no deleter, and what
    // Recast or Detour allocated goes back through its own function.
    void operator()(T* made) const { Free(made); }
};
template <class T, void (*Free)(T*)>
using Held = std::unique_ptr<T, Freeing<T, Free>>;

int CheckedArea(int area) { return std::clamp(area, 0, kLastArea); }

/// Recast's area 0 means "not walkable", so ours are stored one higher.
u8 RecastArea(int area) { return area == kNotWalkableArea ? RC_NULL_AREA : static_cast<u8>(CheckedArea(area) + 1); }

// Rounds up, so that an agent is not taken for smaller than it is: 0.52 in cells of 0.05 gives 11.
// The clamp comes before the cast, which could not hold a huge value.
int Cells(float length, float cell) { return static_cast<int>(std::clamp(std::ceil(length / cell), 0.0f, 255.0f)); }

// Takes away the floor inside solids. It tests a point one step height above the floor, so a solid
// low enough to step over leaves the floor beneath it walkable.
void ClearSolids(rcCompactHeightfield& field, const std::vector<WalkableMesh::Solid>& solids, float stepHeight)
{
    const Vec3 origin(field.bmin[0], field.bmin[1], field.bmin[2]);
    for (const WalkableMesh::Solid& solid : solids) {
        // Only x and z of these are used. A solid may reach beyond the field, so the loops cut the
        // range to the columns that exist.
        const glm::ivec3 first((solid.m_bounds.m_min - origin) / field.cs), last((solid.m_bounds.m_max - origin) / field.cs);
        for (int z = std::max(first.z, 0); z <= std::min(last.z, field.height - 1); ++z)
            for (int x = std::max(first.x, 0); x <= std::min(last.x, field.width - 1); ++x) {
                const rcCompactCell& cell = field.cells[x + z * field.width];
                // The floors of one column lie next to each other in the span array, beginning at
                // cell.index.
                for (u32 i = cell.index; i < static_cast<u32>(cell.index + cell.count); ++i) {
                    // The middle of the cell, raised by the step height. With cells of 0.1 by
                    // 0.05, column 3, span height 10 and a step of 0.4, it lies 0.35 along x and
                    // 0.9 above the origin.
                    const Vec3 knee = origin +
                                      Vec3(static_cast<float>(x) + 0.5f, field.spans[i].y, static_cast<float>(z) + 0.5f) *
                                          Vec3(field.cs, field.ch, field.cs) +
                                      Vec3(0, stepHeight, 0);
                    // The bounds are the cheap test and spare most calls of the solid's own
                    // function.
                    if (solid.m_bounds.Contains(knee) && solid.m_contains(knee))
                        field.areas[i] = RC_NULL_AREA;
                }
            }
    }
}

dtQueryFilter FilterOf(u32 areas)
{
    dtQueryFilter filter;
    // A polygon passes when its bit is in the mask. Bits above the 16th are cut off, and a mask of
    // 0 lets nothing pass.
    filter.setIncludeFlags(static_cast<u16>(areas));
    return filter;
}

} // namespace

struct WalkableMesh::Data {
    bool Build(const Source& source, const NavMeshSurface& settings);
    dtPolyRef Locate(const Vec3& point, float reach, const dtQueryFilter& filter, Vec3& nearest) const;

    Held<rcPolyMesh, rcFreePolyMesh> m_polygons{rcAllocPolyMesh()};
    Held<rcPolyMeshDetail, rcFreePolyMeshDetail> m_detail{rcAllocPolyMeshDetail()};
    Held<dtNavMesh, dtFreeNavMesh> m_mesh;
    // Declared after the mesh that it points to, so it is destroyed before it.
    Held<dtNavMeshQuery, dtFreeNavMeshQuery> m_query;
    float m_agentHeight = 0, m_agentRadius = 0;
    bool m_isBuilt = false;
};

// Runs Recast's stages from triangles to voxels, floors, regions, contours and polygons, and fills
// m_polygons and m_detail. False at any stage leaves the whole mesh counting as empty.
bool WalkableMesh::Data::Build(const Source& source, const NavMeshSurface& settings)
{
    Vec3 min(INFINITY), max(-INFINITY);
    for (const Vec3& corner : source.m_corners) {
        // Written as a negation so that a corner with NaN fails as well.
        if (!(glm::length(corner) < 1e5f))
            return false;
        min = glm::min(min, corner);
        max = glm::max(max, corner);
    }
    // One sum checks three settings, since a NaN or an infinity in one of them carries through.
    // The test for no corners also protects the call of front() below.
    if (source.m_corners.empty() || !std::isfinite(settings.m_agentHeight + settings.m_agentRadius + settings.m_stepHeight))
        return false;
    // Flat ground would otherwise give a field without height.
    min.y -= 1;
    max.y += 1;
    // The coarsest of the three wins: a stage 3000 across gets cells of 2, whatever the setting
    // says.
    const float cell = std::max({0.02f, settings.m_cellSize, std::max(max.x - min.x, max.z - min.z) / kMostCellsAcross});
    // Span heights have few bits in Recast, so a very tall stage gets thicker layers instead of
    // being cut off at the top.
    const float cellHeight = std::max(kCellHeight, (max.y - min.y) / static_cast<float>(RC_SPAN_MAX_HEIGHT));
    const int height = std::max(Cells(settings.m_agentHeight, cellHeight), 3), climb = Cells(settings.m_stepHeight, cellHeight);
    int columns = 0, rows = 0;
    rcCalcGridSize(&min.x, &max.x, cell, &columns, &rows);

    const int triangles = static_cast<int>(source.m_areas.size());
    // The triangles share no corners, but Recast wants indices, so these simply count up.
    std::vector<int> indices(source.m_corners.size());
    std::iota(indices.begin(), indices.end(), 0);
    std::vector<u8> areas(source.m_areas.size());
    std::ranges::transform(source.m_areas, areas.begin(), RecastArea);
    const float* corners = &source.m_corners.front().x;
    rcContext context(false);
    // Triangles that are too steep lose their area but are still rasterized below, so they go on
    // blocking the way.
    rcClearUnwalkableTriangles(&context, settings.m_maxSlope, corners, triangles * 3, indices.data(), triangles, areas.data());

    const Held<rcHeightfield, rcFreeHeightField> voxels(rcAllocHeightfield());
    if (columns < 1 || rows < 1 || !rcCreateHeightfield(&context, *voxels, columns, rows, &min.x, &max.x, cell, cellHeight) ||
        !rcRasterizeTriangles(&context, corners, areas.data(), triangles, *voxels, 1))
        return false;
    // This filter makes low obstacles walkable again and must run first: after the ledge filter it
    // could undo what that one has removed.
    rcFilterLowHangingWalkableObstacles(&context, climb, *voxels);
    rcFilterLedgeSpans(&context, height, climb, *voxels);
    rcFilterWalkableLowHeightSpans(&context, height, *voxels);

    const Held<rcCompactHeightfield, rcFreeCompactHeightfield> floors(rcAllocCompactHeightfield());
    if (!rcBuildCompactHeightfield(&context, height, climb, *voxels, *floors))
        return false;
    // This comes before the erosion, which thus keeps the agent's radius away from solids as well
    // as from edges.
    ClearSolids(*floors, source.m_solids, settings.m_stepHeight);

    constexpr int kSmallestIsland = 64, kMergedRegion = 400; // in cells
    constexpr float kEdgeError = 1.3f; // in cells
    const Held<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    // Each stage reads what the earlier ones left behind, so the order is fixed, and the first
    // failure skips the rest.
    if (!rcErodeWalkableArea(&context, Cells(settings.m_agentRadius, cell), *floors) ||
        !rcBuildDistanceField(&context, *floors) || !rcBuildRegions(&context, *floors, 0, kSmallestIsland, kMergedRegion) ||
        !rcBuildContours(&context, *floors, kEdgeError, Cells(8, cell), *contours) || contours->nconts == 0 ||
        !rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *m_polygons) ||
        !rcBuildPolyMeshDetail(&context, *m_polygons, *floors, cell * 8, cellHeight * 2, *m_detail))
        return false;
    // Areas were stored one higher, so one is taken off before the shift: area 3 is stored as 4
    // and becomes the flag 8, which is bit 3 of the caller's mask.
    for (int i = 0; i < m_polygons->npolys; ++i)
        m_polygons->flags[i] = static_cast<u16>(1u << CheckedArea(m_polygons->areas[i] - 1));
    m_agentHeight = settings.m_agentHeight;
    m_agentRadius = settings.m_agentRadius;
    return m_polygons->npolys > 0;
}

WalkableMesh::WalkableMesh(const Source& source, const NavMeshSurface& settings) : m_data(std::make_unique<Data>())
{
    m_data->m_isBuilt = m_data->Build(source, settings);
}

WalkableMesh::~WalkableMesh() = default;

bool WalkableMesh::IsEmpty() const { return !m_data->m_isBuilt; }

void WalkableMesh::SetLinks(const std::vector<Link>& links)
{
    // The query goes first because it points into the mesh that is replaced below. If a later step
    // fails, searches find nothing rather than use old links.
    m_data->m_query.reset();
    if (IsEmpty())
        return;
    std::vector<Vec3> ends;
    std::vector<u16> flags;
    std::vector<u8> directions;
    for (const Link& link : links) {
        // Detour reads the ends as plain floats, six for each link, so start and end must lie next
        // to each other.
        ends.insert(ends.end(), {link.m_start, link.m_end});
        flags.push_back(static_cast<u16>(1u << CheckedArea(link.m_area)));
        directions.push_back(link.m_isBidirectional ? DT_OFFMESH_CON_BIDIR : 0);
    }
    const std::vector<float> radii(links.size(), NavMesh::kReach);
    const std::vector<u8> areas(links.size(), 0);

    const rcPolyMesh& polygons = *m_data->m_polygons;
    const rcPolyMeshDetail& detail = *m_data->m_detail;
    dtNavMeshCreateParams params{};
    params.verts = polygons.verts;
    params.vertCount = polygons.nverts;
    params.polys = polygons.polys;
    params.polyAreas = polygons.areas;
    params.polyFlags = polygons.flags;
    params.polyCount = polygons.npolys;
    params.nvp = polygons.nvp;
    params.detailMeshes = detail.meshes;
    params.detailVerts = detail.verts;
    params.detailVertsCount = detail.nverts;
    params.detailTris = detail.tris;
    params.detailTriCount = detail.ntris;
    // front() must not be called on an empty vector.
    params.offMeshConVerts = links.empty() ? nullptr : &ends.front().x;
    params.offMeshConRad = radii.data();
    params.offMeshConFlags = flags.data();
    params.offMeshConAreas = areas.data();
    params.offMeshConDir = directions.data();
    params.offMeshConCount = static_cast<int>(links.size());
    params.walkableHeight = m_data->m_agentHeight;
    params.walkableRadius = m_data->m_agentRadius;
    params.walkableClimb = NavMesh::kReach; // Detour uses it as the height within which a link's end finds the mesh
    std::copy_n(polygons.bmin, 3, params.bmin);
    std::copy_n(polygons.bmax, 3, params.bmax);
    params.cs = polygons.cs;
    params.ch = polygons.ch;
    params.buildBvTree = true;

    u8* bytes = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &bytes, &size))
        return;
    m_data->m_mesh.reset(dtAllocNavMesh());
    // Once this succeeds, the mesh owns the bytes and frees them with its tile. After a failure
    // they still belong to this method.
    if (dtStatusFailed(m_data->m_mesh->init(bytes, size, DT_TILE_FREE_DATA)))
        return dtFree(bytes);
    m_data->m_query.reset(dtAllocNavMeshQuery());
    if (dtStatusFailed(m_data->m_query->init(m_data->m_mesh.get(), kSearchNodes)))
        m_data->m_query.reset();
}

/// Gives 0 when no polygon lies within the reach.
dtPolyRef WalkableMesh::Data::Locate(const Vec3& point, float reach, const dtQueryFilter& filter, Vec3& nearest) const
{
    if (!m_query || !std::isfinite(glm::length(point)))
        return 0;
    // The box reaches twice as far up and down as sideways: a reach of 2 looks 4 above and 4
    // below.
    const Vec3 extent(reach, 2 * reach, reach);
    dtPolyRef polygon = 0;
    m_query->findNearestPoly(&point.x, &extent.x, &filter, &polygon, &nearest.x);
    // Detour chooses among polygons whose bounding boxes overlap the search box, so the nearest
    // point itself may lie outside and is checked again.
    return polygon != 0 && Bounds::Around(point, extent).Contains(nearest) ? polygon : 0;
}

std::optional<Vec3> WalkableMesh::Nearest(const Vec3& point, float reach, u32 areas) const
{
    Vec3 nearest(0);
    return m_data->Locate(point, reach, FilterOf(areas), nearest) != 0 ? std::optional(nearest) : std::nullopt;
}

// Tries the straight line first, then a corridor of polygons, which it pulls tight into corners.
// When the goal cannot be reached, the path leads to the end of the best corridor and is partial.
NavMeshPath WalkableMesh::FindPath(const Vec3& from, const Vec3& to, float reach, u32 areas) const
{
    const dtQueryFilter filter = FilterOf(areas);
    Vec3 start(0), end(0);
    const dtPolyRef first = m_data->Locate(from, reach, filter, start), last = m_data->Locate(to, reach, filter, end);
    if (first == 0 || last == 0)
        return {};
    const dtNavMeshQuery& query = *m_data->m_query;
    std::array<dtPolyRef, kLongestCorridor> corridor;
    int length = 0;

    // The search measures between the middles of edges and may choose a detour, so the straight line is tried first.
    float blockedAt = 0;
    Vec3 wall;
    query.raycast(first, &start.x, &end.x, &filter, &blockedAt, &wall.x, corridor.data(), &length, kLongestCorridor);
    // The ray pays no heed to height, so it may arrive below or above the goal on another floor.
    // Comparing the last polygon rules that out.
    if (blockedAt >= 1 && length > 0 && corridor[static_cast<std::size_t>(length - 1)] == last)
        return {PathStatus::Complete, {start, end}};

    query.findPath(first, last, &start.x, &end.x, &filter, corridor.data(), &length, kLongestCorridor);
    if (length == 0)
        return {};
    const dtPolyRef reached = corridor[static_cast<std::size_t>(length - 1)];
    // The corridor ends early, so the end moves to the closest point of its last polygon. The copy
    // keeps input and output apart.
    if (const Vec3 goal = end; reached != last)
        query.closestPointOnPoly(reached, &goal.x, &end.x, nullptr);

    std::array<Vec3, kMostCorners> corners;
    std::array<u8, kMostCorners> flags;
    int count = 0;
    query.findStraightPath(&start.x, &end.x, corridor.data(), length, &corners[0].x, flags.data(), nullptr, &count, kMostCorners);
    if (count == 0)
        return {};
    // Whoever stands within reach of a link takes it from there, and does not go to its beginning first.
    if (count > 2 && (flags[1] & DT_STRAIGHTPATH_OFFMESH_CONNECTION) != 0 &&
        glm::distance(corners[0], corners[1]) < NavMesh::kReach) {
        // Corners lose the second entry but flags lose the first, so the link's flag moves to the
        // start. Corners S, A, B, G with a link from A to B become S, B, G, and the flag of A now
        // belongs to S.
        std::shift_left(corners.begin() + 1, corners.begin() + count, 1);
        std::shift_left(flags.begin(), flags.begin() + count, 1);
        --count;
    }
    NavMeshPath path{reached == last && count < kMostCorners ? PathStatus::Complete : PathStatus::Partial,
        {corners.begin(), corners.begin() + count}};
    // Detour does not flag a link that begins where the path does.
    const dtMeshTile* tile = nullptr;
    const dtPoly* second = nullptr;
    // The second polygon of the corridor tells whether the path enters a link at once. If the
    // second corner carries the flag, the link begins there instead.
    if (length > 1 && count > 1 && (flags[1] & DT_STRAIGHTPATH_OFFMESH_CONNECTION) == 0 &&
        dtStatusSucceed(query.getAttachedNavMesh()->getTileAndPolyByRef(corridor[1], &tile, &second)) &&
        second->getType() == DT_POLYTYPE_OFFMESH_CONNECTION)
        flags[0] |= DT_STRAIGHTPATH_OFFMESH_CONNECTION;
    // The last corner is left out, so a link's beginning is always followed by its end, which
    // NavMeshAgent reads at the next index.
    for (std::size_t i = 0; i + 1 < path.m_corners.size(); ++i)
        if ((flags[i] & DT_STRAIGHTPATH_OFFMESH_CONNECTION) != 0)
            path.m_linkStarts.push_back(i);
    return path;
}

} // namespace engine
