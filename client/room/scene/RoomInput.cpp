// How RoomBase turns the stick and taps into moves, and the server's moves into those of the avatars.

#include "client/core/scene/CameraLayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/hud/JoyStick.h"
#include "client/room/parts/RoomCards.h"
#include "client/room/parts/RoomSeats.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Rotation.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/Physics.h"

namespace Room {

namespace {

// A tap passes through the layers that are not named here. Ground and Swim share the last branch
// of OnClickRay, so a tap on water is treated as a tap on the ground.
constexpr u32 HitLayerMask = LayerMask({CameraLayer::Feedback, CameraLayer::Ground, CameraLayer::Character, CameraLayer::Swim});
constexpr float kLongestTap = 500;
constexpr float kWithinReach = 2; // The avatar walks up to a thing that is further away.
// Stays below kWithinReach: after a walk to 1.5 beside a thing, the next tap finds the avatar
// within 2 and uses it, as long as the heights are close.
constexpr float kStandOff = 1.5f;
// A push of up to 0.1 marks the stick as in use, which blocks taps, but moves nobody.
constexpr float kDeadZone = 0.1f;
// Serves as the shortest length StepOf tries, as its tolerance for a corner that lies behind, and
// as the distance below which ControlModelMove stops.
constexpr float kNoStep = 0.1f;
constexpr u32 kWalkableArea = 1;

/// He has a seat, which his avatar may not have reached yet, or the avatar is on a ride without a seat.
bool IsSeated(const RoomBase& room, const RoomPlayer& player)
{
    return room.Doings().Part<RoomSeats>().Holds(player) || player.player->isSitDownIng;
}

/// Nobody can stand behind or below some furniture. Whoever taps there walks up to it.
Vec3 WalkableNear(const Vec3& point)
{
    // A point that is on a surface already comes back as it is, and so does one for which the
    // wider search finds nothing.
    constexpr float kFurniture = 3;
    NavMeshSurface* ground = NavMesh::SurfaceAt(point) ? nullptr : NavMesh::SurfaceAt(point, kFurniture);
    return ground ? ground->Nearest(point, kFurniture).value_or(point) : point;
}

/// Below an edge or behind a wall, the ground ahead may lie a long way round, or the way there may lead back first, and the
/// walker would turn after each step. There the step ends sooner.
Vec3 StepOf(const RoomPlayer& walker, const Vec3& direction)
{
    constexpr float kLongWay = 8;
    const Vec3 here = walker.Body().Position();
    float length = 1;
    // The length is halved from 1 to 0.5, 0.25 and 0.125. If none will do, 0.0625 is left, which
    // ControlModelMove takes for no step and stops the avatar. Swimmers and flyers get the full
    // length without a look at the navigation mesh.
    while (!walker.IsSwimming() && !walker.player->IsInFlight && length > kNoStep) {
        const std::vector<Vec3> way = NavMesh::FindPath(here, here + direction * length).m_corners;
        float walked = 0;
        bool leadsBack = false;
        for (std::size_t i = 1; i < way.size(); ++i) {
            walked += glm::distance(way[i - 1], way[i]);
            // With the direction (0, 0, 1), a corner 0.5 behind the start gives -0.5, which is
            // below -0.1, so the way leads back.
            leadsBack |= glm::dot(way[i] - way[0], direction) < -kNoStep;
        }
        if (walked < kLongWay && !leadsBack)
            break;
        length /= 2;
    }
    return here + direction * length;
}

} // namespace

// ---- The stick

bool RoomBase::CanSteer() const
{
    // The null test has to come first, as the others use m_local.
    return m_local && m_local->player->CanMove() && !IsSeated(*this, *m_local) && !IsRoomDancer(m_local->roleId);
}

void RoomBase::ControlModel(float angle, float runRatio)
{
    if (runRatio <= 0) {
        // Cleared even if he cannot steer at this moment. OnClickRay ignores taps while it is set,
        // so a stick released after he sat down would otherwise go on blocking them.
        Modules::UI::JoyStick::isUsingJoyStick() = false;
        ControlModelMove(angle, true);
    } else if (CanSteer()) {
        Modules::UI::JoyStick::isUsingJoyStick() = true;
        if (runRatio > kDeadZone)
            ControlModelMove(angle, false);
    }
}

void RoomBase::ControlModelMove(float angle, bool isStop)
{
    if (!CanSteer())
        return;
    if (isStop)
        return OnSelfPlayerStopMove();
    // The angle turns the camera's forward direction, laid flat, about the vertical axis, so 0
    // means away from the camera. A camera that looks straight down leaves a zero vector, which
    // cannot be normalized. Then, or without the stick, only the vertical part below can move him.
    Vec3 direction(0);
    if (const Vec3 ahead = CurrentCamera().Object().Forward() * Vec3(1, 0, 1);
        Modules::UI::JoyStick::isUsingJoyStick() && ahead != Vec3(0))
        direction = RotationOf({0, angle, 0}) * glm::normalize(ahead);
    direction.y = m_playerVerticalMoveType == eVerticalMoveType::Up     ? 1
                  : m_playerVerticalMoveType == eVerticalMoveType::Down ? -1
                                                                        : 0;
    if (direction == Vec3(0))
        return;
    // Normalized again because of the vertical part: ahead (0, 0, 1) with Up would be 1.41 long,
    // and becomes (0, 0.71, 0.71).
    Vec3 target = StepOf(*m_local, glm::normalize(direction));
    Doings().LimitStep(target);
    // Measured after LimitStep, which may have pulled the target back to where he stands.
    if (glm::distance(target, m_local->Body().Position()) < kNoStep)
        return m_local->player->StopMove();
    // Only steps that were begun are counted, and one in kStepsBetweenReports is reported to the
    // server.
    if (m_local->MoveTo(target) && ++m_moveCount >= kStepsBetweenReports) {
        m_moveCount = 0;
        SelfPlayerSyncPosition(target);
    }
}

void RoomBase::OnChangePlayerVerticalMoveType(eVerticalMoveType moveType)
{
    // Kept for the following calls of ControlModelMove, which read it. None also stops the avatar
    // at once.
    m_playerVerticalMoveType = moveType;
    if (moveType == eVerticalMoveType::None)
        ControlModelMove(0, true);
}

void RoomBase::OnSelfPlayerStopMove()
{
    if (!CanSteer()) // Others would see him get up from his seat.
        return;
    m_local->player->StopMove();
    // A full count makes the first step after a stop go to the server without delay.
    m_moveCount = kStepsBetweenReports;
}

void RoomBase::SelfPlayerSyncPosition(const Vec3& position)
{
    // The server's places are relative to RoomRoot. RemotePlayerMove and RoomPlayer::ServerPlace
    // convert them the other way.
    ClientRoom::Singleton().ReqPlayerMoveTo(RoomRoot().ToLocal(position));
}

bool RoomBase::WalkTo(const Vec3& point)
{
    if (!CanSteer())
        return false;
    Vec3 goal = point;
    // The limited goal is both walked to and reported, so the server hears of the same place.
    Doings().LimitStep(goal);
    const bool hasSetOff = m_local->MoveTo(goal);
    if (hasSetOff)
        SelfPlayerSyncPosition(goal);
    return hasSetOff;
}

Vec3 RoomBase::FreePlaceNear(const Vec3& place, const Vec3& visited) const
{
    constexpr float kBody = 0.7f, kStep = 0.9f, kTurn = 45;
    constexpr int kRings = 3;
    // Compares the places the server has for the others, not their bodies, which may still be on
    // the way. The local player never blocks a spot.
    const auto isFree = [this](const Vec3& spot) {
        return std::ranges::none_of(m_placed,
            [&](const Own<RoomPlayer>& other) { return !other->IsLocal() && glm::distance(other->ServerPlace(), spot) < kBody; });
    };
    // A free place skips the loop and is returned itself. Otherwise eight directions are tried at
    // 0.9, then at 1.8 and at 2.7, and the first fit wins. If none fits, the place is returned
    // although it is taken.
    for (int ring = isFree(place) ? kRings : 0; ring < kRings; ++ring)
        for (float angle = 0; angle < 360; angle += kTurn) {
            const Vec3 beside = place + RotationOf({0, angle, 0}) * Vec3(0, 0, kStep * (ring + 1));
            const NavMeshPath way = NavMesh::FindPath(place, beside, kWalkableArea);
            // The spot must not be nearer to the visited point than the place is. With the place
            // 1.5 away from it, a spot 0.9 straight towards it would be 0.6 away and is refused.
            if (way.m_status == PathStatus::Complete && isFree(way.m_corners.back()) &&
                glm::distance(way.m_corners.back(), visited) >= glm::distance(place, visited))
                return way.m_corners.back();
        }
    return place;
}

// ---- What the server relays

void RoomBase::RemotePlayerMove(u32 roleId, const Vec3& pos)
{
    // Null for a role that is not placed yet, and for the local player's own avatar. GoToPlace
    // reads the goal from the record, so pos serves only the report below.
    auto* mover = dynamic_cast<RemoteRoomPlayer*>(GetRoomPlayer(roleId));
    if (!mover)
        return;
    mover->GoToPlace();
    if (m_local && Doings().Part<RoomCards>().CardPartnerOf(roleId) ==
                       m_local.Get()) // A passenger or a partner moves with the one who leads.
        SelfPlayerSyncPosition(RoomRoot().ToWorld(pos));
}

void RoomBase::ChangeRemotePlayerMoveType(u32 roleId, [[maybe_unused]] RoomRoleMoveType moveType)
{
    RoomPlayer* participant = GetRoomPlayer(roleId);
    if (!participant)
        Log::Warning("改变角色状态失败.找不到指定角色:{0}", roleId);
    if (!participant || participant->IsLocal())
        return;
    // The type is not taken from the parameter: FollowMoveType asks Doings for the current
    // activity.
    participant->FollowMoveType();
    Doings().Settle(*participant);
}

// ---- Taps

void RoomBase::OnClickRay(const Ray& ray)
{
    if (!m_local || !m_local->player->CanMove() || m_local->player->IsInFlight || Modules::UI::JoyStick::isUsingJoyStick())
        return;
    const std::optional<RaycastHit> hit = Physics::Raycast(ray, kLongestTap, HitLayerMask);
    if (!hit)
        return;
    SceneObject& tapped = *hit->m_object;
    const auto layer = static_cast<CameraLayer>(tapped.Layer());
    // In the sea nobody walks up to a thing: what is out of reach, and every other layer, is
    // ignored.
    if (m_local->player->IsInSea) {
        if (layer == CameraLayer::Feedback && glm::distance(tapped.Position(), m_local->Body().Position()) <= kWithinReach)
            CheckHitFeedback(tapped);
    } else if (layer == CameraLayer::Feedback) {
        OnClickThing(tapped);
    } else if (layer == CameraLayer::Character) {
        OnClickFigure(tapped);
    } else {
        OnClickGround(hit->m_point);
    }
}

void RoomBase::OnClickThing(SceneObject& thing)
{
    const Vec3 here = m_local->Body().Position(), away = here - thing.Position();
    // The activities may claim the tap first. After that, a seated player only gets up, and needs
    // another tap for the thing.
    if (Doings().OnTap(thing))
        return;
    if (Doings().Part<RoomSeats>().Holds(*m_local)) {
        m_local->SendMsgStandUp();
    } else if (glm::length(away) > kWithinReach) {
        // With the thing at (0, 0, 0) and the avatar at (4, 0, 0), the goal is (1.5, 0, 0). The
        // avatar's own height is kept, as the thing may hang or stand on something.
        const Vec3 beside = thing.Position() + glm::normalize(away) * kStandOff;
        WalkTo({beside.x, here.y, beside.z});
    } else {
        CheckHitFeedback(thing);
    }
}

void RoomBase::OnClickGround(const Vec3& tapped)
{
    Vec3 point = WalkableNear(tapped);
    Doings().Part<RoomSeats>().ResetChairShader();
    if (IsSeated(*this, *m_local)) {
        m_local->SendMsgStandUp();
    } else {
        Doings().LimitStep(point);
        Vec3 reported = point; // Where a link lies on the way, the avatar will stop at it.
        if (const NavMeshPath path = NavMesh::FindPath(m_local->Body().Position(), point, kWalkableArea);
            !path.m_linkStarts.empty())
            reported = path.m_corners.at(path.m_linkStarts.front());
        if (m_local->MoveTo(point))
            SelfPlayerSyncPosition(reported);
    }
    if (SceneObject* indicator = m_indicatorObject.Shown()) {
        indicator->SetPosition(point);
        m_indicatorObject.Restart();
    }
}

void RoomBase::OnClickFigure(SceneObject& figure)
{
    if (Doings().OnTap(figure))
        return;
    // RoomBase::Place names each body after its role id. A name that is no number gives 0, and no
    // window opens unless a record has that id.
    const u32 roleId = Parse<u32>(figure.Name()).value_or(0);
    for (const Shared<RoomPlayerData>& record : GetAllRoomPlayers())
        if (record->roleId == roleId)
            Modules::UI::UIManager::Open(UIFlag::ui_quick_action, {.data = record});
}

} // namespace Room
