/*
 * Runs an open-world room from admission to disposal: it picks the music, waits for a place on the
 * server if needed, and then lets RoomBase load the stage. The fishing layout is loaded along with
 * it, and LoadOtherComplete creates m_fishing, on which RegisterMessage and Update depend. Taps
 * pass through OnClickRay, which blocks them while the player is busy, and characters are
 * recognised in CheckHitFeedback.
 */
#include "client/room/world/WorldRoom.h"

#include "client/config/room/SceneTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/Admission.h"
#include "client/room/world/FishingSpots.h"
#include "client/social/chat/ChatRecords.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/scene/Template.h"

namespace Room {

WorldRoom::WorldRoom(eRoomModel model, const Traits& traits) : RoomBase(model), m_traits(traits) {}
WorldRoom::~WorldRoom() = default;

void WorldRoom::Start(const RoomParam& param)
{
    ClientMusicPlayer::Singleton().CurrentMusicPlace = m_traits.m_musicPlace;
    ClientMusicPlayer::Singleton().RandomSongAndPlay({}, true);
    RoomParam named = param;
    // The scene table decides the stage's name. If the id has no row, the name that was passed in
    // remains.
    if (const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(param.m_StageID))
        named.m_StageName = scene->f_Resources;
    ClientRoom& rooms = ClientRoom::Singleton();
    if (rooms.CurrRoomInfo().isInRoom)
        return RoomBase::Start(named);

    // The wait is set up before anything is sent, so the answer can't be missed. The parameters
    // are copied because the callback runs after Start has returned.
    AwaitAdmission(m_entering, m_life([this, named] { RoomBase::Start(named); }));
    rooms.SendMsgEnterLobby(m_traits.m_roomType);
    rooms.SendMsgQuickEnterRoom();
}

void WorldRoom::LoadOther(Loads& loads)
{
    for (const std::string_view mask : {"SpiritFX_Mask_Small", "SpiritFX_Mask_Big"})
        loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene_Spirit, mask));
    m_assetFish = &loads.Add(New<WidgetAssetItem>(m_traits.m_fishPackage, m_traits.m_fishTemplate));
}

void WorldRoom::LoadOtherComplete()
{
    // Created even if there is no layout to use, because the listeners and Update call it without
    // a check.
    m_fishing = New<FishingSpots>(*this, m_traits.m_onNoBait);
    // The layout stays null if either the stage or the prefab is missing, and then no fishing
    // areas are set up.
    if (const SceneObject* layout = StageObject() && m_assetFish->Prefab() ? PlaceLayout(*m_assetFish->Prefab()) : nullptr)
        m_fishing->Use(*layout, m_traits.m_fishAreaRoot);
}

SceneObject* WorldRoom::PlaceLayout(const Template& layout)
{
    SceneObject* holder = StageObject()->Child("NpcPos");
    if (!holder)
        return nullptr;
    SceneObject& copy = Instantiate(layout, holder);
    copy.SetName("FishPos");
    return &copy;
}

std::vector<RoomBase::Window> WorldRoom::WithControls(std::vector<Window> own)
{
    using enum UIFlag;
    // The caller's windows keep their order and come before the shared controls.
    own.insert(
        own.end(), {{ui_world_chat_ctrl, ChatCtrlExtend{true, true, true}}, {ui_joy_stick}, {ui_room_common}, {ui_chat_bubble}});
    return own;
}

void WorldRoom::RegisterMessage()
{
    RoomBase::RegisterMessage();
    // The listeners hold the bare pointer, so LoadOtherComplete must have created m_fishing by
    // now.
    Messenger::AddListener(
        MessengerEventDef::Str_LocalPlayerGoToFish, {m_life, m_fishing.get(), &FishingSpots::LocalPlayerMoveToFish});
    Messenger::AddListener(
        MessengerEventDef::Str_LocalPlayerCancelFish, {m_life, m_fishing.get(), &FishingSpots::LocalPlayerCancelFish});
}

void WorldRoom::Update()
{
    RoomBase::Update();
    // Until loading is complete, m_fishing may still be null.
    if (IsAllLoadComplete())
        m_fishing->Update();
}

void WorldRoom::OnClickRay(const Ray& ray)
{
    // A tap is dropped while there is no local player, and while he is fishing or dancing.
    if (LocalPlayer() && !LocalPlayer()->player->IsFishing() && !IsRoomDancer(LocalPlayer()->roleId))
        RoomBase::OnClickRay(ray);
}

bool WorldRoom::CheckHitFeedback(SceneObject& hit)
{
    // False means that the hit was not a character and remains unhandled here.
    if (hit.Tag() != "NPC")
        return false;
    Messenger::Broadcast(MessengerEventDef::OnSpeakToJapanNPC, &hit);
    return true;
}

void WorldRoom::Dispose()
{
    // Ended first, so a late admission can't start a room that is being disposed of.
    m_entering.End();
    ClientMusicPlayer::Singleton().CurrentMusicPlace = 0;
    RoomBase::Dispose();
}

} // namespace Room
