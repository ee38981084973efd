#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Quovella {

/// Keeps its camera on an orbit around a target, out of walls, and smooths every change. Taps, pinches, drags that turn it
/// and the rooms' events come with the rooms.
class QVCameraController : public Component {
public:
    static constexpr float MouseSmoothingFactor = 0.3f; // seconds
    static constexpr float MinDistance = 1.3f, MaxDistance = 16, DefaultDistance = 6;
    static constexpr float MinAngleY = -30, MaxAngleY = 60;
    static constexpr float MoveUpDownSpeedRate = 2000;

    Ref<SceneObject> Target; // without one the camera stays where it is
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

    void Awake() override;
    void LateUpdate() override;
    int LateOrder() const override;

private:
    /// A value on its way to the one that is wanted.
    struct Smooth {
        float m_value = 0;
        float m_velocity = 0;
        float Towards(float wanted);
    };

    void ResetCamera();
    Vec3 GetRaycastPos(const Vec3& centre, const Vec3& back) const;

    float m_mouseX = 0, m_mouseY = 0, m_distance = 0;
    Vec2 m_offset{0};
    Smooth m_smoothMouseX, m_smoothMouseY, m_smoothDistance, m_smoothOffsetX, m_smoothOffsetY;
};

} // namespace Quovella
