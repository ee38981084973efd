/*
 * Keeps the player in the spirit city until another director takes over. Enter opens the city's
 * room, and Update goes home by itself once neither the room nor a dance has been open for a
 * while. When leaving the room succeeds, QuitRoomSuc lets the base class handle the message first
 * and then closes the room.
 */
#include "client/pets/city/Director_SpiritCity.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/net/GameLink.h"
#include "client/pets/city/SpiritCityRoom.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/Director_QVMainCity.h"
#include "engine/scene/Clock.h"

namespace Quovella {

void Director_SpiritCity::Enter()
{
    Director_Room::Enter();
    SetIsInRoom(ClientRoom::Singleton().CurrRoomInfo().isInRoom); // A room that lacks a place on the server asks for it.
    AppInterface::GetRoomModule().EnterRoom(
        Room::eRoomModel::SpiritCity, {std::string(Room::SpiritCityRoom::kStage), Room::SpiritCityRoom::kScene});
}

Own<DirectorBase> Director_SpiritCity::Update()
{
    constexpr float kLongestEmpty = 1;
    const bool isEmpty = !AppInterface::GetRoomModule().IsInRoom() && !AppInterface::GetDanceModule().DanceLogic();
    // Any frame with a room or a dance sets the time back to 0, so a short gap between the two
    // does not send the player home. Unscaled time keeps the limit at one real second.
    m_secondsEmpty = isEmpty ? m_secondsEmpty + Clock::UnscaledDelta() : 0;
    // Once a next director is set, GoHome is not called again.
    if (m_secondsEmpty > kLongestEmpty && !m_nextDirector && GameLink::IsThere())
        GoHome();
    return m_nextDirector ? std::move(m_nextDirector) : Director_Room::Update();
}

void Director_SpiritCity::GoHome() { QuitDirector(Director_QVMainCity::CreateMainCity()); }

void Director_SpiritCity::QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg)
{
    Director_Room::QuitRoomSuc(msg);
    AppInterface::GetRoomModule().QuitRoom();
}

} // namespace Quovella
