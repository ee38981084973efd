#pragma once
#include "client/core/time/DateTime.h"

namespace Common {

// When the game's calendar turns. All times are on the server's wall clock, and both the client and the server ask here.

DateTime DayBegin(const DateTime& time); // The day that this time belongs to has begun at 05:00.
DateTime WeekBegin(const DateTime& time); // On a Monday at 05:00.
DateTime MonthBegin(const DateTime& time); // On the first at 05:00.

/// The seasons of the ranked challenge and of the idols last a week, from midnight before Sunday.
DateTime SeasonBegin(const DateTime& time);

/// 05:00 on the calendar date of a time, which may lie ahead of it. What a VIP has taken on a date lasts until that hour of the
/// next one, and a month card ends at that hour of its last date.
DateTime MorningOf(const DateTime& time);

} // namespace Common
