#pragma once
#include "client/core/Core.h"

/// The groups of suits that players collect.
ENUM(ePokedexType, int, None = -1, XZHX, XGGY, XYXY, QXHY, XSJR, Max)

/// How far a player has come with one group, as the profile shows it.
struct PersonalShowPokedexItem {
    ePokedexType pokedexType = ePokedexType::Max;
    std::string schedule = "0%";
};
