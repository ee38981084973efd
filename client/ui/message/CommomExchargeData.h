#pragma once
#include "client/core/Core.h"

struct Item_t_activity_exchange;

/// What the common exchange window is opened with.
struct CommomExchargeData {
    Row<Item_t_activity_exchange> Config;
    u32 HasExchargeCount = 0; // exchanges made already
    Callback<i32> ExchangeSuccCallback; // how many were exchanged
};
