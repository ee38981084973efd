/*
 * Runs the room of a party from loading to disposal: it sets up the stage and the wish effects,
 * hides the avatars for the ceremony and keeps the blessing game's marks and scores. Party notices
 * arrive through Messenger, while the overridden hooks take care of loading, placing and each
 * frame. Two members steer the rest: m_riteCtrl is set while a ceremony plays, and m_game while a
 * blessing game runs. A wish goes from SelfSendWish through m_wishCtrl to OnWishHitCharacter,
 * which reports a hit on a blessed host through ClientParty.
 */
#include "client/social/party/room/PartyRoom.h"

#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/city/Fireworks.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/rite/PartyRiteCtrl.h"
#include "engine/base/Text.h"
#include "engine/scene/Template.h"

namespace Room {

using ClientData::ClientPartyGame;

ROOM(PartyRoom, PartyRoom)

PartyRoom::PartyRoom() : GatheringRoom(eRoomModel::PartyRoom), m_fireworks(New<Fireworks>(*this)) {}

PartyRoom::~PartyRoom() = default;

// ---- Loading

/// The ceremony may begin as soon as she comes on board.
void PartyRoom::Start(const RoomParam& param)
{
    GatheringRoom::Start(param);
    // The notice is heard from Start on, even while the stage is still loading, because
    // HoldCeremony itself waits for the load to end.
    Messenger::AddListener(ClientParty::str_NotifyPartyStart, m_life([this] { m_life.Run(HoldCeremony()); }));
}

void PartyRoom::LoadStageComplete()
{
    const SceneObject& stage = *StageObject();
    // The stage carries both platforms, and one of them is shown: the first for a WeddingDay room,
    // the second for any other kind. A platform that the stage lacks is skipped.
    const bool isWedding = ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::WeddingDay);
    for (const auto& [path, isShown] :
        {std::pair("PartyStage/Hunliwutai", isWedding), std::pair("PartyStage/Shengriwutai", !isWedding)})
        if (SceneObject* platform = stage.Child(path))
            platform->SetActive(isShown);
    InitNPC(stage, kScene, *this);
}

void PartyRoom::LoadOther(Loads& loads)
{
    for (const std::string_view mask : {"SpiritFX_Mask_Small", "SpiritFX_Mask_Big"})
        loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene_Spirit, mask));
    // These two items are kept because LoadOtherComplete reads their prefabs. The masks above are
    // only added to the load.
    m_wishLineAsset = &loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, "FX_zhufuguangbo_001"));
    m_wishBoomAsset = &loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, "FX_zhufuguangbo_002"));
}

void PartyRoom::LoadOtherComplete()
{
    // An effect whose prefab is missing stays null, so its users test it first. Otherwise one
    // hidden copy is made under the room's root and used again for each wish.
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
    Messenger::AddListener(PartyRiteCtrl::str_OnPartyRiteOver, {this, &PartyRoom::OnPartyRiteOver});
    Messenger::AddListener(ClientParty::str_NotifyPartyGameStart, {this, &PartyRoom::OnPartyGameStart});
    Messenger::AddListener(ClientParty::str_NotifyPartyGameEnd, {this, &PartyRoom::OnPartyGameEnd});
    Messenger::AddListener(ClientParty::str_SynPartyGameSelfScore, {this, &PartyRoom::OnSycSelfGameScore});
    // These two events are the ends of one throw: the button starts the flight, and SendWishCtrl
    // broadcasts the hit.
    Messenger::AddListener(SendWishCtrl::str_ClickSendWishBtn, {this, &PartyRoom::SelfSendWish});
    Messenger::AddListener(SendWishCtrl::str_WishHitCharacter, {this, &PartyRoom::OnWishHitCharacter});
}

void PartyRoom::BeginEnterRoom()
{
    RoomBase::BeginEnterRoom();
    if (const SceneObject* stage = StageObject())
        m_fireworks->Begin(*stage);
    if (ClientParty::Singleton().CurrentPartyGame.IsInGame(ServerClock::SavedServerTime()))
        OnPartyGameStart(); // It began while the room was loading.
}

/// Whoever comes during the ceremony waits behind its scene.
void PartyRoom::OnPlayerPlaced(RoomPlayer& player)
{
    // HoldCeremony hides only those who are there when it begins, so a later arrival is hidden
    // here. EndRite shows them all again.
    if (m_riteCtrl)
        PartyRiteCtrl::ShowAvatar(*this, player, false);
    // OnPartyGameStart can mark only hosts who are already in the room. A host who is placed later
    // gets his mark here.
    if (m_game && ClientParty::Singleton().CurrentPartyGame.IsBeBlessed(player.roleId))
        player.ChangePartyGameWishState(true, true);
}

void PartyRoom::Update()
{
    RoomBase::Update();
    if (m_riteCtrl)
        m_riteCtrl->Update();
}

void PartyRoom::LateUpdate()
{
    RoomBase::LateUpdate();
    // This call moves the wish. Without it a thrown wish would hang at the hand and never hit
    // anybody.
    m_wishCtrl.LateUpdate();
}

void PartyRoom::Dispose()
{
    // EndRite walks through the participants, so it comes before the base class is disposed of.
    EndRite();
    m_fireworks->Dispose();
    for (const Ref<SceneObject>& effect : {m_wishLineObj, m_wishBoomObj})
        Destroy(effect.Get());
    GatheringRoom::Dispose();
}

// ---- Taps and characters

bool PartyRoom::CheckHitFeedback(SceneObject& hit)
{
    // The object's name holds the firework's number as digits. A name that is no number counts as
    // 0.
    if (hit.Tag() == Fireworks::kTag)
        Fireworks::ClickFirework(ParseOrZero<u16>(hit.Name()));
    else if (hit.Tag() == "NPC")
        Messenger::Broadcast(MessengerEventDef::OnSpeakToJapanNPC, &hit);
    else
        return false;
    return true;
}

// ---- The ceremony

/// Whoever has just come on board sees it when her windows stand, which make way for it.
Task<> PartyRoom::HoldCeremony()
{
    // The test for m_riteCtrl stands after the wait, since a second notice may come while the
    // first still waits. Whichever resumes later finds the controller set and leaves.
    co_await Until([this] { return IsAllLoadComplete(); });
    if (m_riteCtrl || !StageObject())
        co_return;
    m_riteCtrl = New<PartyRiteCtrl>();
    for (const Ref<RoomPlayer>& participant : Participants())
        PartyRiteCtrl::ShowAvatar(*this, *participant, false);
    m_riteCtrl->BeginRite(*StageObject(), CopyPlayers());
}

// Both the end of the ceremony and Dispose come through here, so a call without a ceremony does
// nothing.
void PartyRoom::EndRite()
{
    if (!m_riteCtrl)
        return;
    m_riteCtrl->Destroy();
    // The move leaves m_riteCtrl null: players placed from now on stay visible, and another
    // ceremony can begin.
    Retire(std::move(m_riteCtrl));
    for (const Ref<RoomPlayer>& participant : Participants())
        PartyRiteCtrl::ShowAvatar(*this, *participant, true);
}

/// The host's client opens the first game, which the stored reward pays.
void PartyRoom::OnPartyRiteOver()
{
    ClientParty& party = ClientParty::Singleton();
    // This is read before EndRite clears m_riteCtrl. Without it, a notice that arrives with no
    // ceremony playing would let the host open a game.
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
        // Only those who throw wishes have a score, and it starts from 0. A blessed host gets
        // none.
        if (!game.IsBeBlessed(self->roleId))
            self->ChangePartyGameScore(0);
    }
    // IsGameStart, SelfSendWish and OnWishHitCharacter go by this value. If the start is told
    // twice, the new Occupied replaces the old one.
    m_game.emplace(Occupied::Popups::Come); // The menu stays open to her, and she may claim something there.
}

void PartyRoom::OnPartyGameEnd(const ClientPartyGame& lastGame)
{
    // The hosts come from the game that was passed in, so the right marks are removed whatever
    // CurrentPartyGame holds by now.
    for (const u32 blessed : {lastGame.targetID, lastGame.otherID})
        if (RoomPlayer* host = GetRoomPlayer(blessed))
            host->ChangePartyGameWishState(false, false);
    if (LocalPlayer())
        LocalPlayer()->ChangePartyGameWishState(false, false);
    // A wish may still be in the air. With m_game empty, OnWishHitCharacter ignores its hit.
    m_game.reset();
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
    // The last test covers an effect whose prefab did not load.
    if (!m_game || !LocalPlayer() || !m_wishLineObj)
        return;
    // There is one effect object, so a throw during a flight takes it back to the hand and the
    // earlier wish is lost.
    m_wishCtrl.Init(*m_wishLineObj, LocalPlayer()->Body());
    m_wishCtrl.SendWish();
}

void PartyRoom::OnWishHitCharacter(u32 roleId, const Vec3& point)
{
    ClientParty& party = ClientParty::Singleton();
    // Any character stops a wish, but only a hit on a blessed host counts.
    if (!m_game || !party.CurrentParty || !party.CurrentPartyGame.IsBeBlessed(roleId))
        return;
    if (m_wishBoomObj) {
        m_wishBoomObj->SetPosition(point);
        // Switching it off and on starts the burst again, even if the last one is still showing.
        m_wishBoomObj->SetActive(false);
        m_wishBoomObj->SetActive(true);
    }
    party.SendMsgPartyGameWish(roleId);
}

} // namespace Room
