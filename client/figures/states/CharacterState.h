#pragma once
#include "client/figures/states/eCharState.h"
#include "client/figures/states/machine/ClipPlayingState.h"
#include "engine/scene/SceneObject.h"

namespace NewPlayer {
class Player;
}

namespace Dance::Behavior {

/// Base of an avatar's behaviour states.
class CharacterState : public ClipPlayingState<NewPlayer::Player, eCharState> {
public:
    using ClipPlayingState::ClipPlayingState;

protected:
    SceneObject& Body() const;
    void Change(Shared<CharacterState> next) const;
    void PlaceAt(const SceneObject& point) const; // its position and rotation
};

/// Gives a state class its number, by which the pool knows it.
template <auto Id, class Base = CharacterState>
class NumberedState : public Base {
public:
    static constexpr auto kState = Id;
    NumberedState() : Base(Id) {}
};

} // namespace Dance::Behavior
