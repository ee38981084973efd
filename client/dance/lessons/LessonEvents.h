/*
 * Names the messages that mark the stages of a guided dance, so that lesson windows and other
 * listeners need not know each other.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace MessengerEventDef {

inline constexpr Event<> NoviceGuide_BeginCountDown{"NoviceGuide_BeginCountDown"};
inline constexpr Event<> NoviceGuide_BeginDance{"NoviceGuide_BeginDance"};
inline constexpr Event<> NoviceGuide_EndDance{"NoviceGuide_EndDance"};
inline constexpr Event<> NoviceGuide_BeginAuditionDance{"NoviceGuide_BeginAuditionDance"}; // Only scripts raise it.

} // namespace MessengerEventDef
