/*
 * Fills the two quest lists of the star avenue. Show makes the lists on its first run, sorts the
 * day quests, then gives a cell to each day quest and each configured week. Bind sets what
 * claiming and going do, and InitData adds a week's lock, time and quest. The handlers read the
 * cell's quest at the moment of the press, so a reused cell acts on the quest it holds then.
 */
#include "client/progress/staravenue/UI_StarLightTaskCtrl.h"

#include "client/config/items/ItemTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/jumps/CommonFunJump.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/progress/QuestEvents.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/EndDate.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_CellWeekTaskItem)
COMPONENT(UI_StarLightTaskCtrl)

namespace {

void TellReward(u32 questId)
{
    const auto rewards = ClientTask::Singleton().GetQuestRewardById(questId);
    // Only the first reward is told. A quest without rewards, or whose first reward has no config
    // row, gives no tip.
    if (!rewards.empty() && rewards.front()->ConfigData())
        UIMessageMgr::ShowMessageTips(
            Format(Localization::Get("{0}+{1}"), rewards.front()->ConfigData()->f_Name(), rewards.front()->Count()));
}

/// "Go" leaves the star avenue, and a reward is told in a tip.
void Bind(QuestRow& cell)
{
    cell.m_onClaim = cell.GetLife()([&cell] { ClientTask::Singleton().Claim(cell.Quest()->QuestID(), Tell::Tip, &TellReward); });
    cell.m_onGo = cell.GetLife()([&cell] {
        if (CommonFunJump::StarLightJump(static_cast<EQuest_Complete_Type>(cell.Quest()->ConfigData()->f_Event)))
            UIManager::HideUIWnd(UIFlag::ui_star_light);
    });
}

} // namespace

void UI_CellWeekTaskItem::InitData(const Item_t_activity_Activeweeklytask& week)
{
    using enum Item_t_activity_Activeweeklytask::OpenType;
    const i64 now = ServerClock::SavedServerTime();
    const auto state = week.IsOpen(now);
    const Row<Item_t_quest> row = Config_t_quest::Singleton().GetConfig(week.f_TaskId);
    const Shared<ClientQuestData> quest = ClientTask::Singleton().GetQuestInfoById(week.f_TaskId);
    // An open week must also have a live quest, while a locked or overdue one needs just its table
    // row.
    if (!row || (state == UnLock && !quest))
        Log::Error("Wrong task ID:{0} Task Type : {1}", week.f_TaskId, NameOf(state));
    m_SpriteLock->SetActive(state == Lock);
    m_weekIsOver->SetActive(state == Overdue);
    // Only an open week whose end counts as for good hides its time. A locked or overdue one keeps
    // it.
    m_weekTime->SetActive(state != UnLock || !IsForGood(DateTime::Parse(week.f_EndTime).value_or(DateTime())));
    m_LabelEndTime->SetText(state == Lock ? Format(Localization::Get("开始时间:{0}"), week.f_StartTime)
                                          : Format(Localization::Get("截至时间:{0}"), week.f_EndTime));
    // The live quest is shown only while the week is open. Otherwise the table row is shown, with
    // the quest's progress if there is a quest and 0 if not.
    if (state == UnLock && quest)
        Show(quest);
    else if (row)
        Show(*row, quest ? quest->Progress() : 0);
}

void UI_StarLightTaskCtrl::Show()
{
    if (!m_ListDayTaskItem.IsMade()) {
        m_ListDayTaskItem.Make(*m_dayGrid, *m_dayPattern);
        m_ListWeekTaskItem.Make(*m_weekGrid, *m_weekPattern);
    }
    ClientTask& tasks = ClientTask::Singleton();
    // Sort before filling, since the cells take their quests by index.
    tasks.SortByStarLightQuest();
    const QuestList& days = tasks.StarLightDayQuestList();
    m_ListDayTaskItem.Show(days.size(), [&](QuestRow& cell, int i) {
        Bind(cell);
        cell.Show(days[i]);
    });
    const auto& weeks = Config_t_activity_Activeweeklytask::Singleton().configDic();
    m_ListWeekTaskItem.Show(weeks.size(), [&](UI_CellWeekTaskItem& cell, int i) {
        Bind(cell);
        cell.InitData(*weeks[i]);
    });
}

} // namespace Modules::UI
