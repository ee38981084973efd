#pragma once
#include "client/core/events/Messenger.h"
#include "client/protocol/progress/ActivityRecords.h"

namespace GMClient {
struct GameMsg_C2S_ActivityStarAvenueReward;
struct GameMsg_S2C_ActivitySynStarAvenue;
} // namespace GMClient

namespace MessengerEventDef {

inline constexpr Event<bool> Activity_IdolFestivalIsShow{"Activity_IdolFestivalIsShow"}; // It tells whether it is open.

// The star avenue
inline constexpr Event<bool> Activity_StarLightIsShow{"Activity_StarLightIsShow"}; // It tells whether the avenue is open.
inline constexpr Event<ActivityStarAvenue> Activity_GetStarAvenueInfo{"Activity_GetStarAvenueInfo"};
inline constexpr Event<GameMsg_S2C_ActivitySynStarAvenue> Activity_OnSynStarAvenueInfo{"Activity_OnSynStarAvenueInfo"};
inline constexpr Event<GameMsg_C2S_ActivityStarAvenueReward> Activity_StarAvenueRewardRes{
    "Activity_StarAvenueRewardRes"}; // The claim that succeeded.
inline constexpr Event<> Activity_OnGetStarAvenueRankRes{"Activity_OnGetStarAvenueRankRes"};
inline constexpr Event<> Activity_StarAvenueBuyLevelRes{"Activity_StarAvenueBuyLevelRes"};

/// A gift of the discount was bought. The number is its recharge id.
inline constexpr Event<u32> Activity_OnBuySpecialGiftFinished{"Activity_OnBuySpecialGiftFinished"};

// An exchange has succeeded. The first of the two comes first; the other tells activity, exchange and count.
inline constexpr Event<> Str_GetActivityExchangeRewardSuccessWithoutParam{"Str_GetActivityExchangeRewardSuccessWithoutParam"};
inline constexpr Event<u16, u16, u8> Str_GetActivityExchangeRewardSuccess{"Str_GetActivityExchangeRewardSuccess"};

inline constexpr Event<std::vector<RewardItemElem>> Str_RecycleIdolItemsSuccess{"Str_RecycleIdolItemsSuccess"};

} // namespace MessengerEventDef
