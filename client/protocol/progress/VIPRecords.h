#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

struct CVIPUpdateInfo {
    u8 m_nLevel{};
    bool m_bHideVIP{};
    u32 m_nGrowth{};
    u32 m_nRewardTime{}; // when the last daily reward was taken
    std::vector<u8> m_listRecord; // levels whose reward was taken
    FIELDS(m_nLevel, m_bHideVIP, m_nGrowth, m_nRewardTime, m_listRecord)
};

} // namespace GMClient
