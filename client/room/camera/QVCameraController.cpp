#include "client/room/camera/QVCameraController.h"

#include <algorithm>
#include <cmath>

#include "client/core/CameraLayer.h"
#include "engine/base/Rotation.h"
#include "engine/base/Smooth.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"

namespace Quovella {

COMPONENT(QVCameraController)

namespace {

constexpr u32 kWalls = LayerMask({CameraLayer::Default, CameraLayer::Obstacles, CameraLayer::Ground});
constexpr float kUsualHeadHeight = 1.6f;

} // namespace

/* static */ float QVCameraController::ClampAngle(float angle, float min, float max)
{
    const float turns = std::max(std::ceil(std::abs(angle) / 360) - 1, 0.0f);
    return std::clamp(angle - std::copysign(turns * 360, angle), min, max);
}

float QVCameraController::MouseX() const { return m_mouseX; }

void QVCameraController::SetMouseX(float value)
{
    m_mouseX = value;
    m_smoothMouseX.m_value = value + std::remainder(m_smoothMouseX.m_value - value, 360.0f); // it turns the short way
}

float QVCameraController::MouseY() const { return m_mouseY; }
void QVCameraController::SetMouseY(float value) { m_mouseY = ClampAngle(value, MinAngleY, MaxAngleY); }
float QVCameraController::Distance() const { return m_distance; }

void QVCameraController::SetDistance(float value)
{
    m_distance = std::clamp(value, MinDistance, MaxDistance);
    if (!CanLookUpAndDown)
        m_offset.y = GetDefaultOffsetY();
}

Vec2 QVCameraController::Offset() const { return {m_offset.x * m_distance, m_offset.y}; }
void QVCameraController::SetOffset(const Vec2& value) { m_offset = value; }

float QVCameraController::GetDefaultOffsetY() const
{
    const SceneObject* head = Target ? Target->FindBelow("Bip001 Head") : nullptr;
    return head ? Target->ToLocal(head->Position()).y : kUsualHeadHeight;
}

void QVCameraController::DefaultCamera()
{
    SetDistance(DefaultDistance);
    SetMouseX(180);
    SetMouseY(10); // it tilts there over the first frames
    SetOffset({0, GetDefaultOffsetY()});
    m_smoothMouseX.m_value = MouseX();
    m_smoothDistance.m_value = Distance();
    m_smoothOffsetX.m_value = Offset().x;
    m_smoothOffsetY.m_value = Offset().y;
}

void QVCameraController::ClearSmoothData()
{
    m_smoothMouseX = {MouseX()};
    m_smoothMouseY = {MouseY()};
    m_smoothDistance = {Distance()};
    m_smoothOffsetX = {Offset().x};
    m_smoothOffsetY = {Offset().y};
    SmoothPosFactor = -1;
}

void QVCameraController::MoveCamUpAndDown(float deltaY, float min, float max)
{
    if (deltaY != 0)
        m_offset.y = std::clamp(m_offset.y - m_distance * deltaY / MoveUpDownSpeedRate, min, max);
}

void QVCameraController::Awake() { DefaultCamera(); }
int QVCameraController::LateOrder() const { return 400; }

void QVCameraController::LateUpdate()
{
    if (Target)
        ResetCamera();
}

float QVCameraController::Smooth::Towards(float wanted)
{
    return m_value = Smoothed(m_value, wanted, m_velocity, MouseSmoothingFactor, Clock::Delta());
}

void QVCameraController::ResetCamera()
{
    SceneObject& camera = Object();
    const Quat turn = RotationOf({m_smoothMouseY.Towards(MouseY()), m_smoothMouseX.Towards(MouseX()), 0});
    const Vec3 back = turn * Vec3(0, 0, -m_smoothDistance.Towards(Distance()));
    const Vec3 offset(m_smoothOffsetX.Towards(Offset().x), m_smoothOffsetY.Towards(Offset().y), 0);
    const Vec3 centre = Target->Position() + camera.Rotation() * offset;
    Vec3 place = GetRaycastPos(centre, back);
    if (SmoothPosFactor > 0)
        place = glm::mix(camera.Position(), place, std::min(SmoothPosFactor, 1.0f));
    camera.SetPosition(place);
    camera.SetRotation(LookRotation(centre - place));
}

Vec3 QVCameraController::GetRaycastPos(const Vec3& centre, const Vec3& back) const
{
    const std::optional<RaycastHit> wall = IsRaycastOpening ? Physics::Raycast({centre, back}, Distance(), kWalls) : std::nullopt;
    if (!wall)
        return centre + back;
    const Vec3 before = wall->m_point - back * 0.05f;
    return glm::distance(centre, before) < MinDistance ? centre + glm::normalize(back) * MinDistance : before;
}

} // namespace Quovella
