#pragma once
#include "client/room/activity/Activity.h"

namespace Room {

class RoomBase;

/// What the local player has to end before he may begin this, or nothing. Buttons with refusals of their own ask this last.
std::string_view ReasonAgainst(const RoomBase& room, Activity next);

/// Returns whether the local player may begin this himself now. If not, it tells him what he has to end first.
bool MayBeginNow(const RoomBase& room, Activity next);

} // namespace Room
