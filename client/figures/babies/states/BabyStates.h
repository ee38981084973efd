#pragma once
#include "client/figures/babies/costume/BabyAnimationCard.h"
#include "client/figures/babies/states/eBabyState.h"
#include "client/figures/clips/DanceClip.h"
#include "client/figures/states/CharacterState.h"
#include "client/figures/states/machine/IntervalClipState.h"
#include "client/figures/states/machine/Mover.h"

class Baby;

/// Base of a baby's behaviour states.
class BabyState : public Dance::Behavior::ClipPlayingState<Baby, eBabyState> {
public:
    using ClipPlayingState::ClipPlayingState;
};

template <eBabyState Id, class Base = BabyState>
using NumberedBabyState = Dance::Behavior::NumberedState<Id, Base>;

/// Lets a resting baby play a flourish now and then. It counts real time.
class FlourishTimer {
public:
    void Arm();
    void Stop() { m_dueIn.reset(); }
    void Step(Baby& baby);

private:
    std::optional<float> m_dueIn;
};

class BabyIdleState : public NumberedBabyState<eBabyState::Idle> {
public:
    void Enter() override;
    void Update() override;

private:
    FlourishTimer m_flourish;
};

/// Plays one clip, and then rests.
class BabyOnceAnimState : public NumberedBabyState<eBabyState::OnceAnim> {
public:
    std::string OnceAnimName;

    void Enter() override;
    void Update() override;

protected:
    void OnClipStarted() override { TimeClip(0); }
};

/// The baby walks at its owner's left.
class BabyFollowState : public NumberedBabyState<eBabyState::BabyFollow> {
public:
    Ref<NewPlayer::Player> Owner;

    void Enter() override;
    void Update() override;
    void Exit() override;
    /// The baby has begun or ended a flight or a ride.
    void ChangeFollowType();

    /// Returns the point beside an avatar where its baby stands.
    static Vec3 PlaceBeside(const SceneObject& owner);

private:
    float Speed() const;
    void StepWalk(const Vec3& place);
    void StartWalk(const Vec3& place);
    void CompleteWalk();

    Dance::Behavior::Mover m_mover;
    bool m_isMove = false;
    int m_resetPointCount = 0, m_stopCount = 0;
    float m_lastDistance = 0;
    FlourishTimer m_flourish;
};

/// The baby is seen in its owner's place, and walks when he does.
class BabyViewState : public NumberedBabyState<eBabyState::BabyView> {
public:
    Ref<NewPlayer::Player> Owner;

    void Enter() override;
    void Update() override;

private:
    bool m_isMove = false;
};

// ---- Action cards

/// Base of the phases of an action card.
class BabyCardState : public BabyState {
public:
    using BabyState::BabyState;
    Ref<BabyAnimationCard> Card;

    void Enter() override;

protected:
    static constexpr float kEarlier = 0.2f; // A phase ends so long before its clip.

    /// One card has a prop for each phase, and the others keep theirs.
    void TakeProp(std::string_view phase) const;
    void DropProp() const;
    bool HasPropForEachPhase() const;
    void FinishCard() const;
};

class BabyCardAnimBeginState : public NumberedBabyState<eBabyState::CardBegin, BabyCardState> {
public:
    void Enter() override;
    void Update() override;
    void Exit() override;

private:
    std::optional<double> m_replayAt; // Some acts are repeated until they are stopped.
};

class BabyCardAnimIdleState : public NumberedBabyState<eBabyState::CardIdle, BabyCardState> {
public:
    void Enter() override;
    void Exit() override;
};

/// The baby is carried along by the avatar who walks.
class BabyCardAnimMoveState : public NumberedBabyState<eBabyState::CardMove, BabyCardState> {
public:
    Ref<SceneObject> TargetTrans;

    void LateUpdate() override;
};

class BabyCardAnimEndState : public NumberedBabyState<eBabyState::CardEnd, BabyCardState> {
public:
    void Enter() override;
    void Update() override;
    void Exit() override;
};

// ---- Dancing

class BabyDanceAnimState : public NumberedBabyState<eBabyState::DanceAnim>, public Dance::Behavior::DanceClip {
public:
    void Enter() override;
    void Update() override;
    void Exit() override;
};

class BabyDanceIdleState : public NumberedBabyState<eBabyState::DanceIdle> {
public:
    void Enter() override;
};

class BabyDanceIntervalAnimState
    : public NumberedBabyState<eBabyState::DanceIntervalAnim, Dance::Behavior::IntervalClipState<BabyState>> {
protected:
    std::string StandingClip() const override;
};
