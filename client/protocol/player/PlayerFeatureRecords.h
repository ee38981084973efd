/*
 * Holds the records that the feature messages carry: beautify settings, wishing wells and
 * presents. Those with maps have their Fields in PlayerFeatureMessages.cpp.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// Counts from None at 0 to EnterRoomAnim at 21, then jumps to 100, so Max is 102 and not the
// number of settings.
ENUM(EBeautifySetting, u8, None, VIPRoomAction, VIPShowAction, VIPShowEffect, ChatBubble, CardUp, CardDown, CardSide, CardFrame,
    CardBackground, CardMerge, PersonPosXInCardBg, PersonPosYInCardBg, PersonPosZInCardBg, StandAnim, IdleAnim, WalkAnim, RunAnim,
    DanceStartAnim, DanceWinAnim, DanceLoseAnim, EnterRoomAnim, ReceiveRoomInvitation = 100, WifiDownload, Max)

struct BeautifyInfo {
    OrderedMap<EBeautifySetting, u16> m_decoratedDic; // in use
    // A list of ids for each setting, where m_decoratedDic holds a single one.
    OrderedMap<EBeautifySetting, std::vector<u16>> m_unlockedDic;
    void Fields(Archive&);

    void AddUnlockItem(EBeautifySetting type, u16 id); // once
};

struct CWishingWellRecord {
    u8 m_WishingWellType{};
    u32 m_AccumulatedCount{}; // wishes so far
    u32 m_LastFreeTime{};
    u32 m_LeftFreeCount{};
    u32 m_nLastRefreshCycleTime{};
    FIELDS(m_WishingWellType, m_AccumulatedCount, m_LastFreeTime, m_LeftFreeCount, m_nLastRefreshCycleTime)
};

struct CPresentInfo {
    u32 PresentID{};
    u32 Count{};
    FIELDS(PresentID, Count)
};

struct CRolePresentInfo {
    // The key repeats a field of the value and is left out of the message.
    OrderedMap<u32, CPresentInfo> MapPresent; // by PresentID
    void Fields(Archive& archive);
};

} // namespace GMClient
