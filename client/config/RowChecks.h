#pragma once
#include "client/config/RowParts.h"

// For the checks in TABLE lines.

/// An error if IsShownAt could not read the dates of a row with f_UpTime and f_DownTime.
template <class Item>
void CheckShownTime(const Item& row)
{
    const DateTime late(9999, 12, 31); // Then both dates are looked at.
    IsShownAt(late, row.f_UpTime, row.f_DownTime);
}
