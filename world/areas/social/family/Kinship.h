#pragma once
#include "world/Area.h"

namespace World {

/// Whether the other one is in the player's family. Partners are not asked for here.
bool IsRelative(Player& player, u32 roleId);
/// The next partner begins as a stranger.
void EndKinshipWithPartner(Player& player);

} // namespace World
