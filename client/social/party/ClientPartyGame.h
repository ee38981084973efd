#pragma once
#include "client/core/Core.h"

namespace GMClient {
struct CPartyGameInfo;
}

namespace ClientData {

/// A party's blessing game: the guests throw wishes at the hosts, and whoever hits most often wins the pot.
struct ClientPartyGame {
    u32 partyID = 0;
    u32 rewardGold = 0, rewardGem = 0; // The pot.
    u32 gameStartTime = 0, gameEndTime = 0; // On the server's clock.
    u32 targetID = 0, otherID = 0; // The hosts, who are blessed.
    u32 maxScore = 0, maxScoreID = 0; // Who leads.

    void RefreshData(const CPartyGameInfo& info); // The leader stays while it is the same game.
    void EndErrorGame(); // The pot stays for another start.
    void EndGame();

    /// The server tells of a game only once it runs; the own clock may be a little behind.
    bool IsInGame(i64 time) const { return time < gameEndTime; }
    bool HasGameReward() const { return rewardGold != 0 || rewardGem != 0; }
    bool IsBeBlessed(u32 roleID) const { return roleID != 0 && (roleID == targetID || roleID == otherID); }
};

} // namespace ClientData
