/*
 * Moves, turns or scales the component's own object by the clock, the screen's shape or another
 * object. Two helpers serve the rotations: LookAt replaces the present one, Turn adds to it.
 * Gravity also passes its up direction to a GravityWalker on the same object, if there is one.
 */
#include "client/ui/widgets/motion/Movers.h"

#include <algorithm>

#include <glm/gtx/quaternion.hpp>

#include "engine/base/Rotation.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"

COMPONENT(AutoRotation)
COMPONENT(AutoScaleSize)
COMPONENT(FixedRotation)
COMPONENT(FollowPosition)
COMPONENT(WYLookAt)
COMPONENT(GravityWalker)
COMPONENT(Gravity)

namespace {

void LookAt(SceneObject& object, const Vec3& point, const Vec3& up)
{
    // From the same point there is no direction to look in, so the rotation stays.
    if (point != object.Position())
        object.SetRotation(LookRotation(point - object.Position(), up));
}

/// On top of its rotation. Done in every frame, the errors would add up and distort the object.
void Turn(SceneObject& object, const Quat& by) { object.SetRotation(glm::normalize(by * object.Rotation())); }

} // namespace

void AutoRotation::LateUpdate()
{
    if (roundTime != 0)
        Turn(Object(), RotationOf(rotationDir * (360 / roundTime * Clock::UnscaledDelta())));
}

void AutoScaleSize::Adjust()
{
    // A screen of 2560 by 1080 against 1280 by 720 gives 2 and 1.5, so a scale of 1.33; a screen
    // of the same shape gives 1 at any size.
    const Vec2 larger = Screen::Size() / Vec2(m_AspectWidth, m_AspectHeight);
    Object().SetLocalScale(Vec3(std::max(larger.x, larger.y) / std::min(larger.x, larger.y)));
    if (runOnlyOnce)
        SetEnabled(false);
}

void FixedRotation::LateUpdate() { Object().SetRotation(RotationOf(FixedAngle)); }

void FollowPosition::LateUpdate()
{
    if (targetTrans) {
        const Vec3 there = targetTrans->Position() + offsetPos, here = Object().Position();
        Object().SetPosition({x ? there.x : here.x, y ? there.y : here.y, z ? there.z : here.z});
    }
    // After the move, so that it looks from its new place.
    if (lookAtTrans)
        LookAt(Object(), lookAtTrans->Position(), {0, 1, 0});
}

void WYLookAt::LateUpdate()
{
    // Without a target the request is not used up, but waits for one.
    if (!mLookTarget || !std::exchange(mIsLooking, false))
        return;
    LookAt(Object(), mLookTarget->Position(), mLookTarget->Up());
}

void Gravity::Update()
{
    if (!planet || planet->Position() == Object().Position())
        return;
    const Vec3 up = glm::normalize(Object().Position() - planet->Position());
    if (GravityWalker* walker = Object().Get<GravityWalker>())
        walker->RotateGravity(up);
    Turn(Object(), glm::rotation(Object().Up(), up));
}
