#pragma once
#include "client/core/Core.h"

namespace GMClient {

/// Some of an item, for some time.
struct RewardItemElem {
    u32 m_nItemID{};
    u32 m_nCount{};
    i32 m_nMatune{};                                           // seconds; less than 1: without limit
    FIELDS(m_nItemID, m_nCount, m_nMatune)
};

} // namespace GMClient
