#pragma once
#include "client/core/events/Messenger.h"

namespace Modules::UI {
class UI_Aquarium_ExchangeItem;
}

namespace MessengerEventDef {

inline constexpr Event<Modules::UI::UI_Aquarium_ExchangeItem*> str_OnExchangeClickItem{"str_OnExchangeClickItem"};
inline constexpr Event<> str_OnAquariumUpdateFishHourse{"str_OnAquariumUpdateFishHourse"};

} // namespace MessengerEventDef
