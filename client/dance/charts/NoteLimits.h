#pragma once
#include "client/core/Core.h"

// What the notes of a chart file may say.

namespace Dance::MusicTool::ChartFile {

constexpr i32 kLastBeat = 100'000;
constexpr i32 kLongestDuration = 4096; // quarter beats
constexpr float kFarthest = 100'000; // pixels

inline bool IsSpan(i32 beat, i32 noteIndex, i32 duration)
{
    return beat >= 0 && beat <= kLastBeat && noteIndex >= 0 && noteIndex <= kLongestDuration && duration >= 0 &&
           duration <= kLongestDuration;
}

inline bool IsPoint(const Vec2& point) { return std::abs(point.x) <= kFarthest && std::abs(point.y) <= kFarthest; }

} // namespace Dance::MusicTool::ChartFile
