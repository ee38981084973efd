/*
 * Declares the events by which arrow modes and their display reach each other without knowing each
 * other's classes. Each constant fixes the argument types of its event.
 */
#pragma once
#include "client/core/events/Messenger.h"

// The fixed underlying type makes the enum complete here, so events can carry it by value; the
// groups are only referred to.
enum class eNoteJudgeLevel : int;
struct AuditionGroup;
struct BurstAuGroup;
struct DynamicGroup;

namespace MessengerEventDef {

// The window writes the player's keys into the group that it is lent.
inline constexpr Event<AuditionGroup&, float> AuditionDisplayArrows{"AuditionDisplayArrows"};
inline constexpr Event<BurstAuGroup&, float> BurstAuDisplayArrows{"BurstAuDisplayArrows"};
inline constexpr Event<float> AuditionShowFinishMove{"AuditionShowFinishMove"};
inline constexpr Event<float> BurstReverseKeyWarning{"BurstReverseKeyWarning"};
inline constexpr Event<float> BurstDoubleKeyWarning{"BurstDoubleKeyWarning"};
inline constexpr Event<DynamicGroup&, float, bool> DynDisplayUI{"DynDisplayUI"};
inline constexpr Event<> DynOneGroupFinished{"DynOneGroupFinished"};
inline constexpr Event<eNoteJudgeLevel, u16, i32> DynShowJudgeLevel{"DynShowJudgeLevel"};
inline constexpr Event<> DynHideUI{"DynHideUI"};
inline constexpr Event<> DynShowUI{"DynShowUI"};
inline constexpr Event<i32> AuditionModelChangeComboLvl{"AuditionModelChangeComboLvl"}; // Only scripts raise it.
inline constexpr Event<> AuditionHideArrows{"AuditionHideArrows"};
// ArrowRowController sends the lead time first, then the music's begin time less that lead.
inline constexpr Event<float, float> AuditionDisplayUI{"AuditionDisplayUI"};
// Comes when a showtime begins, when the round ends and when the controller stops.
inline constexpr Event<> AuditionHideUI{"AuditionHideUI"};
// Left out for a showtime group; its miss raises only AuditionShowJudgeLevel.
inline constexpr Event<> AuditionHitMiss{"AuditionHitMiss"};
inline constexpr Event<eNoteJudgeLevel, u16> AuditionShowJudgeLevel{"AuditionShowJudgeLevel"};

} // namespace MessengerEventDef
