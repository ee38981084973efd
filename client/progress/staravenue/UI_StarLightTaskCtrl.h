#pragma once
#include "client/progress/tasks/QuestRow.h"
#include "client/ui/bricks/CellList.h"

struct Item_t_activity_Activeweeklytask;

namespace Modules::UI {

/// A quest that is open for a week.
class UI_CellWeekTaskItem : public QuestRow {
    WIDGET(SceneObject, m_weekTime);
    WIDGET(UILabel, m_LabelEndTime);
    WIDGET(SceneObject, m_SpriteLock);
    WIDGET(SceneObject, m_weekIsOver);

public:
    void InitData(const Item_t_activity_Activeweeklytask& week);
};

/// The quests of the star avenue, by day and by week.
class UI_StarLightTaskCtrl : public Component {
    WIDGET(SceneObject, m_dayGrid);
    WIDGET(SceneObject, m_dayPattern);
    WIDGET(SceneObject, m_weekGrid);
    WIDGET(SceneObject, m_weekPattern);

public:
    void Show();

private:
    CellList<QuestRow> m_ListDayTaskItem;
    CellList<UI_CellWeekTaskItem> m_ListWeekTaskItem;
};

} // namespace Modules::UI
