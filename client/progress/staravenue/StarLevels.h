#pragma once
#include "client/config/SexType.h"
#include "client/config/progress/ActivityTables.h"

/// The levels of the star avenue, as the local player sees them.
struct StarLevels {
    static Rows<Item_t_activity_starlight_level> All(); // In rising order; the first is level 1.
    static Row<Item_t_activity_starlight_level> NextImportant(); // Above the player's level, or else the last one.
    static std::vector<RewardItemElem> RewardsOf(const Item_t_activity_starlight_level& level, bool isVip);
    static std::vector<RewardItemElem> RewardsOf(const Item_t_activity_starlight_level& level, bool isVip, Sex_Type sex);
};
