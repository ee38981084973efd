#pragma once
#include "client/core/events/Messenger.h"

namespace MessengerEventDef {

inline constexpr Event<bool> SelectRole_RefershCancelBtnState{"SelectRole_RefershCancelBtnState"};
inline constexpr Event<Ray> RaySelectRoleUI{"RaySelectRoleUI"}; // Only scripts raise it.
inline constexpr Event<> SelectRole_CameraGoback{"SelectzRole_CameraGoback"}; // Only scripts raise it.

} // namespace MessengerEventDef
