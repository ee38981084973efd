#pragma once
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UILists.h"

struct Item_t_vip;

namespace Modules::UI {

/// The page of privileges: what one VIP level unlocks, its reward on reaching it and its daily one. It pages through the levels.
class UI_VipPrivilegeWidget : public UI_BaseWidget {
    WIDGET(UILabel, m_privilegeTitle);
    WIDGET(UILabel, m_privilegeDescription);
    WIDGET(UIScrollView, m_descriptionView);
    WIDGET(UILabel, m_upgradeRewardsTitle);
    WIDGET(RewardList, m_upgradeRewards);
    WIDGET(UILabel, m_dailyRewardsTitle);
    WIDGET(RewardList, m_dailyRewards);
    WIDGET(SceneObject, m_btnLevelUpReward);
    WIDGET(UILabel, m_labelBtnLevelUpReward);
    WIDGET(SceneObject, m_btnPageDown);
    WIDGET(SceneObject, m_btnPageUp);

public:
    void Awake() override;

    u32 SelectedLevel();
    void SetSelectedLevel(u32 level); // Beyond the last level follows the first, and before the first the last.
    Row<Item_t_vip> SelectedLevelInfo();
    void Reset();
    void Reset(u32 level);

    static bool CanGetReward(); // Today's reward of the player's level.
    bool CanReceive(bool isDaily, bool& received);

private:
    std::string PrivilegeText(const Item_t_vip& row) const;
    void ClaimLevelUpReward();

    u32 m_selectedLevel = 0; // It is 0 until a level is chosen.
};

} // namespace Modules::UI
