#pragma once
#include "client/progress/honours/AchievementCells.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// All steps of one chain. It is opened with a row of the chain.
class UI_AchievementEventWnd : public QVNormalWnd {
    WIDGET(UILabel, achievementNameLbl);
    WIDGET(SceneObject, closeBtn);
    WIDGET(SceneObject, m_stepGrid);
    WIDGET(SceneObject, m_step);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    CellList<UI_AchievementEventItem> m_currAllEventList;
};

/// Celebrates completed achievements for ten seconds, or until a tap. It is opened with their list.
class UI_AchievementAchieveWnd : public QVNormalWnd {
    WIDGET(SceneObject, closePanelBtn);
    WIDGET(SceneObject, SVContainer);
    WIDGET(SceneObject, m_cardGrid);
    WIDGET(SceneObject, m_card);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void Update() override;

private:
    CellList<UI_AchievementAchieveItem> m_listItemInfo;
    double m_end = 0; // In real time.
};

} // namespace Modules::UI
