#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"

/// Runs work that others wait for. If an error ends it, the error is logged and the callback takes over, so that nobody waits
/// for ever:
///
///   m_life.Run(OrElse("the city", Load(), [] { LeaveFailedStage("the city"); }));
Task<> OrElse(std::string what, Task<> work, Callback<> onError);
