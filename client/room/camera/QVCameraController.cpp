/*
 * Keeps the room's camera behind a target and clear of obstacles. CameraOperationController passes
 * clicks, drags and the wheel to the controller, while pinches are read in Update. Input changes
 * only the wanted angles, distance and offset. LateUpdate eases the smooth values towards them,
 * then GetRaycastPos shortens or lifts the view where something is in the way. Nothing moves until
 * Target is set, which Follow does for a new target.
 */
#include "client/room/camera/QVCameraController.h"

#include <algorithm>
#include <cmath>

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/states/StateEvents.h"
#include "client/role/room/RoomEvents.h"
#include "client/room/hud/JoyStick.h"
#include "client/room/scene/RoomModule.h"
#include "client/room/scene/RoomPlayer.h"
#include "engine/base/Rotation.h"
#include "engine/base/Smooth.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"

namespace Quovella {

COMPONENT(QVCameraController)
COMPONENT(CameraOperationController)

namespace {

constexpr u32 kObstacles = LayerMask({CameraLayer::Default, CameraLayer::Obstacles});
// Ground counts when the camera goes below its usual angle and when its final place is measured,
// but not in the search for a higher angle.
constexpr u32 kWalls = kObstacles | LayerMask({CameraLayer::Ground});
constexpr float kUsualHeadHeight = 1.6f;
constexpr float kEnough = 2.3f; // Nearer than this, one's own hair fills the picture.
constexpr float kPullingTime = 0.15f; // In seconds, for the way to before an obstacle.

// Angles are pitch and yaw in degrees. The result is a unit vector from the centre to the camera,
// and a positive pitch puts the camera higher: 30 degrees give a height of 0.5.
Vec3 BackFrom(const Vec2& angles) { return RotationOf({angles, 0}) * Vec3(0, 0, -1); }

/// Returns how far the camera may stand back before what is in these layers. A ball sweeps the way, so that no obstacle beside
/// it fills the picture either. It misses what it begins in, which only a ray finds.
float RoomBehind(const Vec3& centre, const Vec2& angles, float wanted, u32 layers)
{
    constexpr float kBallRadius = 0.4f, kBeforeWall = 0.3f;
    const Ray way{centre, BackFrom(angles)};
    float room = wanted;
    // The ray reaches 0.3 beyond the wanted place, so a wall just behind it counts too: with 3
    // wanted and a wall at 3.1 the camera gets 2.8.
    if (const std::optional<RaycastHit> wall = Physics::Raycast(way, wanted + kBeforeWall, layers))
        room = std::max(wall->m_distance - kBeforeWall, 0.0f);
    // The ball sweeps only as far as the ray left free, so it can shorten the room but never
    // lengthen it.
    if (const std::optional<RaycastHit> obstacle = Physics::SphereCast(way, kBallRadius, room, kObstacles))
        room = obstacle->m_distance;
    return room;
}

/// From within an obstacle she is seen through it, but not from behind one.
bool IsHiddenFrom(const Vec3& centre, const Vec2& angles, float distance)
{
    const Vec3 back = BackFrom(angles);
    // The ray runs from the camera's place towards the centre, against the direction of
    // RoomBehind.
    return Physics::Raycast({centre + back * distance, -back}, distance, kObstacles).has_value();
}

/// Where obstacles leave too little room, the camera looks over them from above, or past them from below. Returns by how many
/// degrees it has to rise, and 0 where that is of little use.
float LiftOver(const Vec3& centre, const Vec2& angles, float wanted)
{
    constexpr float kLittle = 1.4f, kWorthMoving = 0.3f, kStep = 5;
    constexpr float kLowest = QVCameraController::MinAngleY, kHighest = QVCameraController::MaxAngleY;
    float most = 0, lift = 0;
    // Tries 0, 5, -5, 10, -10 and so on, so the smallest sufficient change wins, and up wins over
    // down. If the usual angle leaves 1 and a rise of 5 leaves 1.2, the gain is too small to
    // count. If a rise of 10 then leaves 2.5, that is enough and 10 is returned.
    for (float way = 0; way <= kHighest - kLowest; way += kStep)
        for (const float rise : {way, -way}) {
            if (most >= std::min(wanted, kEnough))
                return lift;
            const Vec2 lifted(angles.x + rise, angles.y);
            // The unchanged angle is tried even if it lies outside the limits.
            if (way > 0 && (lifted.x < kLowest || lifted.x > kHighest))
                continue;
            const float room = RoomBehind(centre, lifted, wanted, rise < 0 ? kWalls : kObstacles);
            if (room <= most + kWorthMoving)
                continue;
            most = room;
            lift = rise;
        }
    return most < kLittle ? 0 : lift;
}

} // namespace

/* static */ float QVCameraController::ClampAngle(float angle, float min, float max)
{
    // Takes off whole turns but leaves anything within 360 degrees either way as it is: 725
    // becomes 5 and -370 becomes -10, while 350 stays and is then clamped to max.
    const float turns = std::max(std::ceil(std::abs(angle) / 360) - 1, 0.0f);
    return std::clamp(angle - std::copysign(turns * 360, angle), min, max);
}

float QVCameraController::MouseX() const { return m_mouseX; }

void QVCameraController::SetMouseX(float value)
{
    m_mouseX = value;
    // With the eased value at 350 and a new one of 10, the eased value becomes -10, so the camera
    // turns 20 degrees instead of 340.
    m_smoothMouseX.m_value = value + std::remainder(m_smoothMouseX.m_value - value, 360.0f); // it turns the short way
}

float QVCameraController::MouseY() const { return m_mouseY; }
void QVCameraController::SetMouseY(float value) { m_mouseY = ClampAngle(value, MinAngleY, MaxAngleY); }
float QVCameraController::Distance() const { return m_distance; }

void QVCameraController::SetDistance(float value)
{
    m_distance = std::clamp(value, MinDistance, MaxDistance);
    // In this mode a drag changes the pitch and not the height, so the height goes back to the
    // head. In the other mode the player's chosen height stays.
    if (!CanLookUpAndDown)
        m_offset.y = GetDefaultOffsetY();
}

// The sideways part grows with the distance and the height does not. SetOffset takes the unscaled
// values, so this result must not be passed back to it.
Vec2 QVCameraController::Offset() const { return {m_offset.x * m_distance, m_offset.y}; }
void QVCameraController::SetOffset(const Vec2& value) { m_offset = value; }

// Prefers the head bone, measured in the target's own space. Without one, nine tenths of the
// agent's height serve, such as 1.62 for 1.8, and without an agent or a target the usual height.
float QVCameraController::GetDefaultOffsetY() const
{
    const SceneObject* head = Target ? Target->FindBelow("Bip001 Head") : nullptr;
    if (head)
        return Target->ToLocal(head->Position()).y;
    const NavMeshAgent* agent = Target ? Target->Get<NavMeshAgent>() : nullptr;
    return agent ? 0.9f * agent->m_height : kUsualHeadHeight;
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

// Drops the easing, pitch included, so that the next frame starts at the wanted view. Clearing
// m_isSettled makes GetRaycastPos do the same for the lift and the missing distance, and the
// negative factor switches off the blending in ResetCamera.
void QVCameraController::ClearSmoothData()
{
    m_smoothMouseX = {MouseX()};
    m_smoothMouseY = {MouseY()};
    m_smoothDistance = {Distance()};
    m_smoothOffsetX = {Offset().x};
    m_smoothOffsetY = {Offset().y};
    m_isSettled = false;
    SmoothPosFactor = -1;
}

void QVCameraController::MoveCamUpAndDown(float deltaY, float min, float max)
{
    if (deltaY != 0 && !m_fingerSpan)
        m_offset.y = std::clamp(m_offset.y - m_distance * deltaY / MoveUpDownSpeedRate, min, max);
}

void QVCameraController::Follow(SceneObject& target)
{
    Target = &target;
    DefaultCamera();
    ClearSmoothData();
}

void QVCameraController::AimAt(const Vec3& direction, float mouseXOffset, float mouseY)
{
    // The yaw that looks along the direction: (1, 0, 0) gives 90 degrees and (0, 0, -1) gives 180.
    SetMouseX(glm::degrees(std::atan2(direction.x, direction.z)) + mouseXOffset);
    SetMouseY(mouseY);
}

void QVCameraController::Click()
{
    const Camera* camera = Object().Get<Camera>();
    if (!CanClick || m_fingerSpan || !camera)
        return;
    // While the windows are hidden, a tap only brings them back and does not reach the room.
    if (m_isDiplayUI)
        Messenger::Broadcast(MessengerEventDef::RoomOnClickRay, camera->ScreenToRay(UITouches::LastPosition()));
    else
        Messenger::Broadcast(MessengerEventDef::OnChangeUIDisplayState, true);
}

void QVCameraController::RotateCam(float deltaX, float deltaY)
{
    if (m_fingerSpan)
        return;
    // With CanLookUpAndDown a drag either turns the view or slides its height, whichever way it
    // goes further. Without it, one drag changes yaw and pitch together.
    if (!CanLookUpAndDown || std::abs(deltaX) > std::abs(deltaY))
        m_mouseX += deltaX * DragSpeed;
    else
        MoveCamUpAndDown(deltaY, 0.1f, 1.6f);
    if (!CanLookUpAndDown)
        SetMouseY(MouseY() - deltaY * DragSpeed * 2 / 3);
}

bool QVCameraController::IsDiplayUI() const { return m_isDiplayUI; }
void QVCameraController::OnChangeUIDisplayState(bool isDisplay) { m_isDiplayUI = isDisplay; }

void QVCameraController::FollowTargetBone(bool isFollow)
{
    // Only the target changes. Angles and distance stay, and the easing goes on.
    if (const Room::RoomPlayer* self = AppInterface::GetRoomModule().GetRoomPlayer())
        Target = isFollow ? self->player->Bip001() : &self->Body();
}

void QVCameraController::OnChangeCameraState(bool isOpen, SceneObject* target, float showDistance)
{
    (void)target;
    if (isOpen && Target) {
        SetDistance(showDistance);
        // Looks against the target's forward direction, so the camera faces it from the front, 10
        // degrees to the side.
        AimAt(-Target->Forward(), 10, 3.17f);
    }
}

void QVCameraController::Awake()
{
    Messenger::AddListener(MessengerEventDef::ChangeFollowTargetBone, {this, &QVCameraController::FollowTargetBone});
    Messenger::AddListener(MessengerEventDef::OnChangeUIDisplayState, {this, &QVCameraController::OnChangeUIDisplayState});
    Messenger::AddListener(MessengerEventDef::ChangeRoomCameraState, {this, &QVCameraController::OnChangeCameraState});
    DefaultCamera();
}

void QVCameraController::Update() { ListeningInput_Distance(); }

void QVCameraController::ListeningInput_Distance()
{
    std::vector<Vec2> fingers;
    for (const UITouch& touch : UITouches::Active()) // Windows take the others.
        if (touch.m_pressed && touch.m_pressed->Get<CameraOperationController>())
            fingers.push_back(touch.m_position);
    if (fingers.size() < 2 || Modules::UI::JoyStick::isUsingJoyStick()) {
        // Forgetting the span ends the pinch and lets drags and clicks work again. The next pinch
        // then starts without a jump, since its first frame has nothing to compare with.
        m_fingerSpan.reset();
        return;
    }
    const float span = glm::distance(fingers[0], fingers[1]);
    // Only the sign of the change counts. Spreading the fingers brings the camera nearer at a
    // fixed speed, however fast they move.
    if (const float before = std::exchange(m_fingerSpan, span).value_or(span); span != before)
        SetDistance(Distance() + (span > before ? -ScaleSpeed : ScaleSpeed) * Clock::Delta());
}

int QVCameraController::LateOrder() const { return 400; }

void QVCameraController::LateUpdate()
{
    if (Target)
        ResetCamera();
}

float QVCameraController::Smooth::Towards(float wanted, float seconds)
{
    return m_value = Smoothed(m_value, wanted, m_velocity, seconds, Clock::Delta());
}

void QVCameraController::ResetCamera()
{
    SceneObject& camera = Object();
    const Vec2 angles(m_smoothMouseY.Towards(MouseY()), m_smoothMouseX.Towards(MouseX()));
    const float wanted = m_smoothDistance.Towards(Distance());
    const Vec3 offset(m_smoothOffsetX.Towards(Offset().x), m_smoothOffsetY.Towards(Offset().y), 0);
    // The camera's rotation still contains last frame's lift. It is taken out here, before
    // GetRaycastPos changes m_lift, so that rising over an obstacle does not shift the centre.
    const Quat unlifted = camera.Rotation() * RotationOf({-m_lift.m_value, 0, 0});
    const Vec3 centre = Target->Position() + unlifted * offset;
    Vec3 place = GetRaycastPos(centre, BackFrom(angles) * wanted);
    // A factor of 0.25 covers a quarter of the remaining way each frame. From 1 upwards, and at 0
    // or below, the camera goes straight to its place.
    if (SmoothPosFactor > 0)
        place = glm::mix(camera.Position(), place, std::min(SmoothPosFactor, 1.0f));
    camera.SetPosition(place);
    // Aims from the final place, so the centre stays in the middle of the picture despite lift and
    // blending.
    camera.SetRotation(LookRotation(centre - place));
}

/// Returns where the camera may stand that looks at the centre and would stand so far behind it without obstacles.
Vec3 QVCameraController::GetRaycastPos(const Vec3& centre, const Vec3& back)
{
    const float wanted = glm::length(back);
    // Undoes BackFrom to get the angles again. The length of back is a divisor, so it must not be
    // zero.
    const Vec2 angles = glm::degrees(Vec2(std::asin(back.y / wanted), std::atan2(-back.x, -back.z)));
    float lift = 0, missing = 0;
    if (IsRaycastOpening) {
        lift = LiftOver(centre, angles, wanted);
        constexpr float kFarthest = 4; // From an unusual angle less lies in between when the camera stays near.
        const float farthest = lift == 0 ? wanted : std::min(wanted, kFarthest);
        const float room = RoomBehind(centre, angles + Vec2(lift, 0), farthest, kWalls);
        const float least = IsHiddenFrom(centre, angles + Vec2(lift, 0), kEnough) ? MinDistance : kEnough;
        // With 5 wanted and room for 3, 2 are missing. With room for only 1, the camera still
        // stands 2.3 away unless an obstacle would hide the centre from there. Then MinDistance is
        // the lower limit.
        missing = wanted - std::min(std::max(room, least), wanted);
    }
    if (!std::exchange(m_isSettled, true)) {
        m_lift = {lift};
        m_missing = {missing};
    }
    const Vec2 lifted = angles + Vec2(m_lift.Towards(lift), 0);
    // The camera comes in quickly before an obstacle and goes back out at the pace of the other
    // easing.
    const float seconds = missing > m_missing.m_value ? kPullingTime : MouseSmoothingFactor;
    return centre + BackFrom(lifted) * (wanted - m_missing.Towards(missing, seconds));
}

QVCameraController& CameraOperationController::Controller() { return *(m_used = &QVDanceRoot::Singleton().CameraController()); }

/* static */ void CameraOperationController::SetCanUsed(bool isUsed)
{
    QVDanceRoot::Singleton().CameraController().SetEnabled(isUsed);
}
// Fills m_used even if no input ever comes, because OnDestroy relies on it instead of asking
// QVDanceRoot.
void CameraOperationController::Start() { Controller(); }
void CameraOperationController::OnClick() { Controller().Click(); }

void CameraOperationController::OnDrag(const Vec2& pixels)
{
    if (UITouch* touch = UITouches::Current()) // Turning the view is no tap on what lies where the finger rises.
        touch->m_clicks = ClickNotification::BasedOnDelta;
    Controller().RotateCam(pixels.x, pixels.y);
}

void CameraOperationController::OnScroll(float delta)
{
    constexpr float kWheelStep = 0.6f;
    // A wheel step of 1 brings the camera 0.6 nearer, within the limits of SetDistance.
    Controller().SetDistance(Controller().Distance() - delta * kWheelStep);
}

void CameraOperationController::OnDestroy()
{
    if (m_used && !m_used->IsDiplayUI()) // The next room must not begin with its windows hidden.
        Messenger::Broadcast(MessengerEventDef::OnChangeUIDisplayState, true);
}

} // namespace Quovella
