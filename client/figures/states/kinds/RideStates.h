#pragma once
#include "client/figures/states/kinds/MoveStates.h"

namespace NewPlayer {
class PlayerVehicle;
}

namespace Dance::Behavior {

class IKActionPatch;

/// Base of the states that put two bodies together. It finds the patch on entering and drives it every frame.
class IKActionCharacterState : public CharacterState {
public:
    using CharacterState::CharacterState;

    void Enter() override;
    void Update() override;
    void Exit() override;

protected:
    virtual bool NeedIk() const { return true; }
    virtual std::string IKPathcName() const = 0;
    virtual float NomalizedTime() const = 0;
    virtual void EnterIK(IKActionPatch& patch) = 0;
    virtual void EndIK();

    Ref<IKActionPatch> m_ikPatch; // forgotten on leaving; a patch that runs on is found again by its name
};

/// Base of the rider's two states.
class RideState : public IKActionCharacterState {
public:
    using IKActionCharacterState::IKActionCharacterState;
    Ref<NewPlayer::PlayerVehicle> Vehicle;

    void Enter() override;

protected:
    bool NeedIk() const override;
    std::string IKPathcName() const override;
    float NomalizedTime() const override;
    void EnterIK(IKActionPatch& patch) override;
    void EndIK() override;

    Ref<AnimationState> m_mountClip; // null until the mount plays along with the rider
};

class RideIdleState : public NumberedState<eCharState::RideIdle, RideState> {
public:
    static std::string GetPlayerIdleAnim(const NewPlayer::PlayerVehicle& vehicle, u8 sex);

    void Enter() override;
    void Update() override;
};

class RideMoveState : public NumberedState<eCharState::RideMove, RideState> {
public:
    static std::string GetPlayerMoveAnim(const NewPlayer::PlayerVehicle& vehicle, u8 sex);

    Vec3 DestPosition{0};
    void ResetTargetPos(const Vec3& pos);
    bool AgentEnable() const;
    void SetAgentEnable(bool enable);

    void Enter() override;
    void Update() override;
    void LateUpdate() override;
    void Exit() override;

private:
    Mover m_mover;
};

class PassengerIdleState : public NumberedState<eCharState::PassengerIdle> {
public:
    Ref<NewPlayer::PlayerVehicle> Vehicle;

    void Enter() override;
    void Update() override;
    void LateUpdate() override;

private:
    bool m_isPlayIdle = false;
};

class PassengerMoveState : public NumberedState<eCharState::PassengerMove> {
public:
    Ref<NewPlayer::PlayerVehicle> Vehicle;
    Ref<SceneObject> OwnerTrans; // the rider's body
    Vec3 DestPosition{0};

    void Enter() override;
    void LateUpdate() override;
    void Exit() override;

protected:
    void OnClipStarted() override;
};

class VehicleLandingState : public NumberedState<eCharState::VehicleLanding, LandingState> {
public:
    Ref<NewPlayer::PlayerVehicle> Vehicle;
    void LateUpdate() override;

protected:
    void TouchDown() override;
};

} // namespace Dance::Behavior
