#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

/// A player's row in an activity's ranking. Who hides his VIP level has none here.
struct ActivityRankRow : BasePlayerInfo {
    u16 m_nRank{};
    u32 m_nValue{};

    void Fields(Archive& archive)
    {
        archive.Record("m_nRank", m_nRank);
        BasePlayerInfo::Fields(archive);
        archive.Record("m_nValue", m_nValue);
        if (archive.IsReading() && m_bHideVIP)
            m_nVipLev = 0;
    }
};

struct ActivityExchange {
    u16 m_nActivityId{};
    OrderedMap<u16, u8, OnRepeat::Reject> m_mapRecord; // exchange to how often it was made
    FIELDS(m_nActivityId, m_mapRecord)
};

struct ActivitySevenFight {
    u8 m_nDayNum{};
    u8 m_nLightNum{}; // stars lit
    bool m_bGot{}; // the final reward
    FIELDS(m_nDayNum, m_nLightNum, m_bGot)
};

struct ActivityStarAvenue {
    u8 m_nLevel{};
    u32 m_nExp{};
    u32 m_nLight{}; // not 0: the second track is lit
    std::vector<u8> m_setNormalRecord; // levels whose reward was taken
    std::vector<u8> m_setRedRecord; // and those of the lit track
    u8 m_nBuyLevelTimes{};
    FIELDS(m_nLevel, m_nExp, m_nLight, m_setNormalRecord, m_setRedRecord, m_nBuyLevelTimes)
};

struct CStarAvenueRankRow : ActivityRankRow {};

} // namespace GMClient
