/*
 * Declares two Messenger events that carry no arguments, one of which Friends::FinishLoading
 * broadcasts.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace MessengerEventDef {
inline constexpr Event<> RefreshSocietyLoverList{"RefreshSocietyLoverList"};
inline constexpr Event<> ShowFriendAppltTipWnd{"ShowFriendAppltTipWnd"};

} // namespace MessengerEventDef
