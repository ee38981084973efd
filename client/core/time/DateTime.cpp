/*
 * Keeps a moment as one signed count of microseconds since 1970 began and works out the calendar
 * parts anew on each request. Parse splits a text into date and time, checks the numbers and only
 * then calls the constructor, which checks nothing itself. ParseStrict turns an empty result of
 * Parse into an exception. The parts rest on DaysOf, which rounds down so that times before 1970
 * work too.
 */
#include "client/core/time/DateTime.h"

#include <chrono>
#include <cmath>
#include <ctime>

#include "engine/base/Text.h"

namespace Common {

namespace {

constexpr i64 kSecond = 1'000'000;
constexpr i64 kDayLength = 86'400 * kSecond;

// Integer division cuts towards 0, so negative values are first lowered by a day less one
// microsecond. Thus -1 falls on day -1, and so does exactly one day before 1970.
i64 DaysOf(i64 microseconds) { return (microseconds - (microseconds < 0 ? kDayLength - 1 : 0)) / kDayLength; }

std::chrono::year_month_day CalendarOf(i64 microseconds)
{
    return std::chrono::sys_days(std::chrono::days(DaysOf(microseconds)));
}

/// Whole numbers between the separators; none when there are too few, too many, or other things.
std::optional<std::array<int, 3>> ThreeNumbers(std::string_view text, std::string_view separators, std::size_t least)
{
    const std::vector<std::string_view> parts = Split(text, separators);
    if (parts.size() < least || parts.size() > 3)
        return std::nullopt;
    // Starts as zeros, so a missing third number counts as 0: "08:30" gives 8, 30, 0.
    std::array<int, 3> numbers{};
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const std::optional<int> number = Parse<int>(parts[i]);
        // Refusing negatives here keeps Parse's casts to unsigned from wrapping and leaves it only
        // upper limits to check for the time of day.
        if (!number || *number < 0)
            return std::nullopt;
        numbers[i] = *number;
    }
    return numbers;
}

// The date in the device's own time zone. tm counts years from 1900 and months from 0, so 126 and
// 11 mean December 2026.
std::array<int, 3> Today()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday};
}

} // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second)
{
    const std::chrono::year_month_day date{
        std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)), std::chrono::day(static_cast<unsigned>(day))};
    const i64 days = std::chrono::sys_days(date).time_since_epoch().count();
    // The parts are simply added up, so an hour of 24 lands on the next midnight. 1970-01-02
    // 01:00:00 is 86,400 + 3,600 = 90,000 seconds.
    m_microseconds = days * kDayLength + (hour * 3600LL + minute * 60LL + second) * kSecond;
}

DateTime DateTime::FromSeconds(double secondsSince1970)
{
    DateTime time;
    // A sum of doubles can end a hair below a whole second; rounding to the microsecond keeps it
    // from reading as the second before.
    time.m_microseconds = std::llround(secondsSince1970 * 1e6);
    return time;
}

std::optional<DateTime> DateTime::Parse(std::string_view text)
{
    text = Trim(text);
    const std::size_t gap = text.find_first_of(" T");
    std::string_view dateText = text.substr(0, gap);
    std::string_view timeText = gap == std::string_view::npos ? std::string_view() : Trim(text.substr(gap + 1));
    // With no gap, the whole text was taken for the date. A colon shows that it is a time, and the
    // swap leaves the date empty, which means today.
    if (gap == std::string_view::npos && text.find(':') != std::string_view::npos)
        std::swap(dateText, timeText);

    const auto date = dateText.empty() ? Today() : ThreeNumbers(dateText, "-/", 3);
    const auto time = timeText.empty() ? std::array<int, 3>{} : ThreeNumbers(timeText, ":", 2);
    // An empty text would otherwise pass as today at midnight, because both halves have defaults.
    if (text.empty() || !date || !time)
        return std::nullopt;
    const auto [year, month, day] = *date;
    const auto [hour, minute, second] = *time;
    const std::chrono::year_month_day calendar{
        std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)), std::chrono::day(static_cast<unsigned>(day))};
    // The raw month and day are limited as well, since std::chrono holds them in small types where
    // 257 could wrap to 1 and pass ok(). ok() refuses zeros and days that a month lacks, such as
    // February 30.
    if (year < 1 || year > 9999 || month > 12 || day > 31 || !calendar.ok() || hour > 23 || minute > 59 || second > 59)
        return std::nullopt;
    return DateTime(year, month, day, hour, minute, second);
}

DateTime DateTime::ParseStrict(std::string_view text)
{
    if (const std::optional<DateTime> time = Parse(text))
        return *time;
    throw std::invalid_argument(Format("a date and time was wanted, found \"{0}\"", text));
}

int DateTime::Year() const { return static_cast<int>(CalendarOf(m_microseconds).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(m_microseconds).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(m_microseconds).day())); }
int DateTime::Hour() const { return static_cast<int>(TimeOfDay() / 3600); }
// 08:30:15 is 30,615 seconds, or 510 whole minutes, of which 30 remain after the full hours.
int DateTime::Minute() const { return static_cast<int>(TimeOfDay() / 60) % 60; }
int DateTime::Second() const { return static_cast<int>(TimeOfDay()) % 60; }

int DateTime::DayOfWeek() const
{
    return static_cast<int>(std::chrono::weekday(std::chrono::sys_days(CalendarOf(m_microseconds))).c_encoding());
}

// Never negative, because DaysOf rounds down: one microsecond before 1970 gives 86,399.999999.
double DateTime::TimeOfDay() const { return static_cast<double>(m_microseconds - DaysOf(m_microseconds) * kDayLength) / 1e6; }

DateTime DateTime::Date() const
{
    DateTime midnight;
    midnight.m_microseconds = DaysOf(m_microseconds) * kDayLength;
    return midnight;
}

std::string ToText(const DateTime& time)
{
    return Format("{0:D4}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}", time.Year(), time.Month(), time.Day(), time.Hour(), time.Minute(),
        time.Second());
}

} // namespace Common
