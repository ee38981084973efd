/*
 * Takes the player to one outing room: Go asks the current director to leave for it, Enter loads
 * the scene, and Update leads back to the city.
 */
#include "client/room/directors/Director_Outing.h"

#include "client/core/app/AppInterface.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/room/scene/RoomModule.h"

namespace Quovella {

/* static */ void Director_Outing::Go(Room::eRoomModel model, Room::RoomParam param)
{
    if (const Ref<Director_Room> current = Current())
        current->QuitDirector(New<Director_Outing>(model, std::move(param)));
}

void Director_Outing::Enter()
{
    Director_Room::Enter();
    SetIsInRoom(ClientRoom::Singleton().CurrRoomInfo().isInRoom); // A room that lacks a place on the server asks for it.
    AppInterface::GetRoomModule().EnterRoom(m_model, m_param);
}

Own<DirectorBase> Director_Outing::Update()
{
    // A successor already chosen goes before the city. Both flags must be down: the director's own
    // may be false from Enter on while the module still holds the room.
    if (!m_nextDirector && !IsInRoom() && !AppInterface::GetRoomModule().IsInRoom())
        return Director_QVMainCity::CreateMainCity();
    return Director_Room::Update();
}

void Director_Outing::QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg)
{
    Director_Room::QuitRoomSuc(msg);
    AppInterface::GetRoomModule().QuitRoom();
}

} // namespace Quovella
