#pragma once
#include "client/figures/preview/controls/UIPlayerCtrl.h"

/// Shows an avatar on a texture widget. The finger turns the avatar and moves the camera within a box in front of it.
class UICharacterTextureCtrl : public NewPlayer::UIPlayerCtrl {
public:
    static constexpr Vec3 CenterNear{0, 1, 2}, CenterFar{0, 1, 15};
    static constexpr Vec2 OffsetSizeNear{0.2f, 0.8f}, OffsetSizeFar{1, 1.5f};
    static constexpr float DragSpeedZ = 600; // Pixels for the whole range of a weight.

    float m_faceDistance = 0; // The camera's weight away from the avatar when it frames the face. Large heads need more.
    MORE_SETTINGS(PreviewGestures, m_faceDistance)

    /// The camera's place in the box: across, up and away, each from 0 to 1.
    const Vec3& Weight() const { return m_weight; }
    void ForceReset(const Vec3& weight);
    void OffsetCamera(const Vec2& offset) { ForceReset(m_weight + Vec3(offset, 0)); }

private:
    static constexpr Vec3 kBodyView{0.5f, 0.5f, 0.55f};

    void FrameBody() override { ForceReset(kBodyView); }
    void FrameFace(float height) override;
    void Turn(float pixels) override { TurnAround(Root(), pixels * DragSpeedRotate); }
    void Lift(float pixels) override { OffsetCamera({0, -pixels / DragSpeedZ}); }
    void Spread(float pixels) override { Wheel(pixels / DragSpeedZ); }
    void Wheel(float delta) override { ForceReset(m_weight - Vec3(0, 0, delta)); }

    Vec3 m_weight = kBodyView;
};
