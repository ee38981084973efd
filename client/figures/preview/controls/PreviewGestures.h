#pragma once
#include "client/core/Core.h"
#include "engine/ui/UITouch.h"

namespace engine {
class UITexture;
}

/// Base of the controls on a preview's texture widget. A sideways drag turns, an upright one lifts, and two fingers zoom.
class PreviewGestures : public Component, public UITouchHandler {
public:
    bool m_CanScale = true;
    bool m_CanMove = true;
    SETTINGS(m_CanScale, m_CanMove)

    UITexture& TextureObj() const;
    Camera* CameraObj() const { return m_camera.Get(); }

    void OnPress(bool isDown) override;
    void OnDrag(const Vec2& pixels) override;
    void OnScroll(float delta) override;
    // The camera rests while its widget is hidden.
    void OnEnable() override;
    void OnDisable() override;

protected:
    /// Shows the camera's texture on the widget and lights the model for it. Null empties the widget.
    void SetCamera(Camera* camera);
    static void TurnAround(SceneObject* root, float degrees);

    virtual void Turn(float pixels) = 0;
    virtual void Lift(float pixels) = 0;
    virtual void Spread(float pixels) = 0; // The two fingers have moved this much further apart.
    virtual void Wheel(float delta) = 0;

private:
    Ref<Camera> m_camera;
    std::optional<float> m_distanceOfTouches;
};
