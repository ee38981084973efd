#pragma once
#include "client/social/party/room/PartyRoom.h"
#include "world/tour/Tour.h"

namespace World {

constexpr u32 kOpenParty = 201; // A resident gives it, and it is always under way.

/// Joins that party from the city. The yacht has yet to load.
void JoinParty(Finger& finger);
/// Does the same, and waits until the yacht has loaded.
Room::PartyRoom& BoardYacht(Finger& finger);
Room::PartyRoom& TheYacht(Finger& finger); // Waits until it has loaded.

} // namespace World
