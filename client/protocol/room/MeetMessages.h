/*
 * Carries the meeting feature between client and server. Sync brings the complete MeetInfo. The
 * client sets whom it wants to meet and whether matching is automatic, then asks for a match,
 * cancels the wait, gives up or sends a like. The server reports on its own when a match ends, a
 * quest is done or replaced, a like arrives, and how the meeting came out. The message ids come
 * from CoupleMsgType.
 */
#pragma once
#include "client/protocol/room/MeetRecords.h"
#include "client/protocol/social/CoupleMsgType.h"

namespace GMClient {

ENUM(EMeetRes, u8, EMeetRes_None, EMeetRes_BeCouple, EMeetRes_BeFriend)

struct GameMsg_S2C_Meet_Sync : ServerMsg<CoupleMsgType::MSG_S2C_Meet_Sync> {
    // Its length varies, because MeetInfo sends the match only from the Executing state on.
    MeetInfo meetInfo;
    FIELDS(meetInfo)
};

struct GameMsg_C2S_Meet_ChangeSex : ClientMsg<CoupleMsgType::MSG_C2S_Meet_ChangeSex> {
    u8 m_nSex;
    // Takes a u32 and cuts it to the byte that travels, so 256 would become 0.
    explicit GameMsg_C2S_Meet_ChangeSex(u32 sex = 0) : m_nSex(static_cast<u8>(sex)) {}
    FIELDS(m_nSex)
};
struct GameMsg_S2C_Meet_ChangeSexRes : ServerMsg<CoupleMsgType::MSG_S2C_Meet_ChangeSexRes> {
    u32 m_nMsgCode{};
    u8 m_nSex{};
    FIELDS(m_nMsgCode, m_nSex)
};

struct GameMsg_C2S_Meet_ChangeAuto : ClientMsg<CoupleMsgType::MSG_C2S_Meet_ChangeAuto> {
    // A bool in spite of its prefix; it corresponds to m_bAuto in MeetInfo.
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
    // Corresponds to m_nCDTime in MeetInfo, which also serves as the end of the wait while a match
    // is sought.
    u32 m_nCDTime{}; // when the cool-down ends
    FIELDS(m_nMsgCode, m_nCDTime)
};

struct GameMsg_C2S_Meet_GiveUp : ClientMsg<CoupleMsgType::MSG_C2S_Meet_GiveUp> {
    NO_FIELDS
};
// Adds no field to ResultMsg: what becomes of the meeting has to come from other messages.
struct GameMsg_S2C_Meet_GiveUpRes : ResultMsg<CoupleMsgType::MSG_S2C_Meet_GiveUpRes> {};

struct GameMsg_S2C_Meet_NotifyEndMatch : ServerMsg<CoupleMsgType::MSG_S2C_Meet_NotifyEndMatch> {
    NO_FIELDS
};

struct GameMsg_S2C_Meet_NotifyQuestFinished : ServerMsg<CoupleMsgType::Msg_S2C_Meet_NotifyQuestFinished> {
    // If false, more quests are to come, and NotifyNewQuest names the quest by its id.
    bool m_bAllFinish{}; // it was the last
    FIELDS(m_bAllFinish)
};

struct GameMsg_S2C_Meet_NotifyNewQuest : ServerMsg<CoupleMsgType::Msg_S2C_Meet_NotifyNewQuest> {
    // One byte, like m_nQuestId in MeetInfo, and it can be handed to RefreshQuestId.
    u8 m_nQuestId{};
    FIELDS(m_nQuestId)
};

struct GameMsg_C2S_Meet_Like : ClientMsg<CoupleMsgType::Msg_C2S_Meet_Like> {
    NO_FIELDS
};
struct GameMsg_S2C_Meet_LikeRes : ResultMsg<CoupleMsgType::MSG_S2C_Meet_LikeRes> {};

// Does not say who sent the like. With two players in a meeting, it can be only the match.
struct GameMsg_S2C_Meet_NotifyBeLiked : ServerMsg<CoupleMsgType::Msg_S2C_Meet_NotifyBeLiked> {
    NO_FIELDS
};

struct GameMsg_S2C_Meet_NotifyMeetRes : ServerMsg<CoupleMsgType::Msg_S2C_Meet_NotifyMeetRes> {
    EMeetRes m_nRes{};
    FIELDS(m_nRes)
};

} // namespace GMClient
