#pragma once
#include "client/figures/states/CharacterState.h"
#include "client/figures/states/machine/Mover.h"

namespace Dance::Behavior {

/// Stands, and plays a rest clip now and then.
class IdleState : public NumberedState<eCharState::Idle> {
public:
    void Enter() override;
    void Update() override;
    void CheckCurrentUseAnim(); // after a change of the costume animations

private:
    std::string ChooseClip();
    void PlayRestClip();

    std::string m_idleAnim;
    float m_elapseTime = 0, m_timePoint = 0;
    bool m_isRandomAnim = false;
};

/// Base of the states that take the avatar to a point by itself and then let it stand or hover.
class GoToState : public CharacterState {
public:
    using CharacterState::CharacterState;

    Vec3 DestPosition{0};
    Callback<> finishMove; // called on arrival

    void ResetTargetPos(const Vec3& pos, Callback<> finish = {});

    void Enter() override;
    void Update() override;
    void Exit() override;

protected:
    virtual void Rest();
    Mover m_mover;

private:
    u32 m_orders = 0; // grows with every new target
};

/// What walking and running share.
class OnFootState : public GoToState {
public:
    using GoToState::GoToState;

    void Enter() override;
    void Exit() override;
    void CheckCurrentUseAnim(); // after a change of the costume animations

private:
    struct Gait {
        std::string m_clip;
        float m_speed;
    };
    Gait ChooseGait() const;

    std::string m_animName;
};

class WalkState : public NumberedState<eCharState::Walk, OnFootState> {};
class RunState : public NumberedState<eCharState::Run, OnFootState> {};

class HotSpringMoveState : public NumberedState<eCharState::HotSpringMove, GoToState> {
public:
    void Enter() override;
};

class SwimmingState : public NumberedState<eCharState::Swimming, GoToState> {
public:
    void Enter() override;
};

/// The jump over the edge of a hot spring. Each avatar has one of its own.
class QVJumpHotSpringState : public NumberedState<eCharState::Jump> {
public:
    static constexpr std::string_view AnimName = "jump_to_water";
    static constexpr float Duration = 0.5f, ContinueMoveMinDis = 2, StateEnterMinInterval = 3;

    Vec3 JumpEndPos{0}; // in the space of the avatar's parent

    /// Where the avatar goes on to after the jump. A point that is too near is dropped.
    const std::optional<Vec3>& MoveDestPos() const { return m_moveDestPos; }
    void SetMoveDestPos(const std::optional<Vec3>& point);
    bool CanEnter() const;

    void Enter() override;
    void Update() override;

private:
    std::optional<Vec3> m_moveDestPos;
    std::optional<double> m_lastEnterTime;
    Vec3 m_startPos{0};
    float m_timer = 0;
};

class HoverState : public NumberedState<eCharState::Hover> {
public:
    void Enter() override;
};

/// Flies along the walkable mesh, or straight through the air during a flight.
class FlyState : public NumberedState<eCharState::Fly, GoToState> {
public:
    float fly_speed = 2;
    void Enter() override;
    void Update() override;

protected:
    void Rest() override;
};

/// Base of the descents that end a flight.
class LandingState : public CharacterState {
public:
    static constexpr float kSpeed = 6;
    using CharacterState::CharacterState;

    Vec3 landingPos{0};
    u32 roleID = 0; // reported on arrival, unless it is 0

    void Update() override;

protected:
    virtual void TouchDown() = 0;
};

class FlightLandingState : public NumberedState<eCharState::FlightLanding, LandingState> {
public:
    void Enter() override;

protected:
    void TouchDown() override;
};

} // namespace Dance::Behavior
