/*
 * Counts down to the weekly reset, worked out anew at each enabling, and hides its object at the
 * end.
 */
#include "client/player/clock/UIWeekLeftTimer.h"

#include "client/player/clock/ServerClock.h"

COMPONENT(UIWeekLeftTimer)

namespace {

constexpr int kMonday = 1;
constexpr std::string_view kResetTime = "05:00:00";

} // namespace

i32 UIWeekLeftTimer::SecondsUntil(const DateTime& now, int dayOfWeek, std::string_view time)
{
    const std::optional<DateTime> parsed = DateTime::Parse(time);
    if (!parsed)
        return 0;
    const i32 then = static_cast<i32>(parsed->TimeOfDay()), today = static_cast<i32>(now.TimeOfDay());
    // The added 7 keeps the remainder positive: from Wednesday to Monday it is (1 - 3 + 7) % 7 =
    // 5.
    i32 days = (dayOfWeek - now.DayOfWeek() + 7) % 7;
    // Monday 06:00 is past 05:00, so 7 * 86400 + 18000 - 21600 = 601200 seconds remain; at exactly
    // 05:00 it is 0.
    if (days == 0 && today > then)
        days = 7;
    return days * perDaySeconds + then - today;
}

void UIWeekLeftTimer::OnEnable()
{
    const i32 seconds = SecondsUntil(ServerClock::CurDtServerTime(), kMonday, kResetTime);
    LabelTimer::Begin(*timer, seconds, ETimerType::TimeFormat).EvFinish.Add({ActiveLife(), this, &UIWeekLeftTimer::HideSelf});
}

void UIWeekLeftTimer::HideSelf() { Object().SetActive(false); }
