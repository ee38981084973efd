/*
 * Writes durations and timestamps as text for the player. The argument's type picks the
 * GetTimeStr: a float is a duration, a u32 a timestamp, and a plain int is ambiguous and does not
 * compile.
 */
#include "client/core/time/GameTime.h"

#include <ctime>
#include <iomanip>
#include <locale>
#include <sstream>

#include "client/core/time/Spans.h"
#include "engine/ui/Localization.h"

namespace Common {

std::string GameTime::GetTimeStr(float time)
{
    // Zero, negative numbers and NaN all fail the comparison and give 00:00:00. The upper limit
    // keeps the cast within i64.
    const i64 seconds = time > 0 ? static_cast<i64>(std::min(time, 1e18f)) : 0;
    return Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string GameTime::GetTimeStr(u32 timeTicks)
{
    const std::time_t time = timeTicks;
    std::tm local{};
    localtime_r(&time, &local);
    std::ostringstream text;
    // std::locale throws if the device lacks the locale; the stream then keeps the one it had, and
    // the time is still written.
    try {
        text.imbue(std::locale(""));
    } catch (const std::runtime_error&) {
        // The device names a language that it does not have.
    }
    text << std::put_time(&local, "%x %X");
    return text.str();
}

// 90,061 seconds give 1 day, 25 % 24 = 1 hour, 1,501 % 60 = 1 minute and 1 second.
CustomTime::CustomTime(i32 seconds)
    : Days(seconds / 86'400), Hours(seconds / 3600 % 24), Minutes(seconds / 60 % 60), Seconds(seconds % 60)
{}

std::string CustomTime::GetTimeFormat() const
{
    // Only leading zeros are dropped: one hour sharp is still "01:00:00".
    if (Days != 0)
        return Format("{0}天{1:D2}:{2:D2}:{3:D2}", Days, Hours, Minutes, Seconds);
    if (Hours != 0)
        return Format("{0:D2}:{1:D2}:{2:D2}", Hours, Minutes, Seconds);
    if (Minutes != 0)
        return Format("{0:D2}:{1:D2}", Minutes, Seconds);
    return Seconds != 0 ? Format("{0:D2}", Seconds) : std::string();
}

std::string CustomTime::Fill(std::string_view text) const { return Format(text, Days, Hours, Minutes, Seconds); }

std::string RoughDuration(i64 seconds)
{
    if (seconds >= kDay)
        return std::to_string(seconds / kDay) + Localization::Get("ItemBag_Day");
    if (seconds >= kHour)
        return std::to_string(seconds / kHour) + Localization::Get("ItemBag_Hour");
    // Whole units are cut, not rounded, so 47 hours are 1 day. Anything under a minute counts as
    // 1, so the text never says 0.
    return std::to_string(std::max<i64>(seconds / kMinute, 1)) + Localization::Get("ItemBag_Minute");
}

} // namespace Common
