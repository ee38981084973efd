/*
 * Declares the login messages sent through Messenger; only the state change carries a value, the
 * panel state to show.
 */
#pragma once
#include "client/core/events/Messenger.h"

enum class LoginWndState : int;

namespace MessengerEventDef {

inline constexpr Event<LoginWndState> Str_OnLoginStateChange{"OnLoginStateChange"};
inline constexpr Event<> Str_OnLoginClick{"OnLoginClick"};
inline constexpr Event<> OnGetServerLineInfo{"OnGetServerLineInfo"};

} // namespace MessengerEventDef
