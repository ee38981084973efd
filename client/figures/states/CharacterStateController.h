#pragma once
#include "client/figures/states/CharacterStateFactory.h"

namespace Dance::Behavior {

/// An avatar's state machine: stateController->ChangeState(CharacterStateFactory::GetIdleState()).
class CharacterStateController : public StateController<CharacterState, CharacterStateFactory> {
public:
    using StateController::StateController;
};

} // namespace Dance::Behavior
