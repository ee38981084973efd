/*
 * Fixes the name and argument types of the messages that pass between the witch contest and
 * shooting games and their windows, so that a sender and a listener share one constant instead of
 * a string.
 */
#pragma once
#include "client/core/events/Messenger.h"

// The fixed underlying type lets events carry this enum by value without its definition. The group
// is merely declared, which is enough for a reference.
enum class eChallengeWitchAttType : int;
struct AuditionWitchGroup;

namespace MessengerEventDef {

// The window writes the player's keys into the group that it is lent.
inline constexpr Event<AuditionWitchGroup&, float> AuditionDisplayArrowsByWitch{"AuditionDisplayArrowsByWitch"};
inline constexpr Event<i32, i32> ChallengeWitchRefreshSelfHp{"ChallengeWitchRefreshSelfHp"};
inline constexpr Event<i32, i32> ChallengeWitchRefreshWitchHp{"ChallengeWitchRefreshWitchHp"};
inline constexpr Event<bool> OnChallengeWitchResult{"OnChallengeWitchResult"};
inline constexpr Event<eChallengeWitchAttType, eChallengeWitchAttType> OnShowChallengeWitchAttackType{
    "OnShowChallengeWitchAttackType"};
inline constexpr Event<i32, bool> OnShowSelfChangeHp{"OnShowSelfChangeHp"};
inline constexpr Event<i32, bool> OnShowWitchChangeHp{"OnShowWitchChangeHp"};
inline constexpr Event<eChallengeWitchAttType> OnShowWitchNextSkillType{"OnShowWitchNextSkillType"};

} // namespace MessengerEventDef

namespace QVGameEvent {

inline constexpr Event<> Event_OnShootSpirit{"Event_OnShootSpirit"};
inline constexpr Event<> Event_OnShootingBallFallGround{"Event_OnShootingBallFallGround"};

} // namespace QVGameEvent
