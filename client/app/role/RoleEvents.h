#pragma once
#include "client/core/events/Messenger.h"

namespace MessengerEventDef {

inline constexpr Event<bool> SelectRole_RefershCancelBtnState{"SelectRole_RefershCancelBtnState"};
inline constexpr Event<Ray> RaySelectRoleUI{"RaySelectRoleUI"};
inline constexpr Event<> SelectRole_CameraGoback{"SelectzRole_CameraGoback"};

} // namespace MessengerEventDef
