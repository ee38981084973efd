/*
 * Queries over the rows of spirits: the items in a clothes cell, the link from a star back to the
 * one before, and a star's place in its group.
 */
#include "client/config/pets/SpiritTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_spirit)
TABLE(Config_t_spirit_level)
TABLE(Config_t_spirit_hatch)
TABLE(Config_t_spirit_magic)
TABLE(Config_t_spirit_exchange)
TABLE(Config_t_spirit_refresh, DayTimes(row.f_RefreshStartTime, row.f_RefreshEndTime))
TABLE(Config_t_spirit_catch)
TABLE(Config_t_spirit_catch_drop)

const std::vector<u32>& Item_t_spirit::DressUp(const Cached<std::vector<u32>>& clothes, Cell cell) const
{
    // Get is not told which cell it serves, so each cell needs a cache of its own.
    return clothes.Get([&] {
        const std::vector<std::string_view> entries = Split(cell, "|", Empty::Drop);
        std::vector<u32> items(entries.size());
        try {
            // The first bad entry ends the loop and leaves 0 for itself and the rest:
            // 1,500|2|3,700 gives 500, 0, 0.
            for (std::size_t i = 0; i < entries.size(); ++i)
                items[i] = ParseStrict<u32>(Split(entries[i], ",", Empty::Drop).at(1));
        } catch (const std::exception& error) {
            Log::Error("精灵合体服饰配置错误:{0}, exception:{1}", f_SpiritID, error.what());
        }
        return items;
    });
}

Config_t_spirit::Config_t_spirit()
{
    // The table names only the next star, so this turns the link round: if 101 names 102, 102 gets
    // frontStarID 101.
    for (const Item_t_spirit& spirit : Array)
        if (const Row<Item_t_spirit> next = GetConfigById(spirit.f_NextStarID))
            next->frontStarID = spirit.f_SpiritID;
}

Rows<Item_t_spirit> Config_t_spirit::GetSameGroupSpiritDataById(u32 id) const
{
    const Row<Item_t_spirit> spirit = GetConfigById(id);
    if (!spirit)
        return {};
    return RowsWhere([&](const Item_t_spirit& other) { return other.f_Group == spirit->f_Group; });
}

u8 Config_t_spirit::GetGroupIndexById(u32 id) const
{
    const Rows<Item_t_spirit> group = GetSameGroupSpiritDataById(id);
    const auto place = std::ranges::find(group, id, [](const Row<Item_t_spirit>& spirit) { return spirit->f_SpiritID; });
    return place == group.end() ? u8{0} : static_cast<u8>(place - group.begin() + 1);
}
