#pragma once
#include "client/figures/states/CharacterState.h"

namespace engine {
class Animation;
}

namespace Dance::Behavior {

/// Base of the states that wait for the end of a clip which the avatar has started, and then let it stand.
class OneShotState : public CharacterState {
public:
    using CharacterState::CharacterState;
    std::string OnceAnimName;

    void Enter() override;
    void Update() override;

protected:
    virtual void Finish();
};

class OnceAnimState : public NumberedState<eCharState::OnceAnim, OneShotState> {};
class OptionalAnimState : public NumberedState<eCharState::OptionalAnim, OneShotState> {};
class CostumesAnimState : public NumberedState<eCharState::CostumesAnim, OneShotState> {};

class MagicWandState : public NumberedState<eCharState::UseMagicWand, OneShotState> {
public:
    u32 groupId = 0; // the outfit that is asked for after the clip

protected:
    void Finish() override;
};

class LoopAnimState : public NumberedState<eCharState::LoopAnim> {
public:
    std::optional<float> HoldTime; // without one it loops until the state is changed
    void Update() override;

private:
    float m_timer = 0;
};

class IdolThroneAnimState : public NumberedState<eCharState::IdolThroneCharacterState> {
public:
    i32 CurrOrder = 0; // the seat on the throne
    void ResetTime();

    void Enter() override;
    void Update() override;

private:
    float m_timeInterval = 0, m_timePass = 0;
};

/// Base of the states that play a clip of the avatar together with one of its fishing rod.
class FishingState : public CharacterState {
public:
    using CharacterState::CharacterState;
    std::string animName;
    Ref<Animation> m_FishingRodAnim;
    bool isSuc = false; // at the end of a catch: the fish is caught

    void Enter() override;
    void Update() override;

protected:
    void OnClipStarted() override;
};

class FishingSwingAnimState : public NumberedState<eCharState::FishingSwing, FishingState> {};
class FishingIdleAnimState : public NumberedState<eCharState::FishingIdle, FishingState> {};
class FishingCompleteAnimState : public NumberedState<eCharState::FishingComplete, FishingState> {};

} // namespace Dance::Behavior
