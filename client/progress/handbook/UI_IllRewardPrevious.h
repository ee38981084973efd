#pragma once
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"

/// How far the player is with a reward of the handbook.
ENUM(IllRewardState, i32, UnCanGet, CanGet, HasGet)

namespace Modules::UI {

/// Shows a reward of the handbook before it is claimed, and claims it.
class UI_IllRewardPrevious : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_animWindow);
    WIDGET(SceneObject, m_btnClose);
    WIDGET(RewardList, m_table);
    WIDGET(UIButton, BtnGet);
    WIDGET(UILabel, Text);

public:
    struct RewardStruct {
        u32 activityId = 0; // An award period, or the entry whose suit is rewarded.
        std::string items; // As tables write rewards.
        IllRewardState state{};
        bool IsAdditionReward = false;
    };

    static void Create(RewardStruct reward);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void Receive();

    RewardStruct m_reward;
};

} // namespace Modules::UI
