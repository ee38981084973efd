#pragma once
#include "client/dance/charts/ArrowGroups.h"

enum class eDanceGameMode : i32;

// The difficulty tables of the arrow modes and the walk through them. Rounds and the export share both, but each has
// its own span. Difficulty 1 is easy, 2 is normal and any other is hard.

namespace Dance::MusicTool {

struct MusicData;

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

/// Returns when the rows of the audition and the burst mode begin, with the player's offset in milliseconds. A song that would
/// start within four beats waits for five.
float ArrowStart(const MusicData& chart, i32 offset = 0);
float DynamicStart(const MusicData& chart); // It keeps such a song's first beat.
/// Returns the groups of a song. They begin at the mode's start.
std::vector<PlacedRound> GroupsOf(eDanceGameMode mode, const MusicData& chart, i32 difficulty, bool isDeath);
/// Returns how many of a burst group's arrows are reversed in a room that has chosen so many.
i32 ReverseKeysOf(const ArrowRound& group, i32 chosen);

} // namespace Dance::MusicTool
