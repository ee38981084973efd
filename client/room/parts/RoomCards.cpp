#include "client/room/parts/RoomCards.h"

#include "client/config/player/ProfileTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/player/costume/PlayerVehicle.h"
#include "client/player/states/AnimationCard.h"
#include "client/room/hud/cards/UI_ActionCardWnd.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/parts/RoomFlights.h"
#include "client/room/parts/RoomSea.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Refusals.h"

namespace Room {

ROOM_PART(RoomCards)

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

constexpr bool IsCard(Activity activity)
{
    return activity == Activity::Card || activity == Activity::BabyCard || activity == Activity::PairFlight;
}

bool Shows(const RoomPlayer& actor, u32 cardId)
{
    return actor.player->PlayingCard && actor.player->PlayingCard->CardID() == cardId;
}

/// Runs when an occupation ends, however that comes, but not when the room closes.
void AtEnd(Occupation& occupation, const Callback<>& act)
{
    occupation.GetLife().AtEnd([act] { act(); });
}

void Interrupt(Activities& doings, const RoomPlayer& participant)
{
    if (const Occupation* occupation = doings.OccupationOf(participant))
        doings.End(participant, occupation->m_activity);
}

/// Only the pool's own cards are for the water. The server shall keep nobody there in another one.
void EndInWater(const RoomPlayer* local)
{
    if (!local)
        return;
    Modules::UI::TellKey("在游泳时无法使用动作卡哦", Modules::UI::Tell::Tip);
    ClientRoom::Singleton().ReqStopAniCard();
}

/// Some babies perform alone, while their parents do what they like.
void PlayWithBaby(RoomBase& room, const Item_t_animation_card& card, RoomPlayer& carrier, bool isReplay)
{
    RoomBabyControl& babies = room.BabyControl();
    if (card.f_player_count == 2) {
        if (carrier.IsLocal() && !isReplay)
            carrier.ChangeMoveType(RoomRoleMoveType::Walk, carrier.Body().LocalPosition());
        AtEnd(room.Doings().Begin(Activity::BabyCard, carrier, nullptr, card.f_id),
            room.GetLife()([&babies, role = carrier.roleId] { babies.StopBabyAnimCard(role); }));
        RefreshButtonsOf(carrier.IsLocal() && !isReplay ? &carrier : nullptr);
    }
    babies.UseBabyAnimCard(carrier.roleId, card.f_id);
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

RoomCards::RoomCards(RoomBase& room) : RoomPart(room) {}
RoomCards::~RoomCards() = default;

void RoomCards::Listen()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::RoomPlayerUseAniCard, {this, &RoomCards::PlayerUseAniCard});
    Messenger::AddListener(Events::AniCardInvite, {this, &RoomCards::GetAniCardInvite});
    Messenger::AddListener(Events::AniCardStop, {this, &RoomCards::PlayerStopAniCard});
    Messenger::AddListener(Events::RoomQuickBuyAndUseActionCard,
        m_life([](Owner* purchase) { Modules::UI::UI_ActionCardWnd::OfferBoughtCard(purchase); }));
}

AnimationCard& RoomCards::CardOf(u32 cardId)
{
    Own<AnimationCard>& card = m_animationCards[cardId];
    if (!card)
        card = New<AnimationCard>(cardId);
    return *card;
}

RoomPlayer* RoomCards::CardPartnerOf(u32 roleId) const
{
    const u32 partnerId = ClientRoom::Singleton().CurrRoomInfo().GetUseAnimCardRecvID(roleId);
    return partnerId == roleId ? nullptr : m_room.GetRoomPlayer(partnerId);
}

// ---- Starting

void RoomCards::PlayOnceAniCard(u32 cardId, u32 roleID)
{
    if (RoomPlayer* participant = m_room.GetRoomPlayer(roleID); participant && KindOfCard(CardRow(cardId)) == CardKind::Action)
        participant->PlayCardAnimation(CardOf(cardId), nullptr);
}

void RoomCards::ShowRunning()
{
    for (const RoomPlayerAniCardInfo& use : std::vector(ClientRoom::Singleton().CurrRoomInfo().GetPlayerAniCardInfo()))
        StartCard(use, true);
    RefreshButtonsOf(m_room.LocalPlayer()); // One may have begun since the buttons came.
}

void RoomCards::PlayerUseAniCard(u32 cardId, u32 askerId, u32 recvId)
{
    for (const RoomPlayer* participant : {m_room.GetRoomPlayer(askerId), m_room.GetRoomPlayer(recvId)}) {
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
void RoomCards::StartCard(const RoomPlayerAniCardInfo& use, bool isReplay)
{
    const Row<Item_t_animation_card> card = CardRow(use.CardID);
    const CardKind kind = KindOfCard(card);
    RoomPlayer *asker = m_room.GetRoomPlayer(use.AskerID), *receiver = m_room.GetRoomPlayer(use.RecvID);
    if (kind == CardKind::Unusable)
        return Log::Warning("使用动作卡失败.找不到指定的卡:{0}", use.CardID);
    if (kind == CardKind::Baby && asker && asker->roomPlayer->IsCarryBaby())
        return PlayWithBaby(m_room, *card, *asker, isReplay);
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

void RoomCards::StartActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay)
{
    AnimationCard& card = CardOf(cardId);
    const bool isFlight = cardId == AnimationCard::DoubleFlightCardID, isOnce = card.AnimType() == eCardAnimType::Once;
    const bool isGesture = (isOnce && !receiver) || card.CardType() == eAnimationCardType::HotSpring;
    RoomPlayer* local = isReplay ? nullptr : LocalOf(asker, receiver);
    const auto isInWater = [&](const RoomPlayer* actor) { // One may fly out of the sea, but not out of a pool.
        return actor && (actor->player->IsInHotSpring || (!isFlight && m_room.Doings().Of(*actor) == Activity::Swim));
    };
    if (!isGesture && (isInWater(&asker) || isInWater(receiver)))
        return EndInWater(local);
    if (local) {
        if (ClientSpirit::Singleton().SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount))
            ClientSpirit::Singleton().SendMsgUseSpiritSkill(false, eSpiritSkillType::None);
        local->ChangeMoveType(RoomRoleMoveType::Walk);
        if (local->roomPlayer->IsBabyView()) // The invitation is older than the view.
            ClientRoom::Singleton().SendMsgChangeCarriedBabyView(false);
    }
    if (!isGesture) {
        const auto stop = [this, cardId, actors = std::array<Ref<RoomPlayer>, 2>{&asker, receiver}] {
            for (const Ref<RoomPlayer>& actor : actors) // The descent from a shared flight is part of its card.
                if (actor && m_room.Doings().Of(*actor) != Activity::Landing &&
                    (!actor->player->PlayingCard || Shows(*actor, cardId)))
                    actor->player->StopCardAnimation();
        };
        Occupation& playing = m_room.Doings().Begin(isFlight ? Activity::PairFlight : Activity::Card, asker, receiver, cardId);
        if (isOnce)
            m_room.Doings().End(asker, Activity::Card); // Its clip ends by itself.
        else
            AtEnd(playing, m_life(stop));
    } else if (IsCard(m_room.Doings().Of(asker))) {
        Interrupt(m_room.Doings(), asker);
    }
    asker.PlayCardAnimation(card, receiver);
    RefreshButtonsOf(local);
    if (local && receiver)
        local->GetLife().Run(StepApartAfterCard(
            local, local == receiver ? &asker : receiver, m_life([this](Vec3 point) { m_room.WalkTo(point); })));
}

void RoomCards::StartMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay)
{
    const auto bathes = [this](const RoomPlayer* rider) { return rider && m_room.Doings().Of(*rider) == Activity::Pool; };
    RoomPlayer* local = isReplay ? nullptr : LocalOf(asker, receiver);
    if (bathes(&asker) || bathes(receiver))
        return EndInWater(local);
    if (!asker.player->IsPuton(ItemCloth_3rdType::Vehicle, card.f_item)) {
        if (!IsPrivilege(card)) {
            if (asker.IsLocal() && !isReplay) // She has changed it meanwhile, and the server would keep both in the card.
                ClientRoom::Singleton().ReqStopAniCard();
            return Log::Warning("使用动作卡失败.找不到发起者的坐骑.");
        }
        asker.RideOnPrivilegeVehicle(card.f_item);
    }
    if (receiver) {
        for (const RoomPlayer* member : {&asker, receiver})
            Interrupt(m_room.Doings(), *member);
        asker.PlayInviteCardVehicle(asker.player->CurrentVehicle(), true);
        receiver->PlayInviteCardVehicle(asker.player->CurrentVehicle(), false);
    }
    if (local && local == receiver)
        local->ChangeMoveType(RoomRoleMoveType::Walk, local->Body().LocalPosition());
    else if (local && !IsPrivilege(card))
        local->ChangeMoveType(RoomRoleMoveType::DriveCar);
    RefreshButtonsOf(local);
}

void RoomCards::GetAniCardInvite(u32 cardId, u32 askerId)
{
    const CardKind kind = KindOfCard(CardRow(cardId));
    const RoomPlayer* asker = m_room.GetRoomPlayer(askerId);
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

void RoomCards::PlayerStopAniCard(u32 cardId, u32 askerId, u32 recvId)
{
    const CardKind kind = KindOfCard(CardRow(cardId));
    RoomPlayer *asker = m_room.GetRoomPlayer(askerId), *receiver = m_room.GetRoomPlayer(recvId);
    if (kind == CardKind::Baby && asker)
        m_room.Doings().End(*asker, Activity::BabyCard);
    if (kind == CardKind::Baby)
        m_room.BabyControl().StopBabyAnimCard(askerId); // It may have played alone.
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

void RoomCards::StopActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver)
{
    const Occupation* playing = m_room.Doings().OccupationOf(asker);
    const Activity activity = playing ? playing->m_activity : Activity::Walk;
    if (!IsCard(activity) || playing->m_thing != cardId) {
        for (const RoomPlayer* actor : {&asker, receiver}) // Cards of the pool keep nobody.
            if (actor && Shows(*actor, cardId))
                actor->player->StopCardAnimation();
        return;
    }
    if (DropIntoWater(asker, receiver) || activity != Activity::PairFlight) {
        m_room.Doings().End(asker, activity);
        return RefreshButtonsOf(LocalOf(asker, receiver));
    }
    RoomFlights& flights = m_room.Doings().Part<RoomFlights>();
    if (const std::optional<Vec3> ground = asker.CanLanding())
        flights.Land(asker, receiver, m_room.RoomRoot().ToLocal(*ground));
    else
        flights.CrashLand(asker, receiver);
}

void RoomCards::StopMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver)
{
    RoomPlayer* local = LocalOf(asker, receiver);
    if (receiver) {
        receiver->player->PassengerDownVehicle();
        m_room.Doings().Settle(*receiver);
    }
    RefreshButtonsOf(local);
    if (IsPrivilege(card)) {
        asker.RideDownPrivilegeVehicle();
        if (local)
            local->ChangeMoveType(RoomRoleMoveType::Walk);
    }
    if (receiver && asker.player->IsInFlight)
        m_room.Doings().Part<RoomFlights>().CrashLand(*receiver, nullptr);
    DropIntoWater(asker, receiver);
}

/// Lets both swim if the asker's last position is in the water, and returns whether it is.
bool RoomCards::DropIntoWater(RoomPlayer& asker, RoomPlayer* receiver)
{
    const Vec3 position = asker.roomPlayer->spwanPosition;
    RoomSea* sea = m_room.Doings().Find<RoomSea>();
    if (!sea || !sea->Contains(m_room.RoomRoot().ToWorld(position)))
        return false;
    for (RoomPlayer* swimmer : {&asker, receiver}) {
        if (!swimmer)
            continue;
        if (swimmer == receiver)
            swimmer->Body().SetLocalPosition(position);
        sea->Enter(*swimmer);
    }
    return true;
}

void RoomCards::PartFromOthers(RoomPlayer& leaver)
{
    NewPlayer::Player& avatar = *leaver.player;
    RoomPlayer* other = nullptr;
    if (avatar.IsPlayingAnimCard()) {
        other = m_room.GetRoomPlayer(avatar.PlayingCardPartner.Get());
        const bool isFlight = avatar.PlayingCard->CardID() == AnimationCard::DoubleFlightCardID;
        avatar.StopCardAnimation();
        if (other && isFlight)
            m_room.Doings().Part<RoomFlights>().CrashLand(*other, nullptr);
        else if (other)
            other->player->StopCardAnimation();
    } else if (avatar.IsPassenger()) {
        for (const Ref<RoomPlayer>& driver : m_room.Participants())
            if (avatar.AskerVehicle && driver->player->CurrentVehicle() == avatar.AskerVehicle.Get())
                other = driver.Get();
        avatar.PassengerDownVehicle();
    } else if (avatar.HasPassenger()) {
        for (const Ref<RoomPlayer>& passenger : m_room.Participants())
            if (passenger->player->AskerVehicle == avatar.CurrentVehicle())
                other = passenger.Get();
        if (other)
            other->player->PassengerDownVehicle();
        if (other && avatar.IsInFlight)
            m_room.Doings().Part<RoomFlights>().CrashLand(*other, nullptr);
    }
    if (other && other->IsLocal())
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerActionState);
}

} // namespace Room
