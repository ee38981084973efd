#include "client/ui/widgets/motion/Movers.h"

#include <algorithm>

#include <glm/gtx/euler_angles.hpp>
#include <glm/gtx/quaternion.hpp>

#include "client/core/Math3d.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"

COMPONENT(AutoRotation)
COMPONENT(AutoScaleSize)
COMPONENT(FixedRotation)
COMPONENT(FollowPosition)
COMPONENT(WYLookAt)
COMPONENT(Gravity)

namespace {

Quat Turned(const Vec3& degrees)
{
    const Vec3 angles = glm::radians(degrees);
    return glm::quat_cast(glm::eulerAngleYXZ(angles.y, angles.x, angles.z));
}

void LookAt(SceneObject& object, const Vec3& point, const Vec3& up)
{
    if (point != object.Position())
        object.SetRotation(Math3d::LookRotation(point - object.Position(), up));
}

} // namespace

void AutoRotation::LateUpdate()
{
    if (roundTime != 0)
        Object().SetRotation(Turned(rotationDir * (360 / roundTime * Clock::UnscaledDelta())) * Object().Rotation());
}

void AutoScaleSize::Adjust()
{
    const Vec2 larger = Screen::Size() / Vec2(m_AspectWidth, m_AspectHeight);
    Object().SetLocalScale(Vec3(std::max(larger.x, larger.y) / std::min(larger.x, larger.y)));
    if (runOnlyOnce)
        SetEnabled(false);
}

void FixedRotation::LateUpdate() { Object().SetRotation(Turned(FixedAngle)); }

void FollowPosition::LateUpdate()
{
    if (!targetTrans)
        return;
    const Vec3 there = targetTrans->Position() + offsetPos, here = Object().Position();
    Object().SetPosition({x ? there.x : here.x, y ? there.y : here.y, z ? there.z : here.z});
    if (lookAtTrans)
        LookAt(Object(), lookAtTrans->Position(), {0, 1, 0});
}

void WYLookAt::LateUpdate()
{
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
    Object().SetRotation(glm::rotation(Object().Up(), up) * Object().Rotation());
}
