/*
 * Decides by a state's number whether a finished state goes back to the shared pool or is let go.
 */
#include "client/figures/states/CharacterStateFactory.h"

namespace Dance::Behavior {

void CharacterStateFactory::DisposeState(const Shared<CharacterState>& state)
{
    // A new state class is pooled unless its number is added here.
    constexpr eCharState kUnpooledStates[] = {eCharState::LoopAnim, eCharState::CostumesAnim, eCharState::OptionalAnim,
        eCharState::HotSpringMove, eCharState::OnceInteraction, eCharState::OnceInteraction2, eCharState::SitDownCopter,
        eCharState::FishingSwing, eCharState::FishingIdle, eCharState::FishingComplete, eCharState::Jump};
    if (std::ranges::count(kUnpooledStates, state->State) == 0)
        GiveState(state);
}

} // namespace Dance::Behavior
