#pragma once
#include "client/progress/handbook/ModelCells.h"
#include "client/progress/handbook/UI_IllRewardPrevious.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/role/clock/Deadline.h"

namespace Modules::UI {

/// One award period: how many of its entries are complete, and its reward behind a tap.
class UI_ActivityItem : public UI_BaseWidget {
    WIDGET(UISprite, m_SpriteIcon);
    WIDGET(UILabel, m_LabPlan);
    WIDGET(SceneObject, m_SpriteCanGet);
    WIDGET(SceneObject, m_SpriteHave);

public:
    void Awake() override;
    void Init(const Row<Item_t_Illustratedhandbook_activity>& period);
    void RefreshUI();

private:
    void ShowReward();

    Row<Item_t_Illustratedhandbook_activity> m_Config;
    IllRewardState m_rewardState{};
};

/// The handbook's first window. It leads to the pages and shows the award periods and some entries of the current one.
class UI_Illustration : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(SceneObject, BtnBack);
    WIDGETS(UISprite, m_pageButtons, 7);
    WIDGET(UILabel, Tip);
    WIDGET(SceneObject, m_periodGrid);
    WIDGET(SceneObject, m_period);
    WIDGET(HandbookModels, m_models);

public:
    /// Says so if the server has closed the handbook. The other window is hidden.
    static void Create(std::optional<UIFlag> hideID = {});

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    void RefreshActivityUI();

private:
    void showActivityReward(u32 activityID);
    void ShowTimeLeft();

    CellList<UI_ActivityItem> m_ActivityItemList;
    Deadline m_deadline;
};

} // namespace Modules::UI
