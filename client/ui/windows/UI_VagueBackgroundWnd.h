#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// Base of windows that show, blurred, what was on the screen before them.
class UI_VagueBackgroundWnd : public QVNormalWnd {
protected:
    WIDGET(TweenScale, m_tweenRoot); // the way in; the way out is its reverse
    OPTIONAL_WIDGET(UITexture, m_vagueBG);
    OPTIONAL_WIDGET(SceneObject, m_btnClose);

public:
    /// A blurred picture of the whole screen, as it is now.
    static Shared<Texture> GetVagueScreenShot();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

    void OnClickClose();
    void CloseWindow();

private:
    void OnFinishCloseAnim();
};

} // namespace Modules::UI
