/*
 * Finds the steps of guided tours, holidays and the rankings' days. The GetConfig() overloads for
 * tours narrow from system to module to step, all starting from one cached map grouped by system.
 */
#include "client/config/progress/CalendarTables.h"

#include "client/config/RowChecks.h"
#include "client/config/TableRows.h"

TABLE(Config_t_check)
TABLE(Config_t_cumulative_check_days)
TABLE(Config_t_newsflash, CheckShownTime(row))
TABLE(Config_t_novice_guide_premium)
TABLE(Config_t_holiday)
TABLE(Config_t_ranktime)

const OrderedMap<u32, Rows<Item_t_novice_guide_premium>>& Config_t_novice_guide_premium::configDic() const
{
    return m_configDic.Get([this] { return RowsBy(&Item_t_novice_guide_premium::f_SystemID); });
}

Rows<Item_t_novice_guide_premium> Config_t_novice_guide_premium::GetConfig(u32 key) const
{
    const Rows<Item_t_novice_guide_premium>* const steps = configDic().Find(key);
    return steps ? *steps : Rows<Item_t_novice_guide_premium>();
}

Rows<Item_t_novice_guide_premium> Config_t_novice_guide_premium::GetConfig(u32 key, u32 moduleID) const
{
    Rows<Item_t_novice_guide_premium> steps = GetConfig(key);
    // Erases from the copy that GetConfig(key) returned, so the cached map stays whole.
    std::erase_if(steps, [moduleID](const Row<Item_t_novice_guide_premium>& step) { return step->f_ModuleID != moduleID; });
    return steps;
}

Row<Item_t_novice_guide_premium> Config_t_novice_guide_premium::GetConfig(u32 key, u32 moduleID, u32 stepID) const
{
    if (!configDic().Contains(key))
        return {};
    // The blank row is a member of the table, so the pointer stays good as long as the table
    // lives. Callers cannot detect a missing step by testing for an empty row alone.
    Row<Item_t_novice_guide_premium> found = &m_blank;
    for (const Row<Item_t_novice_guide_premium>& step : GetConfig(key, moduleID))
        if (step->f_StepID == stepID)
            found = step;
    return found;
}

bool Config_t_holiday::IsHoliday(i32 year, i32 month, i32 day) const
{
    return std::ranges::any_of(Array, [&](const Item_t_holiday& holiday) {
        return holiday.f_year == year && holiday.f_month == month && holiday.f_day == day;
    });
}

Row<Item_t_ranktime> Config_t_ranktime::GetConfigByRankType(u32 rankType) const
{
    // f_RanType is not the key, hence the walk; of several rows the first in the map's order wins.
    for (const auto& [key, row] : configDic())
        if (row->f_RanType == rankType)
            return row;
    return {};
}
