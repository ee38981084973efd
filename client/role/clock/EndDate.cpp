/*
 * Shows a table's end date as it is written, even when it cannot be parsed, unless it lies a year
 * or more past the server's time.
 */
#include "client/role/clock/EndDate.h"

#include "client/core/time/Spans.h"
#include "client/role/clock/ServerClock.h"
#include "engine/ui/Localization.h"

bool IsForGood(const DateTime& end) { return end - ServerClock::CurDtServerTime() >= static_cast<double>(kYear); }

std::string EndDateText(std::string_view end)
{
    const std::optional<DateTime> date = DateTime::Parse(end);
    return date && IsForGood(*date) ? Localization::Get("No time limit|长期有效") : std::string(end);
}
