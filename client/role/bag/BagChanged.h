#pragma once
#include "client/core/events/Messenger.h"

namespace MessengerEventDef {

/// The player has got items or has fewer now. Whoever shows how many she has follows this.
inline constexpr Event<> OnBagChanged{"OnBagChanged"};

} // namespace MessengerEventDef
