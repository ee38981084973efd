#include "client/pets/spirits/ClientSpirit.h"
#include "client/player/states/AnimationCard.h"
#include "client/room/activity/Activities.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "engine/scene/Clock.h"

namespace Room {

/// Sees to it that nobody is kept in something that another has left, whatever it was that took the other out of it.
class RoomWatch : public RoomPart {
public:
    using RoomPart::RoomPart;

    void Update() override
    {
        for (const Ref<RoomPlayer>& participant : m_room.Participants())
            if (participant)
                WatchCard(*participant);
        if (RoomPlayer* self = m_room.LocalPlayer(); self && self->IsSitDownIng()) {
            const Activity activity = m_room.Doings().Of(*self);
            if (activity != Activity::Seat && activity != Activity::Prop)
                self->SendMsgStandUp(); // Until the server knows that the seat is free.
        }
        if (m_room.LocalPlayer()) {
            WatchLeftCard(*m_room.LocalPlayer());
            WatchSpiritMount(*m_room.LocalPlayer());
        }
    }

    void OnLeaving(RoomPlayer& participant) override { m_shown.erase(participant.roleId); }

private:
    /// Whoever sits down, dances, fishes or has lost the mount that he shares has left his card. While the server does not know
    /// that, it keeps his partner in it.
    void WatchLeftCard(const RoomPlayer& self)
    {
        constexpr float kUntilBegun = 3; // Seconds. A card may wait for a partner who is still loading.
        const std::optional<RoomPlayerAniCardInfo> card = ClientRoom::Singleton().CurrRoomInfo().GetAnimCardInfo(self.roleId);
        const Activity activity = m_room.Doings().Of(self);
        const bool isElsewhere =
            activity == Activity::Seat || activity == Activity::Prop || activity == Activity::Dance || activity == Activity::Fish;
        const bool walksOff = IsWayToMove(activity) && card && card->RecvID != 0 && !self.player->IsPlayingAnimCard() &&
                              !self.player->HasPassenger();
        const bool isKept = card && (isElsewhere || walksOff);
        m_keptFor = isKept ? m_keptFor + Clock::Delta() : 0;
        if (m_keptFor > kUntilBegun) {
            m_keptFor = 0;
            ClientRoom::Singleton().ReqStopAniCard();
        }
    }

    /// The others hear that he rides his spirit before the server has lent him the skill. If it never answers, he walks.
    void WatchSpiritMount(RoomPlayer& self)
    {
        constexpr float kLongestAnswer = 8; // Seconds.
        const bool isWaiting = m_room.Doings().Of(self) == Activity::SpiritRide &&
                               !ClientSpirit::Singleton().SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount);
        m_mountAskedFor = isWaiting ? m_mountAskedFor + Clock::Delta() : 0;
        if (m_mountAskedFor > kLongestAnswer)
            self.ChangeMoveType(RoomRoleMoveType::Walk);
    }

    void WatchCard(const RoomPlayer& actor)
    {
        const Occupation* playing = m_room.Doings().OccupationOf(actor);
        const Activity activity = playing ? playing->m_activity : Activity::Walk;
        if (activity != Activity::Card && activity != Activity::BabyCard && activity != Activity::PairFlight) {
            m_shown.erase(actor.roleId);
        } else if (actor.player->PlayingCard && actor.player->PlayingCard->CardID() == playing->m_thing) {
            m_shown[actor.roleId] = playing->m_thing;
        } else if (const auto shown = m_shown.find(actor.roleId); shown != m_shown.end() && shown->second == playing->m_thing) {
            const RoomPlayer* self = m_room.LocalPlayer(); // Before, its clips were loading.
            if (self && playing->Involves(*self) && ClientRoom::Singleton().CurrRoomInfo().IsUseAnimCard(self->roleId))
                ClientRoom::Singleton().ReqStopAniCard();
            m_room.Doings().End(actor, activity);
        }
    }

    std::map<u32, u32> m_shown; // The card that each role's avatar shows.
    float m_keptFor = 0, m_mountAskedFor = 0;
};
ROOM_PART(RoomWatch)

} // namespace Room
