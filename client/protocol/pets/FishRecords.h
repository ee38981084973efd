#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

ENUM(EFishDailyAction, u8, EFishDailyAction_None, EFishDailyAction_Collect, EFishDailyAction_Feed, EFishDailyAction_Dead,
    EFishDailyAction_Max)

struct FishInfo {
    i64 m_nFishID{};
    u32 m_nFishType{};
    u8 m_nHungary{}; // satiety, up to 100
    std::vector<i32> m_listDrop; // gifts to be collected
    OrderedMap<u32, u32> m_mapCollect; // when each player last collected one
    void Fields(Archive&);
};

struct RoleFish {
    u8 m_nCurCapacity{};
    u8 m_nCollectCount{}; // made in the kin's aquariums
    OrderedMap<u32, bool> m_mapHandbook; // kinds that were caught; true: the entry is done
    OrderedMap<i64, FishInfo> m_mapFish;
    std::vector<u32> m_setSend; // kin who were sent a fish already
    void Fields(Archive&);
};

struct OtherRolerFish {
    u32 m_nRoleID{};
    OrderedMap<i64, FishInfo> m_mapFish;
    void Fields(Archive&);
};

} // namespace GMClient
