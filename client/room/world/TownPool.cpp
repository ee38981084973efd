#include "client/room/parts/RoomPart.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/world/QVHotSpringCollider.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Room {

namespace {

Vec3 OnGround(const Vec3& way) { return {way.x, 0, way.z}; }

} // namespace

/// The hot spring of the town. Avatars jump over its edge at the steps. They also come into the water without a jump: whoever
/// bathes while the player arrives is placed there, and a flyer may land there. No message tells who bathes, so the place does.
class TownPool : public RoomPart {
public:
    using RoomPart::RoomPart;
    static bool Serves(const RoomBase& room) { return room.EModel == eRoomModel::Japan; }

    void OnStage(SceneObject& stage) override
    {
        Quovella::QVHotSpringCollider::CreateAll(stage);
        for (const NavMeshLink* link : stage.AllBelow<NavMeshLink>(Inactive::Include)) {
            const Vec3 start = link->Object().ToWorld(link->m_startPoint), end = link->Object().ToWorld(link->m_endPoint);
            m_steps.push_back(start.y < end.y ? Step{start, end} : Step{end, start});
        }
    }

    /// Only a jump leads over a step, so whoever rides stays on his side.
    void OnPlaced(RoomPlayer& guest) override
    {
        if (guest.agent)
            guest.agent->m_areas &= ~(1u << kNotWalkableArea);
    }

    void OnActivity(RoomPlayer& guest, const ActivityTraits&) override
    {
        NewPlayer::Player& avatar = *guest.player;
        const bool bathes = m_room.Doings().Of(guest) == Activity::Walk && IsPoolAt(guest.Body().Position());
        if (avatar.IsIn({eCharState::Jump}) || std::exchange(avatar.IsInHotSpring, bathes) == bathes)
            return;
        if (avatar.IsIn({eCharState::Idle}))
            avatar.PlayIdleAnim(); // It looks different in the water.
    }

    /// Without a jump, nobody gets from the water to the ground beside it.
    bool IsPoolAt(const Vec3& place) const override
    {
        constexpr u32 kWalkableArea = 1;
        return std::ranges::any_of(m_steps, [&](const Step& step) {
            return NavMesh::FindPath(place, step.m_below, kWalkableArea).m_status == PathStatus::Complete;
        });
    }

    /// The way to the other side leads over the nearest step. Whoever stands there already jumps at once.
    void OnSetOff(RoomPlayer& walker, Vec3& goal) override
    {
        constexpr float kStickReach = 1.1f;
        m_goals.erase(walker.roleId);
        if (m_steps.empty() || !IsOnFoot(walker) || walker.player->IsIn({eCharState::Jump}))
            return;
        const Vec3 here = walker.Body().Position();
        const Way way = NearestWayOver(walker);
        if (glm::distance(goal, here) > kStickReach) {
            if (IsPoolAt(goal) == walker.player->IsInHotSpring)
                return;
            m_goals[walker.roleId] = goal;
            if (!TryToCross(walker, way))
                goal = way.m_near;
        } else if (const Vec3 across = OnGround(way.m_beyond - way.m_near);
                   glm::dot(OnGround(goal - here), across) > 0.7f * glm::length(across)) {
            TryToCross(walker, way); // The stick leads no further than a step, and never round the pool.
        }
    }

    /// After the jump they go on. Whoever has just jumped waits at the step until he can jump again.
    void Update() override
    {
        std::erase_if(m_goals, [this](const auto& goal) {
            const RoomPlayer* walker = m_room.GetRoomPlayer(goal.first);
            if (!walker)
                return true;
            if (walker->player->IsIn({eCharState::Idle}) && !TryToCross(*walker, NearestWayOver(*walker)))
                return !IsBeside(*walker, NearestWayOver(*walker));
            const bool jumps = walker->player->IsIn({eCharState::Jump});
            if (jumps)
                walker->player->MoveTo(goal.second, walker->isRun, {});
            return jumps;
        });
    }

    void OnLeaving(RoomPlayer& leaver) override { m_goals.erase(leaver.roleId); }

private:
    struct Step {
        Vec3 m_below, m_above; // In the world.
    };
    struct Way {
        Vec3 m_near, m_beyond;
    };

    Way NearestWayOver(const RoomPlayer& walker) const
    {
        const bool bathes = walker.player->IsInHotSpring;
        const auto near = [bathes](const Step& step) { return bathes ? step.m_below : step.m_above; };
        const Vec3 here = walker.Body().Position();
        const Step& step =
            *std::ranges::min_element(m_steps, {}, [&](const Step& one) { return glm::distance(near(one), here); });
        return {near(step), bathes ? step.m_above : step.m_below};
    }

    static bool IsBeside(const RoomPlayer& walker, const Way& way)
    {
        constexpr float kBesideStep = 0.5f;
        return glm::distance(way.m_near, walker.Body().Position()) < kBesideStep;
    }

    static bool TryToCross(const RoomPlayer& walker, const Way& way)
    {
        if (IsBeside(walker, way))
            Quovella::QVHotSpringCollider::JumpAcross(walker, way.m_near, way.m_beyond);
        return walker.player->IsIn({eCharState::Jump});
    }

    bool IsOnFoot(const RoomPlayer& guest) const
    {
        return m_room.Doings().Of(guest) == Activity::Walk && !guest.player->IsRideVehicle() && !guest.player->IsFly();
    }

    std::vector<Step> m_steps;
    std::map<u32, Vec3> m_goals; // Of those who are on their way to a step, by role.
};
ROOM_PART(TownPool)

} // namespace Room
