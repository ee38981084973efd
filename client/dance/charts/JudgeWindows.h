#pragma once
#include <span>

#include "client/core/Core.h"

ENUM(eNoteJudgeLevel, int, Miss, Bad, Cool, Great, Perfect)

namespace Dance::MusicTool {

/// One judge window: in beats around the perfect moment, and in seconds once the mode has placed it.
struct NoteJudgeRange {
    float StartBeat = 0, EndBeat = 0;
    eNoteJudgeLevel RangeRank = eNoteJudgeLevel::Miss;
    float StartTime = 0, EndTime = 0;

    bool IsInRange(float time) const { return StartTime <= time && time < EndTime; }
    NoteJudgeRange Clone() const { return {StartBeat, EndBeat, RangeRank}; }
};

/// The seven windows of a note: Bad, Cool, Great, Perfect, Great, Cool, Bad.
///
///   const JudgeWindows windows = JudgeWindows::Make(tuning.BubbleJudgeRange()); // once for each round
///   note.RangeList = windows.At(perfectTime, 60 / bpm);
///   const eNoteJudgeLevel level = note.RangeList.Judge(now);
struct JudgeWindows {
    static constexpr std::array<float, 8> kDefaultBounds{-0.5625f, -0.4375f, -0.25f, -0.125f, 0.125f, 0.1875f, 0.25f, 0.375f};

    /// Takes the first eight bounds. A shorter list is logged once and replaced by the fallback, or by the defaults.
    static JudgeWindows Make(std::span<const float> bounds, std::span<const float> fallback = kDefaultBounds);

    JudgeWindows At(float perfectTime, float beatSeconds) const;
    eNoteJudgeLevel Judge(float time) const; // Miss outside all windows
    float StartTime() const { return m_ranges.front().StartTime; }
    float EndTime() const { return m_ranges.back().EndTime; }

    std::array<NoteJudgeRange, 7> m_ranges{}; // A mode may clamp their times.
};

} // namespace Dance::MusicTool
