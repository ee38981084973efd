#pragma once
#include "client/dance/round/DanceParameter.h"
#include "engine/base/Task.h"

namespace Modules::UI {

/// Ends the running round without leading on from it, and then starts the next one, all behind the loading screen.
Task<> DanceAgain(eDanceGameMode mode, Dance::DanceParameter next);

} // namespace Modules::UI
