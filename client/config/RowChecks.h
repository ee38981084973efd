#pragma once
#include "client/config/RowParts.h"

// For cells that may be bad.

/// For TABLE lines: an error if IsShownAt could not read the dates of a row with f_UpTime and f_DownTime.
template <class Item>
void CheckShownTime(const Item& row)
{
    const DateTime late(9999, 12, 31); // Then both dates are looked at.
    IsShownAt(late, row.f_UpTime, row.f_DownTime);
}

/// What the function reads. If it raises an error, because a cell is bad, the usual value counts and the log says why.
template <class Read>
auto ReadOr(std::invoke_result_t<const Read&> usual, std::string_view complaint, const Read& read)
{
    try {
        return read();
    } catch (const std::exception& error) {
        Log::Write(LogLevel::Error, std::string(complaint).append(error.what()));
        return usual;
    }
}
