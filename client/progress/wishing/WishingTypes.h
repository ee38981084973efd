#pragma once
#include "client/core/Core.h"

/// The two pools of the well. Each takes a coin of its own.
ENUM(eWishingWellType, u8, Angel, Sprite)

/// How many wishes the player makes at once.
ENUM(eWishingWellCallType, u8, One, Ten, Hundred)
