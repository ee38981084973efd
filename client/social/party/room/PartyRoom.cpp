#include "client/social/party/room/PartyRoom.h"

#include "client/config/progress/WorldTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/city/Fireworks.h"
#include "client/player/clock/ServerClock.h"
#include "client/player/record/ClientPlayer.h"
#include "client/room/beach/BeachSea.h"
#include "client/room/model/ClientRoom.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/rite/PartyRiteCtrl.h"
#include "client/ui/requests/Refusals.h"
#include "engine/base/Text.h"
#include "engine/scene/Template.h"

namespace Room {

using ClientData::ClientPartyGame;

ROOM(PartyRoom, PartyRoom)

PartyRoom::PartyRoom()
    : GatheringRoom(eRoomModel::PartyRoom), m_seesawCtrl(New<SeesawCtrl>()), m_sea(New<BeachSea>(*this)),
      m_fireworks(New<Fireworks>(*this))
{}

PartyRoom::~PartyRoom() = default;

// ---- Loading

void PartyRoom::LoadStageComplete()
{
    const SceneObject& stage = *StageObject();
    m_skyWheelCtrl.Init(stage);
    m_seesawCtrl->Init(stage);
    m_muwuCtrl.Init(stage);
    m_copterCtrl.Init(stage);
    const bool isWedding = ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::WeddingDay);
    for (const auto& [path, isShown] :
        {std::pair("PartyStage/Hunliwutai", isWedding), std::pair("PartyStage/Shengriwutai", !isWedding)})
        if (SceneObject* platform = stage.Child(path))
            platform->SetActive(isShown);
    for (const Item_t_world_npc& row : Config_t_world_npc::Singleton().Array)
        if (JapanNPC* npc = row.f_SceneID == kScene ? JapanNPC::Init(stage, &row, *this) : nullptr)
            m_listNPC.emplace_back(npc);
}

void PartyRoom::LoadOther(Loads& loads)
{
    for (const std::string_view mask : {"SpiritFX_Mask_Small", "SpiritFX_Mask_Big"})
        loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene_Spirit, mask));
    m_wishLineAsset = &loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, "FX_zhufuguangbo_001"));
    m_wishBoomAsset = &loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, "FX_zhufuguangbo_002"));
}

void PartyRoom::LoadOtherComplete()
{
    const auto make = [this](const Ref<EffectAssetItem>& asset) -> SceneObject* {
        if (!asset->Prefab())
            return nullptr;
        SceneObject& effect = Instantiate(*asset->Prefab(), &RoomRoot());
        effect.SetActive(false);
        return &effect;
    };
    m_wishLineObj = make(m_wishLineAsset);
    m_wishBoomObj = make(m_wishBoomAsset);
}

std::vector<RoomBase::Window> PartyRoom::Windows() const
{
    using enum UIFlag;
    return {{ui_yacht_partyroom}, {ui_joy_stick}, {ui_room_common}, {ui_chat_bubble}};
}

void PartyRoom::RegisterMessage()
{
    RoomBase::RegisterMessage();
    Messenger::AddListener(PartyRoomSitDownSkyWheel, {this, &PartyRoom::OnSelfSitDownSkyWheel});
    Messenger::AddListener(PartyRoomSitDownCopter, {this, &PartyRoom::OnSelfSitDownCoupter});
    Messenger::AddListener(ClientParty::str_PartyRoomCopterFlying, {this, &PartyRoom::OnNotifyCopterFlying});
    Messenger::AddListener(ClientParty::str_NotifyPartyStart, {this, &PartyRoom::OnNotifyPartyStart});
    Messenger::AddListener(PartyRiteCtrl::str_OnPartyRiteOver, {this, &PartyRoom::OnPartyRiteOver});
    Messenger::AddListener(ClientParty::str_NotifyPartyGameStart, {this, &PartyRoom::OnPartyGameStart});
    Messenger::AddListener(ClientParty::str_NotifyPartyGameEnd, {this, &PartyRoom::OnPartyGameEnd});
    Messenger::AddListener(ClientParty::str_SynPartyGameSelfScore, {this, &PartyRoom::OnSycSelfGameScore});
    Messenger::AddListener(SendWishCtrl::str_ClickSendWishBtn, {this, &PartyRoom::SelfSendWish});
    Messenger::AddListener(SendWishCtrl::str_WishHitCharacter, {this, &PartyRoom::OnWishHitCharacter});
}

void PartyRoom::BeginEnterRoom()
{
    RoomBase::BeginEnterRoom();
    if (const SceneObject* stage = StageObject()) {
        m_sea->Begin(*stage);
        m_fireworks->Begin(*stage);
    }
    if (ClientParty::Singleton().CurrentPartyGame.IsInGame(ServerClock::SavedServerTime()))
        OnPartyGameStart(); // It began while the room was loading.
}

/// Whoever comes during the ceremony waits behind its scene.
void PartyRoom::OnPlayerPlaced(RoomPlayer& player)
{
    if (m_riteCtrl)
        PartyRiteCtrl::ShowAvatar(*this, player, false);
    if (m_isGameStart && ClientParty::Singleton().CurrentPartyGame.IsBeBlessed(player.roleId))
        player.ChangePartyGameWishState(true, true);
}

void PartyRoom::Update()
{
    RoomBase::Update();
    if (m_riteCtrl)
        m_riteCtrl->Update();
    if (IsAllLoadComplete() && LocalPlayer())
        m_sea->Update();
}

void PartyRoom::LateUpdate()
{
    RoomBase::LateUpdate();
    m_wishCtrl.LateUpdate();
}

void PartyRoom::Dispose()
{
    EndRite();
    m_fireworks->Dispose();
    for (const Ref<SceneObject>& effect : {m_wishLineObj, m_wishBoomObj})
        Destroy(effect.Get());
    GatheringRoom::Dispose();
}

// ---- Taps, characters and the sea

bool PartyRoom::CheckHitFeedback(SceneObject& hit)
{
    if (hit.Tag() == Fireworks::kTag)
        Fireworks::ClickFirework(ParseOrZero<u16>(hit.Name()));
    else if (hit.Tag() == "NPC")
        Messenger::Broadcast(MessengerEventDef::OnSpeakToJapanNPC, &hit);
    else
        return false;
    return true;
}

JapanNPC* PartyRoom::FindNPC(Row<Item_t_world_npc> config) const { return JapanNPC::Find(m_listNPC, config); }

void PartyRoom::TrySpeakToNPC(Row<Item_t_world_npc> config)
{
    if (JapanNPC* npc = FindNPC(config))
        npc->Visit();
}

void PartyRoom::CheckMoveTargetPos(Vec3& target) { m_sea->CheckMoveTargetPos(target); }
bool PartyRoom::CheckIsInSwimArea(const Vec3& position) const { return m_sea->Contains(position); }
void PartyRoom::EnterSwimmingState(RoomPlayer& swimmer) { m_sea->Enter(swimmer); }
void PartyRoom::ExitSwimmingState(RoomPlayer& swimmer) { m_sea->Exit(swimmer); }

// ---- Seats and rides

namespace {

/// What a row of the scene's furniture stands for here.
enum class Furniture : u8 { Once = 1, Seesaw = 2, House = 3, OnceWithProp = 4 };

bool IsRide(u8 index, Interaction row)
{
    return SkyWheelCtrl::IsSkyWheelPos(index) ||
           (row && (Furniture{row->f_Type} == Furniture::Seesaw || Furniture{row->f_Type} == Furniture::House));
}

Activity ActivityOn(u8 index) { return SkyWheelCtrl::IsSkyWheelPos(index) ? Activity::Prop : Activity::Seat; }

} // namespace

void PartyRoom::CheckClickChairIndex(u8& index)
{
    if (MuwuCtrl::IsMuwuPos(index))
        index = m_muwuCtrl.GetSitDownIndex(index);
}

bool PartyRoom::UseRide(RoomPlayer& player, u8 index, bool isSeated)
{
    const Interaction row = InteractionOf(index);
    if (SkyWheelCtrl::IsSkyWheelPos(index))
        isSeated ? m_skyWheelCtrl.SitDownWheel(player, index) : m_skyWheelCtrl.StandUpWheel(index);
    else if (row && Furniture{row->f_Type} == Furniture::House)
        isSeated ? m_muwuCtrl.SitDown(player, index) : m_muwuCtrl.StandUp(index);
    else if (row && Furniture{row->f_Type} == Furniture::Seesaw)
        isSeated ? m_seesawCtrl->SitDown(player, index) : m_seesawCtrl->StandUp(index);
    else
        return false;
    return true;
}

void PartyRoom::KeepSitDownChair(RoomPlayer& player)
{
    if (player.roleId == ClientParty::Singleton().RoomCopterFlyerRoleID)
        m_copterCtrl.KeepFly(player);
    const u8 index = player.roomPlayer->chairIndex;
    if (!player.IsSitDownIng() || !IsRide(index, InteractionOf(index)))
        return RoomBase::KeepSitDownChair(player);
    const Callback<> getOff = m_life([this, left = Ref(&player), index] {
        if (left)
            UseRide(*left, index, false);
    });
    Doings().Begin(ActivityOn(index), player).GetLife().AtEnd([getOff] { getOff(); });
    UseRide(player, index, true);
}

void PartyRoom::ResObjectInterection(u32 roleId, u8 index)
{
    RoomPlayer* player = GetRoomPlayer(roleId);
    if (!player)
        return;
    if (!IsRide(index, InteractionOf(index)))
        return RoomBase::ResObjectInterection(roleId, index);
    if (!player->IsSitDownIng())
        return Doings().End(*player, ActivityOn(index));
    KeepSitDownChair(*player);
    if (player->IsLocal())
        player->ChangeMoveType(RoomRoleMoveType::Walk);
}

/// The one who stays on a seesaw or in a cabin goes on alone.
void PartyRoom::OnQuitPlayer(u32 roleId)
{
    if (RoomPlayer* leaver = GetRoomPlayer(roleId); leaver && leaver->IsSitDownIng())
        UseRide(*leaver, leaver->roomPlayer->chairIndex, false);
    RoomBase::OnQuitPlayer(roleId);
}

void PartyRoom::PlayOnceChairInterection(u32 roleId, u8 index)
{
    RoomPlayer* player = GetRoomPlayer(roleId);
    const Interaction row = InteractionOf(index);
    if (!player || !row)
        return;
    if (Furniture{row->f_Type} == Furniture::Once)
        return player->PlayRoomInterection(GetChairTransformByIndex(index), nullptr, row);
    const SceneObject* prop = Furniture{row->f_Type} == Furniture::OnceWithProp && !row->f_IdleAction.empty()
                                  ? StageObject()->Child(Format("AniFurniture/{0}", row->f_IdleAction))
                                  : nullptr;
    if (prop)
        player->PlayRoomInterection2(GetChairTransformByIndex(index), row, Template::Of(*prop));
}

void PartyRoom::OnSelfSitDownSkyWheel()
{
    const u8 index = m_skyWheelCtrl.GetCanSitDownIndex();
    if (!LocalPlayer() || Modules::UI::Refused({{index == 0, "摩天轮座位已满~"}}) || !CheckSelfCanUseChair())
        return;
    ClientRoom::Singleton().SendMsgObjectInterection(index, true);
}

void PartyRoom::OnSelfSitDownCoupter()
{
    if (LocalPlayer() && ClientParty::Singleton().CurrentParty && m_copterCtrl.CanFly() && CheckSelfCanUseChair())
        ClientParty::Singleton().SendMsgFlyCopter();
}

void PartyRoom::OnNotifyCopterFlying(u32 roleId)
{
    if (RoomPlayer* player = GetRoomPlayer(roleId))
        m_copterCtrl.Fly(*player);
}

// ---- The ceremony

void PartyRoom::OnNotifyPartyStart()
{
    if (m_riteCtrl || !StageObject())
        return;
    m_riteCtrl = New<PartyRiteCtrl>();
    for (const Ref<RoomPlayer>& participant : Participants())
        PartyRiteCtrl::ShowAvatar(*this, *participant, false);
    m_riteCtrl->BeginRite(*StageObject(), CopyPlayers());
}

void PartyRoom::EndRite()
{
    if (!m_riteCtrl)
        return;
    m_riteCtrl->Destroy();
    Retire(std::move(m_riteCtrl));
    for (const Ref<RoomPlayer>& participant : Participants())
        PartyRiteCtrl::ShowAvatar(*this, *participant, true);
}

/// The host's client opens the first game, which the stored reward pays.
void PartyRoom::OnPartyRiteOver()
{
    ClientParty& party = ClientParty::Singleton();
    const bool hasPlayed = static_cast<bool>(m_riteCtrl);
    EndRite();
    if (hasPlayed && party.CurrentParty && party.CurrentParty->m_nOwnerID == ClientPlayer::Singleton().RoleID())
        party.SendMsgPartyGameStart(0, 0);
}

// ---- The blessing game

void PartyRoom::OnPartyGameStart()
{
    const ClientPartyGame& game = ClientParty::Singleton().CurrentPartyGame;
    for (const u32 blessed : {game.targetID, game.otherID})
        if (RoomPlayer* host = GetRoomPlayer(blessed))
            host->ChangePartyGameWishState(true, true);
    if (RoomPlayer* self = LocalPlayer()) { // A host keeps the mark that he has just got.
        self->ChangePartyGameWishState(true, false);
        if (!game.IsBeBlessed(self->roleId))
            self->ChangePartyGameScore(0);
    }
    m_isGameStart = true;
}

void PartyRoom::OnPartyGameEnd(const ClientPartyGame& lastGame)
{
    for (const u32 blessed : {lastGame.targetID, lastGame.otherID})
        if (RoomPlayer* host = GetRoomPlayer(blessed))
            host->ChangePartyGameWishState(false, false);
    if (LocalPlayer())
        LocalPlayer()->ChangePartyGameWishState(false, false);
    m_isGameStart = false;
    if (m_wishBoomObj)
        m_wishBoomObj->SetActive(false);
}

void PartyRoom::OnSycSelfGameScore(u32 score)
{
    if (LocalPlayer() && !ClientParty::Singleton().IsBeBlessed())
        LocalPlayer()->ChangePartyGameScore(score);
}

void PartyRoom::SelfSendWish()
{
    if (!m_isGameStart || !LocalPlayer() || !m_wishLineObj)
        return;
    m_wishCtrl.Init(*m_wishLineObj, LocalPlayer()->Body());
    m_wishCtrl.SendWish();
}

void PartyRoom::OnWishHitCharacter(u32 roleId, const Vec3& point)
{
    ClientParty& party = ClientParty::Singleton();
    if (!m_isGameStart || !party.CurrentParty || !party.CurrentPartyGame.IsBeBlessed(roleId))
        return;
    if (m_wishBoomObj) {
        m_wishBoomObj->SetPosition(point);
        m_wishBoomObj->SetActive(false);
        m_wishBoomObj->SetActive(true);
    }
    party.SendMsgPartyGameWish(roleId);
}

} // namespace Room
