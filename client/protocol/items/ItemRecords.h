#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

struct Item {
    i64 m_nID{}; // of this stack or piece
    u32 m_nType{}; // the item table's row
    u32 m_nCount{};
    u32 m_nExpiredTime{}; // 0: never
    bool m_bEquiped{};
    FIELDS(m_nID, m_nType, m_nCount, m_nExpiredTime, m_bEquiped)
};

struct ClothGroupInfo {
    u8 m_nGroupID{};
    std::string m_strGroupName;
    OrderedMap<u8, i64> m_mapClothes; // wearing slot to the item worn there
    OrderedMap<u32, u32> m_dicPinchFace;
    void Fields(Archive&);
};

} // namespace GMClient
