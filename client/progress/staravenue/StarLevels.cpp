/*
 * Reads the star avenue's level table for the cells, the road and the purchase window. All
 * supplies the sorted rows on which the other lookups rest, and RewardsOf turns a row's reward
 * text into items for one track and one sex.
 */
#include "client/progress/staravenue/StarLevels.h"

#include "client/config/RowParts.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/RoleInfoData.h"

/* static */ Rows<Item_t_activity_starlight_level> StarLevels::All()
{
    Rows<Item_t_activity_starlight_level> levels = Config_t_activity_starlight_level::Singleton().AllRows();
    // Callers depend on this order: the first match above the player's level is the nearest one,
    // and back() is the top level.
    std::ranges::stable_sort(levels, {}, [](const auto& row) { return row->f_Level; });
    return levels;
}

/* static */ Row<Item_t_activity_starlight_level> StarLevels::NextImportant()
{
    const Rows<Item_t_activity_starlight_level> levels = All();
    const auto isNext = [](const Row<Item_t_activity_starlight_level>& row) {
        return row->f_Level > ClientActivity::Singleton().Level() && row->f_ImportantDisplay == 1;
    };
    const auto next = std::ranges::find_if(levels, isNext);
    // With important levels 10, 20 and 30, a player at 10 gets 20. At 30 nothing matches, and the
    // last row is returned whether it is important or not. Only an empty table gives an empty row.
    if (next != levels.end())
        return *next;
    return levels.empty() ? Row<Item_t_activity_starlight_level>() : levels.back();
}

/* static */ std::vector<RewardItemElem> StarLevels::RewardsOf(const Item_t_activity_starlight_level& level, bool isVip)
{
    return RewardsOf(level, isVip, ClientPlayer::Singleton().RoleInfo()->RoleSex());
}

/* static */ std::vector<RewardItemElem> StarLevels::RewardsOf(
    const Item_t_activity_starlight_level& level, bool isVip, Sex_Type sex)
{
    return TableText::ParseRewardItems(isVip ? BySex(sex, level.f_StarlightRewardM, level.f_StarlightRewardF)
                                             : BySex(sex, level.f_OrdinaryRewardM, level.f_OrdinaryRewardF));
}
