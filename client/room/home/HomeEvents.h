/*
 * Declares the events by which windows ask the yard to change the home, and those by which the
 * yard reports the server's answers.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace MessengerEventDef {

inline constexpr Event<> CourtyardInitRes{"CourtyardInit"};
inline constexpr Event<u8, std::string> ChangeHomeBuildingName{"ChangeHomeBuildingName"};
inline constexpr Event<std::string> ChangeHomeBuildingNameRes{"ChangeHomeBuildingNameRes"};
inline constexpr Event<u8, u32> ChangeHomeSpriteShow{"ChangeHomeSpriteShow"};
inline constexpr Event<u8, u32> ChangeHomeSpriteShowRes{"ChangeHomeSpriteShowRes"};

} // namespace MessengerEventDef
