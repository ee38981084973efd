/*
 * Declares the typed events by which the couple's data and its windows tell each other of changes
 * in posture cards, the diary and meetings. ClientCouple's reply handlers raise the card refreshes
 * and the meeting results, while the diary windows both raise and hear the two diary events. The
 * types in the angle brackets are what a broadcast must pass and a listener receives.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace GMClient {
// Forward declarations are enough because the events pass these messages by reference. Code that
// reads their fields must include the protocol header itself.
struct GameMsg_S2C_Meet_LikeRes;
struct GameMsg_S2C_Meet_NotifyMeetRes;
} // namespace GMClient

namespace MessengerEventDef {

inline constexpr Event<> RefreshCoupleCards{"RefreshCoupleCards"};
inline constexpr Event<> RefreshSelectCoupleCardsWnd{"RefreshSelectCoupleCardsWnd"};
// True if the player pressed OK in the reminder, false if it was closed in another way.
inline constexpr Event<bool> OnCoupleDiaryTipsRes{"OnCoupleDiaryTipsRes"};
// Raised once the photo server has the text, upon which an open diary loads its first page again.
inline constexpr Event<> OnPostCoupleDiarySuc{"OnPostCoupleDiarySuc"};
inline constexpr Event<> RefresMeetUIStatus{"RefresMeetUIStatus"};
inline constexpr Event<> SyncMeetInfo{"SyncMeetInfo"};
inline constexpr Event<u32> MeetMatchRes{"MeetMatchRes"};
inline constexpr Event<u32> CacelMatchRes{"CacelMatchRes"};
inline constexpr Event<> RefreshMeetTaskInfo{"RefreshMeetTaskInfo"};
inline constexpr Event<> EndCurrMeet{"EndCurrMeet"};
inline constexpr Event<u32> MeetGiveUpRes{"MeetGiveUpRes"};
inline constexpr Event<u32> MeetChangeSexRes{"MeetChangeSexRes"};
inline constexpr Event<const GameMsg_S2C_Meet_LikeRes&> MeetLikeRes{"MeetLikeRes"};
inline constexpr Event<> MeetNotifyBeLiked{"MeetNotifyBeLiked"};
inline constexpr Event<const GameMsg_S2C_Meet_NotifyMeetRes&> NotifyMeetRes{"NotifyMeetRes"};
inline constexpr Event<> ShowMeetSetEntry{"ShowMeetSetEntry"};
inline constexpr Event<u32> ShowComeAcrossTaskInfo{"ShowComeAcrossTaskInfo"}; // Only scripts raise it.
inline constexpr Event<bool> RefreshComeAcrossOverTaskStatus{"RefreshComeAcrossOverTaskStatus"}; // Only scripts raise it.
inline constexpr Event<> BecomeOrBreakCouple{"BecomeOrBreakCouple"};
inline constexpr Event<> EnterRoomJumpOverLobby{"EnterRoomJumpOverLobby"};

} // namespace MessengerEventDef
