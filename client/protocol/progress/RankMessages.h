/*
 * Fetches rankings through two pairs of messages. The hall request brings rows for one detail
 * type, the data request one page of a single ranking. Both answers repeat the detail type, so a
 * reply can be matched to what was asked.
 */
#pragma once
#include "client/protocol/progress/RankRecords.h"

namespace GMClient {

ENUM(RankMsgType, u16, Msg_Rank_Begin = 5632, MSG_C2S_Rank_GetHall, MSG_S2C_Rank_GetHallResult, MSG_C2S_Rank_GetDatas,
    MSG_S2C_Rank_GetDatasResult)

struct GameMsg_C2S_GetRankHall : ClientMsg<RankMsgType::MSG_C2S_Rank_GetHall> {
    ERankDetailType m_nDetailType{};
    FIELDS(m_nDetailType)
};
struct GameMsg_S2C_GetRankHallResult : ServerMsg<RankMsgType::MSG_S2C_Rank_GetHallResult> {
    ERankDetailType m_nDetailType{};
    std::vector<CRankRowInfo> m_listRowInfo;
    FIELDS(m_nDetailType, m_listRowInfo)
};

struct GameMsg_C2S_GetRankDatas : ClientMsg<RankMsgType::MSG_C2S_Rank_GetDatas> {
    ERankDetailType m_nDetailType{};
    ERankType m_nType{};
    u8 m_nCount{}; // rows wanted
    u16 m_nPage{};
    // The ranking is an int in memory but travels as one byte, just as in CRankRowInfo.
    FIELDS(m_nDetailType, As<u8>(m_nType), m_nCount, m_nPage)
};
struct GameMsg_S2C_GetRankDatasResult : ServerMsg<RankMsgType::MSG_S2C_Rank_GetDatasResult> {
    ERankDetailType m_nDetailType{};
    u16 myRank{}; // the local player's
    u16 m_nPage{};
    u16 m_nTotalCount{};
    // The answer does not repeat the ranking asked for. The rows tell it, but an empty list does
    // not.
    std::vector<CRankRowInfo> m_listRowInfo;
    FIELDS(m_nDetailType, myRank, m_nPage, m_nTotalCount, m_listRowInfo)
};

} // namespace GMClient
