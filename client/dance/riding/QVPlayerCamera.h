#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Camera;
}

namespace Quovella {

/// Keeps the race's camera on an orbit around a target. Its yaw and pitch ease towards the values that are set.
class QVPlayerCamera : public Component {
public:
    static constexpr float MouseSmoothingFactor = 0.1f; // seconds
    static constexpr float DefaultDistance = 11, MinDistance = 1, MaxDistance = 16;
    static constexpr float MinAngleY = -30, MaxAngleY = 80, DefaultMouseX = 180, DefaultMouseY = 50;

    float MouseX = DefaultMouseX, MouseY = DefaultMouseY; // The yaw and the pitch, in degrees.
    Vec3 Offset{0}; // It leads from the target to the point that is looked at.

    Camera& CameraObj() const;
    float Distance() const { return m_distance; }
    void SetDistance(float value);
    void SetTarget(SceneObject* target);
    /// Returns the point of the screen at which this frame will show a point of the world, also before the camera has moved.
    Vec3 ToScreen(const Vec3& worldPos) const;

    void LateUpdate() override;
    int LateOrder() const override;

private:
    Vec3 GetSmoothDir();
    void ResetCamera(const Vec3& forward);

    Ref<SceneObject> m_target;
    std::optional<Vec3> m_followedPos; // The target stood here when the camera last moved.
    float m_distance = DefaultDistance;
    float m_mouseXSmooth = DefaultMouseX, m_mouseYSmooth = DefaultMouseY;
};

} // namespace Quovella
