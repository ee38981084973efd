/*
 * Defines the messages about the dance party: its state, the dan grade, the treasure chests and
 * the point exchange. Client requests derive from ClientMsg and server messages from ServerMsg,
 * both with their id as template argument. Answers about a chest or an exchange repeat the id from
 * the request, so they can be matched to it. Two of them have a reward list whose presence depends
 * on the result recorded before it.
 */
#pragma once
#include "client/protocol/social/DancePartyRecords.h"

namespace GMClient {

// The ids count up from 11776, so MSG_C2S_GetDancePartyInfo is 11777 and the last one is 11790. An
// entry put in the middle would shift every id after it, and both sides would have to change
// together.
ENUM(DancePartyMsgType, u16, MSG_DANCEPARTY_BEGIN = 11776, MSG_C2S_GetDancePartyInfo, MSG_S2C_GetDancePartyInfo,
    MSG_S2C_UpgradeDanceGrade, MSG_S2C_RetainDanceGrade, MSG_C2S_RetainDanceGradeReq, MSG_S2C_RetainDanceGradeRes,
    MSG_C2S_OpenDancePartyTreasure, MSG_S2C_OpenDancePartyTreasure, MSG_C2S_UnlockDancePartyExchangeID,
    MSG_S2C_UnlockDancePartyExchangeID, MSG_C2S_ExchangeDancePartyExchangeID, MSG_S2C_ExchangeDancePartyExchangeID,
    MSG_C2S_RefreshDancePartyExchangeList, MSG_S2C_RefreshDancePartyExchangeList)

// In this family a result has one byte, 0 for success, and the text key of the reason follows it.

struct GameMsg_S2C_GetDancePartyInfo : ServerMsg<DancePartyMsgType::MSG_S2C_GetDancePartyInfo> {
    u16 m_nCurrDancePartyStars{};
    u16 m_nDancePartyRefreshExchangeCount{}; // refreshes used
    std::vector<DancePartyDailyTreasure> m_listDancePartyDailyTreasure;
    std::vector<DancePartyPointExchange> m_listDancePartyPointExchange;
    FIELDS(
        m_nCurrDancePartyStars, m_nDancePartyRefreshExchangeCount, m_listDancePartyDailyTreasure, m_listDancePartyPointExchange)
};

// The struct has the same name as its id, so the id has to be written with DancePartyMsgType in
// front.
struct MSG_S2C_UpgradeDanceGrade : ServerMsg<DancePartyMsgType::MSG_S2C_UpgradeDanceGrade> {
    std::vector<RewardItemElem> m_listRewardItem;
    FIELDS(m_listRewardItem)
};

/// The player may keep the last dan grade.
struct GameMsg_S2C_RetainDanceGrade : ServerMsg<DancePartyMsgType::MSG_S2C_RetainDanceGrade> {
    NO_FIELDS
};

struct GameMsg_C2S_RetainDanceGradeReq : ClientMsg<DancePartyMsgType::MSG_C2S_RetainDanceGradeReq> {
    NO_FIELDS
};
struct GameMsg_S2C_RetainDanceGradeRes : ServerMsg<DancePartyMsgType::MSG_S2C_RetainDanceGradeRes> {
    u8 m_nResult{};
    std::string m_strResult;
    FIELDS(m_nResult, m_strResult)
};

struct GameMsg_C2S_OpenDancePartyTreasure : ClientMsg<DancePartyMsgType::MSG_C2S_OpenDancePartyTreasure> {
    u32 m_nTreasureID{};
    FIELDS(m_nTreasureID)
};
struct GameMsg_S2C_OpenDancePartyTreasure : ServerMsg<DancePartyMsgType::MSG_S2C_OpenDancePartyTreasure> {
    u32 m_nTreasureID{};
    u8 m_nResult{};
    std::string m_strResult;
    std::vector<RewardItemElem> m_listRewardItem; // travels only with success
    void Fields(Archive& archive) override
    {
        // The result has to be recorded before it is tested, because on reading it is this call
        // that fills it in. With 0 the rewards follow; with 3, say, the message ends after
        // m_strResult and a fresh message keeps an empty list.
        archive.Record("m_nTreasureID, m_nResult, m_strResult", m_nTreasureID, m_nResult, m_strResult);
        if (m_nResult == 0)
            archive.Record("m_listRewardItem", m_listRewardItem);
    }
};

struct GameMsg_C2S_UnlockDancePartyExchangeID : ClientMsg<DancePartyMsgType::MSG_C2S_UnlockDancePartyExchangeID> {
    u32 m_nExchangeID{};
    FIELDS(m_nExchangeID)
};
struct GameMsg_S2C_UnlockDancePartyExchangeID : ServerMsg<DancePartyMsgType::MSG_S2C_UnlockDancePartyExchangeID> {
    u32 m_nExchangeID{};
    u8 m_nResult{};
    std::string m_strResult;
    FIELDS(m_nExchangeID, m_nResult, m_strResult)
};

struct GameMsg_C2S_ExchangeDancePartyExchangeID : ClientMsg<DancePartyMsgType::MSG_C2S_ExchangeDancePartyExchangeID> {
    u32 m_nExchangeID{};
    FIELDS(m_nExchangeID)
};
struct GameMsg_S2C_ExchangeDancePartyExchangeID : ServerMsg<DancePartyMsgType::MSG_S2C_ExchangeDancePartyExchangeID> {
    u32 m_nExchangeID{};
    u8 m_nResult{};
    std::string m_strResult;
    std::vector<RewardItemElem> m_listItem; // travels only with success
    void Fields(Archive& archive) override
    {
        // The same order as for the treasure: the id, the result and its text are there in either
        // case, and the items follow if the result is 0.
        archive.Record("m_nExchangeID, m_nResult, m_strResult", m_nExchangeID, m_nResult, m_strResult);
        if (m_nResult == 0)
            archive.Record("m_listItem", m_listItem);
    }
};

struct GameMsg_C2S_RefreshDancePartyExchangeList : ClientMsg<DancePartyMsgType::MSG_C2S_RefreshDancePartyExchangeList> {
    NO_FIELDS
};
// The answer has no new exchange list in it, just the outcome and its text.
struct GameMsg_S2C_RefreshDancePartyExchangeList : ServerMsg<DancePartyMsgType::MSG_S2C_RefreshDancePartyExchangeList> {
    u8 m_nResult{};
    std::string m_strResult;
    FIELDS(m_nResult, m_strResult)
};

} // namespace GMClient
