#pragma once
#include "client/role/spirits/ClientSpiritData.h"
#include "world/areas/pets/spirits/SpiritHunt.h"
#include "world/tour/places/SpiritCity.h"

// Steps of the games in which spirits are caught, for tests and stations. The player is in the spirit city.

namespace World {

/// Goes to a wild spirit with this game, and accepts the game. It returns when the game's window stands, or the song of an
/// ordeal.
void CatchSpirit(Tour& tour, eSpiritCatchType game);
/// Takes what the game has given, and leaves it if it is not over.
void LeaveGame(Tour& tour, UIFlag window);
/// Decides that the next spin of the lottery leaves a small gift, so that another spin is offered.
void DecideSpin(Tour& tour);
/// Decides where the wheel of destiny stops.
void DecideFate(Tour& tour, bool isAngel);
/// Attacks the witch in each exchange, without error, for as long as the condition does not hold.
void AttackWitchUntil(Tour& tour, const std::function<bool()>& isEnough);

} // namespace World
