#pragma once
#include "client/core/Core.h"
#include "engine/base/Json.h"

namespace World {

/// Brings a state of an earlier version to the present one, and throws if it comes from a later version. Whoever changes what a
/// saved field means adds a step to StateVersion.cpp, which converts what was saved before. A new field needs none.
void Convert(Json& state);

u32 StateVersion(); // The present one.

} // namespace World
