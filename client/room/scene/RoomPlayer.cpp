/*
 * Turns the server's record of a participant into what his avatar does and shows in the room.
 * RoomPlayer holds the avatar and the record, and asks the room's activities how he moves and
 * whether he holds a seat. RemoteRoomPlayer adds a pursuit: GoToPlace sends the avatar towards the
 * server's place, and Update lets GoOn try again whenever he is at rest, until he is there or is
 * put there. BeginLoad comes first, InitAgent follows once the avatar is loaded, and Dispose comes
 * last, ending m_life with the callbacks and tasks tied to it.
 */
#include "client/room/scene/RoomPlayer.h"

#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/figures/states/CharacterStateController.h"
#include "client/figures/states/CharacterStateFactory.h"
#include "client/figures/states/StateEvents.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "client/room/parts/RoomSeats.h"
#include "client/room/parts/RoomSpirits.h"
#include "client/room/scene/RoomBase.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/Colliders.h"
#include "engine/physics/Physics.h"

namespace Room {

using Dance::Behavior::CharacterStateFactory;
using NewPlayer::DiscolorCustomData;

namespace {

/// Somebody else's mount or card takes him along.
bool IsLed(const NewPlayer::Player& avatar)
{
    return avatar.IsPassenger() || (avatar.HasCardPartner() && !avatar.IsAnimCardAsker());
}

} // namespace

// Members are initialised in the order of their declaration. So player, which reads the record,
// must be declared before roomPlayer, which takes the record over, and roleId after that.
RoomPlayer::RoomPlayer(RoomBase& room, Shared<const RoomPlayerData> record)
    : player(New<NewPlayer::Player>(
          record->modelIndex, std::vector<std::string>{std::string(AnimationDefine::idle), std::string(AnimationDefine::run),
                                  std::string(AnimationDefine::walk_01)})),
      roomPlayer(std::move(record)), roleId(roomPlayer->roleId), isRun(room.CanRun()), m_room(room)
{
    const RoomPlayerData& data = *roomPlayer;
    player->RoleId = roleId;
    player->IsOpenOptimize = ClientSetting::Singleton().IsOpenClothOptimize();
    // RestoreMoveType leaves him alone when this is set, so it has to be known before he is
    // placed.
    player->IsInHotSpring = room.EModel == eRoomModel::DanceGroup && data.IsInHotSpring();
    ResetAnimCards();
}

RoomPlayer::~RoomPlayer() = default;

void RoomPlayer::BeginLoad()
{
    const Callback<> hide = m_life([this] { Body().SetActive(false); }); // The room shows the body when it places it.
    player->BeginLoad(hide, Shape(), DiscolorCustomData::Of(WornItems(), roomPlayer->equipDiscolors), false, Spirit());
}

void RoomPlayer::InitAgent()
{
    // An avatar may have no agent, so IsStoppedAtLink and EnterHotSpring test for null.
    agent = player->Nav();
    if (agent)
        agent->SetEnabled(false);
}

void RoomPlayer::Dispose()
{
    // Ended first, before the avatar that its callbacks use is destroyed. The swing is told while
    // the avatar still exists.
    m_life.End();
    if (IsSitDownIng())
        Messenger::Broadcast(MessengerEventDef::SwingEndSitted, m_currinteractedConfig);
    player->Destroy();
    DestroyTopUI();
}

bool RoomPlayer::IsStoppedAtLink() const { return agent && agent->IsActive() && agent->IsOnOffMeshLink() && !agent->IsStopped(); }

void RemoteRoomPlayer::Update()
{
    // Noted before the base update, so that a card which ends during that update is still noticed
    // below.
    m_hadPartner |= player->HasCardPartner();
    RoomPlayer::Update();
    // He stops where the link begins and does not cross it by himself. Once at rest there, he is
    // sent on by GoOn.
    if (IsStoppedAtLink())
        player->StopMove();
    // The exchange runs only when the partner is gone, so this is true for a single update after
    // each shared card.
    const bool isCardOver = !player->HasCardPartner() && std::exchange(m_hadPartner, false);
    if (IsLed(*player) || isCardOver) { // Afterwards he goes where he himself has stopped.
        m_isOnWay = true;
        m_tries = 0;
    } else if (m_isOnWay && IsAtRest()) {
        GoOn();
    }
}

void RemoteRoomPlayer::GoToPlace()
{
    // Set even if he cannot set off now, for instance while he is carried. Update then makes up
    // for it as soon as he is at rest.
    m_isOnWay = true;
    m_tries = 0;
    // He keeps playing only if he is within 0.3 of the place and is not in the card's walking
    // state.
    const bool goesOnPlaying = // A step would cut the card's first clip.
        player->IsPlayingAnimCard() && IsNearPlace() && !player->IsIn({eCharState::AskerCardAnimMove});
    if (player->CanMove() && !m_room.Doings().TraitsFor(*this).m_isCarried && !goesOnPlaying)
        MoveTo(ServerPlace());
}

bool RemoteRoomPlayer::IsNearPlace() const
{
    constexpr float kThere = 0.3f;
    return glm::distance(Body().Position(), ServerPlace()) <= kThere;
}

/// Whoever gets no further is put into place, for his own client has let him get there. A dance lasts too long to wait for its
/// end, so the same is done for dancers.
void RemoteRoomPlayer::GoOn()
{
    constexpr float kProgress = 0.1f;
    constexpr int kMostTries = 3;
    const Vec3 here = Body().Position(), place = ServerPlace();
    m_isOnWay = !IsNearPlace();
    if (!m_isOnWay)
        return;
    if (m_tries < kMostTries && MoveTo(place)) {
        // Progress of more than 0.1 since the last attempt sets the count back to 1. Somebody who
        // is stuck counts 1, 2, 3 over three attempts, and the next call puts him into place. If
        // MoveTo refuses earlier, he stays on his way and is tried again, except during a card,
        // when he is put there at once.
        m_tries = glm::distance(here, std::exchange(m_setOffFrom, here)) > kProgress ? 1 : m_tries + 1;
    } else if (m_tries >= kMostTries || m_room.Doings().Of(*this) == Activity::Card) {
        m_isOnWay = false;
        // In the air or in the water no ground is needed. For anybody else a place without a
        // surface ends the pursuit, and he stays where he is.
        if (!player->IsInFlight && !player->IsInSea && !NavMesh::SurfaceAt(place))
            return; // Nobody can stand there.
        Body().SetPosition(place);
        // The partner is moved to the same spot, so that the pair stays together.
        if (player->PlayingCardPartner)
            player->PlayingCardPartner->gameObject->SetPosition(place);
    }
}

// ---- Walking

bool RoomPlayer::MoveTo(const Vec3& pos, Callback<> finished)
{
    // Whoever holds a seat must give it up first. Callers take false to mean that he has not set
    // off, and report nothing to the server.
    if (m_room.Doings().Part<RoomSeats>().Holds(*this))
        return false;
    Vec3 goal = pos;
    // OnSetOff gets the goal by reference and may change it. It is left out while there is no
    // body, or when a coordinate is infinite or not a number.
    if (player->gameObject && std::isfinite(glm::length(pos)))
        m_room.Doings().OnSetOff(*this, goal);
    return player->MoveTo(goal, isRun, std::move(finished));
}

bool RoomPlayer::MoveToAndSitDown(const Vec3& pos, u8 chairId)
{
    // The seat is taken only at the end of the walk. Chair 0 stands for no chair: he just walks
    // there.
    return MoveTo(pos, m_life([this, chairId] {
        if (chairId != 0)
            m_room.Doings().Part<RoomSeats>().Take(chairId);
    }));
}

bool RoomPlayer::MoveToAndFish(const Vec3& pos, SceneObject& spot)
{
    return MoveTo(pos, m_life([this, target = Ref(&spot)] { StartFishing(*target); }));
}

void RoomPlayer::StartFishing(SceneObject& spot)
{
    Messenger::Broadcast(MessengerEventDef::Str_IsShowGodBlessUI, true); // The room's controls hide for it, as for a blessing.
    Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerGoToFishSuc);
    // Runs in m_life, so the loading is tied to the participant, whom Dispose may remove in the
    // meantime.
    m_life.Run(player->LoadFishingRod("yugan", &spot));
}

bool RoomPlayer::IsSwimming() const { return m_room.Doings().Of(*this) == Activity::Swim; }

bool RoomPlayer::IsAtRest() const
{
    using enum eCharState;
    // Jumping and getting up count as being on the way too, so that GoOn does not break into them.
    const bool isOnWay = player->IsIn({Walk, Run, HotSpringMove, Swimming, Fly, RideMove, AskerCardAnimMove, Jump, EndSitDown});
    return player->CanMove() && !isOnWay && !IsLed(*player) && !m_room.Doings().TraitsFor(*this).m_isCarried;
}

// The record's position is relative to RoomRoot, while Body().Position() is in the world. The two
// can be compared only after this conversion.
Vec3 RoomPlayer::ServerPlace() const { return m_room.RoomRoot().ToWorld(roomPlayer->spwanPosition); }

bool RoomPlayer::IsWhereServerHasHim() const
{
    constexpr float kNear = 0.5f;
    return glm::distance(Body().Position(), ServerPlace()) < kNear;
}

// ---- Seats and props

/// He gets up at once, and with the end of the activity the server is told.
void RoomPlayer::SendMsgStandUp()
{
    Activities& doings = m_room.Doings();
    // Somebody on a ride holds no seat. For him only the message with the chair's index goes out,
    // and the avatar is left as it is here.
    if (doings.Part<RoomSeats>().Holds(*this))
        doings.End(*this, doings.Of(*this));
    else if (IsSitDownIng())
        ClientRoom::Singleton().SendMsgObjectInterection(roomPlayer->chairIndex, false);
}

void RoomPlayer::ResObjectInterection(SceneObject& chairTrans, Interaction config)
{
    // Remembered for Dispose, which broadcasts it if he is removed while he sits.
    m_currinteractedConfig = config;
    player->BeginSitDown(&chairTrans, config);
}

void RoomPlayer::KeepSitDown(SceneObject& chairTrans, Interaction config)
{
    m_currinteractedConfig = config;
    player->KeepSitDown(&chairTrans, config);
}

void RoomPlayer::PlayRoomInterection(SceneObject* chairTrans, SceneObject* endEffect, Interaction config)
{
    if (!chairTrans)
        return;
    m_currinteractedConfig = config;
    player->PlayRoomInterection(IsLocal(), chairTrans, endEffect, config);
    // The interactions, the wheel and the copter set the move type to Walk after the new state has
    // begun. The seesaw and SitDownMuwu leave it alone.
    ChangeMoveType(RoomRoleMoveType::Walk);
}

void RoomPlayer::PlayRoomInterection2(SceneObject* chairTrans, Interaction config, Shared<const Template> prop)
{
    if (!chairTrans)
        return;
    m_currinteractedConfig = config;
    player->ChangeState(CharacterStateFactory::GetOnceInteraction2State(chairTrans, config, std::move(prop)));
    ChangeMoveType(RoomRoleMoveType::Walk);
}

void RoomPlayer::SitDownWheel(SceneObject& sitDownPos, SceneObject* caPos, bool isLeft)
{
    const auto state = CharacterStateFactory::GetSkyWheelState(&sitDownPos, roomPlayer->spwanPosition);
    // Set before ChangeState, so that the state finds it when it begins. The same goes for the
    // seesaw's callback.
    state->isLeft = isLeft;
    player->ChangeState(state);
    // Only the local player's own ride changes the view. StandUpWheel changes it back under the
    // same condition.
    if (IsLocal())
        Messenger::Broadcast(MessengerEventDef::ChangeSkyWheelView, true, caPos);
    ChangeMoveType(RoomRoleMoveType::Walk);
}

void RoomPlayer::StandUpWheel()
{
    player->PlayIdleAnim();
    if (IsLocal())
        Messenger::Broadcast(MessengerEventDef::ChangeSkyWheelView, false, nullptr);
}

void RoomPlayer::SitDownSeesaw(SceneObject& sitDownPos, SceneObject& standUpPos, Callback<> loadCallback)
{
    const auto state = CharacterStateFactory::GetSeesawState(&sitDownPos, &standUpPos);
    state->loadAnimCallback = std::move(loadCallback);
    player->ChangeState(state);
}

void RoomPlayer::SitDownMuwu(SceneObject& sitDownPos, SceneObject& standUpPos)
{
    player->ChangeState(CharacterStateFactory::GetMuwuState(&sitDownPos, &standUpPos));
}

void RoomPlayer::SitDownCopter(SceneObject& sitDownPos, Animation* copterAnim, float flyTime)
{
    player->ChangeState(CharacterStateFactory::GetSitDownCopterState(&sitDownPos, copterAnim, IsLocal(), flyTime));
    ChangeMoveType(RoomRoleMoveType::Walk);
}

// ---- Looks

std::optional<std::vector<u32>> RoomPlayer::ShownItems() const
{
    // The list starts from what he wears and is then altered by the spirit's skill in use. No list
    // at all means that his clothes must not be touched.
    std::vector<u32> items = WornItems();
    const Shared<ClientSpiritData> spirit = Spirit();
    if (!spirit || !spirit->configData)
        return items;
    if (spirit->IsUseSkillByType(eSpiritSkillType::Zoarium)) {
        std::vector<u32> outfit = player->IsGirl() ? spirit->configData->ClothArrayF() : spirit->configData->ClothArrayM();
        // Removes everything in the slots up to AllBody, and beyond those whatever shares a slot
        // with the spirit's outfit. The rest stays on, after the outfit in the list.
        std::erase_if(items, [&](u32 itemId) {
            return SlotOfItem(itemId) <= ItemCloth_3rdType::AllBody ||
                   std::ranges::count(outfit, SlotOfItem(itemId), SlotOfItem) > 0;
        });
        items.insert(items.begin(), outfit.begin(), outfit.end());
    } else if (spirit->IsUseSkillByType(eSpiritSkillType::Avatar)) {
        return std::nullopt;
    } else if (spirit->IsUseSkillByType(eSpiritSkillType::SpiritMount)) {
        // His own mount gives way to the spirit's, so that the two do not compete for one place.
        std::erase_if(items, IsMount);
        items.push_back(spirit->configData->f_RideItemID);
    }
    return items;
}

void RoomPlayer::RefreshClothAndEquip()
{
    // Cleared in any case, even when the avatar skill or the baby's view means that no clothes are
    // changed.
    IsNeedChangeCloth = false;
    if (const std::optional<std::vector<u32>> items = ShownItems(); items && !roomPlayer->IsBabyView())
        player->ChangeAllCostumeWithDiscolor(DiscolorCustomData::Of(*items, roomPlayer->equipDiscolors));
}

void RoomPlayer::ResetAnimCards()
{
    const RoomPlayerData& data = *roomPlayer;
    player->ResetAnimCards(data.m_nAnimCardIndexStand, data.m_nAnimCardIndexIdle, data.m_nAnimCardIndexWalk,
        data.m_nAnimCardIndexRun, data.m_nAnimCardIndexDanceStart, data.m_nAnimCardIndexEnterRoom);
}

void RoomPlayer::ResetPinchFace()
{
    // Without face data there is nothing to reset. Otherwise the new shape must be in place before
    // RevertAll, which goes back to it.
    if (!player->PinchFace)
        return;
    player->PinchFace->SrcData = Shape();
    player->PinchFace->RevertAll();
}

void RoomPlayer::ResetDiscolor(const OrderedMap<u32, ItemDiscolor>& dyes)
{
    // The dyes are looked up by item id, not by slot. Parts without an entry keep their colours.
    for (const auto& [slot, part] : player->CurrentCostumeDic())
        if (const ItemDiscolor* dye = dyes.Find(part->ItemID))
            part->ResetDiscolor({.itemId = part->ItemID, .discolor = *dye});
}

void RoomPlayer::SwitchOptimize(bool isOpenOptimize)
{
    player->SwitchOptimize(isOpenOptimize);
    if (m_characterTopUI)
        m_characterTopUI->SwithOptimize(isOpenOptimize);
}

// ---- Mounts, flight and cards

void RoomPlayer::FollowMoveType()
{
    // Getting on or off a mount would break into the card's animation, so nothing changes while
    // one plays.
    if (!player->IsPlayingAnimCard())
        TakeUp(m_room.Doings().Of(*this));
}

void RoomPlayer::TakeUp(Activity way)
{
    using enum Activity;
    if (!IsWayToMove(way) || roomPlayer->IsBabyView())
        return;
    const NewPlayer::PlayerVehicle* mount = player->CurrentVehicle();
    // A mount is lent if it is not the one among his worn items. With 501 worn and 777 ridden, 777
    // is lent, and so is any mount when he wears none.
    const bool isLent = mount && mount->ItemID != GetCurrentVehicle(); // Whatever lends it takes it away again.
    // The spirit's ways of moving count as riding only on a lent mount. Without one he neither
    // mounts nor hovers here.
    const bool rides = way == Ride || way == RideFlight || ((way == SpiritRide || way == SpiritFlight) && isLent);
    const bool hovers = way == Hover || way == Flight;
    // The order matters: off his own mount, then down to the ground, then up again. From Hover to
    // Ride he lands and mounts, and from Ride to Hover he dismounts and then flies. A lent mount
    // is left alone here.
    if (!rides && !isLent && mount && mount->IsPutOn())
        player->RideDownVehicle();
    if (!hovers)
        player->Land();
    if (rides && !player->IsRideVehicle())
        player->RideOnVehicle();
    else if (hovers)
        player->Fly();
}

std::optional<u32> RoomPlayer::GetCurrentVehicle() const
{
    const std::vector<u32> items = WornItems();
    // The first mount among the worn items, so a lent one that he rides is not found here. TakeUp
    // and RideDownPrivilegeVehicle depend on that.
    const auto mount = std::ranges::find_if(items, IsMount);
    return mount == items.end() ? std::nullopt : std::optional(*mount);
}

void RoomPlayer::RideOnPrivilegeVehicle(u32 itemID)
{
    player->LoadAndPutOnCostume(std::vector{itemID});
    player->RideOnVehicle();
}

void RoomPlayer::RideDownPrivilegeVehicle()
{
    // He gets off before the mount is removed. After that his own is put on again, if he has one,
    // but he is not seated on it.
    player->RideDownVehicle();
    player->PutOffOneCostume(ItemCloth_3rdType::Vehicle);
    if (const std::optional<u32> own = GetCurrentVehicle())
        player->LoadAndPutOnCostume(std::vector{*own});
}

void RoomPlayer::RideOnSpiritVehicle(u32 spiritId)
{
    if (const Row<Item_t_spirit> spirit = Config_t_spirit::Singleton().GetConfig(spiritId)) {
        player->LoadAndPutOnCostume(std::vector{spirit->f_RideItemID});
        if (IsWayToMove(m_room.Doings().Of(*this)) && !player->IsPlayingAnimCard()) // Otherwise he mounts when he stands idle.
            player->RideOnVehicle();
        player->SpiritRest();
    }
}

void RoomPlayer::PlayCardAnimation(Dance::AnimationCard& card, RoomPlayer* partner)
{
    player->PlayCardAnimation(card, partner ? partner->player.get() : nullptr);
}

void RoomPlayer::PlayInviteCardVehicle(NewPlayer::PlayerVehicle* vehicle, bool isAsker)
{
    if (!vehicle)
        return;
    // He lands first, since neither place on the vehicle goes with hovering. The asker rides his
    // own mount, and the other becomes a passenger on the one passed in.
    player->Land();
    if (!isAsker)
        player->PassengerOnVehicle(*vehicle);
    else if (!player->IsRideVehicle())
        player->RideOnVehicle();
}

void RoomPlayer::ChangeFlightState(bool isFlight, const Vec3& landingPos)
{
    const bool isMounted =
        roomPlayer->moveType == RoomRoleMoveType::DriveFlight || roomPlayer->moveType == RoomRoleMoveType::SpriteFlight;
    if (isFlight)
        player->Flighting(isMounted, ClientRoom::Singleton().CurrRoomInfo().IsUseAnimCard(roleId));
    else
        player->LandingOnGround(landingPos, roleId);
}

std::optional<Vec3> RoomPlayer::CanLanding() const { return GroundBelow(Body().Position()); }

std::optional<Vec3> RoomPlayer::GroundBelow(const Vec3& place)
{
    // Starts 0.2 above the place, so that ground exactly at foot level is hit as well. From a
    // height of 0 it reaches down to -99.8.
    const Ray down{place + Vec3(0, 0.2f, 0), {0, -1, 0}};
    const std::optional<RaycastHit> ground = Physics::Raycast(down, 100, LayerMask({CameraLayer::Ground}));
    // The path from the point to itself is complete only where the navigation mesh covers it, so
    // he cannot land on a spot from which he could not walk.
    if (!ground || ground->m_object->Name() == "Swim" ||
        NavMesh::FindPath(ground->m_point, ground->m_point, kAllAreas).m_status != PathStatus::Complete)
        return std::nullopt;
    return ground->m_point;
}

void RoomPlayer::EnterHotSpring(bool isEnter, const Vec3& pos)
{
    if (!agent)
        return;
    Body().SetLocalPosition(pos);
    player->IsInHotSpring = isEnter;
    player->PlayIdleAnim();
}

void RoomPlayer::LeadingSpirit()
{
    // Loading ends in PlaceSpirit, which also moves the name plate. Without a spirit at his side
    // the plate is set right here.
    if (m_room.Doings().Part<RoomSpirits>().Accompanies(*this))
        return player->LoadSpirit(Spirit()->ConfigID(), {this, &RoomPlayer::PlaceSpirit});
    player->SpiritRest();
    FollowHead();
}

void RoomPlayer::PlaceSpirit()
{
    // Called both when he is placed and when a spirit has loaded, so either the figure or its data
    // may be absent.
    if (!player->CurrSpirit || !Spirit())
        return;
    player->CurrSpirit->Join(m_room.CurrentCamera(), Spirit()->SpiritName(), IsLocal());
    if (Spirit()->IsUseSkillByType(eSpiritSkillType::Avatar)) // It was away when he took its shape.
        player->SpiritBeginAvatar();
    FollowHead();
    if (IsLocal())
        m_room.Doings().Part<RoomSpirits>().ShowFind();
}

void RoomPlayer::ShowSpiritName()
{
    if (player->CurrSpirit && Spirit())
        player->CurrSpirit->ChangeName(Spirit()->SpiritName());
}

// ---- The name plate

Modules::UI::CharacterTopParam RoomPlayer::TopParam() const
{
    const RoomPlayerData& data = *roomPlayer;
    return {roleId, static_cast<u8>(data.sextype), data.roleName, data.roleLevel, data.vipLevel, data.isHideVip,
        data.danceGroupId, data.danceGroupName, data.titleId, data.m_nRingID};
}

void RoomPlayer::ShowTopUI(Camera& ca, u32 ringId, bool isWaitRoom)
{
    // The old plate goes back first, so a participant holds one at most.
    DestroyTopUI();
    m_characterTopUI = &AppInterface::GetGUIModule().BillboardUI().GetCharacterTopUI(player->BipHead(), &ca);
    RefreshTopUI();
    ShowTopUI(ringId, isWaitRoom);
}

void RoomPlayer::ShowTopUI(u32 ringId, bool isWaitRoom)
{
    if (m_characterTopUI)
        m_characterTopUI->ShowRing(isWaitRoom, ringId);
}

void RoomPlayer::RefreshTopUI()
{
    if (m_characterTopUI)
        m_characterTopUI->Show(TopParam());
    if (m_shownState) // The plate has forgotten it.
        SetRoomStateEffect(*m_shownState);
}

void RoomPlayer::FollowHead()
{
    // While he has a spirit's shape his own head is not what is seen, so the plate hangs above the
    // spirit.
    if (m_characterTopUI)
        m_characterTopUI->FollowPos().targetTrans = player->IsSpiritAvatar() ? player->CurrSpirit->TopTrans() : player->BipHead();
}

void RoomPlayer::ChangeTopUIState(bool active)
{
    if (m_characterTopUI)
        for (SceneObject* child : m_characterTopUI->Object().Children())
            child->SetActive(active);
}

void RoomPlayer::SetRoomStateEffect(RoleRoomState state)
{
    // Kept even without a plate, so that RefreshTopUI can show it once there is one.
    m_shownState = state;
    if (!m_characterTopUI)
        return;
    // Being in the audience or being the host outranks the state: a host who is Ready is still
    // marked as the owner.
    if (roomPlayer->roleRoomType == RoleRoomType::Audience)
        m_characterTopUI->ShowRoomAudience();
    else if (roomPlayer->isHost)
        m_characterTopUI->ShowRoomStateOwner();
    else if (state == RoleRoomState::Wait)
        m_characterTopUI->ShowRoomStateUnReady();
    else if (state == RoleRoomState::Busy)
        m_characterTopUI->ShowRoomStateBusy();
    else if (state == RoleRoomState::Ready)
        m_characterTopUI->ShowRoomStateReady();
}

void RoomPlayer::DestroyTopUI()
{
    // The member is null before the plate is handed back, so a second call does nothing and no
    // other method can use a plate that now serves somebody else.
    if (m_characterTopUI)
        AppInterface::GetGUIModule().BillboardUI().RecycleCharacterUI(std::exchange(m_characterTopUI, nullptr));
}

// ---- The party's wish game

void RoomPlayer::ChangePartyGameWishState(bool isIn, bool isTarget)
{
    // A call that does not change isIn ends here, so isTarget counts only on entering. On leaving,
    // speed and radius return to normal, since isChased is false then.
    if (std::exchange(m_isGameWish, isIn) == isIn)
        return;
    const bool isChased = isIn && isTarget; // The target runs faster and is easier to tap.
    player->ChangeMoveSpeedRatio(isChased ? 1.5f : 1);
    if (CapsuleCollider* capsule = Body().Get<CapsuleCollider>())
        capsule->m_radius = isChased ? 1 : RoomBase::kAvatarRadius;
    if (m_characterTopUI)
        m_characterTopUI->ShowSelfPartyScore(0, isIn, isTarget);
}

void RoomPlayer::ChangePartyGameScore(u32 score)
{
    // A score that arrives after he has left the game is dropped, as showing it would bring the
    // game's display back.
    if (m_isGameWish && m_characterTopUI)
        m_characterTopUI->ShowSelfPartyScore(score, true, false);
}

} // namespace Room
