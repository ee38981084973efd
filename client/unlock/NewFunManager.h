#pragma once
#include "client/core/Core.h"
#include "client/core/IClentDataProcesser.h"

struct Item_t_levellock;

/// The player's level before and after a rise: what the window of the new functions is opened with.
struct NewFunExtendData {
    u32 oldLevel = 0;
    u32 newLevel = 0;
};

/// Functions that new levels have opened and the player has not been told of yet, the oldest first.
struct NewFunManager : CSingleton<NewFunManager>, ClientData::IClentDataProcesser {
    void ForgetRole() override { configList.clear(); }

    std::vector<Row<Item_t_levellock>> configList;
};
