#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"
#include "client/protocol/progress/VIPRecords.h"

struct Item_t_vip;

namespace ClientData {

/// The local player's VIP standing, as the server has told it. ClientVIP keeps it.
struct VipStanding : CSingleton<VipStanding>, Owner {
    static u8 Level() { return Singleton().m_info ? Singleton().m_info->m_nLevel : u8(0); }
    static bool IsHidden() { return Singleton().m_info && Singleton().m_info->m_bHideVIP; }
    static Shared<CVIPUpdateInfo> Info(); // All zero until the server has told it.
    static Row<Item_t_vip> Config(); // What her level allows.
    static u32 MaxPhotoCount(); // At the highest level.
    static void ShowTimesNotEnough(); // She has done something as often as her level allows.

    Shared<CVIPUpdateInfo> m_info; // Null until then.
};

} // namespace ClientData
