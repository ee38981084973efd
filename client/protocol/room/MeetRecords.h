#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

ENUM(EMeetState, u8, EMeetState_Init, EMeetState_InCD, EMeetState_Meeting, EMeetState_Executing, EMeetState_Selecting)

/// The server pairs the player with somebody; the two have quests to do together, and then choose.
struct MeetInfo {
    EMeetState m_nState{};
    bool m_bAuto{};
    u8 m_nLimitSex{}; // whom the player wants to meet
    u8 m_nCount{}; // meetings left
    u32 m_nCDTime{}; // when the cool-down or the wait for a match ends
    // These travel only once somebody was found.
    u32 m_nMatchRole{}; // 0: nobody
    u8 m_nMatchSex{};
    std::string m_strMatchName;
    u32 m_nGiveUpTime{}; // from then on the player may leave
    u32 m_nEndTime{};
    u8 m_nQuestId{};
    bool m_bFinished{}; // the current quest is
    u32 m_nLikedRole{}; // who has sent a like; 0: nobody
    void Fields(Archive&);

    bool HadMatch() const { return m_nMatchRole != 0; }
    u8 QuestId() const { return HadMatch() ? m_nQuestId : 0; }
    void RefreshQuestId(u32 id) { m_nQuestId = static_cast<u8>(id); }
    void RefreshInfo(const MeetInfo& info) { *this = info; }
    void ResetInfo() { *this = {}; }
    void EndMeet(); // settings, count and cool-down stay
};

} // namespace GMClient
