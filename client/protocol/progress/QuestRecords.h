#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

ENUM(eQuestState, u8, eQuestState_None, eQuestState_Accepted, eQuestState_Completed, eQuestState_HasReward, eQuestState_Destroy)
ENUM(EQuestAction, u8, EQuestAction_Invalid, EQuestAction_MakingFriend, EQuestAction_ChangeHeadImage, EQuestAction_DanceVote,
    EQuestAction_UseLBS, EQuestAction_Share, EQuestAction_Max)

struct QuestDataInfo {
    u32 m_nQuestID{};
    eQuestState m_eState{};
    u32 m_nProgress{};
    FIELDS(m_nQuestID, m_eState, m_nProgress)

    void Update(const QuestDataInfo& info) { *this = info; }
};

struct QuestDayInfo {
    u32 m_nUpdateTime{};
    u8 m_nFreeNum{}; // free draws of random quests that are left today
    u8 m_nRandNum{}; // draws made today
    u32 m_nActivenessScore{};
    std::vector<u32> m_listRecord; // activeness scores whose reward was taken
    FIELDS(m_nUpdateTime, m_nFreeNum, m_nRandNum, m_nActivenessScore, m_listRecord)
};

} // namespace GMClient
