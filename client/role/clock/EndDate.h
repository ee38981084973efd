#pragma once
#include "client/core/time/DateTime.h"

/// Tables write an end that never comes as a date that lies years ahead.
bool IsForGood(const DateTime& end);

/// The end as a table has it, or "No time limit".
std::string EndDateText(std::string_view end);
