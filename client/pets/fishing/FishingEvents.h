/*
 * Declares the events that carry news of fishing and of the aquarium to their listeners, each
 * typed by what it hands over. The daily record is only declared here, so a listener that reads
 * its fields must include the definition too.
 */
#pragma once
#include "client/core/events/Messenger.h"

enum class StartFishType : int;

namespace GMClient {
struct GameMsg_S2C_Daily;
}

namespace MessengerEventDef {

inline constexpr Event<const GameMsg_S2C_Daily&> str_OnS2CUpdateDailyInfo{"str_OnS2CUpdateDailyInfo"};
inline constexpr Event<StartFishType> str_OnAquariumStartFishType{"str_OnAquariumStartFishType"};
inline constexpr Event<u32> str_OnAquariumEndFishRes{"str_OnAquariumEndFishRes"};
inline constexpr Event<> str_OnFishHandBookRes{"str_OnFishHandBookRes"};

} // namespace MessengerEventDef
