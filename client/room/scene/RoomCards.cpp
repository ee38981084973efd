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

// Plays and stops the cards that participants use, alone, in pairs, on mounts or with a carried
// baby. A card id is first sorted into a kind, and the kind decides which path starts or stops it.
// Cards that keep their players busy are entered as an occupation in Doings(), and ending that
// occupation stops the clip through a callback, so the order of beginning, ending and playing
// matters. A replay takes the same path with no local player, which leaves out server requests and
// button updates. A stop looks at the current occupation first, because the players may have moved
// on to another card.
enum class CardKind { Unusable, Action, Mount, Baby };

// A missing row is treated as type 0. Callers dereference the row as soon as the kind is something
// other than Unusable, so type 0 must stay out of the listed cases.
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

// The asker wins over the receiver. The result is null if neither is local, and callers use that
// null to skip whatever only the player's own client may do.
RoomPlayer* LocalOf(RoomPlayer& asker, RoomPlayer* receiver)
{
    return asker.IsLocal() ? &asker : receiver && receiver->IsLocal() ? receiver : nullptr;
}

// Null means that no local player is concerned, or that this is a replay, and then nothing is
// broadcast.
void RefreshButtonsOf(const RoomPlayer* local)
{
    if (local)
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerActionState);
}

// Landing is left out on purpose of these tests: a stop that arrives during the descent finds no
// card occupation to end.
constexpr bool IsCard(Activity activity)
{
    return activity == Activity::Card || activity == Activity::BabyCard || activity == Activity::PairFlight;
}

// Comparing the id keeps a late stop for one card from cutting the clip of another that has begun
// since.
bool Shows(const RoomPlayer& actor, u32 cardId)
{
    return actor.player->PlayingCard && actor.player->PlayingCard->CardID() == cardId;
}

/// Runs when an occupation ends, however that comes, but not when the room closes.
void AtEnd(Occupation& occupation, const Callback<>& act)
{
    occupation.GetLife().AtEnd([act] { act(); });
}

// Ends whatever the participant is doing, under the activity that is read here. Somebody without
// an occupation is left as he is.
void Interrupt(Activities& doings, const RoomPlayer& participant)
{
    if (const Occupation* occupation = doings.OccupationOf(participant))
        doings.End(participant, occupation->m_activity);
}

/// Some babies perform alone, while their parents do what they like.
void PlayWithBaby(RoomBase& room, const Item_t_animation_card& card, RoomPlayer& carrier, bool isReplay)
{
    RoomBabyControl& babies = room.BabyControl();
    // Only a card for two occupies the carrier. For other counts the baby performs and the carrier
    // stays free.
    if (card.f_player_count == 2) {
        if (carrier.IsLocal() && !isReplay)
            carrier.ChangeMoveType(RoomRoleMoveType::Walk, carrier.Body().LocalPosition());
        // The callback keeps the role id and not the carrier, so it holds no reference to a
        // participant who may have left by then.
        AtEnd(room.Doings().Begin(Activity::BabyCard, carrier, nullptr, card.f_id),
            room.GetLife()([&babies, role = carrier.roleId] { babies.StopBabyAnimCard(role); }));
        RefreshButtonsOf(carrier.IsLocal() && !isReplay ? &carrier : nullptr);
    }
    // This comes after Begin. If Begin ends an earlier BabyCard occupation, that one's callback
    // stops the baby's card, and it would stop this one too if it were already playing.
    babies.UseBabyAnimCard(carrier.roleId, card.f_id);
}

/// A card for two leaves both on the same spot, so each player walks their own avatar a step to the side.
Task<> StepApartAfterCard(Ref<RoomPlayer> local, Ref<RoomPlayer> partner, Callback<Vec3> walkTo)
{
    // Partners 0.1 apart count as standing on one spot and step aside; at 0.5 they stay. Each
    // client moves its own player by 0.6, the asker to his right and the other to his left, which
    // makes 1.2 between them if they face the same way.
    constexpr float kSamePlace = 0.4f, kStep = 0.6f;
    const NewPlayer::Player& avatar = *local->player;
    // Without this wait the second one below would be over at once, since the card does not count
    // as playing until it has loaded.
    co_await Until([&] { return avatar.IsPlayingAnimCard(); }); // Its clips load first.
    // The side is settled while the card still plays, because it depends on the player's part in
    // that card.
    const float side = avatar.IsAnimCardAsker() ? kStep : -kStep;
    co_await Until([&] { return !avatar.IsPlayingAnimCard(); });
    const Vec3 place = local->Body().Position();
    // The partner may have left during the waits, so the Ref is tested before it is used. Nobody
    // is walked aside in flight or in the sea.
    if (partner && !avatar.IsInFlight && !avatar.IsInSea && glm::distance(partner->Body().Position(), place) < kSamePlace)
        walkTo(place + local->Body().Right() * side);
}

} // namespace

// Each id gets one AnimationCard, made on first use and kept in m_animationCards, so later calls
// with the same id return the same object.
AnimationCard& RoomBase::CardOf(u32 cardId)
{
    Own<AnimationCard>& card = m_animationCards[cardId];
    if (!card)
        card = New<AnimationCard>(cardId);
    return *card;
}

// The player's own id as the answer means that he has no partner. The result is also null if the
// partner has not been placed in the scene.
RoomPlayer* RoomBase::CardPartnerOf(u32 roleId) const
{
    const u32 partnerId = ClientRoom::Singleton().CurrRoomInfo().GetUseAnimCardRecvID(roleId);
    return partnerId == roleId ? nullptr : GetRoomPlayer(partnerId);
}

// ---- Starting

void RoomBase::PlayOnceAniCard(u32 cardId, u32 roleID)
{
    // No occupation is begun here, so nothing keeps the participant in place. An unknown player or
    // a card of another kind is passed over silently.
    if (RoomPlayer* participant = GetRoomPlayer(roleID); participant && KindOfCard(CardRow(cardId)) == CardKind::Action)
        participant->PlayCardAnimation(CardOf(cardId), nullptr);
}

void RoomBase::PlayerUseAniCard(u32 cardId, u32 askerId, u32 recvId)
{
    for (const RoomPlayer* participant : {GetRoomPlayer(askerId), GetRoomPlayer(recvId)}) {
        if (!participant || !participant->player->IsPlayingAnimCard())
            continue;
        // The partner is read before the stop, which may clear the field. He can be a third
        // person: if A plays with C and now starts a card with B, C has to stop as well.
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
    // Baby cards are settled before the general check of the asker. What reaches the next test is
    // a baby card whose asker is absent or carries no baby.
    if (kind == CardKind::Baby && asker && asker->roomPlayer->IsCarryBaby())
        return PlayWithBaby(*this, *card, *asker, isReplay);
    if (kind == CardKind::Baby)
        return Log::Warning("使用宝宝动作卡失败.没有携带宝宝：{0}", use.AskerID);
    if (!asker)
        return Log::Warning("使用动作卡失败.找不到动作发起者:{0}", use.AskerID);
    // An action card with RecvID 0 is a solo and passes, while RecvID 7 is refused if player 7 is
    // not placed. A mount card without a receiver passes only if it brings its own mount.
    if (!receiver && (kind == CardKind::Action ? use.RecvID != 0 : !IsPrivilege(*card)))
        return Log::Warning("使用动作卡失败.找不到动作接受者:{0}", use.RecvID);
    if (kind == CardKind::Action)
        StartActionCard(use.CardID, *asker, receiver, isReplay);
    else
        StartMountCard(*card, *asker, receiver, isReplay);
}

void RoomBase::StartActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay)
{
    AnimationCard& card = CardOf(cardId);
    const bool isFlight = cardId == AnimationCard::DoubleFlightCardID, isOnce = card.AnimType() == eCardAnimType::Once;
    // A gesture begins no occupation and is allowed in the water. A Once card without a receiver
    // is one, and so is a HotSpring card even with a receiver.
    const bool isGesture = (isOnce && !receiver) || card.CardType() == eAnimationCardType::HotSpring;
    RoomPlayer* local = isReplay ? nullptr : LocalOf(asker, receiver);
    const auto isInWater = [this](const RoomPlayer* actor) {
        return actor && (actor->player->IsInHotSpring || Doings().Of(*actor) == Activity::Swim);
    };
    // A shared flight is exempt from this refusal. Otherwise one actor in the water is enough to
    // refuse the card for both, and the local player asks the server to stop it.
    if (!isGesture && !isFlight && (isInWater(&asker) || isInWater(receiver))) { // Nobody plays there, so nobody may be kept.
        if (local)
            ClientRoom::Singleton().ReqStopAniCard();
        return;
    }
    if (local) {
        if (ClientSpirit::Singleton().SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount))
            ClientSpirit::Singleton().SendMsgUseSpiritSkill(false, eSpiritSkillType::None);
        local->ChangeMoveType(RoomRoleMoveType::Walk);
        if (local->roomPlayer->IsBabyView()) // The invitation is older than the view.
            ClientRoom::Singleton().SendMsgChangeCarriedBabyView(false);
    }
    if (!isGesture) {
        // Both actors are held as Refs because either may be gone when the occupation ends. An
        // actor who already shows a different card keeps it.
        const auto stop = [this, cardId, actors = std::array<Ref<RoomPlayer>, 2>{&asker, receiver}] {
            for (const Ref<RoomPlayer>& actor : actors) // The descent from a shared flight is part of its card.
                if (actor && Doings().Of(*actor) != Activity::Landing && (!actor->player->PlayingCard || Shows(*actor, cardId)))
                    actor->player->StopCardAnimation();
        };
        // The card id is stored as the thing of the occupation, and StopActionCard compares it to
        // tell whether a stop is meant for what is going on now.
        Occupation& playing = Doings().Begin(isFlight ? Activity::PairFlight : Activity::Card, asker, receiver, cardId);
        if (isOnce)
            Doings().End(asker, Activity::Card); // Its clip ends by itself.
        else
            AtEnd(playing, m_life(stop));
    } else if (IsCard(Doings().Of(asker))) {
        // A gesture ends an earlier card of the asker, whose callback then stops the old clip.
        // Other occupations, such as swimming, go on during it.
        Interrupt(Doings(), asker);
    }
    // Play only after the earlier occupation has ended. Its callback stops a clip with a matching
    // id, so repeating the same card would otherwise cut the new clip.
    asker.PlayCardAnimation(card, receiver);
    RefreshButtonsOf(local);
    // The task runs on the local participant's life because it holds a reference to his avatar.
    // The walk goes through m_life because it needs the room.
    if (local && receiver)
        local->GetLife().Run(
            StepApartAfterCard(local, local == receiver ? &asker : receiver, m_life([this](Vec3 point) { WalkTo(point); })));
}

void RoomBase::StartMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay)
{
    // The asker must already wear the card's vehicle, unless the card brings one. CurrentVehicle()
    // is read further down, so the mount has to be put on first.
    if (!asker.player->IsPuton(ItemCloth_3rdType::Vehicle, card.f_item)) {
        if (!IsPrivilege(card))
            return Log::Warning("使用动作卡失败.找不到发起者的坐骑.");
        asker.RideOnPrivilegeVehicle(card.f_item);
    }
    // Both are freed from their occupations before either is seated. They share the asker's
    // vehicle, and the flag tells the asker from his passenger.
    if (receiver) {
        for (const RoomPlayer* member : {&asker, receiver})
            Interrupt(Doings(), *member);
        asker.PlayInviteCardVehicle(asker.player->CurrentVehicle(), true);
        receiver->PlayInviteCardVehicle(asker.player->CurrentVehicle(), false);
    }
    RoomPlayer* local = isReplay ? nullptr : LocalOf(asker, receiver);
    // A local passenger is set to Walk, as he does not steer. A local asker gets DriveCar, but on
    // a privilege mount his move type is left alone here.
    if (local && local == receiver)
        local->ChangeMoveType(RoomRoleMoveType::Walk, local->Body().LocalPosition());
    else if (local && !IsPrivilege(card))
        local->ChangeMoveType(RoomRoleMoveType::DriveCar);
    RefreshButtonsOf(local);
}

// This only checks the invitation and passes it on; no card starts. Baby cards are turned down
// along with unusable ones.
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
    // If the carrier is occupied, ending that already stops the baby's card through the callback.
    // The direct stop that follows also covers a carrier who is no longer in the scene.
    if (kind == CardKind::Baby && asker)
        Doings().End(*asker, Activity::BabyCard);
    if (kind == CardKind::Baby)
        m_BabyControl->StopBabyAnimCard(askerId); // It may have played alone.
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
    const Occupation* playing = Doings().OccupationOf(asker);
    // Walk stands for having no occupation. It is not a card, so the test below leaves by its
    // first half and does not touch a null pointer.
    const Activity activity = playing ? playing->m_activity : Activity::Walk;
    // If the asker is now kept by card 12 and a stop for card 9 arrives, only clips that still
    // show 9 are stopped, and the occupation of 12 remains.
    if (!IsCard(activity) || playing->m_thing != cardId) {
        for (const RoomPlayer* actor : {&asker, receiver}) // Cards of the pool keep nobody.
            if (actor && Shows(*actor, cardId))
                actor->player->StopCardAnimation();
        return;
    }
    // DropIntoWater comes first, so it runs for flights too, and over water a flight ends without
    // a landing. The activity was copied earlier because entering the water may end the
    // occupation.
    if (DropIntoWater(asker, receiver) || activity != Activity::PairFlight) {
        Doings().End(asker, activity);
        return RefreshButtonsOf(LocalOf(asker, receiver));
    }
    RoomFlights& flights = Doings().Part<RoomFlights>();
    // The landing point is in world space and is turned into the space of the root. Without ground
    // to land on, the pair crash-lands.
    if (const std::optional<Vec3> ground = asker.CanLanding())
        flights.Land(asker, receiver, RoomRoot().ToLocal(*ground));
    else
        flights.CrashLand(asker, receiver);
}

void RoomBase::StopMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver)
{
    RoomPlayer* local = LocalOf(asker, receiver);
    if (receiver) {
        // The passenger gets off before he is settled, and both happen before the asker's mount
        // may be taken away below.
        receiver->player->PassengerDownVehicle();
        Doings().Settle(*receiver);
    }
    RefreshButtonsOf(local);
    if (IsPrivilege(card)) {
        asker.RideDownPrivilegeVehicle();
        if (local)
            local->ChangeMoveType(RoomRoleMoveType::Walk);
    }
    // The asker is still flying on a mount of his own, so the receiver has just lost his seat in
    // the air and comes down alone.
    if (receiver && asker.player->IsInFlight)
        Doings().Part<RoomFlights>().CrashLand(*receiver, nullptr);
    DropIntoWater(asker, receiver);
}

/// Lets both swim if the asker's last position is in the water, and returns whether it is.
bool RoomBase::DropIntoWater(RoomPlayer& asker, RoomPlayer* receiver)
{
    // This position is in the space of the root, while the swim test wants a world point. The
    // receiver is moved to the same local position before he swims, since he was carried by the
    // asker.
    const Vec3 position = asker.roomPlayer->spwanPosition;
    if (!CheckIsInSwimArea(RoomRoot().ToWorld(position)))
        return false;
    for (RoomPlayer* swimmer : {&asker, receiver}) {
        if (!swimmer)
            continue;
        if (swimmer == receiver)
            swimmer->Body().SetLocalPosition(position);
        EnterSwimmingState(*swimmer);
    }
    return true;
}

} // namespace Room
