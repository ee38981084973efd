#pragma once
#include <deque>

#include "client/dance/charts/JudgeWindows.h"
#include "client/figures/minigame/QVPlayerStateMachine.h"

namespace Quovella {

class RidingPlayer;

/// The clips of a rider and its mount, which play in step. A rider without a mount flies on its wings.
class RidingClips : public Owner {
public:
    RidingClips(QVPlayer& rider, bool isMoving) : m_rider(rider), m_isMoving(isMoving) {}

    void Begin();
    /// Starts the mount's clip once the rider's plays, and brings the mount to the rider.
    void Update();
    void SetSpeed(float speed);
    void End();

private:
    QVPlayer& m_rider;
    const bool m_isMoving;
    Ref<AnimationState> m_animStatePlayer, m_animStateVehicle;
};

class RidingPlayerState_Idle : public QVPlayerState {
public:
    explicit RidingPlayerState_Idle(QVPlayerStateMachine& parent);

protected:
    void OnEnter() override;
    void OnExecute() override;
    void OnExit() override;

private:
    RidingClips m_clips;
};

/// Moves the rider along its track, at a speed that marks, show times and boosts change.
class RidingPlayerState_Move : public QVRideMoveState {
public:
    static constexpr float StartSpeed = 30, MaxSpeed = 60;
    static constexpr float MaxSpeedUpValue = 0.1f, SpeedReduceValueWhenMiss = 0.1f, SpeedUpValuePerCombo = 0;
    static constexpr float MaxAnimSpeed = 30, AnimSpeedRate = 2;
    static constexpr float BombGasHoldTime = 1500, BombGasSpeedUpTime = 3, BombGasSpeedUpValuePerCombo = 0.1f;

    explicit RidingPlayerState_Move(QVPlayerStateMachine& parent);

    /// Returns what a hit gives of the most that one hit can add to the speed.
    static constexpr float RateOf(eNoteJudgeLevel level) { return static_cast<float>(level) * 0.25f; }
    static constexpr float WithinLimits(float speed) { return std::clamp(speed, StartSpeed, MaxSpeed); }
    /// Returns the speed after a mark, for a rider without boosts.
    static constexpr float SpeedAfter(float speed, eNoteJudgeLevel level)
    {
        const float change = level == eNoteJudgeLevel::Miss ? -SpeedReduceValueWhenMiss : MaxSpeedUpValue * RateOf(level);
        return WithinLimits(speed + change);
    }

    float CurrentSpeed() const { return m_currentSpeed; }
    bool IsInBombGas() const { return !m_queueBombGasEndTime.empty(); }

    void SpeedUp(float rate) override;
    void SpeedDown() override;
    void StartShowTime(i32 comboCount, float duration) override;
    void UseBombGas() override;

protected:
    void OnEnter() override;
    void OnExecute() override;
    void OnExit() override;

private:
    void SetCurrentSpeed(float value);
    void StepShowTime(float frameTime);
    void StepBombGas(float frameTime);

    RidingPlayer& m_objPlayer;
    RidingClips m_clips;
    Vec3 m_dir{0};
    float m_currentSpeed = 0;
    bool m_isInShowTime = false;
    i32 m_comboCount = 0; // The running show time began with it.
    float m_showTimeLeft = 0;
    std::deque<double> m_queueBombGasEndTime;
    float m_bombGasSpeedUpTimer = 0;
};

} // namespace Quovella
