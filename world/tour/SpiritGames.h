#pragma once
#include "world/areas/pets/spirits/SpiritHunt.h"
#include "world/tour/Tour.h"

// Steps of the games in which spirits are caught, for tests and stations.

namespace World {

constexpr u32 kWildSpirit = 101;

void EndGames(Tour& tour); // It closes whatever the last one has left open.
/// Lets the player catch a spirit in this game, and opens its window. An ordeal has none.
void CatchSpirit(Tour& tour, ESpriteCatchMode game);
void BeginOrdeal(Tour& tour); // It returns when the song plays.
/// Taps the received items away when they have come.
void TakePrize(Tour& tour);

} // namespace World
