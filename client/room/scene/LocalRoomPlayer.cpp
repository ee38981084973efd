#include "client/core/events/MessengerEventDef.h"
#include "client/figures/states/CharacterStateController.h"
#include "client/figures/states/kinds/CardStates.h"
#include "client/figures/states/kinds/MoveStates.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "client/room/parts/RoomCards.h"
#include "client/room/parts/RoomFlights.h"
#include "client/room/scene/OwnTopParam.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/UI_MsgWaitWnd.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/ui/Localization.h"

namespace Room {

using Dance::Behavior::CharacterCardAnimState;
using Dance::Behavior::WalkState;

LocalRoomPlayer::LocalRoomPlayer(RoomBase& room, Shared<const RoomPlayerData> record) : RoomPlayer(room, std::move(record))
{
    player->IsPlayVehicleEffect = true;
}

Shared<ClientSpiritData> LocalRoomPlayer::Spirit() const { return CarriedSpirit::Data(); }
std::vector<u32> LocalRoomPlayer::WornItems() const { return ClientClothGroups::Singleton().GetCurrentEquipedClothByID(); }
const Quovella::PinchValues& LocalRoomPlayer::Shape() const { return *ClientPlayer::Singleton().RoleInfo()->DataPinchFace(); }

Modules::UI::CharacterTopParam LocalRoomPlayer::TopParam() const { return Modules::UI::OwnTopParam::OfLocalPlayer(); }

void LocalRoomPlayer::ChangeMoveType(RoomRoleMoveType moveType, const Vec3& pos)
{
    const bool leavesAir = player->IsInFlight && !RoomCommonDef::IsFlightMoveType(moveType);
    ClientRoom::Singleton().SetMoveType(moveType);
    m_room.Doings().Settle(*this); // It puts her down if nothing keeps her in the air.
    FollowMoveType();
    const bool isLanding = m_room.Doings().Of(*this) == Activity::Landing;
    const Vec3 place = !leavesAir  ? pos
                       : isLanding ? roomPlayer->spwanPosition // She is on the way there.
                                   : Body().LocalPosition(); // The others let her down there.
    ClientRoom::Singleton().SendMsgChangeRoleMoveType(moveType, place);
}

/// Returns whether the avatar must mount or dismount for the new outfit, and ends a card that the old mount was part of.
bool LocalRoomPlayer::PrepareMountChange()
{
    if (CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount))
        return false;
    const std::optional<u32> wanted = GetCurrentVehicle();
    const bool isSameMount = wanted && player->IsPuton(ItemCloth_3rdType::Vehicle, *wanted);
    if (!player->IsRideVehicle())
        return !isSameMount && !player->IsPlayingAnimCard() && IsWayToMove(m_room.Doings().Of(*this));
    if (isSameMount || player->IsPassenger())
        return false;
    if (const auto card = ClientRoom::Singleton().CurrRoomInfo().GetAnimCardInfo(roleId))
        m_room.Doings().Part<RoomCards>().TellEndOf(*card);
    return true;
}

void LocalRoomPlayer::RefreshClothAndEquip()
{
    using enum RoomRoleMoveType;
    IsNeedChangeCloth = false;
    const std::optional<std::vector<u32>> items = ShownItems();
    if (!items || roomPlayer->IsBabyView())
        return;
    if (CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount) && roomPlayer->moveType != Sprite &&
        roomPlayer->moveType != SpriteFlight)
        ChangeMoveType(Sprite);
    const bool wasFlying = player->IsFly();
    const bool isMountChanged = PrepareMountChange();
    const bool rides = roomPlayer->moveType == DriveCar || roomPlayer->moveType == DriveFlight;
    player->ChangeAllCostumeWithDiscolor(NewPlayer::DiscolorCustomData::Of(*items, {})); // The cloths look the own dyes up.
    if (isMountChanged && GetCurrentVehicle() && !player->IsInHotSpring)
        ChangeMoveType(DriveCar);
    else if ((isMountChanged && rides) || (wasFlying && !player->IsCanFly()))
        ChangeMoveType(Walk);
    Messenger::Broadcast(MessengerEventDef::RefreshPlayerActionState);
}

/// The others have heard where she was going. Whatever has stopped her, they hear where she stands. After a shared card she sets
/// off by herself, to make room, and they hear that too.
void LocalRoomPlayer::ReportPlace()
{
    constexpr float kSamePlace = 0.15f;
    const auto& states = player->stateController;
    const auto* walk = states ? states->CurrAs<WalkState>() : nullptr;
    const bool makesRoom = walk && std::dynamic_pointer_cast<CharacterCardAnimState>(states->LastState());
    const bool setsOff = !std::exchange(m_makesRoom, makesRoom) && makesRoom;
    const Vec3 place = setsOff ? walk->DestPosition : Body().Position();
    const bool isInAir = m_room.Doings().Of(*this) == Activity::Landing; // Something may have stopped her descent.
    if ((setsOff || IsAtRest()) && !isInAir && glm::distance(place, ServerPlace()) > kSamePlace)
        m_room.SelfPlayerSyncPosition(place);
}

// ---- The pool of the dance group's room

void LocalRoomPlayer::Update()
{
    RoomPlayer::Update();
    ReportPlace();
    if (m_room.EModel != eRoomModel::DanceGroup || !IsStoppedAtLink()) {
        m_hasAsked = false;
        return;
    }
    m_meshLinkEndPos = agent->CurrentOffMeshLink().m_end;
    player->StopMove();
    if (m_hasAsked || Modules::UI::UI_MsgWaitWnd::IsShowing()) // The stick may push her on while the answer comes.
        return;
    m_hasAsked = true;
    const bool isEntering = !player->IsInHotSpring;
    Modules::UI::UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get(isEntering ? "是否进入泳池?" : "是否离开泳池?"),
        GetLife()([this, isEntering] { CrossPoolEdge(isEntering); }));
}

void LocalRoomPlayer::CrossPoolEdge(bool isEntering)
{
    if (isEntering == player->IsInHotSpring)
        return; // The answer to an earlier question has brought her across.
    if (Modules::UI::Refused({
            {player->IsPlayingAnimCard(),
                isEntering ? "请先解除动作状态再进入泳池！" : "当前正处于动作状态中，请先解除动作才能出泳池！"},
            {isEntering && player->IsRideVehicle(), "乘坐坐骑无法进入泳池，请先解除坐骑状态！"},
            {isEntering && Spirit() && Spirit()->isUseSkill(), "精灵技能使用中无法进入泳池，请先解除技能状态！"},
            {isEntering && roomPlayer->IsBabyView(), "请先解除宝宝视角再进入泳池！"},
        }))
        return;
    ClientRoom::Singleton().EnterHotSpring(isEntering, m_room.RoomRoot().ToLocal(m_meshLinkEndPos));
}

void LocalRoomPlayer::EnterHotSpring(bool isEnter, const Vec3& pos)
{
    const bool hasSeenLink = m_meshLinkEndPos != Vec3(0); // A player who arrives in the pool has not.
    RoomPlayer::EnterHotSpring(isEnter, hasSeenLink ? m_room.RoomRoot().ToLocal(m_meshLinkEndPos) : pos);
}

} // namespace Room
