/*
 * Turns the server's messages about action cards into occupations and animations, and reports back
 * when an occupation ends early. A started card is sorted by kind into an action, a mount or a
 * baby's card, and each kind checks its actors before it touches them. Begin ties the clean-up to
 * the occupation's life, so it follows whichever path ends the card. Update watches for animations
 * that vanish by themselves, and the stop methods handle the server's endings, including falls
 * into the sea and landings from a shared flight.
 */
#include "client/room/parts/RoomCards.h"

#include "client/config/player/ProfileTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/states/AnimationCard.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/hud/cards/UI_ActionCardWnd.h"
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
    // A missing row is read as type 0 instead of being dereferenced, so callers may hand in the
    // result of CardRow unchecked.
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

// Returns whichever of the two is the local player, or null if both are other people. With null,
// callers leave this screen's own move type and buttons alone.
RoomPlayer* LocalOf(RoomPlayer& asker, RoomPlayer* receiver)
{
    return asker.IsLocal() ? &asker : receiver && receiver->IsLocal() ? receiver : nullptr;
}

void RefreshButtonsOf(const RoomPlayer* local)
{
    if (local)
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerActionState);
}

// A passenger's ride is not counted here. Code that means rides as well has to test for
// Activity::Passenger too, as TellEndOf and Update do.
constexpr bool IsCard(Activity activity)
{
    return activity == Activity::Card || activity == Activity::BabyCard || activity == Activity::PairFlight;
}

// The comparison is by card id, so an actor who has already gone on to another card does not
// match.
bool Shows(const RoomPlayer& actor, u32 cardId)
{
    return actor.player->PlayingCard && actor.player->PlayingCard->CardID() == cardId;
}

void Interrupt(Activities& doings, const RoomPlayer& participant)
{
    if (const Occupation* occupation = doings.OccupationOf(participant))
        doings.End(participant, occupation->m_activity);
}

/// A card needs the player himself, on his own feet. The invitation may be older than the child's view, the spirit's mount or its
/// shape.
void ShowHimself(const RoomPlayer& local)
{
    ClientSpirit& spirits = ClientSpirit::Singleton();
    if (spirits.SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount) || spirits.SpriteIsUseSkillByType(eSpiritSkillType::Avatar))
        spirits.SendMsgUseSpiritSkill(false, eSpiritSkillType::None);
    if (local.roomPlayer->IsBabyView())
        ClientRoom::Singleton().SendMsgChangeCarriedBabyView(false);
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

// Creates a card at its first use and shares it afterwards. The map holds pointers, so a returned
// reference stays valid when further cards are added.
AnimationCard& RoomCards::CardOf(u32 cardId)
{
    Own<AnimationCard>& card = m_animationCards[cardId];
    if (!card)
        card = New<AnimationCard>(cardId);
    return *card;
}

// A role that is recorded as its own receiver gets null, so nobody is taken for his own partner. A
// partner who is not in the room gives null as well.
RoomPlayer* RoomCards::CardPartnerOf(u32 roleId) const
{
    const u32 partnerId = ClientRoom::Singleton().CurrRoomInfo().GetUseAnimCardRecvID(roleId);
    return partnerId == roleId ? nullptr : m_room.GetRoomPlayer(partnerId);
}

// Only the asker of a mount card counts. A passenger stands in the same record as its receiver and
// gets false.
bool RoomCards::HasMount(u32 roleId)
{
    const std::optional<RoomPlayerAniCardInfo> card = ClientRoom::Singleton().CurrRoomInfo().GetAnimCardInfo(roleId);
    return card && card->AskerID == roleId && KindOfCard(CardRow(card->CardID)) == CardKind::Mount;
}

// ---- What a card makes them do

void RoomCards::Begin(
    Activity activity, const RoomPlayerAniCardInfo& use, RoomPlayer& leader, RoomPlayer* partner, Callback<> stop)
{
    // The order is: stop the avatars, refresh the buttons, then tell the server. The record is
    // captured by value because this runs long after the caller has returned.
    const Callback<> end = m_life([this, stop = std::move(stop), use] {
        stop();
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerActionState);
        TellEndOf(use);
    });
    m_room.Doings().Begin(activity, leader, partner, use.CardID).GetLife().AtEnd([end] { end(); });
}

void RoomCards::TellEndOf(const RoomPlayerAniCardInfo& use)
{
    // True while the local player is occupied with this very card, be it as an actor or as a
    // passenger.
    const auto plays = [this, use] {
        const RoomPlayer* self = m_room.LocalPlayer();
        const Occupation* now = self ? m_room.Doings().OccupationOf(*self) : nullptr;
        return now && (IsCard(now->m_activity) || now->m_activity == Activity::Passenger) && now->m_thing == use.CardID;
    };
    // Whoever still plays it wants to do something else. Whoever plays it later has begun it anew.
    const auto isKept = [this, use, plays, isStillPlaying = plays()] {
        const RoomPlayer* self = m_room.LocalPlayer();
        // The whole record is compared, so a new card or another partner ends the requests. If he
        // was still playing when TellEndOf was called, playing on does not stop them. If he had
        // finished, being back in the card means a new start, and the requests must not end that
        // one.
        return self && ClientRoom::Singleton().CurrRoomInfo().GetAnimCardInfo(self->roleId) == use &&
               (isStillPlaying || !plays());
    };
    Tell(isKept, [] { ClientRoom::Singleton().ReqStopAniCard(); });
}

/// A clip may end by itself, and a mount may be taken away. Each screen has let the card begin where it had the partner, so who
/// leads tells the others the place.
void RoomCards::Update()
{
    for (const Ref<RoomPlayer>& participant : m_room.Participants()) {
        Occupation* playing = participant ? m_room.Doings().OccupationOf(*participant) : nullptr;
        const bool isRide = playing && playing->m_activity == Activity::Passenger;
        if (!isRide && !(playing && IsCard(playing->m_activity)))
            continue;
        // An occupation is ended only after it has been seen on the avatar and has then vanished.
        // One whose animation has yet to appear is left alone, or it would end before it began.
        if (isRide ? participant->player->IsPassenger() : Shows(*participant, playing->m_thing)) {
            // The exchange comes first in the condition so that the flag is set for everybody. It
            // returns the old value, so the position is sent just once, in the first frame that
            // shows a shared card, and only from the leader's screen.
            if (!std::exchange(playing->m_isShown, true) && playing->m_partner && playing->m_leader->IsLocal())
                m_room.SelfPlayerSyncPosition(playing->m_leader->Body().Position());
        } else if (playing->m_isShown)
            m_room.Doings().End(*participant, playing->m_activity);
    }
}

// ---- Starting

void RoomCards::PlayOnceAniCard(u32 cardId, u32 roleID)
{
    // This starts no occupation, so the server is not told when the clip ends. Mounts and babies'
    // cards are ignored.
    if (RoomPlayer* participant = m_room.GetRoomPlayer(roleID); participant && KindOfCard(CardRow(cardId)) == CardKind::Action)
        participant->PlayCardAnimation(CardOf(cardId), nullptr);
}

void RoomCards::ShowRunning(const RoomPlayer* newcomer)
{
    // The loop runs over a copy, because starting a card may change the original list. With a
    // newcomer, only the records that involve him are started, so the cards of the others do not
    // begin again.
    for (const RoomPlayerAniCardInfo& use : std::vector(ClientRoom::Singleton().CurrRoomInfo().GetPlayerAniCardInfo()))
        if (!newcomer || use.Involves(newcomer->roleId))
            StartCard(use);
    RefreshButtonsOf(m_room.LocalPlayer()); // One may have begun since the buttons came.
}

void RoomCards::PlayerUseAniCard(u32 cardId, u32 askerId, u32 recvId)
{
    for (const RoomPlayer* participant : {m_room.GetRoomPlayer(askerId), m_room.GetRoomPlayer(recvId)}) {
        if (!participant || !participant->player->IsPlayingAnimCard())
            continue;
        // The partner is read before the stop, which may clear the link. He has to stop too, even
        // if he has no part in the new card.
        const Ref<NewPlayer::Player> partner = participant->player->PlayingCardPartner;
        participant->player->StopCardAnimation();
        if (partner)
            partner->StopCardAnimation();
    }
    StartCard({cardId, askerId, recvId});
}

void RoomCards::StartCard(const RoomPlayerAniCardInfo& use)
{
    const Row<Item_t_animation_card> card = CardRow(use.CardID);
    const CardKind kind = KindOfCard(card);
    RoomPlayer *asker = m_room.GetRoomPlayer(use.AskerID), *receiver = m_room.GetRoomPlayer(use.RecvID);
    if (kind == CardKind::Unusable)
        return Log::Warning("使用动作卡失败.找不到指定的卡:{0}", use.CardID);
    // A baby's card is settled before the checks on the receiver, as it needs only an asker who
    // carries a baby.
    if (kind == CardKind::Baby && asker && asker->roomPlayer->IsCarryBaby())
        return StartBabyCard(use, *asker);
    if (kind == CardKind::Baby)
        return Log::Warning("使用宝宝动作卡失败.没有携带宝宝：{0}", use.AskerID);
    if (!asker)
        return Log::Warning("使用动作卡失败.找不到动作发起者:{0}", use.AskerID);
    // For an action card, RecvID 0 means that the asker plays alone, whereas an id of 17 with no
    // such participant in the room is refused. A mount card needs its receiver unless it brings
    // its own mount.
    if (!receiver && (kind == CardKind::Action ? use.RecvID != 0 : !IsPrivilege(*card)))
        return Log::Warning("使用动作卡失败.找不到动作接受者:{0}", use.RecvID);
    if (kind == CardKind::Action)
        StartActionCard(use, *asker, receiver);
    else
        StartMountCard(use, *asker, receiver);
}

/// Only the pool's own cards are for the water. The server shall keep nobody there in another one.
void RoomCards::EndInWater(const RoomPlayerAniCardInfo& use, const RoomPlayer* local)
{
    // The tip is only for a local player who takes part. TellEndOf may be called on every screen,
    // since it first checks whether the record holds the local player.
    if (local)
        Modules::UI::TellKey("在游泳时无法使用动作卡哦", Modules::UI::Tell::Tip);
    TellEndOf(use);
}

void RoomCards::StartActionCard(const RoomPlayerAniCardInfo& use, RoomPlayer& asker, RoomPlayer* receiver)
{
    AnimationCard& card = CardOf(use.CardID);
    const bool isFlight = use.CardID == AnimationCard::DoubleFlightCardID, isOnce = card.AnimType() == eCardAnimType::Once;
    // A gesture takes up no occupation and skips the water check below. It is either a clip that
    // plays once without a receiver, or a card of the pool.
    const bool isGesture = (isOnce && !receiver) || card.CardType() == eAnimationCardType::HotSpring;
    RoomPlayer* local = LocalOf(asker, receiver);
    const auto isInWater = [&](const RoomPlayer* actor) { // One may fly out of the sea, but not out of a pool.
        const Activity now = actor ? m_room.Doings().Of(*actor) : Activity::Walk;
        // Someone who hovers above a pool would land in it on getting off, so he counts as being
        // in the water, even for a shared flight.
        const bool getsOff = IsWayToMove(now) && now != Activity::Walk; // Whoever hovers or rides plays on his own feet.
        return actor && (actor->player->IsInHotSpring || (!isFlight && now == Activity::Swim) ||
                            (getsOff && m_room.Doings().IsPoolAt(actor->Body().Position())));
    };
    if (!isGesture && (isInWater(&asker) || isInWater(receiver)))
        return EndInWater(use, local);
    if (local) {
        ShowHimself(*local);
        local->ChangeMoveType(RoomRoleMoveType::Walk);
    }
    if (!isGesture) {
        // An actor is spared if he is landing or already shows a different card. If card 7 ends
        // after he has begun card 8, then 8 plays on.
        const auto stop = [this, cardId = use.CardID, actors = std::array<Ref<RoomPlayer>, 2>{&asker, receiver}] {
            for (const Ref<RoomPlayer>& actor : actors) // The descent from a shared flight is part of its card.
                if (actor && m_room.Doings().Of(*actor) != Activity::Landing &&
                    (!actor->player->PlayingCard || Shows(*actor, cardId)))
                    actor->player->StopCardAnimation();
        };
        // A card that plays once passes no stop action, since its occupation ends at once, before
        // its clip has started. That end still refreshes the buttons and has the server release
        // its record.
        Begin(isFlight ? Activity::PairFlight : Activity::Card, use, asker, receiver,
            isOnce ? Callback<>() : Callback<>(m_life(stop)));
        if (isOnce)
            m_room.Doings().End(asker, Activity::Card); // Its clip ends by itself.
    } else if (IsCard(m_room.Doings().Of(asker))) {
        // A gesture breaks off a lasting card, but leaves other occupations such as swimming as
        // they are.
        Interrupt(m_room.Doings(), asker);
    }
    // The clip starts only after the occupations have changed, because the end of an old one may
    // stop whatever the avatar is playing.
    asker.PlayCardAnimation(card, receiver);
    RefreshButtonsOf(local);
}

void RoomCards::StartMountCard(const RoomPlayerAniCardInfo& use, RoomPlayer& asker, RoomPlayer* receiver)
{
    // StartCard has already turned away ids without a row, so the row exists here.
    const Item_t_animation_card& card = *CardRow(use.CardID);
    const auto bathes = [](const RoomPlayer* rider) { return rider && rider->player->IsInHotSpring; };
    RoomPlayer* local = LocalOf(asker, receiver);
    if (bathes(&asker) || bathes(receiver))
        return EndInWater(use, local);
    // The asker must have the mount on before CurrentVehicle is used below. A card with its own
    // mount supplies it now, and another card is given up.
    if (!asker.player->IsPuton(ItemCloth_3rdType::Vehicle, card.f_item)) {
        if (!IsPrivilege(card)) {
            if (asker.IsLocal()) // She has changed it meanwhile, and the server would keep both in the card.
                TellEndOf(use);
            return Log::Warning("使用动作卡失败.找不到发起者的坐骑.");
        }
        asker.RideOnPrivilegeVehicle(card.f_item);
    }
    if (local)
        ShowHimself(*local);
    if (receiver) {
        // Only the receiver gets an occupation, without a partner, so his ride can end while the
        // asker stays on the mount.
        Interrupt(m_room.Doings(), asker);
        // The stop action holds a plain pointer to the receiver, so it is bound to his lifetime
        // and not to that of the part.
        Begin(Activity::Passenger, use, *receiver, nullptr,
            receiver->GetLife()([receiver] { receiver->player->PassengerDownVehicle(); }));
        asker.PlayInviteCardVehicle(asker.player->CurrentVehicle(), true);
        receiver->PlayInviteCardVehicle(asker.player->CurrentVehicle(), false);
    }
    // The passenger does not drive: his own screen sets him to Walk where he is now. The asker's
    // screen sets DriveCar, except for a card with its own mount.
    if (local && local == receiver)
        local->ChangeMoveType(RoomRoleMoveType::Walk, local->Body().LocalPosition());
    else if (local && !IsPrivilege(card))
        local->ChangeMoveType(RoomRoleMoveType::DriveCar);
    RefreshButtonsOf(local);
}

/// Some babies perform alone, while their parents do what they like.
void RoomCards::StartBabyCard(const RoomPlayerAniCardInfo& use, RoomPlayer& carrier)
{
    RoomBabyControl& babies = m_room.BabyControl();
    // With a count of 2 the carrier performs too, so he has to walk and gets an occupation.
    // Otherwise only the baby plays, and the carrier's move type and occupation stay untouched.
    if (CardRow(use.CardID)->f_player_count == 2) {
        if (carrier.IsLocal())
            carrier.ChangeMoveType(RoomRoleMoveType::Walk, carrier.Body().LocalPosition());
        Begin(Activity::BabyCard, use, carrier, nullptr,
            m_life([&babies, role = carrier.roleId] { babies.StopBabyAnimCard(role); }));
        RefreshButtonsOf(LocalOf(carrier, nullptr));
    }
    babies.UseBabyAnimCard(carrier.roleId, use.CardID);
}

void RoomCards::GetAniCardInvite(u32 cardId, u32 askerId)
{
    // An invitation is only announced here, and nobody starts to play. Babies' cards are refused,
    // since they have no second participant to invite.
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
    // The occupation exists only if the carrier played along. The baby itself is stopped below in
    // either case, even when the carrier is no longer found.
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
    // A late stop must not end a newer card. If the asker is now occupied with card 8, a stop for
    // card 7 leaves that occupation alone and halts only avatars that still show 7. Without an
    // occupation the activity is Walk, so the null pointer is not read.
    if (!IsCard(activity) || playing->m_thing != cardId) {
        for (const RoomPlayer* actor : {&asker, receiver}) // Cards of the pool keep nobody.
            if (actor && Shows(*actor, cardId))
                actor->player->StopCardAnimation();
        return;
    }
    // DropIntoWater is called first because it also sets both swimming, whatever the activity. On
    // dry land a plain card simply ends, while a shared flight goes on to the descent below.
    if (DropIntoWater(asker, receiver) || activity != Activity::PairFlight) {
        m_room.Doings().End(asker, activity);
        return;
    }
    RoomFlights& flights = m_room.Doings().Part<RoomFlights>();
    // Each screen has him a little elsewhere on his way, and at the edge of a pier that decides between deck and sea.
    if (const std::optional<Vec3> ground = RoomPlayer::GroundBelow(asker.ServerPlace()))
        flights.Land(asker, receiver, m_room.RoomRoot().ToLocal(*ground));
    else
        flights.CrashLand(asker, receiver);
}

void RoomCards::StopMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver)
{
    // The passenger gets off before the asker's mount is taken away below.
    if (receiver)
        GetOff(*receiver);
    // Only a mount that came with the card is removed. The asker keeps one of his own.
    if (IsPrivilege(card)) {
        asker.RideDownPrivilegeVehicle();
        if (RoomPlayer* local = LocalOf(asker, receiver))
            local->ChangeMoveType(RoomRoleMoveType::Walk);
    }
    DropIntoWater(asker, receiver);
}

/// Lets both swim if the asker's last position is in the water, and returns whether it is.
bool RoomCards::DropIntoWater(RoomPlayer& asker, RoomPlayer* receiver)
{
    const Vec3 position = asker.roomPlayer->spwanPosition;
    // A room may have no sea, so the part is looked up with Find and checked for null.
    RoomSea* sea = m_room.Doings().Find<RoomSea>();
    // The stored position is local to the room's root, and the sea is asked in world coordinates.
    if (!sea || !sea->Contains(m_room.RoomRoot().ToWorld(position)))
        return false;
    for (RoomPlayer* swimmer : {&asker, receiver}) {
        if (!swimmer)
            continue;
        // Only the asker's position was tested. The receiver is moved there, as he might otherwise
        // start to swim on land.
        if (swimmer == receiver)
            swimmer->Body().SetLocalPosition(position);
        sea->Enter(*swimmer);
    }
    return true;
}

/// Nobody gets off in the air without falling.
void RoomCards::GetOff(RoomPlayer& passenger)
{
    // He may have been in a shared flight when the ride or the partner was lost. He then comes
    // down alone, hence the null partner.
    if (m_room.Doings().Of(passenger) == Activity::PairFlight)
        m_room.Doings().Part<RoomFlights>().CrashLand(passenger, nullptr);
    else
        m_room.Doings().End(passenger, Activity::Passenger);
}

void RoomCards::PartFromOthers(const RoomPlayer& leaver)
{
    // Two ties are possible: a passenger on the leaver's mount, or the other half of a shared
    // flight. The flight is looked up last and so takes precedence. If its leader leaves, the
    // partner falls, and if the partner leaves, the leader does.
    const NewPlayer::PlayerVehicle* mount = leaver.player->CurrentVehicle();
    RoomPlayer* other = mount ? m_room.GetRoomPlayer(mount->Passenger()) : nullptr;
    if (const Occupation* flight = m_room.Doings().OccupationOf(leaver); flight && flight->m_activity == Activity::PairFlight)
        other = (flight->m_leader == &leaver ? flight->m_partner : flight->m_leader).Get();
    if (other)
        GetOff(*other);
}

} // namespace Room
