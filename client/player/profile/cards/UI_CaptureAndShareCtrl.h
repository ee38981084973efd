#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/player/profile/album/PhotoPanels.h"

namespace Modules::UI {

/// Takes a still picture of an avatar's preview and offers to share it.
class UI_CaptureAndShareCtrl : public PhotoPanel {
    WIDGET(UITexture, m_textureCapture);
    WIDGET(SceneObject, m_btnShare);

public:
    void Awake() override;
    void Capture(const PreviewHolder& preview); // It does nothing while the avatar loads.

private:
    void Share();
    void OnShareFinished();
    void Discard();
};

} // namespace Modules::UI
