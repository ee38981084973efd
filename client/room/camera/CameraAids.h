#pragma once
#include "client/core/Core.h"
#include "engine/draw/Camera.h"

/// Widens a flat scene camera's view on a screen that is narrower than the design. Every other camera does so by itself.
class SceneAdjustCamera : public Component {
public:
    enum class ViewType { _2D, _3D };

    float m_AspectWidth = 800;
    float m_AspectHeight = 480;
    ViewType m_CameraMode = ViewType::_3D;
    SETTINGS(m_AspectWidth, m_AspectHeight, m_CameraMode)

    void Start() override;
    void Update() override;

private:
    Ref<Camera> m_Camera;
    float m_fOrthSize = 0; // The camera's at the start.
};

/// Widens a widget camera's view on a screen that is narrower than the design.
class UIAdjustCamera : public Component {
public:
    float m_AspectWidth = 1280;
    float m_AspectHeight = 720;
    bool runOnlyOnce = true;
    SETTINGS(m_AspectWidth, m_AspectHeight, runOnlyOnce)

    void Start() override { Update(); }
    void Update() override;
};

/// Names the part of the followed dancer that a song's virtual camera looks at.
class VirtualCameraData : public Component {
public:
    std::string lookatTarget;
    SETTINGS(lookatTarget)
};

/// What a follow camera reads from the rig that it follows.
class IWalkingRig {
public:
    virtual ~IWalkingRig() = default;
    virtual Vec2 LookInput() const = 0; // The degrees to turn in this frame.
    virtual Vec3 LookDirection() const = 0;
    virtual Vec3 UpAxis() const = 0;
};

/// The third-person camera of a walking rig.
class RideroPlayerCamera : public Component {
public:
    float Distance = 5;
    float Height = 2;
    Ref<SceneObject> PlayerTarget; // One of its components must be an IWalkingRig.
    SETTINGS(Distance, Height)

    void LateUpdate() override;
    int LateOrder() const override { return 400; }

private:
    float m_yRotation = 0; // The pitch, in degrees.
};

namespace Battle::FX {

/// Turns an effect's sprite towards the main camera.
class FxLookAtCamera : public Component {
public:
    enum class LookMode { Billboard, Stretched, Horizontal, Vertical };

    LookMode mode = LookMode::Billboard;
    Ref<SceneObject> transCam;
    SETTINGS(mode)

    void Update() override;
};

} // namespace Battle::FX
