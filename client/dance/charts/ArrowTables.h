#pragma once
#include "client/dance/charts/ArrowGroups.h"

// The difficulty tables of the arrow modes and the walk through them. Rounds and the export share both, but each has
// its own start time and span. Difficulty 1 is easy, 2 is normal and any other is hard.

namespace Dance::MusicTool {

/// One group of a difficulty table.
struct ArrowRound {
    u8 level = 0; // the number of arrows, or of a dynamic group's keys
    u16 beat = 0;
    bool isSpecial = false; // a show-time or crazy group
    bool reverseKey = false;
};

std::vector<ArrowRound> AuditionRounds(i32 difficulty, bool isDeath);
std::vector<ArrowRound> BurstAuRounds(i32 difficulty);
std::vector<ArrowRound> DynamicRounds(i32 difficulty, bool isDeath);

/// The keys on each of a dynamic group's four beats.
std::array<i32, 4> DynamicKeysPerBeat(eDynamicKeyGroupType type);

struct PlacedRound : ArrowRound {
    float offset = 0; // seconds from the start of the span
};

/// Repeats the table while its groups fit into the span. A special group that does not fit is skipped; any other ends
/// the walk.
std::vector<PlacedRound> PlaceRounds(std::span<const ArrowRound> table, float beatSeconds, float spanSeconds);

} // namespace Dance::MusicTool
