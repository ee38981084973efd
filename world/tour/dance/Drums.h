#pragma once
#include "world/tour/Tour.h"

namespace Modules::UI {
class UI_DanceTaiko;
}

// Steps of the drum game, for tests and stations.

namespace World {

/// Waits until the player's song has begun and the drums can be touched.
Modules::UI::UI_DanceTaiko& UntilDrumming(Tour& tour);
/// Drums without error until the music clock has reached the time.
void DrumUntil(Tour& tour, float seconds);
Modules::UI::UI_DanceTaiko& TheDrums();

} // namespace World
