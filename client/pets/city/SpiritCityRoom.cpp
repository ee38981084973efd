#include "client/pets/city/SpiritCityRoom.h"

#include "client/config/dance/MusicTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/catching/SpiritGames.h"
#include "client/pets/city/Deer.h"
#include "client/pets/city/Fireworks.h"
#include "client/pets/city/SpiritCityEvents.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/world/DanceStage.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Template.h"

namespace Room {

ROOM(SpiritCityRoom, SpiritCity)

SpiritCityRoom::SpiritCityRoom(eRoomModel model)
    : WorldRoom(
          model, {CreateRoomType::SpriteRoom, 1, UIFlag::ui_spirit, "NpcPos", "AreaRoot", MessengerEventDef::str_OnFishNoFood}),
      m_isFirstEnter(!ClientRoom::Singleton().CurrRoomInfo().isInRoom), m_spirits(New<WildSpirits>(*this)),
      m_danceStage(New<DanceStage>(*this, DanceStage::Traits{UIFlag::ui_spirit, &Config_t_music::RandomJapanMusic, true})),
      m_fireworks(New<Fireworks>(*this))
{}

SpiritCityRoom::~SpiritCityRoom() = default;

/// Not every way into the city names its scene, which its characters belong to.
void SpiritCityRoom::Start(const RoomParam& param)
{
    RoomParam whole = param;
    whole.m_StageID = kScene;
    m_catch = SpiritCatch::Current();
    WorldRoom::Start(whole);
}

// ---- Loading

void SpiritCityRoom::LoadOther(Loads& loads)
{
    WorldRoom::LoadOther(loads);
    m_fisherman = &loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, "NPC_yufu"));
}

void SpiritCityRoom::LoadOtherComplete()
{
    WorldRoom::LoadOtherComplete();
    SceneObject* stage = StageObject();
    if (!stage)
        return;
    SceneObject* characters = stage->Child("NpcPos");
    if (const SceneObject* place = stage->Child("FishermanPos"); place && characters && m_fisherman->Prefab()) {
        SceneObject& fisherman = Instantiate(*m_fisherman->Prefab(), characters);
        fisherman.SetName("201");
        fisherman.SetPosition(place->Position());
        fisherman.SetRotation(place->Rotation());
    }
    InitNPC(*stage, GetRoomParam().m_StageID, *this);
    for (int index = 0; index < Deer::kCount; ++index)
        Deer::Init(*stage, index, *this);
}

std::vector<RoomBase::Window> SpiritCityRoom::Windows() const
{
    using enum UIFlag;
    std::vector<Window> windows =
        WithControls({{ui_world_up_button}, {ui_spirit, m_isFirstEnter && EModel == eRoomModel::SpiritCity}});
    const bool* hasBeatenWitch = std::any_cast<bool>(&GetRoomParam().extend);
    if (hasBeatenWitch && *hasBeatenWitch)
        windows.push_back({ui_spirit_whell_fortune, Modules::UI::WhellFortuneParame{0, true}});
    return windows;
}

void SpiritCityRoom::BeginEnterRoom()
{
    WorldRoom::BeginEnterRoom();
    m_catch.reset(); // The window that goes on with it has opened.
    if (const SceneObject* stage = StageObject()) {
        m_danceStage->Begin(*stage);
        m_fireworks->Begin(*stage);
        ShowSpirits();
    }
}

bool SpiritCityRoom::PlayEnterRoomAction(RoomPlayer& player) { return PlayCostumeEntrance(player); }
void SpiritCityRoom::OnPlayerPlaced(RoomPlayer& player) { m_danceStage->Admit(player); }

void SpiritCityRoom::Update()
{
    WorldRoom::Update();
    if (!IsAllLoadComplete() || !LocalPlayer())
        return;
    m_danceStage->Update();
    m_spirits->Update();
}

void SpiritCityRoom::Dispose()
{
    m_danceStage->Dispose();
    m_fireworks->Dispose();
    m_spirits->Clear();
    WorldRoom::Dispose();
}

// ---- The room's hooks

bool SpiritCityRoom::CheckHitFeedback(SceneObject& hit)
{
    if (hit.Tag() == Fireworks::kTag) {
        Fireworks::ClickFirework(ParseOrZero<u16>(hit.Name()));
    } else if (hit.Name() == "xiaolu") {
        Messenger::Broadcast(MessengerEventDef::JapanDeerClicked, &hit);
    } else if (const RoomSpirit* spirit = m_spirits->Find(hit.Name())) {
        OnClickSpiritInScene(*spirit);
    } else {
        return WorldRoom::CheckHitFeedback(hit);
    }
    return true;
}

void SpiritCityRoom::OnClickSpiritInScene(const RoomSpirit& spirit)
{
    using namespace Modules::UI;
    const Shared<ClientSpiritRefreshPoint> record = ClientSpirit::Singleton().GetSpiritPoint(spirit.Point);
    if (record)
        UIManager::Open(UIFlag::ui_spirit_game_help,
            {.data = SpiritGameExData{record->Point, record->CatchType, record->SpiritID}, .previous = UIFlag::ui_spirit});
}

} // namespace Room
