/*
 * Moves a riding avatar and keeps its clips in step with those of its mount. The idle and the move
 * state each own a RidingClips, which they begin on entry, update every frame and end on exit.
 * Only the move state has a speed: hits, misses, show times and boosts change it through one
 * setter that applies the limits, and OnExecute turns it into distance and clip speed. The rider
 * must have its track before the move state runs, because the frame time comes from there.
 */
#include "client/dance/riding/riders/RidingPlayerStates.h"

#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/states/kinds/RideStates.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Quovella {

namespace {

constexpr float BombGasSpeedUpValue = RidingPlayerState_Move::BombGasSpeedUpValuePerCombo * RidingPlayer::BombGasPerCombo;

} // namespace

void RidingClips::Begin()
{
    End();
    NewPlayer::Player& avatar = *m_rider.Model;
    std::string clip = m_isMoving ? "zoulu_fly" : "daiji_fly";
    if (const NewPlayer::PlayerVehicle* mount = avatar.CurrentVehicle())
        clip = m_isMoving ? Dance::Behavior::RideMoveState::GetPlayerMoveAnim(*mount, avatar.PlayerSex)
                          : Dance::Behavior::RideIdleState::GetPlayerIdleAnim(*mount, avatar.PlayerSex);
    else if (!avatar.OriginCostumeDic().Contains(ItemCloth_3rdType::Wing))
        return;
    // The clip may start later, through the callback, so m_animStatePlayer can be null for some
    // frames. It stays null for a rider with neither mount nor wings, which Update and SetSpeed
    // accept.
    avatar.PrepareAnim(clip, m_life([this, clip] { m_animStatePlayer = m_rider.Model->CharacterCrossAnim(clip); }));
}

void RidingClips::Update()
{
    NewPlayer::PlayerVehicle* mount = m_rider.Model->CurrentVehicle();
    if (!mount)
        return;
    // The mount waits for the rider's clip, and a null from the mount is tried again in the next
    // frame. The rider then takes over the mount's clip time, so that both go on from the same
    // point.
    if (m_animStatePlayer && !m_animStateVehicle) {
        m_animStateVehicle = m_isMoving ? mount->PlayMoveAnim() : mount->PlayIdleAnim();
        if (m_animStateVehicle)
            m_animStatePlayer->m_time = m_animStateVehicle->m_time;
    }
    mount->ResetPos();
}

void RidingClips::SetSpeed(float speed)
{
    for (const Ref<AnimationState>& state : {m_animStatePlayer, m_animStateVehicle})
        if (state)
            state->m_speed = speed;
}

void RidingClips::End()
{
    // The speed must be reset before the refs are dropped, since afterwards the states can no
    // longer be reached from here.
    m_life.End();
    SetSpeed(1); // Some mounts use one clip for standing and for moving.
    m_animStatePlayer = m_animStateVehicle = nullptr;
}

// ---- Standing

RidingPlayerState_Idle::RidingPlayerState_Idle(QVPlayerStateMachine& parent)
    : QVPlayerState(parent, QVPlayerStateType::RideIdle), m_clips(parent.GetOwner(), false)
{}

void RidingPlayerState_Idle::OnEnter() { m_clips.Begin(); }
void RidingPlayerState_Idle::OnExecute() { m_clips.Update(); }
void RidingPlayerState_Idle::OnExit() { m_clips.End(); }

// ---- Moving

RidingPlayerState_Move::RidingPlayerState_Move(QVPlayerStateMachine& parent)
    : QVRideMoveState(parent), m_objPlayer(dynamic_cast<RidingPlayer&>(parent.GetOwner())), m_clips(m_objPlayer, true)
{}

void RidingPlayerState_Move::SetCurrentSpeed(float value)
{
    // A boost lifts the upper limit but not the lower one: 60 + 0.1 stays 60.1 during a boost and
    // becomes 60 without one.
    m_currentSpeed = IsInBombGas() ? std::max(value, StartSpeed) : WithinLimits(value);
}

void RidingPlayerState_Move::SpeedUp(float rate) { SetCurrentSpeed(m_currentSpeed + MaxSpeedUpValue * rate); }
void RidingPlayerState_Move::SpeedDown() { SetCurrentSpeed(m_currentSpeed - SpeedReduceValueWhenMiss); }

void RidingPlayerState_Move::StartShowTime(i32 comboCount, float duration)
{
    // A second start during a show time is logged and dropped, and the first keeps its combo and
    // its remaining time.
    if (std::exchange(m_isInShowTime, true))
        return Log::Error("Already in show time");
    // StepShowTime later takes off the gain of this same combo. While SpeedUpValuePerCombo is 0,
    // both changes are 0.
    m_comboCount = comboCount;
    m_showTimeLeft = duration;
    SetCurrentSpeed(m_currentSpeed + SpeedUpValuePerCombo * static_cast<float>(comboCount));
}

void RidingPlayerState_Move::UseBombGas()
{
    // Each boost ends 1500 + 3 seconds from now, so end times enter the queue in ascending order
    // and the front is the next to end.
    const double endTime = m_queueBombGasEndTime.emplace_back(Clock::SinceStart() + BombGasHoldTime + BombGasSpeedUpTime);
    // Climbing times add up: a second boost 1 second after the first leaves 2 + 3 = 5 seconds at
    // the same rate.
    m_bombGasSpeedUpTimer += BombGasSpeedUpTime;
    if (m_objPlayer.IsSelf())
        Log::Info("Use comb gas, end time: {0}, now: {1}, speed: {2}", endTime, Clock::SinceStart(), m_currentSpeed);
}

void RidingPlayerState_Move::OnEnter()
{
    m_dir = glm::normalize(Dir);
    SetCurrentSpeed(StartSpeed);
    m_isInShowTime = false;
    m_clips.Begin();
}

void RidingPlayerState_Move::OnExecute()
{
    const float frameTime = m_objPlayer.Track->FrameTime();
    // Both steps come before the move, so that a changed speed already counts for this frame's
    // distance.
    StepShowTime(frameTime);
    StepBombGas(frameTime);
    m_objPlayer.Object().SetPosition(m_objPlayer.Object().Position() + m_dir * m_currentSpeed * frameTime);
    m_objPlayer.RotateDelta(m_dir);
    m_clips.Update();
    // At speed 30 the clips play at 2, at 60 they play at 4. This follows Update so that a mount's
    // clip started in this frame gets the speed too.
    m_clips.SetSpeed(std::min(MaxAnimSpeed, m_currentSpeed / StartSpeed * AnimSpeedRate));
}

void RidingPlayerState_Move::OnExit() { m_clips.End(); }

void RidingPlayerState_Move::StepShowTime(float frameTime)
{
    // The time left runs down only during a show time, because the first test cuts off the second.
    if (!m_isInShowTime || (m_showTimeLeft -= frameTime) >= 0)
        return;
    SetCurrentSpeed(m_currentSpeed - SpeedUpValuePerCombo * static_cast<float>(m_comboCount));
    m_isInShowTime = false;
}

void RidingPlayerState_Move::StepBombGas(float frameTime)
{
    if (m_bombGasSpeedUpTimer > 0) {
        // The last step is cut to the time left. With 0.01 seconds left, a frame of 0.02 adds only
        // 0.01 seconds' worth, so the gain does not depend on the frame rate.
        const float seconds = std::min(frameTime, m_bombGasSpeedUpTimer);
        m_bombGasSpeedUpTimer -= seconds;
        SetCurrentSpeed(m_currentSpeed + BombGasSpeedUpValue / BombGasSpeedUpTime * seconds);
    }
    if (!IsInBombGas() || m_queueBombGasEndTime.front() > Clock::SinceStart())
        return;
    // The boost is still queued here, so only the lower limit applies to the reduced speed. The
    // log also reads its entry, which is why the pop comes last. At most one boost ends per frame.
    SetCurrentSpeed(m_currentSpeed - BombGasSpeedUpValue);
    if (m_objPlayer.IsSelf())
        Log::Info("Comb gas end, end time: {0}, now: {1}, speed: {2}", m_queueBombGasEndTime.front(), Clock::SinceStart(),
            m_currentSpeed);
    m_queueBombGasEndTime.pop_front();
}

} // namespace Quovella
