/*
 * Builds the list of groups for a difficulty and lays it end to end over a song. A table function
 * gives the levels and lengths, PlaceRounds repeats that table and gives each group an offset, and
 * a start function supplies the time to which the offsets are added. GroupsOf joins the table and
 * the span for a mode.
 */
#include "client/dance/charts/ArrowTables.h"

#include "client/config/dance/eDanceGameMode.h"
#include "client/dance/charts/MusicData.h"

namespace Dance::MusicTool {

namespace {

constexpr u16 kArrowGroupBeats = 8, kDynamicGroupBeats = 12, kSpecialGroupBeats = 32;

int StepOf(i32 difficulty) { return difficulty == 1 ? 0 : difficulty == 2 ? 1 : 2; }

} // namespace

// Easy without death starts at level 1: three groups each of levels 1 to 4, then a special group
// of level 5. Death on hard starts at 5 and ends with a special group of level 9.
std::vector<ArrowRound> AuditionRounds(i32 difficulty, bool isDeath)
{
    u8 level = static_cast<u8>((isDeath ? 3 : 1) + StepOf(difficulty));
    std::vector<ArrowRound> table;
    for (int entry = 0; entry < 4; ++entry)
        table.insert(table.end(), 3, {level++, kArrowGroupBeats});
    table.push_back({level, kSpecialGroupBeats, true});
    return table;
}

std::vector<ArrowRound> BurstAuRounds(i32 difficulty)
{
    u8 level = static_cast<u8>(3 + StepOf(difficulty));
    std::vector<ArrowRound> table;
    // Each level comes twice, and the upper three levels allow reversed keys. Hard runs from 5 to
    // 10 and ends at 11, the highest AuditionLevelState.
    for (int entry = 0; entry < 6; ++entry)
        table.insert(table.end(), 2, {level++, kArrowGroupBeats, false, entry >= 3});
    table.push_back({level, kSpecialGroupBeats, true, true});
    return table;
}

std::vector<ArrowRound> DynamicRounds(i32 difficulty, bool isDeath)
{
    constexpr std::pair<u8, u8> kKeys[] = {{4, 4}, {4, 6}, {6, 8}, {8, 10}}; // Death tables begin one row further down.
    // The step is at most 2, so hard with death reaches the last row, {8, 10}.
    const auto [early, late] = kKeys[StepOf(difficulty) + isDeath];
    std::vector<ArrowRound> table(3, {early, kDynamicGroupBeats});
    table.insert(table.end(), 3, {late, kDynamicGroupBeats});
    table.push_back({late, kSpecialGroupBeats, true});
    return table;
}

std::array<i32, 4> DynamicKeysPerBeat(eDynamicKeyGroupType type)
{
    // Six keys give 1, 1, 2, 2 and ten give 2, 2, 3, 3. The sum equals the type because the types
    // are even.
    const i32 keys = static_cast<i32>(type), early = keys / 4, late = keys / 2 - early;
    return {early, early, late, late};
}

std::vector<PlacedRound> PlaceRounds(std::span<const ArrowRound> table, float beatSeconds, float spanSeconds)
{
    std::vector<PlacedRound> placed;
    // The walk ends only at an ordinary group that passes the span. Without one of positive
    // length, or with a beat that is not positive or a span that is not finite, it might never
    // end.
    const bool canEnd = std::ranges::any_of(table, [](const ArrowRound& round) { return !round.isSpecial && round.beat > 0; });
    if (!canEnd || !(beatSeconds > 0) || !std::isfinite(spanSeconds))
        return placed;
    for (float offset = 0;;) {
        for (const ArrowRound& round : table) {
            const float end = offset + beatSeconds * round.beat;
            // The group keeps the old offset while the offset moves to its end. A skipped special
            // group leaves it unmoved, so the table's next pass starts there.
            if (end <= spanSeconds)
                placed.push_back({round, std::exchange(offset, end)});
            else if (!round.isSpecial)
                return placed;
        }
    }
}

float ArrowStart(const MusicData& chart, i32 offset)
{
    const float start = static_cast<float>(chart.AuFirstBeatTime + offset) / 1000;
    return start < 4 * chart.BeatSeconds() ? 5 * chart.BeatSeconds() : start;
}

float DynamicStart(const MusicData& chart)
{
    const float beat = chart.BeatSeconds(), start = static_cast<float>(chart.AuFirstBeatTime) / 1000;
    // The remainder keeps the phase of the beat: with beats of 0.5 s, a start at 1.2 s becomes 0.2
    // + 2.5 = 2.7 s.
    return start < 4 * beat ? std::fmod(start, beat) + 5 * beat : start;
}

std::vector<PlacedRound> GroupsOf(eDanceGameMode mode, const MusicData& chart, i32 difficulty, bool isDeath)
{
    const float beat = chart.BeatSeconds();
    if (mode == eDanceGameMode::Dynamic)
        return PlaceRounds(
            DynamicRounds(difficulty, isDeath), beat, static_cast<float>(chart.LastBeatTime) / 1000 - DynamicStart(chart));
    return PlaceRounds(mode == eDanceGameMode::BurstAu ? BurstAuRounds(difficulty) : AuditionRounds(difficulty, isDeath), beat,
        static_cast<float>(chart.LastBeatTime - chart.AuFirstBeatTime) / 1000);
}

i32 ReverseKeysOf(const ArrowRound& group, i32 chosen)
{
    // A special group keeps at least one arrow unreversed, as isSpecial subtracts 1 from the
    // limit.
    return group.reverseKey ? std::min<i32>(chosen, group.level - group.isSpecial) : 0;
}

} // namespace Dance::MusicTool
