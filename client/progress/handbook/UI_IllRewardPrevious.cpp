/*
 * Shows a reward with its state and asks the server for it on a tap. Create passes the reward as
 * window data, and OnShowWnd keeps a copy for Receive.
 */
#include "client/progress/handbook/UI_IllRewardPrevious.h"

#include "client/progress/handbook/ClientHandbook.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_IllRewardPrevious, ui_illrewardprevious, ui_illustration)

/* static */ void UI_IllRewardPrevious::Create(RewardStruct reward)
{
    UIManager::Open(UIFlag::ui_illrewardprevious, {.data = std::move(reward)});
}

void UI_IllRewardPrevious::InitWndOnAwake()
{
    OnClick(*m_btnClose, {m_animWindow.Get(), &BackAndForthWindow::Hide});
    // Closing takes two steps: the button hides the animated window, and the end of that closes
    // this one.
    m_animWindow->SetOnHide({this, &UI_IllRewardPrevious::Close});
    BtnGet->OnClick({this, &UI_IllRewardPrevious::Receive});
}

void UI_IllRewardPrevious::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const RewardStruct* reward = wndData.Get<RewardStruct>())
        m_reward = *reward;
    m_table->Show(m_reward.items, m_reward.state == IllRewardState::HasGet);
    // A reward that is not yet reached has the same text as a ready one, but its button is off.
    BtnGet->SetOn(m_reward.state == IllRewardState::CanGet);
    Text->SetKey(m_reward.state == IllRewardState::HasGet ? "已领取" : "领取");
}

void UI_IllRewardPrevious::Receive()
{
    if (m_reward.IsAdditionReward)
        ClientHandbook::Singleton().GetHandbookAdditional(m_reward.activityId);
    else
        ClientHandbook::Singleton().GetHandBookActivityReward(m_reward.activityId);
    // The window goes without waiting for an answer.
    m_animWindow->Hide();
}

} // namespace Modules::UI
