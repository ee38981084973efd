/*
 * Declares the typed events that the parts of a dance round pass to one another through the
 * Messenger. Each constant joins a text to the argument types of its event, so a sender and a
 * listener that use the same constant agree on what is passed. They concern show times, combos,
 * critical hits, the love of couples and countdowns.
 */
#pragma once
#include "client/core/events/Messenger.h"

// What the parts of a round tell each other, in every way of playing.

enum class ERoomTeamColor : int;

namespace engine {
class SceneObject;
}

namespace MessengerEventDef {
// The text differs from the constant's name here, and likewise for OnChangeCoupleComboLvl and
// RefreshPlayerLoveValue, so look for both when tracing one of these events.
inline constexpr Event<> ShowUltimateChallengeEffect{"ShowDanceChallengeEffect"};
inline constexpr Event<> BubbleModeComboStop{"BubbleModeComboStop"};
inline constexpr Event<i32> BubbleModelChangeComboLvl{"BubbleModelChangeComboLvl"};
inline constexpr Event<i32> RefreshDanceProgressRatio{"RefreshDanceProgressRatio"};
inline constexpr Event<SceneObject*> DanceCameraShowtime{"DanceCameraShowtime"};
inline constexpr Event<> DanceCameraQuitShowtime{"DanceCameraQuitShowtime"};
inline constexpr Event<> DanceBeginShowTime{"DanceBeginShowTime"};
inline constexpr Event<> DanceEndShowTime{"DanceEndShowTime"};
inline constexpr Event<> DanceShowNPCToggle{"DanceShowNPCToggle"};
// The list comes by reference, so a listener that needs it later must copy it.
inline constexpr Event<const std::vector<i32>&> ShowDressSelectButton{"ShowDressSelectButton"};
inline constexpr Event<u32, u8, SceneObject*> ShowCharacterFootEff{"ShowCharacterFootEff"};
inline constexpr Event<u32> HideCharacterFootEff{"HideCharacterFootEff"};
inline constexpr Event<> AppearOneCritBall{"AppearOneCritBall"};
inline constexpr Event<i32> ShowCritAddScores{"ShowCritAddScores"};
inline constexpr Event<> OnChangeCoupleComboLvl{"ChangeCoupleComboLvl"};
inline constexpr Event<u32, u32> RefreshSelfLoveValue{"RefreshSelfLoveValue"};
inline constexpr Event<u32, u32, u32> RefreshPlayerLoveValue{"RefreshPlayersLoveValue"};
inline constexpr Event<ERoomTeamColor, i32> ChangeCoupleLoveLevel{"ChangeCoupleLoveLevel"};
inline constexpr Event<const std::vector<Vec3>&> OnShowLoveFlyAnim{"OnShowLoveFlyAnim"};
inline constexpr Event<> ShowDanceTimeCountDownSingle{"ShowDanceTimeCountDownSingle"};
inline constexpr Event<> ShowDanceTimeCountDownVote{"ShowDanceTimeCountDownVote"};
inline constexpr Event<> DanceVoteTimeCountDownClose{"DanceVoteTimeCountDownClose"};

} // namespace MessengerEventDef
