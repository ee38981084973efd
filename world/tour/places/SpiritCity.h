#pragma once
#include "client/pets/city/SpiritCityRoom.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "world/tour/Tour.h"

// Steps in the spirit city, for tests and stations.

namespace World {

/// Takes the player from the city to the spirit city through the HUD, and closes its introduction.
Room::SpiritCityRoom& VisitSpiritCity(Finger& finger);
Room::SpiritCityRoom& TheSpiritCity(Finger& finger);
void LeaveSpiritCity(Tour& tour);
/// Goes to a wild spirit that is caught in this game, and taps it. It returns the spirit's point.
u16 TapWildSpirit(Tour& tour, eSpiritCatchType game);
/// Walks onto the stage and picks a position. The city asks how the player wants to dance there.
void TakeDancePosition(Finger& finger, int position);
/// Stands beside a deer and taps it.
void TapDeer(Tour& tour, int index);

} // namespace World
