/*
 * Declares the page of the task window for the main line, and the key cells it lists. MainTaskCtrl
 * keeps its keys and its quest rows in two CellList members, and each KeyCtrl keeps the quest row
 * it was last shown with, which Config() hands out by reference. As a TaskTab, the page is driven
 * by the window through ChooseHandle().
 */
#pragma once
#include "client/progress/tasks/QuestRow.h"
#include "client/progress/tasks/window/TaskTab.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/bricks/CellList.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// The key to one level of the main line.
class KeyCtrl : public Component, public ILittleRedPointable {
    WIDGET(SceneObject, objUnselectLock);
    WIDGET(SceneObject, objUnselectUnlock);
    WIDGET(SceneObject, objSelect);
    WIDGET(UILabel, lblUnselectUnlockLv);
    WIDGET(UISprite, sprKey);
    WIDGET(SceneObject, panelTrans);

public:
    void Awake() override;
    void ShowUI(const Row<Item_t_quest>& mainQuest, bool isSelected);
    const Row<Item_t_quest>& Config() const { return m_currConfig; }
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    Row<Item_t_quest> m_currConfig;
};

/// The main line: a key for each of its levels, and the quests of the chosen one.
class MainTaskCtrl : public TaskTab {
    WIDGET(SceneObject, keyGrid);
    WIDGET(SceneObject, keyPattern);
    WIDGET(UIScrollView, keyView);
    WIDGET(SceneObject, nodeLInfo);
    WIDGET(SceneObject, nodeLLock);
    WIDGET(UILabel, lblLOpenTips);
    WIDGET(UILabel, lblLLevel);
    WIDGET(QuestRow, mainQuest);
    WIDGET(SceneObject, nodeRInfo);
    WIDGET(SceneObject, nodeRLock);
    WIDGET(UILabel, lblROpenTips);
    WIDGET(SceneObject, nodeNoTips);
    WIDGET(SceneObject, branchGrid);
    WIDGET(SceneObject, branchPattern);

public:
    void Awake() override;
    // TaskTab::Refresh() is not overridden here, so this also runs whenever the quests change
    // while the page is open. It has to stand being called again and again.
    void ChooseHandle() override;

private:
    Row<Item_t_quest> GetCurrLevelData() const;
    void RefreshInfo(const Row<Item_t_quest>& mainQuest);
    void ScrollTo(const Row<Item_t_quest>& mainQuest);
    void RefreshMainTaskInfo();
    void RefreshLevelTaskInfo();

    Row<Item_t_quest> m_currConfig;
    CellList<KeyCtrl> m_allKeyList;
    CellList<QuestRow> m_branches;
};

} // namespace Modules::UI
