#pragma once
#include "client/ui/requests/Ask.h"

// What the request and push files of ClientRoom share.

namespace ClientData {

/// The ways to use a chair or another thing in the scene, as the wire numbers them.
inline constexpr u8 kStandUp = 0, kSitDown = 1, kUseOnce = 3;

inline constexpr u8 kVehicleSlot = 25;

} // namespace ClientData
