/*
 * Numbers and lays out the quest messages: the full list, updates to it, and the player's requests
 * to submit, draw, delete or refresh quests and to take activeness rewards. The list reply carries
 * quests and day info together, while later updates bring either one alone. Some replies repeat
 * the quest id or score beside the code, and those built on ResultMsg add no fields.
 */
#pragma once
#include "client/protocol/progress/QuestRecords.h"

namespace GMClient {

// Numbers follow on from 1536: GetQuestList is 1537 and RefreshCoupleQuestRes 1553. Both ends
// share them, so a new one belongs at the end.
ENUM(QuestMsgType, u16, MSG_QUEST_BEGIN = 1536, MSG_C2S_GetQuestList, MSG_S2C_GetQuestListRes, MSG_S2C_UpdateQuestDayRes,
    MSG_S2C_UpdateQuestRes, MSG_C2S_SubmitQuest, MSG_S2C_SubmitQuestRes, MSG_C2S_RandQuest, MSG_S2C_RandQuestRes,
    MSG_C2S_DeleteRandQuest, MSG_S2C_DeleteRandQuestRes, MSG_C2S_GetQuestReward, MSG_S2C_GetQuestRewardRes, MSG_C2S_QuestAction,
    MSG_C2S_RandCoupleQuest, MSG_S2C_RandCoupleQuestRes, MSG_C2S_RefreshCoupleQuest, MSG_S2C_RefreshCoupleQuestRes)

struct GameMsg_C2S_GetQuestList : ClientMsg<QuestMsgType::MSG_C2S_GetQuestList> {
    NO_FIELDS
};
struct GameMsg_S2C_GetQuestListRes : ServerMsg<QuestMsgType::MSG_S2C_GetQuestListRes> {
    std::vector<QuestDataInfo> m_listQuest;
    QuestDayInfo m_questDayInfo;
    FIELDS(m_listQuest, m_questDayInfo)
};

struct GameMsg_S2C_UpdateQuestDayRes : ServerMsg<QuestMsgType::MSG_S2C_UpdateQuestDayRes> {
    QuestDayInfo m_nDayInfo;
    FIELDS(m_nDayInfo)
};

struct GameMsg_S2C_UpdateQuestRes : ServerMsg<QuestMsgType::MSG_S2C_UpdateQuestRes> {
    // Same element type as in the full list, but without the day info, which has an update message
    // of its own.
    std::vector<QuestDataInfo> m_listQuest;
    FIELDS(m_listQuest)
};

struct GameMsg_C2S_SubmitQuest : ClientMsg<QuestMsgType::MSG_C2S_SubmitQuest> {
    u32 m_nQuestID;
    explicit GameMsg_C2S_SubmitQuest(u32 questID = 0) : m_nQuestID(questID) {}
    FIELDS(m_nQuestID)
};
struct GameMsg_S2C_SubmitQuestRes : ServerMsg<QuestMsgType::MSG_S2C_SubmitQuestRes> {
    u32 m_nMsgCode{};
    u32 m_nQuestID{};
    FIELDS(m_nMsgCode, m_nQuestID)
};

struct GameMsg_C2S_RandQuest : ClientMsg<QuestMsgType::MSG_C2S_RandQuest> {
    NO_FIELDS
};
// Adds no field to ResultMsg, so the quest that was drawn is not in it.
struct GameMsg_S2C_RandQuestRes : ResultMsg<QuestMsgType::MSG_S2C_RandQuestRes> {};

struct GameMsg_C2S_DeleteRandQuest : ClientMsg<QuestMsgType::MSG_C2S_DeleteRandQuest> {
    // There is no constructor for it, so set it after creating the message; left alone it sends 0.
    u32 m_nQuestID{};
    FIELDS(m_nQuestID)
};
struct GameMsg_S2C_DeleteRandQuestRes : ServerMsg<QuestMsgType::MSG_S2C_DeleteRandQuestRes> {
    u32 m_nMsgCode{};
    u32 m_nQuestID{};
    FIELDS(m_nMsgCode, m_nQuestID)
};

struct GameMsg_C2S_GetQuestReward : ClientMsg<QuestMsgType::MSG_C2S_GetQuestReward> {
    // The reward is named by its score, not by an index, and the reply has a field of the same
    // name to match it with.
    u32 m_nActivenessScore{};
    FIELDS(m_nActivenessScore)
};
struct GameMsg_S2C_GetQuestRewardRes : ServerMsg<QuestMsgType::MSG_S2C_GetQuestRewardRes> {
    u32 m_nMsgCode{};
    u32 m_nActivenessScore{};
    FIELDS(m_nMsgCode, m_nActivenessScore)
};

// Has no reply among the message numbers, so the sender gets no result code for it.
struct GameMsg_C2S_QuestAction : ClientMsg<QuestMsgType::MSG_C2S_QuestAction> {
    EQuestAction m_nQuestAction{};
    FIELDS(m_nQuestAction)
};

struct GameMsg_C2S_RandCoupleQuest : ClientMsg<QuestMsgType::MSG_C2S_RandCoupleQuest> {
    NO_FIELDS
};
struct GameMsg_S2C_RandCoupleQuestRes : ResultMsg<QuestMsgType::MSG_S2C_RandCoupleQuestRes> {};

struct GameMsg_C2S_RefreshCoupleQuest : ClientMsg<QuestMsgType::MSG_C2S_RefreshCoupleQuest> {
    u32 m_nQuestID{};
    bool m_bMaxQuality{};
    FIELDS(m_nQuestID, m_bMaxQuality)
};
// Repeats neither the quest id nor the quality flag, so a handler that needs them has to keep them
// from the request.
struct GameMsg_S2C_RefreshCoupleQuestRes : ResultMsg<QuestMsgType::MSG_S2C_RefreshCoupleQuestRes> {};

} // namespace GMClient
