#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Shows what it costs to make a pair of wings or a mount fit for flight, and asks the server for it.
class UI_ActivateFlight : public UI_PopupWnd {
    WIDGET(UITexture, txItemIcon);
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblNeedCount);
    WIDGET(UIButton, btnActivate);
    WIDGET(SceneObject, activatePanel);
    WIDGET(SceneObject, activatedSuc);
    WIDGET(UILabel, lblActivatedTips);
    WIDGET(SceneObject, btnCloseActivatedPanel1);

public:
    static void CreateUI(u32 activateID);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void OnClickBtnActivate();
    void OnActivateItemSuc();

    ImageSlot m_iconAsset;
    u32 m_activateItemID = 0;
};

} // namespace Modules::UI
