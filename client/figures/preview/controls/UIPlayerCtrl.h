#pragma once
#include "client/figures/preview/UIPlayer.h"
#include "client/figures/preview/controls/PreviewGestures.h"

namespace NewPlayer {

/// Base of the controls that show an avatar. A control never destroys its avatar.
class UIPlayerCtrl : public PreviewGestures {
public:
    static constexpr std::string_view BoneName_Head = "Bip001 Head", BoneName_HeadNub = "Bip001 HeadNub";
    static constexpr float DragSpeedRotate = 0.5f; // Degrees for each pixel.

    UIPlayer* TargetPlayer() const { return m_targetPlayer.Get(); }
    /// The preview must have its camera already.
    void SetTargetPlayer(UIPlayer* value);
    virtual bool Is3DGround() const { return false; }

    void ResetCameraToBody();
    void ResetCameraToFace(); // It waits a moment, for the pose to settle.
    /// Draws a picture behind the avatar. Null removes it.
    void AddPostEffect_CameraBg(Shared<const Texture> image);

protected:
    virtual void FrameBody() = 0;
    virtual void FrameFace(float height) = 0;
    SceneObject* Root() const { return m_targetPlayer ? m_targetPlayer->allRoot.Get() : nullptr; }

private:
    void RealResetCameraToFace();
    void SetPosEffect_CameraBg();

    Ref<UIPlayer> m_targetPlayer;
    Shared<const Texture> m_bgTexture;
};

} // namespace NewPlayer
