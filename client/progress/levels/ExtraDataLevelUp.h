#pragma once
#include "client/core/Core.h"

/// What the window of a new level is opened with.
struct ExtraDataLevelUp {
    u16 newLevel = 0;
};
