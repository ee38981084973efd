#pragma once
#include "client/room/directors/Director_Room.h"
#include "client/room/scene/RoomParam.h"

namespace GMClient {
struct GameMsg_S2C_QuitRoomSuc;
} // namespace GMClient

namespace Quovella {

/// The director of a place that the player visits from the city, such as the beach or the courtyard. It leads back to the
/// city as soon as the room module holds no room.
class Director_Outing : public Director_Room {
public:
    /// Leaves the present scene for that room.
    static void Go(Room::eRoomModel model, Room::RoomParam param);

    Director_Outing(Room::eRoomModel model, Room::RoomParam param) : m_model(model), m_param(std::move(param)) {}

    void Enter() override;
    Own<DirectorBase> Update() override;

private:
    void QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg) override;

    const Room::eRoomModel m_model;
    const Room::RoomParam m_param;
};

} // namespace Quovella
