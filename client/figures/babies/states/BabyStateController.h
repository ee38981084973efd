#pragma once
#include "client/figures/babies/states/BabyStates.h"

/// Hands out the babies' states with their parameters filled in. All babies share one pool.
class BabyStateFactory {
public:
    static void DisposeState(const Shared<BabyState>& state);

    static Shared<BabyIdleState> GetIdleState();
    static Shared<BabyOnceAnimState> GetOnceAnimState(std::string_view animName);
    static Shared<BabyFollowState> GetBabyFollowState(NewPlayer::Player& owner);
    static Shared<BabyViewState> GetBabyViewState(NewPlayer::Player& owner);
    static Shared<BabyCardAnimBeginState> GetBabyCardBeginState(BabyAnimationCard& card);
    static Shared<BabyCardAnimEndState> GetBabyCardEndState(BabyAnimationCard& card);
    static Shared<BabyCardAnimIdleState> GetBabyCardIdleState(BabyAnimationCard& card);
    static Shared<BabyCardAnimMoveState> GetBabyCardMoveState(BabyAnimationCard& card, SceneObject& target);
    static Shared<BabyDanceAnimState> GetBabyDanceAnimState(Shared<const Dance::DanceAnim::DanceAnimData> animConfig,
        float animTime, float bpm, Dance::Behavior::IDanceAnimController* animCtrl);
    static Shared<BabyDanceIdleState> GetBabyDanceIdleState();
    static Shared<BabyDanceIntervalAnimState> GetDanceIntervalAnimState(std::string_view animName, float intervalTime);
};

/// A baby's state machine.
class BabyStateController : public Dance::Behavior::StateController<BabyState, BabyStateFactory> {
public:
    using StateController::StateController;
};
