#pragma once
#include "client/core/Core.h"

namespace Common {

class GameTime {
public:
    static std::string GetTimeStr(float time); // "01:01:01", of so many seconds
    static std::string GetTimeStr(u32 timeTicks); // a timestamp on the device's clock, as the device writes it
};

/// A duration in parts.
class CustomTime {
public:
    explicit CustomTime(i32 seconds);

    i32 Days, Hours, Minutes, Seconds;

    /// Beginning with the largest part that is not 0: "1天01:01:01", "02:30", "59", or nothing at all.
    std::string GetTimeFormat() const;
    /// Fills a text that has places for the days, hours, minutes and seconds.
    std::string Fill(std::string_view text) const;
};

/// A duration in its largest unit, down to one minute: "3天", "5小时", "1分钟".
std::string RoughDuration(i64 seconds);

} // namespace Common
