#pragma once
#include "engine/base/Types.h"

namespace World {

class Player;

/// Takes the price in points, and gems for those that are missing. It throws a Refusal, and takes nothing, if they do not
/// suffice.
void PayInPoints(Player& player, engine::u64 price, engine::u64 pointsPerGem);

} // namespace World
