#pragma once
#include "engine/base/Types.h"

/// Whether players of a lower VIP level cannot throw one of this level out of a waiting room.
bool IsSafeFromKicks(engine::u32 vipLevel);
