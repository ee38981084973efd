#pragma once

namespace engine {

/// Ends all tasks and scene objects while the tables and managers that they use still exist, and then every singleton.
void Shutdown();

} // namespace engine
