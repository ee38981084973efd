#pragma once
#include "client/progress/honours/AchievementCells.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UILists.h"

namespace GMClient {
struct GameMsg_S2C_GetAchievementRewardRes;
}

namespace Modules::UI {

/// One threshold of points with its rewards and its state.
class UI_AchievementRewardItemCtrl : public UI_BaseWidget {
    WIDGET(UILabel, pointLbl);
    WIDGET(UILabel, statusLbl);
    WIDGET(RewardList, m_rewards);

public:
    void ShowUI(const AchievementRewardData& data);
};

/// The list of all thresholds, above the panel.
class UI_AchievementRewardCtrl : public UI_BaseWidget {
    WIDGET(SceneObject, closeBtn);
    WIDGET(SceneObject, m_thresholdGrid);
    WIDGET(SceneObject, m_threshold);

public:
    void Awake() override;
    void ShowUI();

private:
    CellList<UI_AchievementRewardItemCtrl> m_allRewardItem;
};

/// The achievements: the points with the next reward, and the chains of each group behind a tab.
class UI_AchCtrl : public UI_BaseWidget, public ILittleRedPointable {
    WIDGET(UILabel, currAchPointLbl);
    WIDGET(UILabel, rewardAchpPointLbl);
    WIDGET(UISlider, m_pointBar);
    WIDGET(RewardList, m_nextRewards);
    WIDGET(SceneObject, sprGetReward);
    WIDGET(SceneObject, btnReviewReward);
    WIDGET(UI_TagManager, tagManager);
    WIDGET(SceneObject, m_chainGrid);
    WIDGET(SceneObject, m_chain);
    WIDGET(UIScrollView, m_chainView);
    WIDGET(UI_AchievementRewardCtrl, rewardCtrl);

public:
    void Awake() override;
    void Start() override;
    void OnEnable() override;
    void OnDisable() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void Refresh();
    void OnChooseHandle(int index);
    void ClaimReward();
    void GetAchievementRewardRes(const GameMsg_S2C_GetAchievementRewardRes& res);

    CellList<UI_Cell_AchievementItem> m_chains;
    int m_currIndex = 0;
    bool m_isReady = false; // The tabs exist.
    std::shared_ptr<Endable> m_claiming; // The wait mask of a claim.
};

} // namespace Modules::UI
