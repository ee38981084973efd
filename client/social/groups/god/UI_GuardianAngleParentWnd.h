#pragma once
#include "client/social/groups/god/UISacrificeBoss.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// Base of the windows about a group's guardian god. The guardian's own window has tabs, and some of the others open below them
/// as pages. A window that stands alone leads back, when it is closed, to the one that it belongs to.
class UI_GuardianAngleParentWnd : public QVFullScreenWnd {
protected:
    WIDGET(UIButton, closeBtn);
    OPTIONAL_WIDGET(UISacrificeBossTextureCtrl, bossTexCtrl);

public:
    UI_GuardianAngleParentWnd() { SetIsHideAllPreWnd(false); }

    void InitWndOnAwake() override;
    void OnHideWnd() override;
    bool IsHide3DScene() const override { return IsHideAllPreWnd(); }

    virtual void OnClickCloseBtn();
    /// The mask is up until the god stands there.
    virtual void ShowBossImage(u32 godId);

private:
    Lifetime m_loadingBoss;
};

} // namespace Modules::UI
