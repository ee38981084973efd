#pragma once
#include "client/core/Core.h"

namespace World {

/// The code that a player must know to take items apart. It has no FIELDS, so it is never written to a file and ends with the
/// world.
struct Guard {
    Secret<std::string> m_code;
};

} // namespace World
