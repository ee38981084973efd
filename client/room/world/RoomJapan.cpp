#include "client/room/world/RoomJapan.h"

#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/CityForms.h"
#include "client/room/parts/RoomFlights.h"
#include "client/ui/helpers/GameHelper.h"

namespace Room {

ROOM(RoomJapan, Japan)

RoomJapan::RoomJapan()
    : WorldRoom(eRoomModel::Japan, {CreateRoomType::Japan, 1, UIFlag::ui_travel_world, "JapanNpcPos", "AreaRoot",
                                       MessengerEventDef::Str_LocalPlayerCancelFish})
{}

void RoomJapan::LoadOtherComplete()
{
    WorldRoom::LoadOtherComplete();
    if (const SceneObject* stage = StageObject())
        InitNPC(*stage, GetRoomParam().m_StageID, *this);
}

std::vector<RoomBase::Window> RoomJapan::Windows() const
{
    using enum UIFlag;
    return WithControls({{ui_world}, {ui_world_up_button}, {ui_japan}});
}

void RoomJapan::TryReconnect()
{
    ClientRoom& rooms = ClientRoom::Singleton();
    if (rooms.CurrRoomInfo().isInRoom || !LocalPlayer())
        return;
    rooms.SendMsgEnterLobby(CreateRoomType::Japan);
    // The answer's slot also takes the rooms that the server moves the player into later, so it must outlive this one.
    const auto onEntered = [](const GameMsg_S2C_CreateRoomSuc& msg) { ClientRoom::Singleton().CreateRoomSucHandle(msg); };
    const auto onRefused = [](const GameMsg_S2C_ReconnectRoomFail& fail) {
        GameHelper::ShowErrorCodeWnd(fail.m_nMsgCode);
        if (const Ref<Quovella::Director_QVMainCity> town = Quovella::Director_QVMainCity::Current())
            town->QuitDirector(New<Quovella::Director_MainCityOffline>()); // Nothing would answer in a town without a room.
    };
    Messenger::AddListener(ClientRoom::m_StringCallBackCreateRoomSuc, {this, &RoomJapan::OnReconnected});
    RoomPlayer& self = *LocalPlayer();
    const Vec3 place = self.player->IsInFlight ? Doings().Part<RoomFlights>().PutDown(self) // Everybody comes there on foot.
                                               : self.Body().LocalPosition();
    AppInterface::Requests<RoomRequests>().SendMsg_ReconnectRoom(place, onEntered, onRefused);
}

/// Others have come and gone meanwhile, and the model has new records for all.
void RoomJapan::OnReconnected(const GameMsg_S2C_CreateRoomSuc& msg)
{
    Messenger::RemoveListener(ClientRoom::m_StringCallBackCreateRoomSuc, {this, &RoomJapan::OnReconnected});
    if (msg.m_RoomInfo.m_nType != CreateRoomType::Japan)
        return;
    for (const Ref<RoomPlayer>& participant : Participants())
        OnQuitPlayer(participant->roleId);
    for (const Shared<RoomPlayerData>& record : GetAllRoomPlayers())
        OnEnterPlayer(record);
}

} // namespace Room
