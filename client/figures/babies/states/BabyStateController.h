/*
 * Describes, for each baby state, which fields a caller has to supply, and gives the state machine
 * its source of states. A getter is a constant object whose template arguments are the state's
 * type and pointers to those fields. The machine takes the factory as a template argument.
 */
#pragma once
#include "client/figures/babies/states/BabyStates.h"

/// Hands out the babies' states with their parameters filled in. All babies share one pool.
class BabyStateFactory {
    // The field pointers are deduced one by one, so a getter can mix fields of different classes
    // and types.
    template <class T, auto... Fields>
    using StateGetter = Dance::Behavior::StateGetter<T, Fields...>;

public:
    // Takes the base type, so a state of any kind can be given back here.
    static void DisposeState(const Shared<BabyState>& state) { Dance::Behavior::GiveState(state); }

    static constexpr StateGetter<BabyIdleState> GetIdleState{};
    static constexpr StateGetter<BabyOnceAnimState, &BabyOnceAnimState::OnceAnimName> GetOnceAnimState{};
    static constexpr StateGetter<BabyFollowState, &BabyFollowState::Owner> GetBabyFollowState{};
    static constexpr StateGetter<BabyViewState, &BabyViewState::Owner> GetBabyViewState{};
    // Card is declared in the base BabyCardState, so the phases name the same field.
    static constexpr StateGetter<BabyCardAnimBeginState, &BabyCardState::Card> GetBabyCardBeginState{};
    static constexpr StateGetter<BabyCardAnimEndState, &BabyCardState::Card> GetBabyCardEndState{};
    static constexpr StateGetter<BabyCardAnimIdleState, &BabyCardState::Card> GetBabyCardIdleState{};
    static constexpr StateGetter<BabyCardAnimMoveState, &BabyCardState::Card, &BabyCardAnimMoveState::TargetTrans>
        GetBabyCardMoveState{};
    // These four fields come from DanceClip, the state's second base.
    static constexpr StateGetter<BabyDanceAnimState, &Dance::Behavior::DanceClip::AnimationConfig,
        &Dance::Behavior::DanceClip::DanceTime, &Dance::Behavior::DanceClip::MusicBPM, &Dance::Behavior::DanceClip::AnimCtrl>
        GetBabyDanceAnimState{};
    static constexpr StateGetter<BabyDanceIdleState> GetBabyDanceIdleState{};
    static constexpr StateGetter<BabyDanceIntervalAnimState, &BabyDanceIntervalAnimState::OnceAnimName,
        &BabyDanceIntervalAnimState::IntervalTime>
        GetDanceIntervalAnimState{};
};

/// A baby's state machine.
class BabyStateController : public Dance::Behavior::StateController<BabyState, BabyStateFactory> {
public:
    using StateController::StateController;
};
