#pragma once
#include "client/core/Core.h"

/// The functions that open with the player's level. The values are the keys of t_levellock.
ENUM(eFuncOpenKey, i32, None = 0, GuideGrowth = 101, CheckIn, Activity, Rank, Mall, WishingWell, Recharge,
    StarlightThreatre = 201, Spirit, DanceGroup, Bag = 301, Task, Society, Constellation, Honor, Marray, Arena, Idol,
    IdolStudent = 401, IdolTrone, Baby, Illustration, BuildGroup = 999, PinchFace = 1001, ClothCombine, ClothDrawColor, Max)

/// The shortcuts that a room offers to other features.
ENUM(HandleType, u8, None, WishingWell, Mall, Friend, Bag, Mission, Honor, Sprite, Challenge, Marry, Baby, StarSign, Group,
    StarLight, PinchFace, Max)
