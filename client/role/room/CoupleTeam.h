#pragma once
#include "client/config/dance/eDanceGameMode.h"
#include "client/protocol/room/RoomRecords.h"

namespace Room {

/// Whether a round is danced by couples. In a race everybody rides alone, whatever the room's teams.
constexpr bool IsForCouples(ERoomTeamType teams, eDanceGameMode mode)
{
    return teams == ERoomTeamType::ERoomTeamType_Couple && mode != eDanceGameMode::Ride;
}

/// Returns the team of a dancer in a couple round. Two dancers are always one couple, whatever colours they wear in the room; of
/// four, those of one colour belong together. The round settles this when it starts.
constexpr ERoomTeamColor CoupleTeam(ERoomTeamColor colour, std::size_t dancers)
{
    return dancers == 2 ? ERoomTeamColor::ERoomTeamColor_Red : colour;
}

} // namespace Room
