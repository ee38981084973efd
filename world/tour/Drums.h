#pragma once
#include "world/tour/Tour.h"

namespace Modules::UI {
class UI_DanceTaiko;
}

// Steps of the drum game, for tests and stations.

namespace World {

/// Does what a room with the drum game does once the server has given the player a position: it loads the chosen song,
/// opens the drums and starts the music. The player stands on the beach's stage.
Modules::UI::UI_DanceTaiko& BeginDrumSong(Tour& tour);
/// Does what that room does once the player has left the position.
void EndDrumSong();
/// Drums without error until the music clock has reached the time.
void DrumUntil(Tour& tour, float seconds);
Modules::UI::UI_DanceTaiko& TheDrums();

} // namespace World
