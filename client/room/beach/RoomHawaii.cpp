/*
 * Runs the beach room on top of WorldRoom, to which most overrides hand over before or after their
 * own step. LoadOther requests the fisherman's model, and LoadOtherComplete puts it on the
 * finished stage together with the other characters. BeginEnterRoom gives that stage to the dance
 * stage and the treasure boxes, and Dispose ends both again. A click on a box goes to
 * TreasureBoxes, any other click to the base class.
 */
#include "client/room/beach/RoomHawaii.h"

#include "client/config/dance/MusicTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/room/beach/TreasureBoxes.h"
#include "client/room/directors/Director_Outing.h"
#include "client/room/world/DanceStage.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"

namespace Room {

ROOM(RoomHawaii, Hawaii)

void RoomHawaii::Visit(u32 sceneId)
{
    // Stored before the director starts, so whatever reads CurSceneID during the change of scenes
    // already finds the new row.
    Config_t_scene_pay::Singleton().CurSceneID = sceneId;
    Quovella::Director_Outing::Go(eRoomModel::Hawaii, {.m_StageID = sceneId});
}

RoomHawaii::RoomHawaii()
    : WorldRoom(eRoomModel::Hawaii,
          {CreateRoomType::Hawaii, 2, UIFlag::ui_travel_world, "HawaiiNpcPos", "PosRoot", MessengerEventDef::str_OnFishNoFood}),
      m_boxes(New<TreasureBoxes>(*this)),
      m_danceStage(New<DanceStage>(*this, DanceStage::Traits{UIFlag::ui_hawaii, &Config_t_music::RandomHawaiiMusic}))
{}

RoomHawaii::~RoomHawaii() = default;

// ---- Loading

void RoomHawaii::LoadOther(Loads& loads)
{
    WorldRoom::LoadOther(loads);
    m_fisherman = &loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, "NPC_yufu"));
}

void RoomHawaii::LoadOtherComplete()
{
    WorldRoom::LoadOtherComplete();
    const SceneObject* stage = StageObject();
    if (!stage)
        return;
    if (SceneObject* splash = stage->Child("BloomEffect")) // It shows at the end of the slide.
        splash->SetActive(false);
    // Without the holder or the prefab the beach goes without its fisherman, and the characters of
    // InitNPC are still set up.
    if (SceneObject* holder = stage->Child("NpcPos"); holder && m_fisherman->Prefab()) {
        SceneObject& fisherman = Instantiate(*m_fisherman->Prefab(), holder);
        fisherman.SetName("201");
        fisherman.SetLocalPosition({-69.46f, 0.3f, 63.2f});
        fisherman.SetLocalAngles({0, -165, 0});
    }
    InitNPC(*stage, GetRoomParam().m_StageID, *this);
}

std::vector<RoomBase::Window> RoomHawaii::Windows() const
{
    using enum UIFlag;
    return WithControls({{ui_world_up_button}, {ui_hawaii}});
}

void RoomHawaii::BeginEnterRoom()
{
    WorldRoom::BeginEnterRoom();
    if (const SceneObject* stage = StageObject()) {
        m_danceStage->Begin(*stage);
        m_boxes->Begin(*stage);
    }
}

void RoomHawaii::OnPlayerPlaced(RoomPlayer& player) { m_danceStage->Admit(player); }

void RoomHawaii::Update()
{
    WorldRoom::Update();
    // The base class updates in any case, but the dance stage waits until loading is over and the
    // player's own figure exists.
    if (!IsAllLoadComplete() || !LocalPlayer())
        return;
    m_danceStage->Update();
}

void RoomHawaii::Dispose()
{
    m_danceStage->Dispose();
    m_boxes->Dispose();
    WorldRoom::Dispose();
    // The camera's local place and turn go back to zero, so that the beach leaves no offset on it.
    CurrentCamera().Object().SetLocalPosition(Vec3(0));
    CurrentCamera().Object().SetLocalAngles(Vec3(0));
}

// ---- The room's hooks

bool RoomHawaii::CheckHitFeedback(SceneObject& hit)
{
    if (hit.Tag() != TreasureBoxes::kTag)
        return WorldRoom::CheckHitFeedback(hit);
    // A box's object name is its point number: a hit named "12" clicks point 12, and a name that
    // is no number gives 0.
    TreasureBoxes::ClickBox(ParseOrZero<u16>(hit.Name()));
    return true;
}

} // namespace Room
