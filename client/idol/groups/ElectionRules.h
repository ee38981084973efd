#pragma once
#include "engine/base/Types.h"

namespace ElectionRules {

constexpr engine::u32 kLevelLock = 998; // A row of t_levellock.
constexpr engine::u32 kMostPlayoffDances = 3; // Of a group, in each stage of the playoffs.

bool CanDancePlayoff(); // The own group may dance now, and has not danced that often yet.
bool IsLevelEnough(); // It tells the player if not.

} // namespace ElectionRules
