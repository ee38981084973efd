#include "client/ui/windows/UI_PopupWnd.h"

#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

void UI_PopupWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    const struct {
        Ref<SceneObject> m_button;
        void (UI_PopupWnd::*m_onClick)();
    } buttons[] = {
        {btnTopClose, &UI_PopupWnd::OnClickBtnTopClose},
        {btnCannel, &UI_PopupWnd::OnClickCannel},
        {btnOK, &UI_PopupWnd::OnClickBtnOk},
    };
    for (const auto& button : buttons)
        if (button.m_button)
            engine::OnClick(*button.m_button, m_life([this, onClick = button.m_onClick] {
                if (!m_isClosing) // nobody buys twice
                    (this->*onClick)();
            }));
}

void UI_PopupWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_isClosing = false;
}

void UI_PopupWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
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
    m_isClosing = true;
    if (tsRoot) {
        tsRoot->m_onFinished.Set({this, &UI_PopupWnd::OnWayOut});
        tsRoot->PlayReverse();
    } else {
        OnWayOut();
    }
    if (PreUIID() == UIFlag::ui_guide_growth)
        UIManager::Open(UIFlag::ui_guide_growth);
}

void UI_PopupWnd::OnWayOut()
{
    m_isClosing = false; // who overrides the next one may keep the window
    OnCloseAnimFinished();
}

void UI_PopupWnd::OnCloseAnimFinished() { UIManager::HideUIWnd(UIID()); }

} // namespace Modules::UI
