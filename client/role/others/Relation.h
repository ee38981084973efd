#pragma once
#include "client/core/Singleton.h"
#include "client/protocol/social/CoupleRecords.h"

namespace ClientData {

/// The couple to which the local player belongs, as the server has told it. ClientCouple keeps it.
struct Relation : CSingleton<Relation>, Owner {
    static bool Single() { return !CoupleInfo(); }
    // For a single player, these return null, false, 0 or nothing.
    static const Shared<CCoupleInfo>& CoupleInfo() { return Singleton().m_couple; }
    static bool IsMarried() { return CoupleInfo() && CoupleInfo()->m_nMarriageDate != 0; }
    static u32 CoupleId(); // The partner's role id.
    static std::string CoupleName();

    static void SetWeddingDay(u32 date);

    Shared<CCoupleInfo> m_couple;
    bool isEnterMeetRoomFromOtherStage = false; // She has agreed to leave the scene for the room where she meets somebody new.
};

} // namespace ClientData
