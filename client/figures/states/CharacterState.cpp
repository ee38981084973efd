/*
 * Shortcuts for an avatar's states; they reach through PlayerCtrl, so it and its gameObject must
 * exist when Body or PlaceAt is called.
 */
#include "client/figures/states/CharacterState.h"

#include "client/figures/avatar/Player.h"

namespace Dance::Behavior {

SceneObject& CharacterState::Body() const { return *PlayerCtrl->gameObject; }
void CharacterState::Change(Shared<CharacterState> next) const { PlayerCtrl->ChangeState(std::move(next)); }

void CharacterState::PlaceAt(const SceneObject& point) const
{
    Body().SetPosition(point.Position());
    Body().SetRotation(point.Rotation());
}

} // namespace Dance::Behavior
