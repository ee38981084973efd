/*
 * Moves a time back by five hours so that its plain calendar date becomes the game's date, then
 * takes 05:00 on that date. Weeks and months build on this; seasons use the plain date.
 */
#include "client/core/time/GameDay.h"

#include "client/core/time/Spans.h"

namespace Common {

namespace {

constexpr double kDayBegins = 5 * kHour;

} // namespace

DateTime MorningOf(const DateTime& time) { return time.Date() + kDayBegins; }

// 03:00 on the 10th becomes 22:00 on the 9th, so its day began at 05:00 on the 9th.
DateTime DayBegin(const DateTime& time) { return MorningOf(time + -kDayBegins); }

DateTime WeekBegin(const DateTime& time)
{
    const DateTime day = DayBegin(time);
    // Sunday is 0 and gives 6 days back; Monday is 1 and gives 0.
    const int sinceMonday = (day.DayOfWeek() + 6) % 7;
    return day + -static_cast<double>(sinceMonday * kDay);
}

DateTime MonthBegin(const DateTime& time)
{
    const DateTime day = DayBegin(time);
    return MorningOf(DateTime(day.Year(), day.Month(), 1));
}

DateTime SeasonBegin(const DateTime& time) { return time.Date() + -static_cast<double>(time.DayOfWeek() * kDay); }

} // namespace Common
