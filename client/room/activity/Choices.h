#pragma once
#include "client/room/activity/Activity.h"

namespace Room {

class RoomBase;

/// Returns whether the local player may begin this himself now. If not, it tells him what he has to end first.
bool MayBeginNow(const RoomBase& room, Activity next);

} // namespace Room
