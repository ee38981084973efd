#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UITouch.h"

namespace Quovella {

/// Keeps its camera on an orbit around a target and out of walls, and smooths every change. Drags turn it, a pinch or the
/// mouse wheel zooms, and a tap becomes a ray for the room.
class QVCameraController : public Component {
public:
    static constexpr float MouseSmoothingFactor = 0.3f; // seconds
    static constexpr float MinDistance = 1.3f, MaxDistance = 16, DefaultDistance = 6;
    static constexpr float MinAngleY = -30, MaxAngleY = 60;
    static constexpr float MoveUpDownSpeedRate = 2000;
    static constexpr float ScaleSpeed = 5; // The distance that a second of pinching covers.
    static constexpr float DragSpeed = 0.15f; // Degrees for each pixel.

    Ref<SceneObject> Target; // without one the camera stays where it is
    bool CanClick = true;
    bool IsRaycastOpening = true; // walls are looked for
    bool CanLookUpAndDown = false; // the height looked at is chosen, not that of the head
    float SmoothPosFactor = -1; // the part of its way that it goes in a frame; all unless above 0

    static float ClampAngle(float angle, float min, float max);

    float MouseX() const; // yaw, in degrees
    void SetMouseX(float value);
    float MouseY() const; // pitch
    void SetMouseY(float value);
    float Distance() const;
    void SetDistance(float value);
    Vec2 Offset() const; // of the point looked at, from the target's feet
    void SetOffset(const Vec2& value); // x in parts of the distance

    float GetDefaultOffsetY() const;
    void DefaultCamera();
    void ClearSmoothData(); // it is at once where it shall be
    void MoveCamUpAndDown(float deltaY, float min, float max);

    /// Follows this object from now on, and starts from the default view without gliding there.
    void Follow(SceneObject& target);
    void AimAt(const Vec3& direction, float mouseXOffset, float mouseY);
    void Click();
    void RotateCam(float deltaX, float deltaY);
    bool IsDiplayUI() const;

    void Awake() override;
    void Update() override;
    void LateUpdate() override;
    int LateOrder() const override;

private:
    /// A value on its way to the one that is wanted.
    struct Smooth {
        float m_value = 0;
        float m_velocity = 0;
        float Towards(float wanted, float seconds = MouseSmoothingFactor);
    };

    void FollowTargetBone(bool isFollow);
    void OnChangeUIDisplayState(bool isDisplay);
    void OnChangeCameraState(bool isOpen, SceneObject* target, float showDistance);
    void ListeningInput_Distance();
    void ResetCamera();
    Vec3 GetRaycastPos(const Vec3& centre, const Vec3& back);

    float m_mouseX = 0, m_mouseY = 0, m_distance = 0;
    Vec2 m_offset{0};
    bool m_isDiplayUI = true;
    std::optional<float> m_fingerSpan; // The distance between two fingers while they pinch.
    Smooth m_smoothMouseX, m_smoothMouseY, m_smoothDistance, m_smoothOffsetX, m_smoothOffsetY;
    // Because of obstacles it stands so many degrees higher and so much nearer than wanted.
    Smooth m_lift, m_missing;
    bool m_isSettled = false; // Until then it is at once where these put it.
};

/// Passes the taps and drags on its widget to the camera of the dance root.
class CameraOperationController : public Component, public UITouchHandler {
public:
    /// A room switches the camera off for a scripted shot.
    static void SetCanUsed(bool isUsed);

    void Start() override;
    void OnClick() override;
    void OnDrag(const Vec2& pixels) override;
    void OnScroll(float delta) override;
    void OnDestroy() override;

private:
    Ref<QVCameraController> m_used; // It is remembered because the root may end before the window does.
    QVCameraController& Controller();
};

} // namespace Quovella
