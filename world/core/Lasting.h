#pragma once
#include "client/core/Core.h"

namespace World {

/// How many seconds something lasts that is given for so many. The client rounds the days that are left down, so what lasts
/// for days gets an hour more to begin with all of them.
constexpr i64 Lasting(i64 seconds) { return seconds >= 86'400 && seconds % 86'400 == 0 ? seconds + 3600 : seconds; }

} // namespace World
