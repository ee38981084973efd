#pragma once
#include "client/core/Messenger.h"

namespace MessengerEventDef {

// It tells whether the star avenue is open.
inline constexpr Event<bool> Activity_StarLightIsShow{"Activity_StarLightIsShow"};

} // namespace MessengerEventDef
