#include "client/room/parts/RoomPart.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/world/QVHotSpringCollider.h"
#include "engine/navigation/NavMesh.h"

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

    void OnActivity(RoomPlayer& guest, const ActivityTraits&) override
    {
        NewPlayer::Player& avatar = *guest.player;
        const bool bathes = IsOnFoot(guest) && IsInWater(guest.Body().Position());
        if (avatar.IsIn({eCharState::Jump}) || std::exchange(avatar.IsInHotSpring, bathes) == bathes)
            return;
        if (avatar.IsIn({eCharState::Idle}))
            avatar.PlayIdleAnim(); // It looks different in the water.
    }

    /// The way to the other side leads over the nearest step. Whoever stands there already jumps at once.
    void OnSetOff(RoomPlayer& walker, Vec3& goal) override
    {
        constexpr float kBesideStep = 0.5f, kStickReach = 1.1f;
        m_goals.erase(walker.roleId);
        if (m_steps.empty() || !IsOnFoot(walker) || walker.player->IsIn({eCharState::Jump}))
            return;
        const Vec3 here = walker.Body().Position();
        const bool bathes = walker.player->IsInHotSpring;
        const auto near = [&](const Step& step) { return bathes ? step.m_below : step.m_above; };
        const Step& step =
            *std::ranges::min_element(m_steps, {}, [&](const Step& one) { return glm::distance(near(one), here); });
        const Vec3 beyond = bathes ? step.m_above : step.m_below, across = OnGround(beyond - near(step));
        const bool isFar = glm::distance(goal, here) > kStickReach; // The stick leads no further, and never round the pool.
        const bool leadsAcross =
            isFar ? IsInWater(goal) != bathes : glm::dot(OnGround(goal - here), across) > 0.7f * glm::length(across);
        if (!leadsAcross)
            return;
        if (glm::distance(near(step), here) < kBesideStep) {
            Quovella::QVHotSpringCollider::JumpAcross(walker, near(step), beyond);
        } else if (isFar) {
            m_goals[walker.roleId] = goal;
            goal = near(step);
        }
    }

    void Update() override
    {
        for (auto goal = m_goals.begin(); goal != m_goals.end();) {
            RoomPlayer* walker = m_room.GetRoomPlayer(goal->first);
            const bool jumps = walker && walker->player->IsIn({eCharState::Jump});
            if (jumps)
                walker->player->MoveTo(goal->second, walker->isRun, {}); // After the jump.
            goal = jumps ? m_goals.erase(goal) : std::next(goal);
        }
    }

    void OnLeaving(RoomPlayer& leaver) override { m_goals.erase(leaver.roleId); }

private:
    struct Step {
        Vec3 m_below, m_above; // In the world.
    };

    bool IsOnFoot(const RoomPlayer& guest) const
    {
        return m_room.Doings().Of(guest) == Activity::Walk && !guest.player->IsRideVehicle() && !guest.player->IsFly();
    }

    /// Without a jump, nobody gets from the water to the ground beside it.
    bool IsInWater(const Vec3& place) const
    {
        constexpr u32 kWalkableArea = 1;
        return std::ranges::any_of(m_steps, [&](const Step& step) {
            return NavMesh::FindPath(place, step.m_below, kWalkableArea).m_status == PathStatus::Complete;
        });
    }

    std::vector<Step> m_steps;
    std::map<u32, Vec3> m_goals; // Of those who are on their way to a step, by role.
};
ROOM_PART(TownPool)

} // namespace Room
