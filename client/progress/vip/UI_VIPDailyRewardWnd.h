#pragma once
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/goods/RewardList.h"

namespace Modules::UI {

/// Offers today's reward of the player's VIP level.
class UI_VIPDailyRewardWnd : public UI_VagueBackgroundWnd {
    WIDGET(UILabel, m_labelVIPLevel);
    WIDGET(RewardList, m_rewards);
    WIDGET(SceneObject, m_buttonReceive);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void ClaimReward();
};

} // namespace Modules::UI
