/*
 * Closes a small dialog in two steps. The buttons end in CloseWnd, which plays the tween
 * backwards, and OnCloseAnimFinished hides the window when the tween is done. OnHideWnd then
 * prepares the tween for the next time.
 */
#include "client/ui/windows/UI_PopupWnd.h"

#include "client/ui/windows/UIManager.h"
#include "engine/ui/ClosingClicks.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

void UI_PopupWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    if (btnTopClose)
        engine::OnClick(*btnTopClose, {this, &UI_PopupWnd::OnClickBtnTopClose});
    if (btnCannel)
        engine::OnClick(*btnCannel, {this, &UI_PopupWnd::OnClickCannel});
    if (btnOK)
        engine::OnClick(*btnOK, {this, &UI_PopupWnd::OnClickBtnOk});
}

void UI_PopupWnd::OnShowWnd(const UIWndData& wndData) { QVNormalWnd::OnShowWnd(wndData); }

void UI_PopupWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // The handler goes first. Otherwise the end of the forward run would call OnCloseAnimFinished
    // and hide the window again.
    if (tsRoot) {
        tsRoot->m_onFinished.Clear();
        tsRoot->PlayForward();
    }
}

void UI_PopupWnd::OnClickBtnTopClose() { CloseWnd(); }
void UI_PopupWnd::OnClickCannel() { CloseWnd(); }
void UI_PopupWnd::OnClickBtnOk() { CloseWnd(); }

void UI_PopupWnd::CloseWnd()
{
    // A second click during the shrinking would start the close anew.
    SetTakesClicks(Object(), false);
    if (tsRoot) {
        tsRoot->m_onFinished.Set({this, &UI_PopupWnd::OnCloseAnimFinished});
        tsRoot->PlayReverse();
    } else {
        OnCloseAnimFinished();
    }
    if (PreUIID() == UIFlag::ui_guide_growth)
        UIManager::Open(UIFlag::ui_guide_growth);
}

void UI_PopupWnd::OnCloseAnimFinished() { UIManager::HideUIWnd(UIID()); }

} // namespace Modules::UI
