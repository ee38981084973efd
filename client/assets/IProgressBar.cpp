/*
 * Lets a coroutine wait for work that only reports its state.
 */
#include "client/assets/IProgressBar.h"

#include "engine/base/Task.h"

namespace Quovella {

engine::Task<> IProgressBar::Ended()
{
    engine::Owner* owner = dynamic_cast<engine::Owner*>(this);
    const engine::Life being = owner ? owner->Being() : engine::Life();
    // Life is tested first, so an Owner that is gone isn't asked IsDone().
    co_await engine::Until([&] { return being.Now() != engine::Life::State::Alive || IsDone(); });
}

} // namespace Quovella
