#include "client/room/city/CityForms.h"

#include "client/app/role/StageFailure.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/app/AppInterface.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/city/OfflineRoom.h"
#include "client/room/world/RoomJapan.h"

namespace Quovella {

// ---- The offline city

Director_MainCityOffline::Director_MainCityOffline() = default;
Director_MainCityOffline::~Director_MainCityOffline() = default;

Task<bool> Director_MainCityOffline::EnterRoom()
{
    m_room = New<OfflineRoom>(SceneID);
    co_await m_room->Load();
    if (!m_room->IsLoadComplete()) {
        LeaveFailedStage("the main city");
        co_return false;
    }
    SetIsWorldWndOpening(true);
    co_return true;
}

Own<DirectorBase> Director_MainCityOffline::Update()
{
    if (m_room)
        m_room->Update();
    return Director_QVMainCity::Update();
}

void Director_MainCityOffline::Exit()
{
    Director_QVMainCity::Exit();
    if (m_room)
        m_room->Release();
    Retire(std::move(m_room));
}

void Director_MainCityOffline::OnWndHide(UIWndBase* wnd)
{
    Director_QVMainCity::OnWndHide(wnd);
    if (m_room)
        m_room->ResetPlayer();
}

NewPlayer::Player* Director_MainCityOffline::Avatar() const { return m_room ? m_room->Avatar() : nullptr; }

void Director_MainCityOffline::SetIsWorldWndOpening(bool isOpening)
{
    Director_QVMainCity::SetIsWorldWndOpening(isOpening);
    if (!isOpening && m_room)
        m_room->ResetPlayer();
}

// ---- The online city

/* static */ void Director_MainCityJapan::Visit(u32 sceneId)
{
    if (const Ref<Director_Room> current = Director_Room::Current())
        current->QuitDirector(ToWalk(sceneId));
}

/* static */ Own<Director_MainCityJapan> Director_MainCityJapan::ToWalk(u32 sceneId)
{
    Own<Director_MainCityJapan> town = New<Director_MainCityJapan>(sceneId);
    town->OnLoadedEvent.Add(town->GetLife()([city = town.get()] { city->SetIsWorldWndOpening(false); }));
    return town;
}

void Director_MainCityJapan::Enter()
{
    Director_QVMainCity::Enter();
    // A card may begin at any time, so this must not lower the mask of a request that is pending. The cards of others leave the
    // menu open, or it would close under the player's finger.
    Messenger::AddListener(MessengerEventDef::RoomPlayerUseAniCard, m_current([this](u32, u32 askerId, u32 partnerId) {
        if (const u32 self = ClientPlayer::Singleton().RoleID(); askerId == self || partnerId == self)
            ChangeMenuState(false);
    }));
}

NewPlayer::Player* Director_MainCityJapan::Avatar() const
{
    const Room::RoomPlayer* self = AppInterface::GetRoomModule().GetRoomPlayer();
    return self ? self->player.get() : nullptr;
}

Task<bool> Director_MainCityJapan::EnterRoom()
{
    Room::RoomModule& module = AppInterface::GetRoomModule();
    Config_t_scene_pay::Singleton().CurSceneID = m_sceneId;
    module.EnterRoom(Room::eRoomModel::Japan, {.m_StageID = m_sceneId});
    co_await Until([&] { return !module.GetRoom() || module.GetRoom()->IsAllLoadComplete(); });
    if (module.GetRoom())
        co_return true;
    // The server has no place in the town. The player gets it for himself, since the screen would stay empty otherwise.
    Own<Director_QVMainCity> alone = New<Director_MainCityOffline>();
    alone->OnLoadedEvent = std::exchange(OnLoadedEvent, {});
    SetIsInRoom(false);
    QuitDirector(std::move(alone));
    co_return false;
}

/// Whoever has been removed from the town walks on in another one.
void Director_MainCityJapan::QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg)
{
    Director_QVMainCity::QuitRoomSuc(msg);
    if (msg.m_nQuitType != ERoomQuitType::ERoomQuitType_Active && !m_nextDirector)
        ReConnectRoom();
}

void Director_MainCityJapan::ReConnectRoom()
{
    if (auto* town = dynamic_cast<Room::RoomJapan*>(AppInterface::GetRoomModule().GetRoom()))
        town->TryReconnect();
}

} // namespace Quovella
