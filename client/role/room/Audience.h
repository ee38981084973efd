#pragma once
#include "client/protocol/room/RoomRecords.h"

namespace Room {

/// Whether some dance in such a room while others watch. Two who have met by chance may do so too; among idols everybody dances.
constexpr bool HasAudience(CreateRoomType type)
{
    return type == CreateRoomType::Normal || type == CreateRoomType::StarSignRoom || type == CreateRoomType::Meet;
}

} // namespace Room
