#pragma once
#include "client/figures/states/CharacterState.h"

struct Item_t_scene_interaction;

namespace engine {
class Animation;
class Template;
} // namespace engine

namespace Dance::Behavior {

/// Base of the states at a piece of furniture that a row of the scene interaction table describes.
class FurnitureState : public CharacterState {
public:
    using CharacterState::CharacterState;
    Ref<SceneObject> chairTrans;
    Row<Item_t_scene_interaction> config;

protected:
    SceneObject* Point(std::string_view name) const; // a named point of the furniture, or null
    void GoTo(std::string_view point) const; // only the position, and only when the point exists
    bool IsSwing() const;
};

/// Turns and slides to a chair's break point.
class RotateState : public NumberedState<eCharState::Rotate, FurnitureState> {
public:
    void Enter() override;
    void Update() override;

private:
    Vec3 m_beginPos{0}, m_targetPos{0};
    Quat m_targetRotation{1, 0, 0, 0};
};

class BeginSitDownState : public NumberedState<eCharState::BeginSitDown, FurnitureState> {
public:
    void Enter() override;
};

class SitDownState : public NumberedState<eCharState::SitDownIng, FurnitureState> {
public:
    void Enter() override;

protected:
    void OnClipStarted() override;
};

/// Gets up and slides to the chair's move point. Whatever interrupts that begins there.
class EndSitDownState : public NumberedState<eCharState::EndSitDown, FurnitureState> {
public:
    void Enter() override;
    void Update() override;
    void Exit() override;

private:
    Vec3 m_beginPos{0};
    float m_part = 0; // of the way
};

/// One clip on a prop, such as a slide, from its "beginPos" to its "endPos".
class RoomOnceInteraction : public NumberedState<eCharState::OnceInteraction, FurnitureState> {
public:
    bool isSelf = false;
    Ref<SceneObject> endEffect;

    void Enter() override;
    void Update() override;
    void Exit() override;

protected:
    void OnClipStarted() override;

private:
    bool m_isPlayEndEffect = false;
};

/// One clip at a prop's break point, with something in the hand.
class RoomOnceInteraction2 : public NumberedState<eCharState::OnceInteraction2, FurnitureState> {
public:
    Shared<const Template> m_prop; // may be null

    void Enter() override;
    void Update() override;
    void Exit() override;

protected:
    void OnClipStarted() override;
};

/// Base of the seats on rides, which the room moves.
class RideSeatState : public CharacterState {
public:
    using CharacterState::CharacterState;
    Ref<SceneObject> sitPos;

    void Enter() override;
    void Exit() override;
};

class SitDownWheelState : public NumberedState<eCharState::SitDownWheel, RideSeatState> {
public:
    Vec3 standUpPos{0}; // in the space of the avatar's parent
    bool isLeft = false;

    void Enter() override;
    void LateUpdate() override;
    void Exit() override;
};

/// A seat whose prop says which clips are played.
class PropSeatState : public RideSeatState {
public:
    using RideSeatState::RideSeatState;
    Ref<SceneObject> standUpPos;

    void Enter() override;
    void Exit() override;
};

class SitDownSeesawState : public NumberedState<eCharState::SitDownSeesaw, PropSeatState> {
public:
    Callback<> loadAnimCallback; // the clip that was asked for last is there
    bool isLoadAnim = false;

    void LoadAnim(std::string_view name);
    void PlayerAnim();

    void Exit() override;

private:
    std::string m_animName;
};

class SitDownMuwuState : public NumberedState<eCharState::SitDownMuwu, PropSeatState> {
public:
    void PlayAnim(std::string_view name);
};

/// A round trip in the helicopter. It ends by itself, where it began.
class SitDownCopterState : public NumberedState<eCharState::SitDownCopter, RideSeatState> {
public:
    Ref<Animation> copterAnim;
    bool isSelf = false;
    float flyTime = 0; // seconds that are flown already

    void Enter() override;
    void Update() override;
    void LateUpdate() override;
    void Exit() override;

private:
    Vec3 m_beginPos{0};
    Quat m_beginQua{1, 0, 0, 0};
    float m_endTime = 0, m_nowTime = 0;
};

} // namespace Dance::Behavior
