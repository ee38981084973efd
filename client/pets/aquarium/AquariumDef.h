#pragma once
#include "client/core/Core.h"

/// What the aquarium's windows and fishing share.
struct AquariumDef {
    static constexpr float fishOutTime = 8; // So many seconds after the cast an unanswered fish is gone.

    /// The fish swim around the screen's middle, so far to each side.
    static Vec2 HalfTank();
};

/// The clips of the fish.
struct AquariumActionDef {
    static constexpr std::string_view idle = "idle", move = "run", eat = "run";
};
