/*
 * Turns a list of bounds in beats into seven judge windows, places them in seconds around a note
 * and grades a time against them. Make comes first, then At, since Judge reads only the times in
 * seconds.
 */
#include "client/dance/charts/JudgeWindows.h"

#include "engine/base/Singleton.h"

namespace Dance::MusicTool {

namespace {

struct ShortBoundsReport {
    bool m_isLogged = false;
};

} // namespace

JudgeWindows JudgeWindows::Make(std::span<const float> bounds, std::span<const float> fallback)
{
    using enum eNoteJudgeLevel;
    constexpr eNoteJudgeLevel kRanks[] = {Bad, Cool, Great, Perfect, Great, Cool, Bad};
    if (bounds.size() < kDefaultBounds.size()) {
        // The flag is shared by all callers, so later short lists stay silent.
        if (!std::exchange(Single<ShortBoundsReport>().m_isLogged, true))
            Log::Warning("Judge windows need eight bounds, but a list has {0}: the standard windows are used", bounds.size());
        bounds = fallback.size() < kDefaultBounds.size() ? kDefaultBounds : fallback;
    }
    JudgeWindows windows;
    // Neighbours share a bound, and since a window excludes its end, no time falls into two.
    for (std::size_t i = 0; i < windows.m_ranges.size(); ++i)
        windows.m_ranges[i] = {bounds[i], bounds[i + 1], kRanks[i]};
    return windows;
}

JudgeWindows JudgeWindows::At(float perfectTime, float beatSeconds) const
{
    JudgeWindows placed = *this;
    for (NoteJudgeRange& range : placed.m_ranges) {
        // With a perfect time of 10 s and beats of 0.5 s, the default Perfect window runs from
        // 9.9375 to 10.0625 s.
        range.StartTime = perfectTime + range.StartBeat * beatSeconds;
        range.EndTime = perfectTime + range.EndBeat * beatSeconds;
    }
    return placed;
}

eNoteJudgeLevel JudgeWindows::Judge(float time) const
{
    for (const NoteJudgeRange& range : m_ranges)
        if (range.IsInRange(time))
            return range.RangeRank;
    return eNoteJudgeLevel::Miss;
}

} // namespace Dance::MusicTool
