// How RoomBase plays action cards, shared rides, flights and landings on its participants.

#include "client/config/player/ProfileTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/player/states/AnimationCard.h"
#include "client/room/activity/RoomFlights.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/scene/RoomBase.h"

namespace Room {

using Dance::AnimationCard;

namespace {

enum class CardKind { Unusable, Action, Mount, Baby };

CardKind KindOfCard(Row<Item_t_animation_card> card)
{
    using enum eAnimationCardType;
    switch (static_cast<eAnimationCardType>(card ? card->f_type : 0)) {
    case Action:
    case HotSpring:
    case LoversAnim:
    case SingleDance:
    case DoubleDance: return CardKind::Action;
    case Vehicle:
    case SpriteMount: return CardKind::Mount;
    case Baby:
    case Child: return CardKind::Baby;
    default: return CardKind::Unusable;
    }
}

Row<Item_t_animation_card> CardRow(u32 cardId) { return Config_t_animation_card::Singleton().GetConfig(cardId); }

/// Such a card brings its own mount, for certain rooms.
bool IsPrivilege(const Item_t_animation_card& card) { return card.f_room_type != 0; }

RoomPlayer* LocalOf(RoomPlayer& asker, RoomPlayer* receiver)
{
    return asker.IsLocal() ? &asker : receiver && receiver->IsLocal() ? receiver : nullptr;
}

void RefreshButtonsOf(const RoomPlayer* local)
{
    if (local)
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerActionState);
}

/// A card for two leaves both on the same spot, so each player walks their own avatar a step to the side.
Task<> StepApartAfterCard(Ref<RoomPlayer> local, Ref<RoomPlayer> partner, Callback<Vec3> walkTo)
{
    constexpr float kSamePlace = 0.4f, kStep = 0.6f;
    const NewPlayer::Player& avatar = *local->player;
    co_await Until([&] { return avatar.IsPlayingAnimCard(); }); // Its clips load first.
    const float side = avatar.IsAnimCardAsker() ? kStep : -kStep;
    co_await Until([&] { return !avatar.IsPlayingAnimCard(); });
    const Vec3 place = local->Body().Position();
    if (partner && !avatar.IsInFlight && !avatar.IsInSea && glm::distance(partner->Body().Position(), place) < kSamePlace)
        walkTo(place + local->Body().Right() * side);
}

} // namespace

AnimationCard& RoomBase::CardOf(u32 cardId)
{
    Own<AnimationCard>& card = m_animationCards[cardId];
    if (!card)
        card = New<AnimationCard>(cardId);
    return *card;
}

RoomPlayer* RoomBase::CardPartnerOf(u32 roleId) const
{
    const u32 partnerId = ClientRoom::Singleton().CurrRoomInfo().GetUseAnimCardRecvID(roleId);
    return partnerId == roleId ? nullptr : GetRoomPlayer(partnerId);
}

// ---- Starting

void RoomBase::PlayOnceAniCard(u32 cardId, u32 roleID)
{
    if (RoomPlayer* participant = GetRoomPlayer(roleID); participant && KindOfCard(CardRow(cardId)) == CardKind::Action)
        participant->PlayCardAnimation(CardOf(cardId), nullptr);
}

void RoomBase::PlayerUseAniCard(u32 cardId, u32 askerId, u32 recvId)
{
    for (const RoomPlayer* participant : {GetRoomPlayer(askerId), GetRoomPlayer(recvId)}) {
        if (!participant || !participant->player->IsPlayingAnimCard())
            continue;
        const Ref<NewPlayer::Player> partner = participant->player->PlayingCardPartner;
        participant->player->StopCardAnimation();
        if (partner)
            partner->StopCardAnimation();
    }
    StartCard({cardId, askerId, recvId}, false);
}

/// A replay shows a card that was playing before the local player came, so it reports nothing to the server.
void RoomBase::StartCard(const RoomPlayerAniCardInfo& use, bool isReplay)
{
    const Row<Item_t_animation_card> card = CardRow(use.CardID);
    const CardKind kind = KindOfCard(card);
    RoomPlayer *asker = GetRoomPlayer(use.AskerID), *receiver = GetRoomPlayer(use.RecvID);
    if (kind == CardKind::Unusable)
        return Log::Warning("使用动作卡失败.找不到指定的卡:{0}", use.CardID);
    if (kind == CardKind::Baby && m_BabyControl->HasBabyCarried(use.AskerID))
        return m_BabyControl->UseBabyAnimCard(use.AskerID, use.CardID);
    if (kind == CardKind::Baby)
        return Log::Warning("使用宝宝动作卡失败.没有携带宝宝：{0}", use.AskerID);
    if (!asker)
        return Log::Warning("使用动作卡失败.找不到动作发起者:{0}", use.AskerID);
    if (!receiver && (kind == CardKind::Action ? use.RecvID != 0 : !IsPrivilege(*card)))
        return Log::Warning("使用动作卡失败.找不到动作接受者:{0}", use.RecvID);
    if (kind == CardKind::Action)
        StartActionCard(use.CardID, *asker, receiver, isReplay);
    else
        StartMountCard(*card, *asker, receiver, isReplay);
}

void RoomBase::StartActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay)
{
    RoomPlayer* local = isReplay ? nullptr : LocalOf(asker, receiver);
    if (local) {
        if (ClientSpirit::Singleton().SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount))
            ClientSpirit::Singleton().SendMsgUseSpiritSkill(false, eSpiritSkillType::None);
        local->ChangeMoveType(RoomRoleMoveType::Walk);
    }
    const bool isFlight = cardId == AnimationCard::DoubleFlightCardID, isOnce = CardOf(cardId).AnimType() == eCardAnimType::Once;
    for (RoomPlayer* actor : {&asker, receiver}) {
        if (actor && actor->player->IsInFlight && !isFlight) {
            Doings().Part<RoomFlights>().PutDown(*actor);
            Doings().End(*actor, Activity::PairFlight);
        }
    }
    if (receiver || !isOnce) // A gesture interrupts nothing.
        Doings().Begin(isFlight ? Activity::PairFlight : Activity::Card, asker, receiver, cardId);
    if (isOnce)
        Doings().End(asker, Activity::Card); // Its clip ends by itself.
    asker.PlayCardAnimation(CardOf(cardId), receiver);
    RefreshButtonsOf(local);
    if (local && receiver)
        local->GetLife().Run(
            StepApartAfterCard(local, local == receiver ? &asker : receiver, m_life([this](Vec3 point) { WalkTo(point); })));
}

void RoomBase::StartMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay)
{
    if (!asker.player->IsPuton(ItemCloth_3rdType::Vehicle, card.f_item)) {
        if (!IsPrivilege(card))
            return Log::Warning("使用动作卡失败.找不到发起者的坐骑.");
        asker.RideOnPrivilegeVehicle(card.f_item);
    }
    if (receiver) {
        asker.PlayInviteCardVehicle(asker.player->CurrentVehicle(), true);
        receiver->PlayInviteCardVehicle(asker.player->CurrentVehicle(), false);
    }
    RoomPlayer* local = isReplay ? nullptr : LocalOf(asker, receiver);
    if (local && local == receiver)
        local->ChangeMoveType(RoomRoleMoveType::Walk, local->Body().LocalPosition());
    else if (local && !IsPrivilege(card))
        local->ChangeMoveType(RoomRoleMoveType::DriveCar);
    RefreshButtonsOf(local);
}

void RoomBase::GetAniCardInvite(u32 cardId, u32 askerId)
{
    const CardKind kind = KindOfCard(CardRow(cardId));
    const RoomPlayer* asker = GetRoomPlayer(askerId);
    if (kind != CardKind::Action && kind != CardKind::Mount)
        Log::Info("获取动作卡邀请失败.找不到指定的卡:{0}", cardId);
    else if (!asker)
        Log::Warning("获取动作卡邀请失败.找不到邀请者:{0}", askerId);
    else if (asker->IsLocal())
        Log::Warning("获取动作卡邀请失败.邀请者和接受者相同:{0}", askerId);
    else
        Messenger::Broadcast(MessengerEventDef::Action_ReveciveDoAcion, CardRow(cardId), askerId);
}

// ---- Stopping

void RoomBase::PlayerStopAniCard(u32 cardId, u32 askerId, u32 recvId)
{
    const CardKind kind = KindOfCard(CardRow(cardId));
    RoomPlayer *asker = GetRoomPlayer(askerId), *receiver = GetRoomPlayer(recvId);
    if (kind == CardKind::Baby)
        m_BabyControl->StopBabyAnimCard(askerId);
    else if (kind == CardKind::Mount && !asker)
        Log::Warning("终止骑乘动作卡失败.找不到动作发起者:{0}", askerId);
    else if (kind == CardKind::Mount)
        StopMountCard(*CardRow(cardId), *asker, receiver);
    else if (kind == CardKind::Action && !asker)
        Log::Warning("终止动作卡失败.找不到动作发起者:{0}", askerId);
    else if (kind == CardKind::Action && recvId != 0 && !receiver)
        Log::Warning("终止动作卡失败.找不到动作接受者:{0}", recvId);
    else if (kind == CardKind::Action)
        StopActionCard(cardId, *asker, receiver);
}

void RoomBase::StopActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver)
{
    Doings().End(asker, Activity::Card);
    const NewPlayer::Player& avatar = *asker.player;
    if (!avatar.IsPlayingAnimCard())
        return Log::Warning("终止动作卡失败.发起者未使用动作卡.");
    if (!avatar.IsAnimCardAsker())
        return Log::Warning("终止动作卡失败.发起者与实际表现发起者不匹配.");
    if (avatar.PlayingCard->CardID() != cardId)
        return Log::Warning("终止动作卡失败.当前使用的动作卡id:{0}, 通知的动作卡id:{1}", avatar.PlayingCard->CardID(), cardId);

    const bool isOverWater = CheckIsInSwimArea(RoomRoot().ToWorld(asker.roomPlayer->spwanPosition));
    const bool mustLand = cardId == AnimationCard::DoubleFlightCardID && !isOverWater;
    const std::optional<Vec3> ground = mustLand ? asker.CanLanding() : std::nullopt;
    if (ground)
        Doings().Part<RoomFlights>().Land(asker, receiver, RoomRoot().ToLocal(*ground));
    else if (mustLand)
        Doings().Part<RoomFlights>().CrashLand(asker, receiver);
    else
        for (RoomPlayer* actor : {&asker, receiver})
            if (actor)
                actor->player->StopCardAnimation();
    if (!DropIntoWater(asker, receiver) && !mustLand)
        RefreshButtonsOf(LocalOf(asker, receiver));
}

void RoomBase::StopMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver)
{
    RoomPlayer* local = LocalOf(asker, receiver);
    if (receiver) {
        receiver->player->PassengerDownVehicle();
        Doings().Settle(*receiver);
    }
    RefreshButtonsOf(local);
    if (IsPrivilege(card)) {
        asker.RideDownPrivilegeVehicle();
        if (local)
            local->ChangeMoveType(RoomRoleMoveType::Walk);
    }
    if (receiver && asker.player->IsInFlight)
        Doings().Part<RoomFlights>().CrashLand(*receiver, nullptr);
    DropIntoWater(asker, receiver);
}

/// Lets both swim if the asker's last position is in the water, and returns whether it is.
bool RoomBase::DropIntoWater(RoomPlayer& asker, RoomPlayer* receiver)
{
    const Vec3 position = asker.roomPlayer->spwanPosition;
    if (!CheckIsInSwimArea(RoomRoot().ToWorld(position)))
        return false;
    if (receiver)
        receiver->Body().SetLocalPosition(position);
    for (RoomPlayer* swimmer : {&asker, receiver})
        if (swimmer)
            EnterSwimmingState(*swimmer);
    return true;
}

} // namespace Room
