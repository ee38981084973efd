/*
 * Shows a wait sign by count, through static calls that find the living window and do nothing
 * without one. Show adds a wait and displays the root at once, while Hide and Clear change only
 * the count; Update then brings the root and the points in line with it.
 */
#include "client/ui/message/UI_QVUnforceMsgwaitWnd.h"

#include "client/ui/message/LiveWindow.h"
#include "engine/scene/Clock.h"

namespace Modules::UI {

COMPONENT(UI_QVUnforceMsgwaitWnd)

/* static */ void UI_QVUnforceMsgwaitWnd::Create() {} // scripts fill it

/* static */ bool UI_QVUnforceMsgwaitWnd::IsShowing()
{
    const UI_QVUnforceMsgwaitWnd* window = LiveWindow<UI_QVUnforceMsgwaitWnd>().Get();
    return window && window->m_wait.IsWaiting();
}

/* static */ void UI_QVUnforceMsgwaitWnd::Show()
{
    if (!LiveWindow<UI_QVUnforceMsgwaitWnd>())
        Create();
    // Looked up again, since the window may still be missing after Create.
    if (UI_QVUnforceMsgwaitWnd* window = LiveWindow<UI_QVUnforceMsgwaitWnd>().Get())
        window->ShowOne();
}

/* static */ void UI_QVUnforceMsgwaitWnd::Hide()
{
    if (UI_QVUnforceMsgwaitWnd* window = LiveWindow<UI_QVUnforceMsgwaitWnd>().Get())
        window->HideOne();
}

/* static */ void UI_QVUnforceMsgwaitWnd::Clear()
{
    if (UI_QVUnforceMsgwaitWnd* window = LiveWindow<UI_QVUnforceMsgwaitWnd>().Get())
        window->ClearCount();
}

void UI_QVUnforceMsgwaitWnd::Awake() { LiveWindow<UI_QVUnforceMsgwaitWnd>() = this; }

void UI_QVUnforceMsgwaitWnd::ShowOne()
{
    m_wait.Add();
    SetIsBlock(true);
}

void UI_QVUnforceMsgwaitWnd::HideOne() { m_wait.Remove(); }
void UI_QVUnforceMsgwaitWnd::ClearCount() { m_wait.Clear(); }
void UI_QVUnforceMsgwaitWnd::SetIsBlock(bool value) { m_root->SetActive(value); }
void UI_QVUnforceMsgwaitWnd::SetIsShowPoints(bool value) { m_points->SetActive(value); }

/// What hides it is the frame's step: one wait may follow another without a flicker.
void UI_QVUnforceMsgwaitWnd::Update()
{
    // Called to pass on the frame's time, which the points depend on; the result is not used, so
    // expiry triggers nothing here.
    m_wait.HasExpired(Clock::Delta());
    SetIsBlock(m_wait.IsWaiting());
    SetIsShowPoints(m_wait.WantsIndicator());
}

} // namespace Modules::UI
