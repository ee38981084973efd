#pragma once
#include "client/core/Core.h"
#include "engine/physics/Colliders.h"

/// Keeps a character out of the scenery and measures the ground below it. The character counts as two spheres, at the
/// feet and at the head of its capsule.
class CustomController : public Component {
public:
    struct CollisionSphere {
        float offset = 0; // of its centre, above the character's origin
        bool isFeet = false, isHead = false;
    };
    struct GroundHit {
        Vec3 point{0}, normal{0};
        float distance = 0;
        bool isValid = false;
    };

    Ref<CapsuleCollider> myCollider; // the first one on or below the object, unless it is set
    int recursivePushBack = 2;
    float castDistance = 15;
    float slopeLimit = 60; // degrees
    bool isClamping = true; // for templates and callers; ClampToGround() does not ask it
    bool slopeLimiting = false;
    SETTINGS(recursivePushBack, castDistance, slopeLimit, isClamping, slopeLimiting)

    Vec3 initialPosition{0}; // the caller sets it before it moves the character
    float radius = 0;
    CollisionSphere feet;
    std::vector<CollisionSphere> collisionSpheres; // the lowest first
    GroundHit currentGround, farGround, nearGround, flushGround;

    void CollideWithWorld();
    void SetOff(); // on a new way
    bool GetsNoFurther(); // obstacles have kept it in place for a while
    bool PushBack(); // one pass; true when a sphere overlapped something
    void ProbeGround();
    bool SlopeLimit(); // true when it has moved the character back down
    bool IsGrounded(float distance) const;
    void ClampToGround();
    void ResetGround();

    void EnableClamping() { isClamping = true; }
    void DisableClamping() { isClamping = false; }
    void EnableSlopeLimit() { slopeLimiting = true; }
    void DisableSlopeLimit() { slopeLimiting = false; }

    Vec3 SpherePosition(const CollisionSphere& sphere) const;
    void SetCollisionParameters();

    void Awake() override;

private:
    Vec3 m_reached{0}; // the last progress on the way,
    double m_reachedAt = 0; // and when that was

    void PushOut(const Vec3& center, Collider& collider);
    GroundHit CastRay(const Vec3& origin, const Vec3& direction) const;
    GroundHit SimulateSphereCast(const GroundHit& hit, float smallerRadius, const Vec3& origin) const;
    bool OnSteadyGround(const Vec3& normal, const Vec3& point) const;
    float SlopeOf(const Vec3& normal) const; // degrees
    float DistanceAcross(const Vec3& point) const; // from the character's up axis
    void MoveBy(const Vec3& way) { Object().SetPosition(Object().Position() + way); }
};
