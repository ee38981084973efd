#pragma once
#include "client/social/groups/hall/DanceGroupRoom.h"
#include "world/tour/Tour.h"

namespace World {

/// Goes from the city to the hall of the player's dance group, and waits until it has loaded.
Room::DanceGroupRoom& EnterHall(Finger& finger);
Room::DanceGroupRoom& TheHall(Finger& finger);
void LeaveHall(Tour& tour);
/// Walks to the hot spring and steps in, or out of it.
void CrossPoolEdge(Tour& tour);
/// Sets the clocks of the world and of the player to a time of the first day. 20 is in the middle of the evening.
void SetHour(Tour& tour, double hour);

} // namespace World
