/*
 * Opens, steps and closes the client's one room scene. EnterRoom finds the maker for a model in a
 * table that the linker gathers from the ROOM entries, then owns and starts the room it makes.
 * Update and LateUpdate pass each frame on to that room until QuitRoom disposes of it, which must
 * happen before another can open. GoBackWaiRoom is run by a message, derives the model and the
 * stage from the current room's record, and enters by the same path.
 */
#include "client/room/scene/RoomModule.h"

#include "client/config/room/SceneTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Loop.h"

// The linker supplies these two bounds for a section whose name is a valid C identifier, so they
// must match the section "rooms" in the ROOM macro. The alignment of RoomKind keeps the entries
// evenly spaced, so that they can be read as an array.
extern "C" const Room::RoomKind __start_rooms[], __stop_rooms[];

namespace Room {

RoomModule::RoomModule() { Messenger::AddListener(ClientRoom::str_GoBackWaiRoom, {this, &RoomModule::GoBackWaiRoom}); }
RoomModule::~RoomModule() = default;

void RoomModule::EnterRoom(eRoomModel model, const RoomParam& param)
{
    // QuitRoom recognises the guide's city by this model and ends the guide with it.
    if (model == eRoomModel::SpiritCity && NoviceGuide::ListeningSpirit())
        model = eRoomModel::Guide_SpiritCity;
    const std::span<const RoomKind> kinds(__start_rooms, __stop_rooms);
    const auto kind = std::ranges::find(kinds, model, &RoomKind::m_model);
    if (m_roomLogic)
        return;
    if (kind == kinds.end()) {
        Log::Warning("no scene is registered for the room model {0}", model);
        return Modules::UI::UIMessageMgr::HideLoadingWnd(); // The caller has raised it, and no load would end it.
    }
    // Stored before Start, so whatever Start sets off can already reach the room through GetRoom.
    m_roomLogic = Own<RoomBase>(kind->m_make());
    m_roomLogic->Start(param);
}

void RoomModule::QuitRoom()
{
    if (!m_roomLogic)
        return;
    if (NoviceGuide* guide = NoviceGuide::Instance(); guide && m_roomLogic->EModel == eRoomModel::Guide_SpiritCity)
        guide->EndSpiritGuide();
    // The room stays reachable through GetRoom while it is disposed of. Only then is it moved out,
    // which lets EnterRoom open the next one.
    Loop::Guarded("closing a room", [this] { m_roomLogic->Dispose(); });
    Retire(std::move(m_roomLogic));
}

void RoomModule::GoBackWaiRoom()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    ClientMusicPlayer::Singleton().isFirstEnterGame = true; // Only scripts read it.
    RoomParam param;
    eRoomModel model = eRoomModel::Waite;
    if (room.roomType == CreateRoomType::IdolRoadWaitRoom || room.roomType == CreateRoomType::IdolNoticeRoom) {
        param.m_StageName = "IdoDance_Waiting";
        model = room.roomType == CreateRoomType::IdolNoticeRoom ? eRoomModel::IdolNoticeRoom : eRoomModel::IdolRoadWaitRoom;
    } else if (const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(room.roomSceneId)) {
        param.m_StageName = scene->f_Resources;
    } else {
        Log::Error("the room's scene {0} has no row, so it opens without a stage", room.roomSceneId);
    }
    EnterRoom(model, param);
}

RoomPlayer* RoomModule::GetRoomPlayer() const { return m_roomLogic ? m_roomLogic->LocalPlayer() : nullptr; }
Camera* RoomModule::RoomCamera() const { return m_roomLogic ? &m_roomLogic->CurrentCamera() : nullptr; }
Shared<const Texture> RoomModule::RampTexture() const { return m_roomLogic ? m_roomLogic->RampTexture() : nullptr; }
bool RoomModule::IsLocalPlayerInHotSpring() const { return GetRoomPlayer() && GetRoomPlayer()->player->IsInHotSpring; }

void RoomModule::SetPlayerReadyEffectState(RoleRoomState state, const RoomPlayerData& playerInfo)
{
    if (m_roomLogic)
        m_roomLogic->SetPlayerReadyEffectState(state, playerInfo);
}

void RoomModule::Update()
{
    if (m_roomLogic)
        m_roomLogic->Update();
}

void RoomModule::LateUpdate()
{
    if (m_roomLogic)
        m_roomLogic->LateUpdate();
}

SceneObject& RoomModule::GetRoomLight(SceneObject& parent, float intensity)
{
    // While the light lives, a later call ignores its parent and only resets colour and intensity.
    // Once the light has gone with its first parent, a new one is made below the parent given
    // then.
    if (!m_light) {
        SceneObject& object = SceneObject::Create("StageLight", &parent);
        object.SetLocalPosition({5, 5, 0});
        object.SetLocalAngles({50.84f, 155, 180});
        m_light = &object.Add<Light>();
        m_light->m_layers = LayerMask({CameraLayer::Default, CameraLayer::Stage, CameraLayer::Feedback, CameraLayer::Character});
    }
    m_light->m_color = {1, 1, 1, 1};
    m_light->m_intensity = intensity;
    return m_light->Object();
}

} // namespace Room
