/*
 * Declares the typed messages of the lane mode, whose template arguments are the values that a
 * broadcast hands to its listeners, in that order.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace MessengerEventDef {

inline constexpr Event<i32, i32> VOSOnRefreshScore{"VOSOnRefreshScore"};
inline constexpr Event<i32> VOSOnRefreshLevel{"VOSOnRefreshLevel"};
inline constexpr Event<> VOSOnComboStop{"VOSOnComboStop"};
inline constexpr Event<u32, float> VOSOnComboAdd{"VOSOnComboAdd"};
inline constexpr Event<i32> VOSOnRefreshPrefectCount{"VOSOnRefreshPrefectCount"};
inline constexpr Event<bool> VOSOnShowTimeState{"VOSOnShowTimeState"};

} // namespace MessengerEventDef
