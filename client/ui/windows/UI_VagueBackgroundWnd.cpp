/*
 * Puts a blurred picture of the screen behind a window and closes that window with an animation.
 * OnShowWnd starts the way in and takes the picture, CloseWindow plays the tween backwards, and
 * its end hides the window. OnHideWnd lets go of the picture.
 */
#include "client/ui/windows/UI_VagueBackgroundWnd.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/ui/widgets/effects/BlurEffects.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Screen.h"
#include "engine/ui/ClosingClicks.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/* static */ Shared<Texture> UI_VagueBackgroundWnd::GetVagueScreenShot()
{
    Single<UISystem>().Layout(); // windows may have come and gone in this very frame
    // The capture has to lie between RenderStart and RenderEnd to come out blurred.
    RapidBlurEffect::RenderStart();
    const Shared<Texture> picture = CommonFunc::CaptureCamera(0, 0, Screen::Width(), Screen::Height());
    RapidBlurEffect::RenderEnd();
    return picture;
}

void UI_VagueBackgroundWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    if (m_btnClose)
        engine::OnClick(*m_btnClose, {this, &UI_VagueBackgroundWnd::OnClickClose});
}

void UI_VagueBackgroundWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (m_tweenRoot) {
        // CloseWindow leaves its handler on the tween. If it stayed, the end of the way in would
        // hide the window that has just opened.
        m_tweenRoot->m_onFinished.Clear();
        m_tweenRoot->PlayForward();
    }
    if (m_vagueBG) // the window itself is not seen yet
        m_vagueBG->SetTexture(GetVagueScreenShot());
}

void UI_VagueBackgroundWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // The picture is as large as the screen, and the next OnShowWnd takes a new one.
    if (m_vagueBG)
        m_vagueBG->SetTexture(nullptr);
}

void UI_VagueBackgroundWnd::OnClickClose() { CloseWindow(); }

void UI_VagueBackgroundWnd::CloseWindow()
{
    SetTakesClicks(Object(), false);
    if (!m_tweenRoot) {
        OnFinishCloseAnim();
        return;
    }
    m_tweenRoot->m_onFinished.Set({this, &UI_VagueBackgroundWnd::OnFinishCloseAnim});
    m_tweenRoot->PlayReverse();
}

void UI_VagueBackgroundWnd::OnFinishCloseAnim() { UIManager::HideUIWnd(UIID()); }

} // namespace Modules::UI
