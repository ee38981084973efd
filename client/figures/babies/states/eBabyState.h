#pragma once
#include "engine/base/Enum.h"

/// What a baby is doing. Scripts test these numbers; there is no 2.
ENUM(eBabyState, int, None, Idle, OnceAnim = 3, BabyFollow, CardBegin, CardEnd, CardIdle, CardMove, DanceAnim, DanceIdle,
    DanceMiss, BabyView, DanceIntervalAnim)
