#pragma once
#include "client/core/time/DateTime.h"

namespace ClientData {

/// The time that the game server told last, plus the real time since. It is 0 without a role.
class ServerClock {
public:
    static i64 SavedServerTime(); // Seconds since 1970.
    static void SetSavedServerTime(i64 seconds); // Does nothing without a role.
    static DateTime CurDtServerTime(); // On the server's wall clock.
    static bool IsItDaytime();
    /// Notes the time and returns true, unless the last time noted is no more than so many seconds ago.
    static bool PassesThrottle(std::optional<i64>& last, i64 seconds);
};

} // namespace ClientData
