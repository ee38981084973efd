/*
 * Names the messages that the aquarium's code exchanges through Messenger, each typed by the
 * arguments that its listeners receive. The types behind pointers and references are only declared
 * here, so a listener that reads their members has to include the full definitions.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace GMClient {
struct GameMsg_S2C_EatRes;
struct GameMsg_S2C_ExchangeRes;
} // namespace GMClient

namespace Modules::UI {
class UI_Aquarium_ExchangeItem;
}

namespace MessengerEventDef {

inline constexpr Event<Modules::UI::UI_Aquarium_ExchangeItem*> str_OnExchangeClickItem{"str_OnExchangeClickItem"};
inline constexpr Event<> str_OnAquariumUpdateFishHourse{"str_OnAquariumUpdateFishHourse"};
inline constexpr Event<> str_OnAquariumCapChange{"str_OnAquariumCapChange"};
inline constexpr Event<i64> str_OnAquariumDelFish{"str_OnAquariumDelFish"};
inline constexpr Event<> str_OnAquariumEnWater{"str_OnAquariumEnWater"};
inline constexpr Event<> str_OnAquariumSendFish{"str_OnAquariumSendFish"};
inline constexpr Event<> str_OnAquariumRecycle{"str_OnAquariumRecycle"};
inline constexpr Event<const GameMsg_S2C_ExchangeRes&> str_OnAquariumExchange{"str_OnAquariumExchange"};
// Carries the owner's id. AquariumCtrl compares it with the owner of the tank on show before it
// drops a crumb.
inline constexpr Event<u32> str_OnAquariumFeedFish{"str_OnAquariumFeedFish"};
// The answer names both the owner and the fish.
inline constexpr Event<const GameMsg_S2C_EatRes&> str_OnAquariumFishEat{"str_OnAquariumFishEat"};
inline constexpr Event<> str_OnAquariumRewards{"str_OnAquariumRewards"};
inline constexpr Event<> str_OnAquariumVisit{"str_OnAquariumVisit"};
inline constexpr Event<> str_OnAquariumCollect{"str_OnAquariumCollect"};
inline constexpr Event<> str_OnAquariumGetFamilyInfo{"str_OnAquariumGetFamilyInfo"};
inline constexpr Event<> str_OnAquariumUpdateInfo{"str_OnAquariumUpdateInfo"};

} // namespace MessengerEventDef
