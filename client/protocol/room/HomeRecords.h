#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

struct HomeInfo {
    u8 m_nLevel{};
    bool m_bVisit{};
    OrderedMap<u8, std::string, OnRepeat::Reject> m_mapRoomName; // by building
    OrderedMap<u8, u32, OnRepeat::Reject> m_mapShowSpriteType; // by place in the courtyard
    void Fields(Archive&);
};

} // namespace GMClient
