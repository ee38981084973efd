#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"

namespace Modules::UI {

/// A button over a result: it shares a picture of the screen, with the game's logo on it.
class UI_CommonShareWnd : public QVNormalWnd {
    OPTIONAL_WIDGET(SceneObject, btnFBShare);
    WIDGET(SceneObject, btnShare);
    WIDGET(UITexture, txShareLogo); // both are seen in the picture only
    WIDGET(UITexture, txShareQRCode);

public:
    static void CreateUI(Lifetime& opener, UIFlag preUI); // over that window, if sharing is switched on
    static void HideUI();

    void OnClickShare();
    void HandleResult();

    void InitWndOnStart() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    Task<> Capture();

    ImageSlot m_logoImage;
    ImageSlot m_qrCodeImage;
};

} // namespace Modules::UI
