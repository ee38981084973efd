#pragma once
#include <vector>

#include "engine/base/Types.h"

namespace Dance::MusicTool {

struct MusicData;

/// The best scores that a song's levels can bring in one of the modes 1 to 4. Another mode is an error. If the chart does not
/// name them, they are worked out; only those of the track mode are missing then, because they depend on its lines.
std::vector<engine::i32> TotalScoresOf(const MusicData& chart, engine::i32 mode);

} // namespace Dance::MusicTool
