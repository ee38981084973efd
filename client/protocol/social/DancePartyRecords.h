/*
 * Holds the state of daily treasure chests and point exchanges, as plain records that the dance
 * party info message carries in two lists.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

struct DancePartyDailyTreasure {
    u32 nTreasureID{};
    bool bIsReceived{};
    u32 nTargetCount{}; // what unlocks the chest
    FIELDS(nTreasureID, bIsReceived, nTargetCount)
};

struct DancePartyPointExchange {
    u32 nExchangeID{};
    bool bIsLocked{};
    bool bIsExchanged{};
    FIELDS(nExchangeID, bIsLocked, bIsExchanged)
};

} // namespace GMClient
