#pragma once
#include "client/figures/preview/controls/UIPlayerCtrl.h"

/// The control for an avatar whose camera draws straight onto the screen, behind the windows. The camera stays, and the finger
/// moves, scales and turns the avatar.
class ModelCtrl : public NewPlayer::UIPlayerCtrl {
public:
    static constexpr float DragSpeedZ = 200;

    bool is3DGround = false; // Without it the control moves nothing.
    MORE_SETTINGS(PreviewGestures, is3DGround)

    bool Is3DGround() const override { return is3DGround; }
    float ModelScale() const { return m_modelScale; }
    void SetModelScale(float scale) { m_modelScale = std::clamp(scale, 1.0f, 5.0f); }

    using UIPlayerCtrl::ResetCameraToBody;
    void ResetCameraToBody(bool right);
    void ForceReset(const Vec3& position);

private:
    void RePosition();
    void FrameBody() override { ResetCameraToBody(true); }
    void FrameFace(float height) override;
    void Turn(float pixels) override;
    void Lift(float pixels) override;
    void Spread(float pixels) override { Wheel(pixels / DragSpeedZ); }
    void Wheel(float delta) override;

    Vec3 m_orignModelPosition{0};
    float m_modelScale = 1.5f;
};
