/*
 * Names the events by which baby data tells the windows and scenes of changes, and fixes the
 * arguments that sender and listener must agree on. The constants are inline, so the files that
 * include them share one object per event.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace ClientData {
// Forward declarations are enough, as the events name these types by reference or pointer.
class ClientItemData;
class RankBabyItemData;
} // namespace ClientData

namespace GMClient {
struct BabyInfo;
}

namespace Modules::UI {
class BabyRankRow;
}

namespace MessengerEventDef {

inline constexpr Event<> GetBabyRankDataRes{"GetBabyRankDataRes"};
inline constexpr Event<const Shared<RankBabyItemData>&, Modules::UI::BabyRankRow*> RefreshBabyRankItemSelectState{
    "RefreshBabyRankItemSelectState"};
// Carries the server's code and is sent for failures too.
inline constexpr Event<u32> Baby_OnClothesChangedRes{"Baby_OnClothesChangedRes"};
inline constexpr Event<> Baby_OnBagChangedRes{"Baby_OnBagChangedRes"};
inline constexpr Event<> Baby_OnBabyInfoChangedRes{"Baby_OnBabyInfoChangedRes"};
// The baby's ID comes first, then the action's; both are u32, so a swap would compile.
inline constexpr Event<u32, u32> Baby_OnExecuteActionRes{"Baby_OnExecuteActionRes"};
inline constexpr Event<> Baby_OnCarryRes{"Baby_OnCarryRes"};
inline constexpr Event<> Baby_OnTravelRes{"Baby_OnTravelRes"};
inline constexpr Event<> Baby_OnStudyRes{"Baby_OnStudyRes"};
inline constexpr Event<> Baby_OnStudySpeedRes{"Baby_OnStudySpeedRes"};
inline constexpr Event<> Baby_OnClickedBabyBed{"Baby_OnClickedBabyBed"};
inline constexpr Event<u32> Baby_OnClickedBabyModel{"Baby_OnClickedBabyModel"};
inline constexpr Event<> Baby_OnClickedFriendBabyModel{"Baby_OnClickedFriendBabyModel"};
inline constexpr Event<u32> Baby_OnGrowToChild{"Baby_OnGrowToChild"};
inline constexpr Event<const Shared<ClientItemData>&> Baby_AddTravelTool{"Baby_AddTravelTool"};
inline constexpr Event<> Baby_ShowFriend{"Baby_ShowFriend"};
inline constexpr Event<> Baby_HideFriend{"Baby_HideFriend"};
// Carries the record as it is after the change.
inline constexpr Event<const BabyInfo&> Baby_CoupleStartStudy{"Baby_CoupleStartStudy"};
inline constexpr Event<const BabyInfo&> Baby_CoupleSpeedStudy{"Baby_CoupleSpeedStudy"};
inline constexpr Event<> Baby_OnTravelSucRes{"Baby_OnTravelSucRes"};

} // namespace MessengerEventDef
