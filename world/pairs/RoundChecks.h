#pragma once
#include "client/idol/groups/IdolTables.h"
#include "client/protocol/room/RoomRecords.h"
#include "world/areas/dance/round/DanceRounds.h"

namespace World {

// What the client of this process shows of a round, compared with what the world has counted. Each returns what differs.

Row<Item_t_notice> NoticeOf(const GameRoom& room); // Null in other rooms.
i64 TargetOf(const Item_t_notice& notice, const DanceRound& round); // What its dancers have to reach on average.

/// Everybody begins with nothing, in the order of the places.
std::vector<std::string> WrongBeginning(GameRoom& room);
/// The scores of the dancers and of the boss, during the song or at its end.
std::vector<std::string> WrongScores(GameRoom& room);
/// The poses at the end, and the settlement.
std::vector<std::string> WrongPoses(GameRoom& room, const std::vector<DancingResult>& results);
std::vector<std::string> WrongResults(GameRoom& room, const std::vector<DancingResult>& results, const Player& me);

} // namespace World
