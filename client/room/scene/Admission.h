#pragma once
#include "client/core/Core.h"

namespace Room {

/// Waits, behind the loading screen, until the server has admitted the player to a room that was asked for. A refusal is told and
/// closes the scene. What it begins ends with the lifetime, which ends when the player is admitted.
void AwaitAdmission(Lifetime& entering, Callback<> onAdmitted);

} // namespace Room
