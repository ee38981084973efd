/*
 * Answers which functions a player level opens, which growth rewards are still to be claimed, and
 * which tags the guidance lists. The queries filter the rows afresh on each call and keep no
 * state; what the player has already got comes in from the caller. An unknown function id or a
 * search without a match gives an empty result, 0 or null. The growth line queries build on one
 * filter for unclaimed rows, and both tag queries build on Tags().
 */
#include "client/config/player/LevelTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_level)
TABLE(Config_t_levellock)
TABLE(Config_t_growth_line)
TABLE(Config_t_guidance_of_growth)

namespace {

template <class T>
bool Contains(const std::vector<T>& list, const T& value)
{
    return std::ranges::find(list, value) != list.end();
}

std::vector<u32> FunctionsOf(const Rows<Item_t_growth_line>& rows)
{
    std::vector<u32> functions;
    for (const Row<Item_t_growth_line>& row : rows)
        functions.push_back(row->f_FuncID);
    return functions;
}

} // namespace

Rows<Item_t_levellock> Config_t_levellock::GetConfigByLevel(u32 level) const
{
    return KeyedRowsWhere([level](const Item_t_levellock& function) { return function.f_UnlockLevel == level; });
}

// The old level is left out and the new one counts: a rise from 5 to 8 takes levels 6, 7 and 8.
// Rows already in the list are not added twice, so a caller can pass the same list for several
// rises.
bool Config_t_levellock::IsOpenNewFunc(u32 oldLevel, u32 newLevel, Rows<Item_t_levellock>& list) const
{
    Rows<Item_t_levellock> opened = KeyedRowsWhere([&](const Item_t_levellock& function) {
        return oldLevel < function.f_UnlockLevel && function.f_UnlockLevel <= newLevel && function.f_ShowEffect == showEffect &&
               !Contains(list, Row<Item_t_levellock>(&function));
    });
    // Only the new rows are sorted, by level; they go behind those that already wait in the list,
    // whose order stays.
    std::ranges::stable_sort(opened, {}, [](const Row<Item_t_levellock>& function) { return function->f_UnlockLevel; });
    list.insert(list.end(), opened.begin(), opened.end());
    return !list.empty();
}

std::vector<u32> Config_t_growth_line::GetPreViews(u32 funcId, Sex_Type sex) const
{
    const Row<Item_t_growth_line> row = GetConfig(funcId);
    return row ? TableText::ParseUIntArray(BySex(sex, row->f_OutputPreviewM, row->f_OutputPreviewF)) : std::vector<u32>();
}

Rewards Config_t_growth_line::GetRewardItems(u32 funcId, Sex_Type sex) const
{
    const Row<Item_t_growth_line> row = GetConfig(funcId);
    return row ? TableText::ParseRewards(BySex(sex, row->f_RewardsM, row->f_RewardsF)) : Rewards();
}

// The comparison is strict: with unlock levels 3 and 10, level 9 gives true and level 10 false.
bool Config_t_growth_line::HasNextLock(u16 curLevel) const
{
    return std::ranges::any_of(Array, [curLevel](const Item_t_growth_line& row) { return row.f_UnlockLevel > curLevel; });
}

// Looks at claims only, so functions that the player's level has not opened yet are included.
Rows<Item_t_growth_line> Config_t_growth_line::UnGetRewardGrowthLineList(const std::vector<u32>& got) const
{
    return KeyedRowsWhere([&](const Item_t_growth_line& row) { return !Contains(got, row.f_FuncID); });
}

std::vector<u32> Config_t_growth_line::GetUnGetRewardLineList(const std::vector<u32>& got) const
{
    return FunctionsOf(UnGetRewardGrowthLineList(got));
}

// Unlike the list above, this needs the level to be reached too; a function that unlocks at
// exactly curLevel counts.
std::vector<u32> Config_t_growth_line::CanRewardFuncIds(u16 curLevel, const std::vector<u32>& got) const
{
    return FunctionsOf(KeyedRowsWhere(
        [&](const Item_t_growth_line& row) { return row.f_UnlockLevel <= curLevel && !Contains(got, row.f_FuncID); }));
}

// The first unclaimed row above curLevel becomes the aim. A later row replaces it only if both its
// id and its level are lower: after function 20 at level 9, function 10 at level 7 wins, but
// function 10 at level 12 does not. Null if no unclaimed row lies above curLevel.
Row<Item_t_growth_line> Config_t_growth_line::GetCurGrowthLineByLevel(u16 curLevel, const std::vector<u32>& got) const
{
    Row<Item_t_growth_line> aim;
    for (const Row<Item_t_growth_line>& row : UnGetRewardGrowthLineList(got)) {
        const bool isBetter =
            aim ? row->f_FuncID < aim->f_FuncID && row->f_UnlockLevel < aim->f_UnlockLevel : row->f_UnlockLevel > curLevel;
        if (isBetter)
            aim = row;
    }
    return aim;
}

Rows<Item_t_guidance_of_growth> Config_t_guidance_of_growth::Tags() const
{
    Rows<Item_t_guidance_of_growth> tags;
    for (const Item_t_guidance_of_growth& entry : Array) {
        const bool isListed = entry.f_ShowInGuidance == 1 && entry.f_TypeEnum != 0;
        // Compares with the last tag listed, not the last row, so a hidden row in between does not
        // split a run: tags 1, 1, 2, 1 give 1, 2, 1, but with the 2 hidden just 1.
        if (isListed && (tags.empty() || tags.back()->f_TypeEnum != entry.f_TypeEnum))
            tags.push_back(&entry);
    }
    return tags;
}

std::vector<Config_t_guidance_of_growth::UpGuideGrowthTagItemData> Config_t_guidance_of_growth::tagDataList() const
{
    std::vector<UpGuideGrowthTagItemData> tags;
    for (const Row<Item_t_guidance_of_growth>& entry : Tags())
        tags.push_back({entry->f_TypeEnum, entry->f_TypeName()});
    return tags;
}

// First in table order, not by value: tags 3, 1 give 3.
u32 Config_t_guidance_of_growth::minTagType() const
{
    const Rows<Item_t_guidance_of_growth> tags = Tags();
    return tags.empty() ? 0 : tags.front()->f_TypeEnum;
}

// Rows that are hidden from the tag list are returned as well.
Rows<Item_t_guidance_of_growth> Config_t_guidance_of_growth::GetConfigListByType(u32 type) const
{
    return KeyedRowsWhere([type](const Item_t_guidance_of_growth& entry) { return entry.f_TypeEnum == type; });
}
