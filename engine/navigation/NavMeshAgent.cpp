/*
 * Walks an object along a path of corners that is kept in the surface's own space, so that the
 * path follows a surface that moves. SetDestination searches for a path and hands it to SetPath,
 * which converts the corners and sets the progress back to the first one. Step then raises the
 * speed and lets Advance move m_walked from corner to corner. PlaceAt sets the object on the
 * ground and notes its local position, by which Step later notices that something else has moved
 * it. ResetPath ends the walk.
 */
#include "engine/navigation/NavMeshAgent.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"

namespace engine {

COMPONENT(NavMeshAgent)
COMPONENT(NavMeshObstacle)

namespace {

// FindPath takes one reach for both ends, so the second, wider try is more lenient about the start
// too.
constexpr float kStartReach = 2, kGoalReach = 10;

} // namespace

void NavMeshAgent::OnEnable()
{
    // An empty offset differs from any number, so the first step without a walk calls Settle.
    m_placedOffset.reset();
    Single<Loop>().Join(Phase::Motion, {ActiveLife(), this, &NavMeshAgent::Step});
}

void NavMeshAgent::OnDisable()
{
    ResetPath();
    m_isStopped = false;
}

Vec3 NavMeshAgent::Feet() const { return Object().Position() - Vec3(0, m_baseOffset * Object().Scale().y, 0); }
Vec3 NavMeshAgent::Corner(std::size_t index) const { return m_surface->Object().ToWorld(m_path.m_corners.at(index)); }

bool NavMeshAgent::IsOnNavMesh() const { return IsActive() && NavMesh::SurfaceAt(Feet(), NavMesh::kReach, m_areas); }

bool NavMeshAgent::SetDestination(const Vec3& destination)
{
    // The same goal from an undisturbed place needs no new search. Both comparisons are exact.
    if (HasPath() && m_surface && m_goal == m_surface->Object().ToLocal(destination) && Object().LocalPosition() == m_placed)
        return true;
    NavMeshSurface* surface = IsActive() ? NavMesh::SurfaceAt(Feet(), kStartReach, m_areas) : nullptr;
    NavMeshPath path;
    for (const float reach : {kStartReach, kGoalReach})
        if (surface && !path)
            path = surface->FindPath(Feet(), destination, reach, m_areas);
    if (!SetPath(path))
        return false;
    // This keeps the point asked for, not the one reached, and must follow SetPath, which clears
    // m_goal.
    m_goal = m_surface->Object().ToLocal(destination);
    return true;
}

bool NavMeshAgent::SetPath(const NavMeshPath& path)
{
    m_goal.reset();
    m_surface = IsActive() && !path.m_corners.empty() ? NavMesh::SurfaceAt(path.m_corners.front()) : nullptr;
    if (!m_surface) {
        ResetPath();
        return false;
    }
    m_path = path;
    for (Vec3& corner : m_path.m_corners)
        corner = m_surface->Object().ToLocal(corner);
    m_walked = m_path.m_corners.front();
    m_placed = Object().LocalPosition();
    m_isOnLink = !path.m_linkStarts.empty() && path.m_linkStarts.front() == 0;
    // On a link m_next stays at the link's beginning, and SteeringTarget adds one to give its far
    // end.
    m_next = m_isOnLink || path.m_corners.size() == 1 ? 0 : 1;
    return true;
}

void NavMeshAgent::ResetPath()
{
    // m_goal, m_next and m_walked keep old values, which do no harm because an empty path is
    // tested for first.
    m_path = {};
    m_currentSpeed = 0;
    m_isOnLink = false;
}

Vec3 NavMeshAgent::Destination() const
{
    return HasPath() && m_surface ? Corner(m_path.m_corners.size() - 1) : Object().Position();
}
Vec3 NavMeshAgent::SteeringTarget() const { return HasPath() && m_surface ? Corner(m_next + m_isOnLink) : Object().Position(); }

float NavMeshAgent::RemainingDistance() const
{
    float distance = 0;
    Vec3 from = m_walked;
    // The exchange yields the previous point and moves on to this corner: from 0 by way of 3 to 7
    // it adds 3 and 4.
    for (std::size_t i = m_next; i < m_path.m_corners.size(); ++i)
        distance += glm::distance(std::exchange(from, m_path.m_corners[i]), m_path.m_corners[i]);
    return distance;
}

OffMeshLinkData NavMeshAgent::CurrentOffMeshLink() const { return m_isOnLink ? NextOffMeshLink() : OffMeshLinkData(); }

OffMeshLinkData NavMeshAgent::NextOffMeshLink() const
{
    if (m_path.m_linkStarts.empty() || !m_surface)
        return {};
    return {true, Corner(m_path.m_linkStarts.front()), Corner(m_path.m_linkStarts.front() + 1)};
}

void NavMeshAgent::PlaceAt(const Vec3& ground)
{
    Object().SetPosition(ground + Vec3(0, m_baseOffset * Object().Scale().y, 0));
    // Read back instead of computed, since Step compares it exactly.
    m_placed = Object().LocalPosition();
    m_placedOffset = m_baseOffset;
}

void NavMeshAgent::Step()
{
    if (HasPath() && (!m_surface || !m_surface->IsActive()))
        ResetPath();
    // Something else moved the object, so the way to the same end is searched again from here. If
    // that fails, the path is dropped.
    if (HasPath() && Object().LocalPosition() != m_placed)
        SetDestination(Destination());

    if (HasPath() && !m_isStopped && !m_isOnLink) {
        m_currentSpeed = std::min(m_currentSpeed + m_acceleration * Clock::Delta(), m_speed);
        return Advance(m_currentSpeed * Clock::Delta());
    }
    m_currentSpeed = 0;
    // The offset is noted even if Settle finds no ground, so it is not tried again until the
    // offset changes.
    if (std::exchange(m_placedOffset, m_baseOffset) != m_baseOffset)
        Settle();
}

/// A standing agent takes the height of the ground once. One that was put beside the mesh or well above it stays there.
void NavMeshAgent::Settle()
{
    constexpr float kSettleReach = 0.2f;
    NavMeshSurface* surface = NavMesh::SurfaceAt(Feet(), kSettleReach, m_areas);
    if (const std::optional<Vec3> ground = surface ? surface->Nearest(Feet(), kSettleReach, m_areas) : std::nullopt)
        PlaceAt({Feet().x, ground->y, Feet().z});
}

void NavMeshAgent::Advance(float distance)
{
    constexpr float kArrived = 1e-3f;
    // This is negative within the stopping distance, and then the loop does not run.
    distance = std::min(distance, RemainingDistance() - m_stoppingDistance);
    const Vec3 before = m_walked;
    while (distance > 0) {
        const Vec3 way = m_path.m_corners[m_next] - m_walked;
        if (const float length = glm::length(way); length > distance) {
            m_walked += way * (distance / length);
            break;
        }
        // What is left carries over the corner: with 1 to go and a corner at 0.4, 0.6 remains for
        // the next stretch.
        distance -= glm::length(way);
        m_walked = m_path.m_corners[m_next];
        m_isOnLink = !m_path.m_linkStarts.empty() && m_path.m_linkStarts.front() == m_next;
        // m_next must remain a valid corner, so it does not move past the last one or past a
        // link's beginning.
        if (m_isOnLink || m_next + 1 == m_path.m_corners.size())
            break;
        ++m_next;
    }

    if (glm::distance(Vec2(before.x, before.z), Vec2(m_walked.x, m_walked.z)) > kArrived / 10) {
        // Between two corners the ground may rise and fall, so the search for it begins at the height of the feet.
        Vec3 ground = m_surface->Object().ToWorld(m_walked);
        ground.y = Feet().y;
        // Without ground in reach, the height of the feet is kept.
        ground.y = m_surface->Nearest(ground, kStartReach, m_areas).value_or(ground).y;
        PlaceAt(ground);
    }
    if (!m_isOnLink && RemainingDistance() <= m_stoppingDistance + kArrived)
        ResetPath();
}

} // namespace engine
