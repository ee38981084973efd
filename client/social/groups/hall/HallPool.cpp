#include "client/role/room/ClientRoom.h"
#include "client/room/parts/RoomCards.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/groups/GroupEvents.h"
#include "engine/navigation/NavMesh.h"

namespace Room {

/// The hot spring of a dance group's hall. Babies and spirits stay out of the water.
class HallPool : public RoomPart {
public:
    using RoomPart::RoomPart;
    static bool Serves(const RoomBase& room) { return room.EModel == eRoomModel::DanceGroup; }

    void OnStage(SceneObject& stage) override
    {
        if (const SceneObject* links = stage.Child("NavMeshLink"))
            for (NavMeshLink* link : links->AllBelow<NavMeshLink>())
                m_linkList.emplace_back(link);
    }

    void Listen() override
    {
        Messenger::AddListener(ClientRoom::str_EnterHotSpringRes, m_life([this](bool isEnter, u32) {
            if (m_room.LocalPlayer())
                Cross(*m_room.LocalPlayer(), isEnter, Vec3(0));
        }));
        Messenger::AddListener(
            ClientRoom::str_NotifyEnterHotSpring, m_life([this](u32 roleId, bool isEnter, const Vec3& position) {
                if (RoomPlayer* bather = m_room.GetRoomPlayer(roleId); bather && !bather->IsLocal())
                    Cross(*bather, isEnter, position);
            }));
        Messenger::AddListener(MessengerEventDef::NavMeshToHotSpring, {this, &HallPool::OnNavMeshToHotSpring});
    }

    void OnPlaced(RoomPlayer& guest) override
    {
        const bool bathes = guest.roomPlayer->IsInHotSpring(); // It may have changed while the avatar was loading.
        if (bathes || guest.player->IsInHotSpring)
            Cross(guest, bathes, guest.roomPlayer->spwanPosition);
    }

private:
    void Cross(RoomPlayer& bather, bool isEnter, const Vec3& position)
    {
        if (isEnter)
            m_room.Doings().Begin(Activity::Pool, bather);
        bather.EnterHotSpring(isEnter, position);
        if (!isEnter)
            m_room.Doings().End(bather, Activity::Pool);
        else if (const auto card = ClientRoom::Singleton().CurrRoomInfo().GetAnimCardInfo(bather.roleId))
            m_room.Doings().Part<RoomCards>().TellEndOf(*card); // It has begun while the server's answer was on its way.
    }

    /// The avatar walks through the nearest step to its other side. At the step it stops, and the player is asked. Whoever
    /// flies stops before the step, since nobody lands in the water.
    void OnNavMeshToHotSpring()
    {
        RoomPlayer* self = m_room.LocalPlayer();
        if (self && self->IsSitDownIng())
            return self->SendMsgStandUp();
        if (!self || !self->player->CanMove() || m_room.IsRoomDancer(self->roleId) || m_linkList.empty())
            return;
        const Vec3 here = self->Body().Position();
        const Ref<NavMeshLink>& step = *std::ranges::min_element(
            m_linkList, {}, [&](const auto& link) { return glm::distance(link->Object().Position(), here); });
        Vec3 near = step->Object().ToWorld(step->m_startPoint), beyond = step->Object().ToWorld(step->m_endPoint);
        if (self->player->IsInHotSpring)
            std::swap(near, beyond);
        if (self->MoveTo(self->player->IsInFlight ? near : beyond))
            m_room.SelfPlayerSyncPosition(near);
    }

    std::vector<Ref<NavMeshLink>> m_linkList; // The steps into the water.
};
ROOM_PART(HallPool)

} // namespace Room
