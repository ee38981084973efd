#pragma once
#include "client/role/room/ClientRoom.h"

namespace World {

/// The client's model of its room, for tests and stations that need a state which would take the server long to bring about.
inline ClientData::ClientRoomInfo& RoomModel()
{
    return const_cast<ClientData::ClientRoomInfo&>(ClientData::ClientRoom::Singleton().CurrRoomInfo());
}

} // namespace World
