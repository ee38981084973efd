/*
 * Blocks input with two independent masks. The wait mask follows a count that ShowMsgWait raises
 * and lowers, and Refresh derives its visibility from that count; the empty mask is simply
 * switched on and off and may carry a click action. Update feeds the frame's time to the count
 * and, when a wait has lasted too long, clears it and tells the application.
 */
#include "client/ui/message/UI_MsgWaitWnd.h"

#include "client/core/app/AppHooks.h"
#include "client/ui/message/LiveWindow.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_MsgWaitWnd)

/* static */ bool UI_MsgWaitWnd::IsShowing()
{
    const UI_MsgWaitWnd* window = LiveWindow<UI_MsgWaitWnd>().Get();
    // Either mask counts here, while IsWaiting asks for the wait mask alone.
    return window && (window->m_ObjRoot->IsActive() || window->m_EmptyMask->IsActive() || window->m_BoxEmpty->IsActive());
}

/* static */ bool UI_MsgWaitWnd::IsWaiting()
{
    const UI_MsgWaitWnd* window = LiveWindow<UI_MsgWaitWnd>().Get();
    return window && window->m_wait.IsWaiting();
}

void UI_MsgWaitWnd::Awake()
{
    LiveWindow<UI_MsgWaitWnd>() = this;
    Refresh();
    m_EmptyMask->SetActive(false);
    engine::OnClick(*m_BoxEmpty, {this, &UI_MsgWaitWnd::OnClickBoxEmpty});
    Messenger::AddListener(MessengerEventDef::ShowMsgWait, {this, &UI_MsgWaitWnd::OnShowMsgWait});
    Messenger::AddListener(MessengerEventDef::HideMsgWaitImmediate, {this, &UI_MsgWaitWnd::OnHideMsgWaitImmediate});
    Messenger::AddListener(MessengerEventDef::ShowMsgEmptyMask, {this, &UI_MsgWaitWnd::OnShowMsgEmptyMask});
}

void UI_MsgWaitWnd::Update()
{
    const bool hasExpired = m_wait.HasExpired(Clock::Delta());
    Refresh();
    if (!hasExpired)
        return;
    // The broadcast comes back to OnHideMsgWaitImmediate, which clears the count and hides the
    // mask, so this is done before the application hears of the expiry.
    UIMessageMgr::HideMsgWaitImmediate(); // who still holds a mask must not lower a later one
    if (AppHooks::IsLoading())
        UIMessageMgr::HideLoadingWnd();
    AppHooks::OnWaitExpired();
}

void UI_MsgWaitWnd::Refresh()
{
    m_ObjRoot->SetActive(m_wait.IsWaiting());
    m_goPoint->SetActive(m_wait.WantsIndicator());
}

void UI_MsgWaitWnd::OnShowMsgWait(bool isShow)
{
    if (isShow)
        m_wait.Add();
    else
        m_wait.Remove();
    Refresh();
}

void UI_MsgWaitWnd::OnHideMsgWaitImmediate()
{
    m_wait.Clear();
    Refresh();
}

void UI_MsgWaitWnd::OnShowMsgEmptyMask(bool isShow, const Callback<>& action)
{
    m_EmptyMask->SetActive(isShow);
    // Showing the mask without an action replaces the old one, so a click cannot run what an
    // earlier mask wanted. Hiding leaves the action stored.
    if (isShow)
        m_onClickEmptyMask = action;
}

void UI_MsgWaitWnd::OnClickBoxEmpty()
{
    const Callback<> action = m_onClickEmptyMask; // it may ask for the next mask
    action();
}

} // namespace Modules::UI
