#pragma once
#include "client/room/directors/Director_Room.h"
#include "client/room/scene/RoomParam.h"

namespace GMClient {
struct GameMsg_S2C_CreateRoomSuc;
struct GameMsg_S2C_QuitRoomSuc;
} // namespace GMClient

namespace Quovella {

/// The director of a waiting room. It stays current during the rounds that are danced from there.
class Director_WaitRoom : public Director_Room {
public:
    explicit Director_WaitRoom(const GameMsg_S2C_CreateRoomSuc& msg);
    Director_WaitRoom(Room::eRoomModel model, Room::RoomParam param);

    static Ref<Director_WaitRoom> Current(); // It is null while the current director is of another kind.

    void Enter() override;
    Own<DirectorBase> Update() override;
    void Exit() override;

    /// Leaves the room for the main city, where the lobby opens again, unless the player wants another window.
    virtual void QuitWaitRoom();
    /// Closes the scene and starts the round that the room has prepared.
    static void EnterDanceRoom();

protected:
    void QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg) override;

private:
    void DecodeCreateRoomSucMsg(const GameMsg_S2C_CreateRoomSuc& msg);
    void IdolDissMissOrRemoved();
    /// The room's window starts the next round. Whoever does not see it, because the room still loads or the last results are
    /// shown, goes along too: the others would wait for this client in vain.
    void StartUnheardRound();

    Room::eRoomModel m_roomModel{};
    Room::RoomParam m_roomParam;
    float m_secondsEmpty = 0; // So long there has been neither a room nor a round.
};

} // namespace Quovella
