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

} // namespace GMClient
