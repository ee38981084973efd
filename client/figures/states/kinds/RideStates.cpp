/*
 * Keeps a rider, a mount and a passenger together. Entering asks for a patch by name, and once it
 * has come it is executed every frame with the state's own progress. The clip names are built from
 * the mount's item number, and the mount's clip time is copied to the people on it so that they
 * move in step. While riding, the mount follows the rider's body after the frame's move, and a
 * passenger is placed on the mount or the rider.
 */
#include "client/figures/states/kinds/RideStates.h"

#include "client/config/items/CostumeTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/states/CharacterStateController.h"
#include "client/figures/states/ik/IKActionPatch.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Dance::Behavior {

namespace {

constexpr float kRideSpeed = 3;

std::string RideClip(const NewPlayer::PlayerVehicle& vehicle, std::string_view ending)
{
    return Format("ride_{0}_{1}", vehicle.ItemID, ending);
}

/// Alone on a mount for two, a rider sits in a pose of his or her own.
std::string SeatedClip(const NewPlayer::PlayerVehicle& vehicle, bool isForTwo, u8 sex)
{
    // For item 12, a mount for two without a passenger gives ride_12_daiji_g for sex 1 and
    // ride_12_daiji_b otherwise. With a passenger, or on a mount for one, it is ride_12_daiji_01.
    return RideClip(vehicle, !isForTwo || vehicle.HasPassenger() ? "daiji_01" : sex == 1 ? "daiji_g" : "daiji_b");
}

void CarryMount(const Ref<NewPlayer::PlayerVehicle>& vehicle, const SceneObject& rider)
{
    if (!vehicle || !vehicle->CostumeObj)
        return;
    vehicle->CostumeObj->SetPosition(rider.Position());
    vehicle->CostumeObj->SetRotation(rider.Rotation());
}

} // namespace

// ---- The patch

void IKActionCharacterState::Enter()
{
    CharacterState::Enter();
    if (!NeedIk())
        return;
    IKActionPatch::GetOrCreate(Body(), IKPathcName(), m_entry([this](IKActionPatch* patch) {
        // A null result is stored as well; Update and EndIK then do nothing.
        m_ikPatch = patch;
        if (patch)
            EnterIK(*patch);
    }));
}

void IKActionCharacterState::Update()
{
    if (m_ikPatch)
        m_ikPatch->Execute(State, NomalizedTime());
}

void IKActionCharacterState::Exit()
{
    CharacterState::Exit();
    // Has to come before the patch is forgotten, because EndIK reaches it through m_ikPatch.
    EndIK();
    m_ikPatch = nullptr;
}

void IKActionCharacterState::EndIK()
{
    if (m_ikPatch)
        m_ikPatch->Exit();
}

// ---- The rider

void RideState::Enter()
{
    // Forgets the mount clip of an earlier ride, so that Update starts the mount again and
    // progress begins at 0.
    m_mountClip = nullptr;
    IKActionCharacterState::Enter();
}

bool RideState::NeedIk() const { return Vehicle && Vehicle->equipConfig->f_RidePosition != 0 && Vehicle->HasPassenger(); }
std::string RideState::IKPathcName() const { return Format("Ride_{0}", Vehicle->ItemID); }
float RideState::NomalizedTime() const { return m_mountClip ? m_mountClip->NormalizedTime() : 0; }

void RideState::EnterIK(IKActionPatch& patch)
{
    // Asked again because the passenger may have got off before the patch arrived.
    if (NeedIk())
        patch.Begin(true, &Body(), Vehicle->Passenger()->gameObject.Get());
}

void RideState::EndIK()
{
    // Between sitting and moving the patch runs on, so the pair isn't parted for a moment. It ends
    // when the next state isn't a rider's, or when the mount or passenger is gone.
    if (!NeedIk() || !dynamic_cast<const RideState*>(PlayerCtrl->stateController->NextState().get()))
        IKActionCharacterState::EndIK();
}

std::string RideIdleState::GetPlayerIdleAnim(const NewPlayer::PlayerVehicle& vehicle, u8 sex)
{
    return SeatedClip(vehicle, vehicle.equipConfig->f_RidePosition != 0, sex);
}

void RideIdleState::Enter()
{
    RideState::Enter();
    PrepareAndFade(GetPlayerIdleAnim(*Vehicle, PlayerCtrl->PlayerSex));
}

void RideIdleState::Update()
{
    if (!Vehicle)
        return PlayerCtrl->PlayIdleAnim();
    RideState::Update();
    // The mount waits for the rider's clip, so that neither starts alone.
    if (m_clip && !m_mountClip)
        m_mountClip = Vehicle->PlayIdleAnim();
    // Copied every frame while sitting; the moving state copies it only once, when the mount's
    // clip starts.
    if (m_clip && m_mountClip)
        m_clip->m_time = m_mountClip->m_time;
    Vehicle->ResetPos();
}

std::string RideMoveState::GetPlayerMoveAnim(const NewPlayer::PlayerVehicle& vehicle, u8 sex)
{
    const Item_t_equip& row = *vehicle.equipConfig;
    return row.f_CanAction == 1 ? RideClip(vehicle, "zoulu_01") : SeatedClip(vehicle, row.f_RidePosition == 1, sex);
}

void RideMoveState::ResetTargetPos(const Vec3& pos)
{
    // A target the mover doesn't take leaves the old destination in force.
    if (m_mover.Retarget(pos))
        DestPosition = pos;
}

bool RideMoveState::AgentEnable() const { return IsEnter() && PlayerCtrl->Nav()->IsActive(); }

void RideMoveState::SetAgentEnable(bool enable)
{
    // In flight the ride goes straight without a path, so requests for the agent are ignored.
    if (IsEnter() && !PlayerCtrl->IsInFlight)
        PlayerCtrl->Nav()->SetEnabled(enable);
}

void RideMoveState::Enter()
{
    RideState::Enter();
    PrepareAndFade(GetPlayerMoveAnim(*Vehicle, PlayerCtrl->PlayerSex));
    Vehicle->PlayVehicleMoveEffectSound();
    const float speed = Vehicle->equipConfig->f_Speed > 0 ? Vehicle->equipConfig->f_Speed : kRideSpeed;
    if (PlayerCtrl->IsInFlight)
        m_mover.BeginStraight(*PlayerCtrl->Nav(), speed);
    else
        m_mover.BeginPath(*PlayerCtrl->Nav(), speed, DestPosition);
}

void RideMoveState::Update()
{
    if (!Vehicle)
        return PlayerCtrl->PlayIdleAnim();
    RideState::Update();
    if (m_clip && !m_mountClip) {
        m_mountClip = Vehicle->PlayMoveAnim();
        if (m_mountClip)
            m_clip->m_time = m_mountClip->m_time;
    }
    // Arrival only stops the mount; this state doesn't choose what follows.
    if (m_mover.Step(DestPosition))
        Vehicle->Stop();
}

// Runs after Update has moved the rider, so the mount doesn't trail a frame behind.
void RideMoveState::LateUpdate() { CarryMount(Vehicle, Body()); }

void RideMoveState::Exit()
{
    RideState::Exit();
    m_mover.End();
    if (Vehicle)
        Vehicle->StopVehicleMoveEffectSound();
    // LateUpdate no longer runs for a state that was left, so the mount is brought to the rider's
    // final place here.
    CarryMount(Vehicle, Body());
}

void VehicleLandingState::LateUpdate() { CarryMount(Vehicle, Body()); }

void VehicleLandingState::TouchDown()
{
    if (Vehicle)
        Vehicle->Stop();
    if (IsEnter()) // the mount is gone, or nobody rides it
        PlayerCtrl->PlayIdleAnim();
}

// ---- The passenger

void PassengerIdleState::Enter()
{
    CharacterState::Enter();
    m_isPlayIdle = false;
    PrepareAndFade(RideClip(*Vehicle, "daiji_02"));
}

void PassengerIdleState::Update()
{
    if (!Vehicle)
        return PlayerCtrl->PlayIdleAnim();
    const AnimationState* mountClip = Vehicle->GetIdleAnimState();
    // The flag is used up only when both clips exist. Until then each frame tries again, and
    // afterwards the clip runs on by itself.
    if (m_clip && mountClip && !std::exchange(m_isPlayIdle, true))
        m_clip->m_time = mountClip->m_time;
}

void PassengerIdleState::LateUpdate()
{
    if (Vehicle && Vehicle->CostumeObj)
        PlaceAt(*Vehicle->CostumeObj);
}

void PassengerMoveState::Enter()
{
    CharacterState::Enter();
    PrepareAndFade(RideClip(*Vehicle, Vehicle->equipConfig->f_CanAction == 1 ? "zoulu_02" : "daiji_02"));
    // LateUpdate places the body on the rider, and an active agent would pull against that.
    PlayerCtrl->Nav()->SetEnabled(false);
}

void PassengerMoveState::OnClipStarted()
{
    // The clip can start some time after entering, so the mount is checked again.
    if (const AnimationState* mountClip = Vehicle ? Vehicle->GetMoveAnimState() : nullptr; mountClip && m_clip)
        m_clip->m_time = mountClip->m_time;
}

void PassengerMoveState::LateUpdate()
{
    if (OwnerTrans)
        PlaceAt(*OwnerTrans);
}

void PassengerMoveState::Exit()
{
    CharacterState::Exit();
    // One last placement, so that the passenger leaves from where the rider is now.
    LateUpdate();
}

} // namespace Dance::Behavior
