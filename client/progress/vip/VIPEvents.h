#pragma once
#include "client/core/events/Messenger.h"

namespace VIPEvents {

inline constexpr Event<> OnRefreshMonthCards{"OnRefreshMonthCards"}; // Cards or their rewards have changed.
inline constexpr Event<> OnRefreshCharge{"OnRefreshCharge"}; // The server has told or confirmed what was bought.

} // namespace VIPEvents
