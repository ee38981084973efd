/*
 * Fills one quest row and handles its two buttons. A quest the player has goes through both Show
 * methods: the table row supplies picture, texts and rewards, then ShowState sets the progress and
 * picks the button or mark. A bare table row stops at a state without any of them. Clicks go to
 * the callbacks if set, otherwise to the quest kept by Show.
 */
#include "client/progress/tasks/QuestRow.h"

#include "client/config/progress/QuestTables.h"
#include "client/core/time/Spans.h"
#include "client/jumps/CommonFunJump.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/progress/QuestEvents.h"
#include "client/role/bag/ClientItemData.h"

using ClientData::ClientTask;

COMPONENT(QuestRow)

void QuestRow::Awake()
{
    m_BtnGo->OnClick({this, &QuestRow::Go});
    m_BtnOver->OnClick({this, &QuestRow::Claim});
}

void QuestRow::Show(const Shared<ClientData::ClientQuestData>& quest)
{
    m_quest = quest;
    const Item_t_quest& row = *quest->ConfigData();
    Show(row);
    // Must follow Show(row), which ends by hiding the buttons and marks.
    ShowState(quest->EState(), row.f_JumpPanel == 1, ProgressText(row, quest->Progress()));
}

/* static */ std::string QuestRow::ProgressText(const Item_t_quest& row, u32 progress)
{
    // Online quests are counted in finer steps than minutes but shown in whole minutes, rounded
    // down: 2.5 kMinute of 5 kMinute reads "2/5". Progress beyond the goal is capped, so 7 of 5
    // reads "5/5".
    const u32 unit = row.f_Event == static_cast<u32>(EQuest_Complete_Type::EQuest_Complete_Online) ? kMinute : 1;
    const u32 wanted = row.f_Value / unit;
    return Format("{0}/{1}", std::min(progress / unit, wanted), wanted);
}

void QuestRow::Show(const Item_t_quest& row, std::optional<u32> progress)
{
    if (m_IconSp)
        m_IconSp->SetSprite(std::to_string(row.f_TaskIcon));
    if (m_TitleLbl)
        m_TitleLbl->SetKey(row.f_TaskName_old);
    m_DesxLbl->SetKey(row.f_Describe_old);
    m_questRewards->Show(ClientTask::Singleton().GetQuestRewardById(row.f_TaskId));
    ShowState(eQuestState::eQuestState_None, false, progress ? ProgressText(row, *progress) : "");
}

void QuestRow::ShowState(eQuestState state, bool canGo, std::string_view progress)
{
    using enum eQuestState;
    const bool isRunning = state == eQuestState_Accepted;
    m_ScheduleLbl->SetText(progress);
    m_ScheduleLbl->Object().SetActive(state != eQuestState_HasReward);
    m_BtnGo->Object().SetActive(isRunning && canGo);
    m_BtnOverNoLink->SetActive(isRunning && !canGo);
    m_BtnOver->Object().SetActive(state == eQuestState_Completed);
    m_HadGotReward->SetActive(state == eQuestState_HasReward);
}

void QuestRow::Go()
{
    if (m_onGo)
        m_onGo();
    else if (m_quest)
        CommonFunJump::QuestJump(static_cast<EQuest_Complete_Type>(m_quest->ConfigData()->f_Event));
}

void QuestRow::Claim()
{
    if (m_onClaim)
        m_onClaim();
    else if (m_quest)
        ClientTask::Singleton().Claim(m_quest->QuestID());
}
