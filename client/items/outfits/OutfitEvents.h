/*
 * Declares the outfit windows' messages: one carries the clicked cell, and the other four carry
 * nothing and form two pairs of entering and leaving.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace Modules::UI {
class UI_Cell_Transformation_Item;
}

namespace MessengerEventDef {

inline constexpr Event<Modules::UI::UI_Cell_Transformation_Item*> MagicBagWndOnClickItem{"MagicBagWndOnClickItem"};
inline constexpr Event<> OnEnterChangeClothGroups{"EnterChangeClothGroups"};
inline constexpr Event<> OnExitChangeClothGroups{"ExitChangeClothGroups"};
inline constexpr Event<> OnEnterClothGroups{"EnterClothGroups"};
inline constexpr Event<> OnExitClothGroups{"ExitClothGroups"};

} // namespace MessengerEventDef
