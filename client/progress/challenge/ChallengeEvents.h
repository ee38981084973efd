/*
 * Names the typed events that link the challenge data and the match search to the widgets that
 * listen.
 */
#pragma once
#include "client/core/events/Messenger.h"

// The fixed underlying type lets the event pass this enum by value without its definition.
enum class eChangeType : int;

namespace GMClient {
struct GameMsg_S2C_ExchangeDancePartyExchangeID;
struct GameMsg_S2C_OpenDancePartyTreasure;
struct GameMsg_S2C_RefreshDancePartyExchangeList;
struct GameMsg_S2C_UnlockDancePartyExchangeID;
} // namespace GMClient

namespace MessengerEventDef {

inline constexpr Event<eChangeType> ShowChallengeDetailInfo{"ShowChallengeDetailInfo"};
inline constexpr Event<> RefreshDanPartyMainInfo{"RefreshDanPartyMainInfo"};
inline constexpr Event<const GameMsg_S2C_OpenDancePartyTreasure&> GetDailyTreasureSuc{"GetDailyTreasureSuc"};
inline constexpr Event<const GameMsg_S2C_RefreshDancePartyExchangeList&> RefreshExchangeGoodList{"RefreshExchangeGoodList"};
inline constexpr Event<const GameMsg_S2C_UnlockDancePartyExchangeID&> UnlockGoodRes{"UnlockGoodRes"};
inline constexpr Event<const GameMsg_S2C_ExchangeDancePartyExchangeID&> ExchangeGoodRes{"ExchangeGoodRes"};
// ChallengeMatch sends 1 before the first label rolls and i + 2 after each stop, so listeners also
// get 4, one past the last label.
inline constexpr Event<i32> StartPlayRandomAni{"StartPlayRandomAni"};
inline constexpr Event<i32> BulimGatherRandomResult{"BulimGatherRandomResult"};
inline constexpr Event<> HideRandomQMark{"HideRandomQMark"};

} // namespace MessengerEventDef
