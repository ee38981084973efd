/*
 * Describes one row of a ranking: which ranking it belongs to, its place, its value and the
 * players who share it.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

// Based on int, though rows send it as a byte, so values must stay below 256.
ENUM(ERankType, int, None, ERankDataType_Gem, ERankDataType_Exp, ERankDataType_Popularity, ERankDataType_Wealth,
    ERankDataType_BigHorn, ERankDataType_VIP, ERankDataType_Lover, ERankDataType_Max)

namespace GMClient {

ENUM(ERankDetailType, u8, ERankDetailType_CurrentWeek, ERankDetailType_Global, ERankDetailType_Max)

struct CRankRowInfo {
    ERankType m_nType{};
    u16 m_nRank{};
    u32 m_nValue{};
    std::vector<CRankPlayerInfo> m_listPlayersInfo;
    FIELDS(As<u8>(m_nType), m_nRank, m_nValue, m_listPlayersInfo)
};

} // namespace GMClient
