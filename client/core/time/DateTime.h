#pragma once
#include <compare>
#include <optional>

#include "client/core/Core.h"

namespace Common {

/// A calendar date and a time of day, without a time zone. The design tables use the game server's zone; CommonFunc converts
/// their times into timestamps and back.
class DateTime {
public:
    DateTime() = default; // 1970-01-01 00:00:00
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime FromSeconds(double secondsSince1970);

    /// "1970-1-1 0:00:00", "2026/12/26" or "2026-12-26T08:30"; a time of day alone is today's. None for anything else.
    static std::optional<DateTime> Parse(std::string_view text);
    static DateTime ParseStrict(std::string_view text); // an error that names the text

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    int DayOfWeek() const; // 0 Sunday to 6 Saturday

    double Seconds() const { return static_cast<double>(m_microseconds) / 1e6; } // since 1970-01-01 on the same clock
    double TimeOfDay() const; // seconds since midnight
    DateTime Date() const; // midnight before it

    DateTime operator+(double seconds) const { return FromSeconds(Seconds() + seconds); }
    double operator-(const DateTime& other) const { return Seconds() - other.Seconds(); }
    auto operator<=>(const DateTime&) const = default;

private:
    i64 m_microseconds = 0;
};
std::string ToText(const DateTime& time); // "2026-12-26 08:30:00"

} // namespace Common
