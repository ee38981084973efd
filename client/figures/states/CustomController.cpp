/*
 * Keeps a capsule-shaped body from sinking into obstacles or climbing slopes that are too steep.
 * Two spheres, at the feet and the head, stand for the capsule. CollideWithWorld pushes them out
 * of what they overlap, then ProbeGround casts down from the feet and stores its hits. SlopeLimit,
 * IsGrounded and ClampToGround read those hits and cast nothing themselves, so their answers are
 * only as fresh as the last probe.
 */
#include "client/figures/states/CustomController.h"

#include <ranges>

#include "client/core/helpers/Math3d.h"
#include "client/core/scene/CameraLayer.h"
#include "client/core/scene/LayersManager.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"

COMPONENT(CustomController)

namespace {

constexpr float kProbeTolerance = 0.01f;

/// 0 when one of them has no length.
float DegreesBetween(const Vec3& one, const Vec3& other)
{
    const float lengths = glm::length(one) * glm::length(other);
    // Rounding can take the cosine just past 1, where acos has no result, hence the clamp.
    return lengths > 0 ? glm::degrees(std::acos(std::clamp(glm::dot(one, other) / lengths, -1.0f, 1.0f))) : 0;
}

} // namespace

void CustomController::Awake()
{
    LayersManager::colLayers() = LayersManager::walk() = LayerMask({CameraLayer::Obstacles, CameraLayer::Ground});
    if (!myCollider)
        myCollider = Object().GetBelow<CapsuleCollider>();
    SetCollisionParameters();
    ProbeGround();
}

void CustomController::SetCollisionParameters()
{
    if (!myCollider)
        return Log::Warning("Please attach a capsule collider to character");
    const Vec3 scale = myCollider->Object().LocalScale();
    radius = myCollider->m_radius * scale.x;
    feet = {radius, true, false};
    // With height 1.8, radius 0.3 and scale 1 the offsets are 0.3 and 1.5. They count upwards from
    // the object's position, which has to be the capsule's lower end.
    collisionSpheres = {feet, {myCollider->m_height * scale.y - radius, false, true}};
}

Vec3 CustomController::SpherePosition(const CollisionSphere& sphere) const
{
    return Object().Position() + Object().Up() * sphere.offset;
}
float CustomController::SlopeOf(const Vec3& normal) const { return DegreesBetween(normal, Object().Up()); }

float CustomController::DistanceAcross(const Vec3& point) const
{
    return glm::distance(Math3d::ProjectPointOnPlane(Object().Up(), Object().Position(), point), Object().Position());
}

void CustomController::CollideWithWorld()
{
    // Leaving one collider can press the body into another, so this repeats until a pass meets
    // none or the limit is reached.
    for (int pass = 0; pass < recursivePushBack; ++pass)
        if (!PushBack())
            break;
    ProbeGround();
    // SlopeLimit has moved the body when it returns true, so the stored ground is out of date.
    if (slopeLimiting && SlopeLimit())
        ProbeGround();
}

void CustomController::SetOff() { m_reachedAt = Clock::Time(); }

// True once over a second has passed without getting more than 0.1 from the last marked place.
// Getting further marks the new place and restarts the second, so a body creeping 0.05 a second
// counts as stuck.
bool CustomController::GetsNoFurther()
{
    constexpr float kProgress = 0.1f;
    constexpr double kPatience = 1;
    if (const Vec3 here = Object().Position(); glm::distance(here, m_reached) > kProgress) {
        m_reached = here;
        SetOff();
    }
    return Clock::Time() - m_reachedAt > kPatience;
}

// ---- Pushing back

bool CustomController::PushBack()
{
    bool hasContact = false;
    for (const CollisionSphere& sphere : collisionSpheres | std::views::reverse)
        for (Collider* collider : Physics::OverlapSphere(SpherePosition(sphere), radius, LayersManager::colLayers()))
            if (collider != myCollider.Get()) {
                hasContact = true;
                // The centre is worked out anew, as an earlier collider in this loop may have
                // moved the body.
                PushOut(SpherePosition(sphere), *collider);
            }
    return hasContact;
}

void CustomController::PushOut(const Vec3& center, Collider& collider)
{
    const std::optional<Vec3> contact = Physics::ClosestPointOnSurface(collider, center);
    // A surface point exactly at the centre gives no direction to push in.
    if (!contact || *contact == center)
        return;
    const float distance = glm::distance(*contact, center);
    const Vec3 towards = (*contact - center) / distance;

    // A ray misses the collider that it begins in, so it tells inside from outside. A layer of its own keeps others out of the
    // way.
    const int layer = collider.Object().Layer();
    collider.Object().SetLayer(static_cast<int>(CameraLayer::TempCast));
    const bool isOutside =
        Physics::Raycast({center, towards}, distance + kProbeTolerance, LayerMask({CameraLayer::TempCast})).has_value();
    collider.Object().SetLayer(layer);

    // With radius 0.3, a centre 0.1 inside moves 0.4 and ends 0.3 beyond the surface; a centre 0.2
    // outside backs off by 0.1. Either way the sphere then just touches.
    if (!isOutside)
        MoveBy(towards * (radius + distance));
    else if (distance < radius)
        MoveBy(-towards * (radius - distance));
}

// ---- The ground

void CustomController::ResetGround()
{
    currentGround.isValid = farGround.isValid = nearGround.isValid = flushGround.isValid = false;
}

CustomController::GroundHit CustomController::CastRay(const Vec3& origin, const Vec3& direction) const
{
    const std::optional<RaycastHit> hit = Physics::Raycast({origin, direction}, castDistance, LayersManager::walk());
    return hit ? GroundHit{hit->m_point, hit->m_normal, hit->m_distance, true} : GroundHit();
}

/// What a sphere of the full radius would have hit in place of a thinner one.
CustomController::GroundHit CustomController::SimulateSphereCast(
    const GroundHit& hit, float smallerRadius, const Vec3& origin) const
{
    const float cosine = glm::dot(hit.normal, Object().Up());
    // Raises the thin sphere's centre until it is a full radius from the slope. For radii 0.3 and
    // 0.285 at 60 degrees that is 0.015 / 0.5 = 0.03.
    const float lift = std::abs(cosine) > 1e-3f ? (radius - smallerRadius) / cosine : 0; // a wall lifts nothing
    const Vec3 center = hit.point + hit.normal * smallerRadius + Object().Up() * lift;
    const float distance = glm::distance(origin, center);
    return {center - hit.normal * radius, hit.normal, distance < 1e-4f ? 0 : distance, true};
}

void CustomController::ProbeGround()
{
    ResetGround();
    const Vec3 origin = SpherePosition(feet), up = Object().Up();
    // The narrower cast leaves a gap to walls at the body's side; SimulateSphereCast makes up for
    // the difference.
    const float smallerRadius = 0.95f * radius;
    const std::optional<RaycastHit> found =
        Physics::SphereCast({origin, -up}, smallerRadius, castDistance, LayersManager::walk());
    if (!found)
        return;
    const GroundHit hit = currentGround = SimulateSphereCast({found->m_point, found->m_normal}, smallerRadius, origin);
    // With the rest point under the axis one hit is enough. farGround stays invalid, which
    // IsGrounded takes as plain ground.
    if (DistanceAcross(hit.point) <= kProbeTolerance)
        return;

    // The sphere rests on a slope or an edge, so the ground on both sides of that point counts too.
    const Vec3 toCenter = Math3d::ProjectVectorOnPlane(up, glm::normalize(Object().Position() - hit.point)) * kProbeTolerance;
    // Tilts the outward direction up by 80 degrees. When toCenter has its full length of 0.01, the
    // far ray starts about 0.079 above the rest point and 0.014 outside it.
    const Vec3 away = glm::angleAxis(glm::radians(-80.0f), glm::normalize(glm::cross(toCenter, up))) * -toCenter;
    nearGround = CastRay(hit.point + 8.0f * toCenter + up * kProbeTolerance, -up);
    farGround = CastRay(hit.point + 8.0f * away, -up);
    nearGround.isValid = farGround.isValid = true;

    if (DegreesBetween(hit.normal, -up) <= slopeLimit)
        return;
    const Vec3 start = hit.point + hit.normal * kProbeTolerance;
    // The double cross product points straight down the slope, so this ray runs along the surface
    // to what lies at its foot. A ray has no width, hence the radius of 0.
    if (const GroundHit flush = CastRay(start, glm::cross(glm::cross(hit.normal, -up), hit.normal)); flush.isValid)
        flushGround = SimulateSphereCast(flush, 0, start);
}

bool CustomController::SlopeLimit()
{
    const Vec3 normal = currentGround.normal, position = Object().Position();
    if (!currentGround.isValid || SlopeOf(normal) <= slopeLimit)
        return false;
    const Vec3 level = glm::cross(normal, -Object().Up()), downhill = glm::cross(level, normal);
    // Moving downhill or level is allowed, and so is standing still, for which the angle is 0.
    if (DegreesBetween(Math3d::ProjectVectorOnPlane(normal, position - initialPosition), downhill) <= 90)
        return false;
    // Keeps the level part of the move and drops the climb: 3 across and 4 uphill leaves 3 across.
    const Vec3 allowed = Math3d::ProjectPointOnLine(initialPosition, glm::normalize(level), position);
    MoveBy(Math3d::ProjectVectorOnPlane(normal, allowed - position));
    return true;
}

bool CustomController::OnSteadyGround(const Vec3& normal, const Vec3& point) const
{
    // The rest point may be half a radius off the axis on flat ground, 0.725 at 30 degrees and
    // 0.95 from 60 degrees on.
    return DistanceAcross(point) <= glm::mix(0.5f, 0.95f, std::min(SlopeOf(normal) / 60, 1.0f)) * radius;
}

bool CustomController::IsGrounded(float distance) const
{
    if (!currentGround.isValid || currentGround.distance > distance)
        return false;
    if (!farGround.isValid)
        return true;
    // It is too steep beyond the rest point, so only gentler ground at the slope's foot, nearer
    // than the given distance, can hold the body.
    if (SlopeOf(farGround.normal) > slopeLimit)
        return flushGround.isValid && SlopeOf(flushGround.normal) < slopeLimit && flushGround.distance < distance;
    return OnSteadyGround(farGround.normal, currentGround.point) || (nearGround.isValid && nearGround.distance <= distance);
}

void CustomController::ClampToGround()
{
    // The stored distance isn't changed here, so probe again before a second call.
    if (currentGround.isValid)
        MoveBy(-Object().Up() * currentGround.distance);
}
