// How RoomBase turns the stick and taps into moves, and the server's moves into those of the avatars.

#include "client/config/room/SceneTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/care/UI_BabyQuickActionWnd.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/pets/spirits/CharacterSpirit.h"
#include "client/room/hud/JoyStick.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Rotation.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/Physics.h"

namespace Room {

namespace {

constexpr u32 HitLayerMask = LayerMask({CameraLayer::Feedback, CameraLayer::Ground, CameraLayer::Character, CameraLayer::Swim});
constexpr float kLongestTap = 500;
constexpr float kWithinReach = 2; // The avatar walks up to a thing that is further away.
constexpr float kStandOff = 1.5f;
constexpr float kDeadZone = 0.1f;
constexpr u32 kWalkableArea = 1;
constexpr std::string_view kChairHighlight = "NewEffect/Lightmap/Unlit-SimpleOutLine";

/// Whatever ends his sitting, the avatar gets up.
void TakeSeat(RoomBase& room, RoomPlayer& guest, SceneObject& seat, Interaction row)
{
    const Callback<> getUp = room.GetLife()([left = Ref(&guest), place = Ref(&seat), row] {
        if (left)
            left->player->EndSitDown(place.Get(), left->roomPlayer->moveType == RoomRoleMoveType::Fly, row);
    });
    room.Doings().Begin(Activity::Seat, guest).GetLife().AtEnd([getUp] { getUp(); });
}

} // namespace

// ---- The stick

bool RoomBase::CanSteer() const
{
    return m_local && m_local->player->CanMove() && !m_local->player->isSitDownIng && !IsRoomDancer(m_local->roleId);
}

void RoomBase::ControlModel(float angle, float runRatio)
{
    if (runRatio <= 0) {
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
    Vec3 direction(0);
    if (const Vec3 ahead = CurrentCamera().Object().Forward() * Vec3(1, 0, 1);
        Modules::UI::JoyStick::isUsingJoyStick() && ahead != Vec3(0))
        direction = RotationOf({0, angle, 0}) * glm::normalize(ahead);
    direction.y = m_playerVerticalMoveType == eVerticalMoveType::Up     ? 1
                  : m_playerVerticalMoveType == eVerticalMoveType::Down ? -1
                                                                        : 0;
    if (direction == Vec3(0))
        return;
    Vec3 target = m_local->Body().Position() + glm::normalize(direction);
    CheckMoveTargetPos(target);
    if (m_local->MoveTo(target) && ++m_moveCount >= kStepsBetweenReports) {
        m_moveCount = 0;
        SelfPlayerSyncPosition(target);
    }
}

void RoomBase::OnChangePlayerVerticalMoveType(eVerticalMoveType moveType)
{
    m_playerVerticalMoveType = moveType;
    if (moveType == eVerticalMoveType::None)
        ControlModelMove(0, true);
}

void RoomBase::OnSelfPlayerStopMove()
{
    if (!m_local)
        return;
    m_local->player->StopMove();
    m_moveCount = kStepsBetweenReports;
    if (const Vec3 position = m_local->Body().Position(); m_reportedStop != position) { // A locked stick stops in every frame.
        SelfPlayerSyncPosition(position);
        m_reportedStop = position;
    }
}

void RoomBase::SelfPlayerSyncPosition(const Vec3& position)
{
    m_reportedStop.reset();
    ClientRoom::Singleton().ReqPlayerMoveTo(RoomRoot().ToLocal(position));
}

bool RoomBase::WalkTo(const Vec3& point)
{
    const bool hasSetOff = m_local && m_local->MoveTo(point);
    if (hasSetOff)
        SelfPlayerSyncPosition(point);
    return hasSetOff;
}

// ---- What the server relays

void RoomBase::RemotePlayerMove(u32 roleId, const Vec3& pos)
{
    RoomPlayer* mover = GetRoomPlayer(roleId);
    if (!mover || mover->IsLocal() || mover->player->IsInLanding())
        return;
    mover->MoveTo(RoomRoot().ToWorld(pos));
    if (m_local && CardPartnerOf(roleId) == m_local.Get()) // A passenger or a partner moves with the one who leads.
        SelfPlayerSyncPosition(RoomRoot().ToWorld(pos));
}

void RoomBase::ChangeRemotePlayerMoveType(u32 roleId, RoomRoleMoveType moveType)
{
    RoomPlayer* participant = GetRoomPlayer(roleId);
    if (!participant)
        Log::Warning("改变角色状态失败.找不到指定角色:{0}", roleId);
    if (!participant || participant->IsLocal())
        return;
    participant->ChangeMoveType(moveType);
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
    if (thing.Tag() == "Chair") {
        CheckClickChair(thing);
    } else if (m_local->IsSitDownIng()) {
        m_local->SendMsgStandUp();
    } else if (glm::length(away) > kWithinReach) {
        const Vec3 beside = thing.Position() + glm::normalize(away) * kStandOff;
        WalkTo({beside.x, here.y, beside.z});
    } else {
        CheckHitFeedback(thing);
    }
}

void RoomBase::OnClickGround(const Vec3& point)
{
    ResetChairShader();
    if (m_local->player->isSitDownIng) {
        m_local->SendMsgStandUp();
    } else {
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

void RoomBase::OnClickFigure(const SceneObject& figure)
{
    if (const Shared<Dance::CharacterSpirit> spirit = m_local ? m_local->player->CurrSpirit : nullptr;
        spirit && spirit->OnTap(figure))
        return;
    const Shared<BabyInfo> baby = figure.Name() == "SelfBaby" ? ClientBaby::Singleton().GetCarriedBaby() : nullptr;
    if (baby && !m_BabyControl->BabyIsPlayingCardAnim(m_local->roleId))
        return Modules::UI::UI_BabyQuickActionWnd::Create(baby->m_nID);
    if (const RoomPlayer* tapped = GetRoomPlayer(Parse<u32>(figure.Name()).value_or(0)))
        Modules::UI::UIManager::Open(UIFlag::ui_quick_action, {.data = tapped->roomPlayer});
}

// ---- Chairs

Interaction RoomBase::InteractionOf(u8 index) const
{
    return Config_t_scene_interaction::Singleton().GetConfig(ClientRoom::Singleton().CurrRoomInfo().roomSceneId, index);
}

SceneObject* RoomBase::GetChairTransformByIndex(u8 index) const
{
    return m_stage ? m_stage->Child("Chair/" + std::to_string(index)) : nullptr;
}

SceneObject* RoomBase::GetChairModel(u8 index) const
{
    const Interaction row = InteractionOf(index);
    if (!m_stage || !row || row->f_Animate > 1)
        return nullptr;
    return m_stage->Child(
        Format("{0}/{1}{2}", m_RoomParam.m_StageName, row->f_Animate == 1 ? "AniFurniture/" : "", row->f_FurnitureName));
}

SwingController RoomBase::GetSwingCtrl(Interaction config) const
{
    return SwingController(GetChairModel(static_cast<u8>(config->f_FurnitureIndex)));
}

bool RoomBase::CheckSelfCanUseChair() const
{
    const NewPlayer::Player& avatar = *m_local->player;
    const RoomPlayerData& record = *m_local->roomPlayer;
    return !Modules::UI::Refused({
        {record.moveType == RoomRoleMoveType::DriveCar || record.moveType == RoomRoleMoveType::Sprite,
            "请先解除坐骑状态再执行此操作。"},
        {avatar.IsPlayingAnimCard(), "请先解除当前动作再执行此操作。"},
        {avatar.IsSpiritAvatar(), "请先解除化身技能再执行此操作。"},
        {record.IsBabyView(), "请先解除宝宝视角再执行此操作。"},
        {avatar.IsInSitDownState(), "", Modules::UI::Tell::Silent},
    });
}

void RoomBase::CheckClickChair(SceneObject& seat)
{
    const SceneObject* standAt = seat.Child("MovePoint") ? seat.Child("MovePoint") : seat.Child("BreakPoint");
    std::optional<u8> index = Parse<u8>(seat.Name());
    if (!CheckSelfCanUseChair() || !standAt || !index)
        return;
    CheckClickChairIndex(*index);
    ResetChairShader();
    if (!m_local->IsSitDownIng() || m_local->roomPlayer->chairIndex != *index)
        ChangeChairShader(*index);
    if (m_local->IsSitDownIng())
        return m_local->SendMsgStandUp();
    const NavMeshPath path = NavMesh::FindPath(m_local->Body().Position(), standAt->Position(), kAllAreas);
    if (path.m_status == PathStatus::Complete && m_local->MoveToAndSitDown(path.m_corners.back(), *index))
        SelfPlayerSyncPosition(path.m_corners.back());
}

void RoomBase::ChangeChairShader(u8 index)
{
    const SceneObject* furniture = GetChairModel(index);
    MeshRenderer* renderer = furniture ? furniture->GetBelow<MeshRenderer>() : nullptr;
    if (const Shared<Material> material = renderer ? renderer->OwnMaterial() : nullptr) {
        m_highlighted.push_back({material, std::string(material->ShaderName())});
        material->SetShader(kChairHighlight);
    }
}

void RoomBase::ResetChairShader()
{
    for (const ChairData& chair : std::exchange(m_highlighted, {}))
        chair.instanceMat->SetShader(chair.originShader);
}

void RoomBase::KeepSitDownChair(RoomPlayer& player)
{
    const u8 index = player.roomPlayer->chairIndex;
    if (SceneObject* seat = player.IsSitDownIng() ? GetChairTransformByIndex(index) : nullptr) {
        TakeSeat(*this, player, *seat, InteractionOf(index));
        player.KeepSitDown(*seat, InteractionOf(index));
    }
}

void RoomBase::ResObjectInterection(u32 roleId, u8 index)
{
    RoomPlayer* guest = GetRoomPlayer(roleId);
    SceneObject* seat = GetChairTransformByIndex(index);
    if (!guest || !seat)
        return;
    if (!guest->IsSitDownIng())
        return Doings().End(*guest, Activity::Seat);
    TakeSeat(*this, *guest, *seat, InteractionOf(index));
    guest->ResObjectInterection(seat, InteractionOf(index));
}

} // namespace Room
