#pragma once
#include "engine/base/Types.h"

namespace engine {

/// Of degrees around x, y and z; z turns first, then x, then y.
Quat RotationOf(const Vec3& degrees);

/// Turns z to the forward direction, and y as near to the up direction as it can. No direction, no turn.
Quat LookRotation(const Vec3& forward, const Vec3& up = {0, 1, 0});

} // namespace engine
