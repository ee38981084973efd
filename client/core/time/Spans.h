#pragma once
#include "client/core/Core.h"

namespace Common {

// In seconds, as the server counts time.
inline constexpr i64 kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour, kYear = 365 * kDay;

} // namespace Common
