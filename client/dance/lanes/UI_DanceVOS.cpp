/*
 * Prepares the lane target and loads the challenge effect at each showing, and lets a message play
 * that effect until hiding clears it.
 */
#include "client/dance/lanes/UI_DanceVOS.h"

#include "client/dance/round/RoundEvents.h"

namespace Modules::UI {

WINDOW(UI_DanceVOS, ui_dance_vos)

UI_VOSTatget& UI_DanceVOS::GetTarget() const { return *target; }

void UI_DanceVOS::SetWndFlag() { m_UIID = UIFlag::ui_dance_vos; }

void UI_DanceVOS::OnShowWnd(const UIWndData& wndData)
{
    UIWndBase::OnShowWnd(wndData);
    target->Init();
    target->Object().SetActive(false); // The controller shows it when the song begins.
    // The effect is loaded ahead, so OnShowUltimateChallengeEffect has only to show it during the
    // song.
    m_challenge.Load(*m_effectRoot);
}

void UI_DanceVOS::OnHideWnd()
{
    UIWndBase::OnHideWnd();
    target->OnHide();
    m_challenge.Clear();
}

void UI_DanceVOS::RegisterMessage()
{
    UIWndBase::RegisterMessage();
    Messenger::AddListener(
        MessengerEventDef::ShowUltimateChallengeEffect, {m_shown, this, &UI_DanceVOS::OnShowUltimateChallengeEffect});
}

void UI_DanceVOS::OnShowUltimateChallengeEffect() { m_challenge.Show(); }

} // namespace Modules::UI
