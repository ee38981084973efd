#pragma once
#include "engine/base/Enum.h"

/// The phases of the weekly idol competition.
ENUM(IdolCompeteType, int, SignUp, Compete, CompeteEnd, Playoff, Playoff_8, PlayoffEnd_8, Playoff_4, PlayoffEnd_4, Playoff_2,
    PlayoffEnd_2, Playoff_1, PlayoffEnd_1, PlayoffEnd, CompeteCancel, Error)
