#pragma once
#include <any>

#include "client/protocol/room/RoomRecords.h"
#include "engine/base/Task.h"

namespace ClientData {
class RoomPlayerData;
struct SettlementInfo;
} // namespace ClientData

// How players leave a round and how it ends. The dances and the riding race share this.

namespace Dance {

class ICoreGame;
struct DanceParameter;

/// Adds the role ids that the queue does not hold yet.
void QueueLeavers(std::vector<u32>& queue, const std::vector<u32>& roleIds);
/// Empties the queue, and names those who have left in a tip. The function takes one player out of the round and returns
/// that player's record, or null if the round has no such player.
void RemoveLeavers(std::vector<u32>& queue, const std::function<Shared<RoomPlayerData>(u32)>& remove);

/// Ends a round that the local player only watches when none of its participants is left, however far it has come. It tells
/// who has left, and returns whether the round has ended.
bool EndIfDeserted(const ICoreGame& round, const std::vector<Shared<RoomPlayerData>>& participants, std::vector<u32>& leavers);

/// Ends a round that cannot go on, and shows the reason.
void AbandonRound(const std::string& reason);
/// Abandons the round unless the lifetime ends in time. The limit leaves the server time to drop the slowest player.
void LimitWaitForServer(Lifetime& waiting);

/// Returns one reward for each item, in the order of first appearance.
std::vector<RewardItemElem> MergeRewards(const std::vector<RewardItemElem>& rewards);

/// Who dances alone is always first, but a failed song is no victory. In a ranked match it is one, because her opponent has fled.
bool HasFailedAlone(const std::vector<DancingResult>& results, const DanceParameter& param);

struct RoundResults {
    /// A result whose role is not among the participants is logged and left out.
    RoundResults(const std::vector<DancingResult>& results, const DanceParameter& param);

    Shared<SettlementInfo> m_info; // It has the rows and the local player's gains.
    bool m_isFirst = false; // The local player has the first place, and has not failed alone.
    bool m_isBlueWin = false;
};

/// Waits until the dancers have posed, and the player has seen what has come up by itself: whatever follows would cover it.
Task<> UntilPosesAndPopupsSeen();
/// Then opens the settlement in place of the dance window.
Task<> OpenSettlementLater(std::any data);

} // namespace Dance
