#pragma once
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/figures/states/machine/StateMachine.h"

namespace engine {
class NavMeshAgent;
}

namespace Dance::Behavior {

ENUM(eSpiritState, int, None, SpiritIdle, SpiritFollow, SpiritMove, SpiritOnceAnim)

/// Base of the following spirit's states.
class SpiritState : public FigureState<CharacterSpirit, eSpiritState> {
public:
    using FigureState::FigureState;
};

class SpiritIdleState : public SpiritState {
public:
    static constexpr eSpiritState kState = eSpiritState::SpiritIdle;
    SpiritIdleState() : SpiritState(kState) {}
    void Enter() override;
};

/// Stays near the avatar, and plays a trick now and then while it stands.
class SpiritFollowState : public SpiritState {
public:
    static constexpr eSpiritState kState = eSpiritState::SpiritFollow;
    static constexpr float followBeginDistance = 1, followEndDistance = 0.1f;

    SpiritFollowState() : SpiritState(kState) {}
    void Enter() override;
    void Exit() override;
    void Update() override;

private:
    void Follow(SceneObject& spirit, const SceneObject& avatar);
    void OnBeginMove(SceneObject& spirit);
    void OnMoveComplete();
    void Rest();

    Ref<NavMeshAgent> m_spiritAgent, m_characterAgent;
    Vec3 m_followPos{0};
    int m_resetPointCount = 0, m_stopCount = 0;
    float m_lastDistance = 0;
    bool m_isRangeAnim = false;
    float m_elapseTime = 0, m_timePoint = 0;
};

/// Walks straight to a point.
class SpiritMoveState : public SpiritState {
public:
    static constexpr eSpiritState kState = eSpiritState::SpiritMove;
    Vec3 DestPosition{0};

    SpiritMoveState() : SpiritState(kState) {}
    void Enter() override;
    void Update() override;
};

/// Plays one clip and goes back to what the spirit did before.
class SpiritOnceAnimState : public SpiritState {
public:
    static constexpr eSpiritState kState = eSpiritState::SpiritOnceAnim;
    std::string AnimName;

    SpiritOnceAnimState() : SpiritState(kState) {}
    void Enter() override;
    void Update() override;
};

/// Hands out the states with their parameters filled in. All following spirits share one pool.
class SpiritStateFactory {
public:
    static constexpr StateGetter<SpiritIdleState> GetIdleState{};
    static constexpr StateGetter<SpiritFollowState> GetFollowState{};
    static constexpr StateGetter<SpiritMoveState, &SpiritMoveState::DestPosition> GetMoveState{};
    static constexpr StateGetter<SpiritOnceAnimState, &SpiritOnceAnimState::AnimName> GetOnceAnimState{};
    static void DisposeState(const Shared<SpiritState>& state) { GiveState(state); }
};

class SpiritStateController : public Owner, public StateController<SpiritState, SpiritStateFactory> {
public:
    using StateController::StateController;
};

} // namespace Dance::Behavior
