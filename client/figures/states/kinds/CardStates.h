#pragma once
#include "client/figures/states/kinds/RideStates.h"

namespace Dance {
class AnimationCard;
}

namespace Dance::Behavior {

/// Base of the phases of an action card. The asker's and the receiver's run side by side.
class CharacterCardAnimState : public IKActionCharacterState {
public:
    using IKActionCharacterState::IKActionCharacterState;

    Ref<AnimationCard> Card;
    AnimationState* AnimState() const;

    void Enter() override;

protected:
    bool IsAsker() const;
    bool IsPlayedOnce() const;
    std::string AnimName() const;
    void TakeProp() const;
    void Release() const; // the avatar has no card, partner, baby or prop afterwards
    void StepAside() const;

    std::string IKPathcName() const override;
    float NomalizedTime() const override;
    void EnterIK(IKActionPatch& patch) override;
    void EndIK() override;
};

class CardBeginState : public CharacterCardAnimState {
public:
    using CharacterCardAnimState::CharacterCardAnimState;
    void Enter() override;
    void Update() override;
    void Exit() override;
};

class CardEndState : public CharacterCardAnimState {
public:
    using CharacterCardAnimState::CharacterCardAnimState;
    void Enter() override;
    void Update() override;
    void Exit() override;
};

/// One pass of a couple's pose. It lasts until its caller changes the state.
class CoupleOnceState : public CharacterCardAnimState {
public:
    using CharacterCardAnimState::CharacterCardAnimState;
    Callback<> callback; // called in every frame from the clip's end on

    void Enter() override;
    void Update() override;
    void Exit() override;
};

/// The descent of a pair that flies together.
class CardLandingState : public CharacterCardAnimState {
public:
    using CharacterCardAnimState::CharacterCardAnimState;
    Vec3 landingPos{0};
    u32 roleID = 0; // reported once, also when the landing is interrupted

    void DoStop();

    void Enter() override;
    void Update() override;
    void Exit() override;

private:
    void Report();
    bool m_isStop = false;
};

class AskerCardAnimMoveState : public NumberedState<eCharState::AskerCardAnimMove, CharacterCardAnimState> {
public:
    Vec3 DestPosition{0};
    void ResetTargetPos(const Vec3& pos);

    void Enter() override;
    void Update() override;
    void Exit() override;

private:
    Mover m_mover;
};

class ReceiveCardAnimMoveState : public NumberedState<eCharState::ReceiveCardAnimMove, CharacterCardAnimState> {
public:
    Ref<SceneObject> TargetTrans; // the asker's body

    void Enter() override;
    void LateUpdate() override;
    void Exit() override;
};

class AskerCardAnimBeginState : public NumberedState<eCharState::AskerCardAnimBegin, CardBeginState> {};
class AskerCardAnimIdleState : public NumberedState<eCharState::AskerCardAnimIdle, CharacterCardAnimState> {};
class AskerCardAnimEndState : public NumberedState<eCharState::AskerCardAnimEnd, CardEndState> {};
class AskerCardAnimLandingState : public NumberedState<eCharState::AskerCardAnimLanding, CardLandingState> {};
class AskerCoupleAnimIdleState : public NumberedState<eCharState::AskerCoupleAnimIdle, CharacterCardAnimState> {};
class AskerCoupleAnimOnceState : public NumberedState<eCharState::AskerCoupleAnimOnce, CoupleOnceState> {};
class ReceiveCardAnimBeginState : public NumberedState<eCharState::ReceiveCardAnimBegin, CardBeginState> {};
class ReceiveCardAnimIdleState : public NumberedState<eCharState::ReceiveCardAnimIdle, CharacterCardAnimState> {};
class ReceiveCardAnimEndState : public NumberedState<eCharState::ReceiveCardAnimEnd, CardEndState> {};
class ReceiveCardAnimLandingState : public NumberedState<eCharState::ReceiveCardAnimLanding, CardLandingState> {};
class ReceiveCoupleAnimIdleState : public NumberedState<eCharState::ReceiveCoupleAnimIdle, CharacterCardAnimState> {};
class ReceiveCoupleAnimOnceState : public NumberedState<eCharState::ReceiveCoupleAnimOnce, CoupleOnceState> {};

} // namespace Dance::Behavior
