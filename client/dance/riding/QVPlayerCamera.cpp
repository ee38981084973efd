/*
 * Eases an orbiting camera's yaw and pitch towards the set values in each late update, then places
 * the camera behind its target along the resulting direction. The target's position is stored at
 * that moment, so a projection asked for before the next move can allow for where the target
 * stands by then. Without a target the camera stays where it is.
 */
#include "client/dance/riding/QVPlayerCamera.h"

#include "client/room/camera/QVCameraController.h"
#include "engine/base/Rotation.h"
#include "engine/base/Smooth.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"

namespace Quovella {

Camera& QVPlayerCamera::CameraObj() const { return Object().Need<Camera>(); }
void QVPlayerCamera::SetDistance(float value) { m_distance = std::clamp(value, MinDistance, MaxDistance); }
int QVPlayerCamera::LateOrder() const { return 400; }

void QVPlayerCamera::SetTarget(SceneObject* target)
{
    if (!target)
        return Log::Error("target is null");
    m_target = target;
}

Vec3 QVPlayerCamera::ToScreen(const Vec3& worldPos) const
{
    // If the target has gone from x 5 to x 7 since the camera last moved, the lag is 2, and a
    // point at x 10 is projected as if it stood at 8.
    const Vec3 lag = IsEnabled() && m_target && m_followedPos ? m_target->Position() - *m_followedPos : Vec3(0);
    return CameraObj().WorldToScreen(worldPos - lag);
}

void QVPlayerCamera::LateUpdate()
{
    if (m_target)
        ResetCamera(GetSmoothDir());
}

Vec3 QVPlayerCamera::GetSmoothDir()
{
    // The velocity starts at 0 in every frame, so each frame closes a fixed share of the angle.
    const auto ease = [](float value, float target) {
        float velocity = 0;
        return Smoothed(value, target, velocity, MouseSmoothingFactor, Clock::Delta());
    };
    // The limited pitch is written back to the public field, so an excess does not build up there.
    MouseY = QVCameraController::ClampAngle(MouseY, MinAngleY, MaxAngleY);
    m_mouseXSmooth = ease(m_mouseXSmooth, MouseX);
    m_mouseYSmooth = ease(m_mouseYSmooth, MouseY);
    return RotationOf({m_mouseYSmooth, m_mouseXSmooth, 0}) * Vec3(0, 0, m_distance);
}

void QVPlayerCamera::ResetCamera(const Vec3& forward)
{
    m_followedPos = m_target->Position();
    Object().SetPosition(*m_followedPos + Offset - forward);
    Object().SetRotation(LookRotation(forward));
}

} // namespace Quovella
