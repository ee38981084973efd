#pragma once
#include "client/progress/tasks/QuestRow.h"
#include "client/progress/tasks/window/TaskTab.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// A couple's quest, which can be exchanged for another while it runs.
class UI_Cell_CoupleQuest : public Component {
    WIDGET(QuestRow, m_questRow);
    WIDGET(UIButton, refreshBtn);

public:
    void ShowUI(const Shared<ClientQuestData>& info);
};

/// The task window's tab of the couple's quests. A couple without quests gets new ones.
class CoupleQuestCtrl : public TaskTab {
    WIDGET(SceneObject, m_coupleGrid);
    WIDGET(SceneObject, m_couplePattern);

public:
    void ChooseHandle() override;

private:
    CellList<UI_Cell_CoupleQuest> m_taskList;
    bool m_hasAsked = false; // New quests are asked for once; a refusal would come again.
};

/// Exchanges a couple's quest: for points at random, or for gems against one of the highest quality.
class UI_RefreshCoupleTipWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, refreshBtn);
    WIDGET(UIButton, maxQuaBtn);
    WIDGET(UILabel, needPtLbl);
    WIDGET(UILabel, meedDiaLbl);
    WIDGET(SceneObject, diaNode);
    WIDGET(UILabel, m_isBest);
    WIDGET(UILabel, contentLbl);

public:
    static void ShowRefreshCoupleQuestBox(u32 questId);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnClickRefresh();
    void OnClickMaxQuality();

    u32 m_questId = 0;
    u32 m_points = 0, m_gems = 0; // The prices.
};

} // namespace Modules::UI
