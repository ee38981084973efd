/*
 * Brings a body to a destination in small steps. BeginPath or BeginStraight chooses the way, Step
 * is then called each frame until it gives true, and End lets go of the agent. On a path the agent
 * does the walking and Step only turns the body and checks for arrival; on a straight way Step
 * sets the position itself.
 */
#include "client/figures/states/machine/Mover.h"

#include "engine/base/Rotation.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Clock.h"

namespace Dance::Behavior {

namespace {

constexpr float kArrivalDistance = 0.1f;
constexpr float kTurnPerFrame = 0.3f; // of the remaining angle
constexpr float kNoDirection = 2 * kArrivalDistance; // Whoever only rises still has a rest of the last way beside him.

void TurnTowards(SceneObject& body, const Vec3& point)
{
    // Height is left out so that the body does not tilt on a slope or a rise.
    const Vec3 way = (point - body.Position()) * Vec3(1, 0, 1);
    // A body 90 degrees off turns 27 in the first frame and 18.9 in the next.
    if (glm::length(way) > kNoDirection)
        body.SetRotation(glm::slerp(body.Rotation(), LookRotation(way), kTurnPerFrame));
}

} // namespace

void Mover::BeginPath(NavMeshAgent& agent, float speed, const Vec3& destination)
{
    m_agent = &agent;
    m_isStraight = false;
    agent.SetEnabled(true);
    agent.SetStopped(false);
    agent.m_speed = speed;
    agent.SetDestination(destination);
}

void Mover::BeginStraight(NavMeshAgent& agent, float speed)
{
    m_agent = &agent;
    m_isStraight = true;
    m_speed = speed;
    agent.SetEnabled(false);
}

void Mover::End()
{
    if (const Ref<NavMeshAgent> agent = std::exchange(m_agent, nullptr))
        agent->SetEnabled(false);
}

bool Mover::Retarget(const Vec3& destination)
{
    // A straight way keeps no destination: each Step is given it anew.
    if (m_isStraight)
        return true;
    if (!m_agent || !m_agent->IsActive())
        return false;
    m_agent->SetDestination(destination);
    return true;
}

bool Mover::Step(const Vec3& destination)
{
    if (!m_agent)
        return false;
    SceneObject& body = m_agent->Object();
    if (m_isStraight) {
        if (StepStraight(body, destination, m_speed))
            return true;
        TurnTowards(body, destination);
        return false;
    }
    if (!m_agent->IsEnabled())
        return false;
    TurnTowards(body, m_agent->SteeringTarget());
    // While a path is still being computed the agent has none yet, which alone would look like
    // arrival.
    return !m_agent->HasPath() && !m_agent->PathPending() && m_agent->RemainingDistance() < kArrivalDistance;
}

bool Mover::StepStraight(SceneObject& body, const Vec3& destination, float speed)
{
    const Vec3 way = destination - body.Position();
    const float distance = glm::length(way);
    // This also keeps zero out of the division below, and a destination that is not finite out of
    // the position.
    if (!std::isfinite(distance) || distance <= kArrivalDistance)
        return true;
    // At speed 4, a frame of 0.05 s covers 0.2: a tenth of a way of 2. The cap lands the body
    // exactly on the destination, and the next call reports it.
    body.SetPosition(body.Position() + way * std::min(speed * Clock::Delta() / distance, 1.0f));
    return false;
}

float Mover::Turn(SceneObject& body, const Quat& target, float speed)
{
    // A quaternion and its negative are the same rotation, hence the absolute value. Rounding can
    // lift the dot product above 1, where acos gives no number.
    const float angle = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(target, body.Rotation())), 1.0f)));
    const float part = angle > 0 ? std::min(speed * Clock::Delta() / angle, 1.0f) : 1;
    body.SetRotation(glm::slerp(body.Rotation(), target, part));
    return part;
}

bool Mover::HasLost(const SceneObject& companion, const SceneObject& leader)
{
    constexpr float kFar = 3;
    const NavMeshAgent* feet = companion.Get<NavMeshAgent>();
    const bool isAtLink = feet && feet->IsOnOffMeshLink();
    return (isAtLink || glm::distance(companion.Position(), leader.Position()) > kFar) && NavMesh::SurfaceAt(leader.Position());
}

bool Mover::MustWait(const SceneObject& companion, const SceneObject& leader)
{
    return !NavMesh::SurfaceAt(leader.Position()) && NavMesh::SurfaceAt(companion.Position());
}

} // namespace Dance::Behavior
