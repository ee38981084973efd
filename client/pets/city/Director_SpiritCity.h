#pragma once
#include "client/room/directors/Director_Room.h"

namespace GMClient {
struct GameMsg_S2C_QuitRoomSuc;
} // namespace GMClient

namespace Quovella {

/// The player visits the spirit city, and dances there if a spirit or a witch wants it.
class Director_SpiritCity : public Director_Room {
public:
    void Enter() override;
    Own<DirectorBase> Update() override;
    /// Leaves for the main city.
    void GoHome();

private:
    void QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg) override;

    float m_secondsEmpty = 0; // So long neither the room nor a round has been open.
};

} // namespace Quovella
