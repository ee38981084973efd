#pragma once
#include "client/core/Core.h"

/// The motions of two. They come here.
struct AnimationCouple {
    static constexpr u32 nullBabyModelId = 999999; // in place of a baby's model: there is none
};
