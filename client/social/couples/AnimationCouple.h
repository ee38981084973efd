#pragma once
#include "client/core/Core.h"

/// TODO(social): a couple's animations for two.
struct AnimationCouple {
    static constexpr u32 nullBabyModelId = 999999; // in place of a baby's model: there is none
};
