#pragma once
#include "client/config/ConfigTable.h"
#include "client/protocol/progress/QuestRecords.h"

struct Item_t_quest;
struct Item_t_activity_Activetask;

namespace ClientData {

/// The kinds of quests: f_Story of their rows.
ENUM(eQuestType, int, MainQuest, BranchQuest, RandQuest, ActiveQuest, CoupleQuest, ActivityQuest, FamilyQuest, FishQuest, Max)

/// One quest of the player.
class ClientQuestData {
public:
    /// Returns null, and logs it, if the quest table lacks the quest.
    static Shared<ClientQuestData> CreateQuest(const QuestDataInfo& record);
    void UpdateData(const QuestDataInfo& record);

    u32 QuestID() const { return m_nQuestID; }
    Row<Item_t_quest> ConfigData() const { return m_ConfigData; }
    u32 Progress() const { return m_nProgress; }
    eQuestType EQuestType() const { return m_eQuestType; }
    Row<Item_t_activity_Activetask> ActivityQuestConfig() const
    {
        return m_ActivityQuestConfig;
    } // Only an activity's quest has one.
    eQuestState EState() const { return m_eState; }
    void SetEState(eQuestState state) { m_eState = state; }

    bool IsClaimable() const { return m_eState == eQuestState::eQuestState_Completed; }
    bool IsClaimed() const { return m_eState == eQuestState::eQuestState_HasReward; }

private:
    u32 m_nQuestID = 0;
    Row<Item_t_quest> m_ConfigData;
    u32 m_nProgress = 0;
    eQuestState m_eState{};
    eQuestType m_eQuestType = eQuestType::Max;
    Row<Item_t_activity_Activetask> m_ActivityQuestConfig;
};

using QuestList = std::vector<Shared<ClientQuestData>>;

} // namespace ClientData
