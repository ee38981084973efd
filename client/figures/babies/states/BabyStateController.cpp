/*
 * Prepares pooled baby states for use. A getter takes a state of the wanted type from the pool,
 * writes the caller's parameters into its public fields and returns it; DisposeState gives one
 * back. The parameters must be in place before Enter, because the states read them there.
 */
#include "client/figures/babies/states/BabyStateController.h"

#include "client/figures/avatar/Player.h"
#include "client/figures/babies/Baby.h"
#include "client/figures/states/machine/DanceAnimData.h"

using Dance::Behavior::TakeState;

namespace {

// T must derive from BabyCardState, which holds the Card. The state points at the caller's card
// and makes no copy.
template <class T>
Shared<T> TakeBabyCardState(BabyAnimationCard& card)
{
    Shared<T> state = TakeState<T>();
    state->Card = &card;
    return state;
}

} // namespace

void BabyStateFactory::DisposeState(const Shared<BabyState>& state) { Dance::Behavior::GiveState(state); }

Shared<BabyIdleState> BabyStateFactory::GetIdleState() { return TakeState<BabyIdleState>(); }

Shared<BabyOnceAnimState> BabyStateFactory::GetOnceAnimState(std::string_view animName)
{
    auto state = TakeState<BabyOnceAnimState>();
    // The name is copied into a string, so the caller's view need not outlive the call.
    state->OnceAnimName = animName;
    return state;
}

Shared<BabyFollowState> BabyStateFactory::GetBabyFollowState(NewPlayer::Player& owner)
{
    auto state = TakeState<BabyFollowState>();
    // The state looks at the owner again on every update, and does no walking while he or his
    // object is gone.
    state->Owner = &owner;
    return state;
}

Shared<BabyViewState> BabyStateFactory::GetBabyViewState(NewPlayer::Player& owner)
{
    auto state = TakeState<BabyViewState>();
    state->Owner = &owner;
    return state;
}

Shared<BabyCardAnimBeginState> BabyStateFactory::GetBabyCardBeginState(BabyAnimationCard& card)
{
    return TakeBabyCardState<BabyCardAnimBeginState>(card);
}
Shared<BabyCardAnimEndState> BabyStateFactory::GetBabyCardEndState(BabyAnimationCard& card)
{
    return TakeBabyCardState<BabyCardAnimEndState>(card);
}
Shared<BabyCardAnimIdleState> BabyStateFactory::GetBabyCardIdleState(BabyAnimationCard& card)
{
    return TakeBabyCardState<BabyCardAnimIdleState>(card);
}

Shared<BabyCardAnimMoveState> BabyStateFactory::GetBabyCardMoveState(BabyAnimationCard& card, SceneObject& target)
{
    auto state = TakeBabyCardState<BabyCardAnimMoveState>(card);
    // The state copies this object's position and rotation in each late update.
    state->TargetTrans = &target;
    return state;
}

Shared<BabyDanceAnimState> BabyStateFactory::GetBabyDanceAnimState(Shared<const Dance::DanceAnim::DanceAnimData> animConfig,
    float animTime, float bpm, Dance::Behavior::IDanceAnimController* animCtrl)
{
    auto state = TakeState<BabyDanceAnimState>();
    // The state shares the timing data and so keeps it alive. It must not be null, since Enter
    // reads the clip's name from it without a test.
    state->AnimationConfig = std::move(animConfig);
    state->DanceTime = animTime;
    state->MusicBPM = bpm;
    state->AnimCtrl = animCtrl;
    return state;
}

Shared<BabyDanceIdleState> BabyStateFactory::GetBabyDanceIdleState() { return TakeState<BabyDanceIdleState>(); }

Shared<BabyDanceIntervalAnimState> BabyStateFactory::GetDanceIntervalAnimState(std::string_view animName, float intervalTime)
{
    auto state = TakeState<BabyDanceIntervalAnimState>();
    state->OnceAnimName = animName;
    state->IntervalTime = intervalTime;
    return state;
}
