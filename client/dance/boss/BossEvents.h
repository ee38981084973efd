/*
 * Declares the messages by which a star boss's skills and running score reach listeners such as
 * the score panel.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace MessengerEventDef {

inline constexpr Event<u32, float> BossReleasedSkill{"BossReleasedSkill"};
inline constexpr Event<i32> RefreshBossScore{"RefreshBossScore"};
inline constexpr Event<> BossCloseSkill{"BossCloseSkill"}; // Only scripts raise it.

} // namespace MessengerEventDef
