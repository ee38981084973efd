#pragma once
#include "world/areas/room/model/Rooms.h"

namespace World {

/// Keeps the rooms in which a friend or the partner is, or else the places in the open world with people, if there are any.
void PreferCompany(std::vector<GameRoom*>& choice, Player& player);

} // namespace World
