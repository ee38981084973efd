#pragma once
#include "client/room/world/JapanNPC.h"
#include "client/room/world/WorldRoom.h"

namespace GMClient {
struct GameMsg_S2C_CreateRoomSuc;
}

namespace Room {

/// The town as a room on the server. The online main city runs in it.
class RoomJapan : public WorldRoom, public IWorldWideRoom {
public:
    RoomJapan();

    /// Joins a town again where the avatar stands, unless the player is in a room.
    void TryReconnect();

private:
    void LoadOtherComplete() override;
    std::vector<Window> Windows() const override;
    void OnReconnected(const GameMsg_S2C_CreateRoomSuc& msg);
};

} // namespace Room
