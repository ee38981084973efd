#pragma once
#include "client/core/Core.h"
#include "client/core/events/QVGameEvent.h"

// The values that the riding race's events carry.

namespace Modules::UI {

/// The first five have the numbers of the judge levels.
ENUM(RideEffectType, int, Judge_Miss, Judge_Bad, Judge_Cool, Judge_Great, Judge_Perfect, Boom_Left, Boom_Right, Boom_Double,
    Boom_Long)

} // namespace Modules::UI

namespace Quovella {

ENUM(RidingClickType, int, LeftButtonDown, LeftButtonUp, RightButtonDown, RightButtonUp)

struct RidingClickEvent {
    RidingClickType Type{};
    float Time = 0; // It is on the frame clock.
    Vec2 Pos{0}; // It is a point of the screen.

    bool IsDown() const { return Type == RidingClickType::LeftButtonDown || Type == RidingClickType::RightButtonDown; }
    bool IsLeft() const { return Type == RidingClickType::LeftButtonDown || Type == RidingClickType::LeftButtonUp; }
};

} // namespace Quovella
