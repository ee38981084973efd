#pragma once
#include "world/tour/Tour.h"

namespace Quovella {
class RidingDance;
}

// Steps of a riding race. Those of DanceFloor.h serve a race too.

namespace World {

Quovella::RidingDance* RunningRace(); // It returns null outside a race.
Quovella::RidingDance& TheRace(); // It throws outside a race.

/// Puts a thumb on one of the race's two buttons, or lifts it. The next frame delivers that.
void PressRaceButton(bool isLeft, bool isDown);

} // namespace World
