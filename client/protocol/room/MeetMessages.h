#pragma once
#include "client/protocol/SharedRecords.h"
#include "client/protocol/social/CoupleMsgType.h"

namespace GMClient {

ENUM(EMeetState, u8, EMeetState_Init, EMeetState_InCD, EMeetState_Meeting, EMeetState_Executing, EMeetState_Selecting)
ENUM(EMeetRes, u8, EMeetRes_None, EMeetRes_BeCouple, EMeetRes_BeFriend)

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

struct GameMsg_S2C_Meet_Sync : ServerMsg<CoupleMsgType::MSG_S2C_Meet_Sync> {
    MeetInfo meetInfo;
    FIELDS(meetInfo)
};

struct GameMsg_C2S_Meet_ChangeSex : ClientMsg<CoupleMsgType::MSG_C2S_Meet_ChangeSex> {
    u8 m_nSex;
    explicit GameMsg_C2S_Meet_ChangeSex(u32 sex = 0) : m_nSex(static_cast<u8>(sex)) {}
    FIELDS(m_nSex)
};
struct GameMsg_S2C_Meet_ChangeSexRes : ServerMsg<CoupleMsgType::MSG_S2C_Meet_ChangeSexRes> {
    u32 m_nMsgCode{};
    u8 m_nSex{};
    FIELDS(m_nMsgCode, m_nSex)
};

struct GameMsg_C2S_Meet_ChangeAuto : ClientMsg<CoupleMsgType::MSG_C2S_Meet_ChangeAuto> {
    bool m_nAuto;
    explicit GameMsg_C2S_Meet_ChangeAuto(bool isAuto = false) : m_nAuto(isAuto) {}
    FIELDS(m_nAuto)
};
struct GameMsg_S2C_Meet_ChangeAutoRes : ServerMsg<CoupleMsgType::MSG_S2C_Meet_ChangeAutoRes> {
    u32 m_nMsgCode{};
    bool m_nAuto{};
    FIELDS(m_nMsgCode, m_nAuto)
};

struct GameMsg_C2S_Meet_Match : ClientMsg<CoupleMsgType::MSG_C2S_Meet_Match> {
    NO_FIELDS
};
struct GameMsg_S2C_Meet_MatchRes : ResultMsg<CoupleMsgType::MSG_S2C_Meet_MatchRes> {};

/// Waits no longer for a match.
struct GameMsg_C2S_Meet_Cancel : ClientMsg<CoupleMsgType::MSG_C2S_Meet_Cancel> {
    NO_FIELDS
};
struct GameMsg_S2C_Meet_CancelRes : ServerMsg<CoupleMsgType::MSG_S2C_Meet_CancelRes> {
    u32 m_nMsgCode{};
    u32 m_nCDTime{}; // when the cool-down ends
    FIELDS(m_nMsgCode, m_nCDTime)
};

struct GameMsg_C2S_Meet_GiveUp : ClientMsg<CoupleMsgType::MSG_C2S_Meet_GiveUp> {
    NO_FIELDS
};
struct GameMsg_S2C_Meet_GiveUpRes : ResultMsg<CoupleMsgType::MSG_S2C_Meet_GiveUpRes> {};

struct GameMsg_S2C_Meet_NotifyEndMatch : ServerMsg<CoupleMsgType::MSG_S2C_Meet_NotifyEndMatch> {
    NO_FIELDS
};

struct GameMsg_S2C_Meet_NotifyQuestFinished : ServerMsg<CoupleMsgType::Msg_S2C_Meet_NotifyQuestFinished> {
    bool m_bAllFinish{}; // it was the last
    FIELDS(m_bAllFinish)
};

struct GameMsg_S2C_Meet_NotifyNewQuest : ServerMsg<CoupleMsgType::Msg_S2C_Meet_NotifyNewQuest> {
    u8 m_nQuestId{};
    FIELDS(m_nQuestId)
};

struct GameMsg_C2S_Meet_Like : ClientMsg<CoupleMsgType::Msg_C2S_Meet_Like> {
    NO_FIELDS
};
struct GameMsg_S2C_Meet_LikeRes : ResultMsg<CoupleMsgType::MSG_S2C_Meet_LikeRes> {};

struct GameMsg_S2C_Meet_NotifyBeLiked : ServerMsg<CoupleMsgType::Msg_S2C_Meet_NotifyBeLiked> {
    NO_FIELDS
};

struct GameMsg_S2C_Meet_NotifyMeetRes : ServerMsg<CoupleMsgType::Msg_S2C_Meet_NotifyMeetRes> {
    EMeetRes m_nRes{};
    FIELDS(m_nRes)
};

} // namespace GMClient
