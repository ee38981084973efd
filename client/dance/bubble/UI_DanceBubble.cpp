/*
 * Runs the window of the bubble mode: it shows a target panel for one type of game and plays a
 * challenge effect when a message asks for it. The effect is loaded each time the window is shown
 * and cleared when it is hidden.
 */
#include "client/dance/bubble/UI_DanceBubble.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEvents.h"

namespace Modules::UI {

WINDOW(UI_DanceBubble, ui_dance_bubble)

void UI_DanceBubble::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const Dance::ICoreGame* round = AppInterface::GetDanceModule().DanceLogic();
    // Without a running round the panel stays hidden.
    targetUI->SetActive(round && round->Type() == eDanceGameType::SpiritOrdeal);
    m_challenge.Load(*effectsRoot);
}

void UI_DanceBubble::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    targetUI->SetActive(false);
    m_challenge.Clear();
}

void UI_DanceBubble::RegisterMessage()
{
    QVNormalWnd::RegisterMessage();
    Messenger::AddListener(
        MessengerEventDef::ShowUltimateChallengeEffect, {m_shown, this, &UI_DanceBubble::OnShowUltimateChallengeEffect});
}

void UI_DanceBubble::OnShowUltimateChallengeEffect() { m_challenge.Show(); }

} // namespace Modules::UI
