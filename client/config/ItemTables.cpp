/*
 * Defines the item tables and the look-ups that go beyond a search by key: items by assignment
 * type, the link between consume types and items in both directions, the drops of gifts and lists
 * of prices. Derived lists and maps are built on first use and kept in their row or table, so
 * later calls do not parse again.
 */
#include "client/config/ItemTables.h"

#include "client/config/TableRows.h"
#include "client/core/CommonFunc.h"

TABLE(Config_t_item)
TABLE(Config_t_gift)
TABLE(Config_t_drop)
TABLE(Config_t_consume)
TABLE(Config_t_synthetise)
TABLE(Config_t_sundry)
TABLE(Config_t_present)

Rows<Item_t_item> Config_t_item::GetAssignmentList(u32 type) const
{
    const auto& groups = m_byAssignment.Get([this] { return RowsBy(&Item_t_item::f_AssignmentType); });
    // The range is checked before narrowing: 65537 would otherwise become 1 and find the wrong
    // group.
    const Rows<Item_t_item>* const group = std::in_range<u16>(type) ? groups.Find(static_cast<u16>(type)) : nullptr;
    return group ? *group : Rows<Item_t_item>();
}

namespace {

/// The drops of a pack: an entry has one number or two; of longer ones only the first counts.
std::vector<u32> ReadDrops(Cell cell)
{
    std::vector<u32> drops;
    for (std::string_view entry : Split(cell, "|", Empty::Drop)) {
        // For example, "101,5|102|7,8,9" gives 101, 5, 102, 7.
        const std::vector<std::string_view> numbers = Split(entry, ",");
        drops.push_back(ParseStrict<u32>(numbers[0]));
        if (numbers.size() == 2)
            drops.push_back(ParseStrict<u32>(numbers[1]));
    }
    return drops;
}

} // namespace

const std::vector<u32>& Item_t_gift::DropMaleIds() const
{
    // Both drop columns share one array of caches, so each needs its own index; otherwise the
    // column asked for first would answer for both.
    return m_drops[0].Get([this] { return ReadDrops(f_DropMaleId); });
}

const std::vector<u32>& Item_t_gift::DropFemaleId() const
{
    return m_drops[1].Get([this] { return ReadDrops(f_DropFemaleId); });
}

DateTime Item_t_gift::LimitOpenTime() const { return CommonFunc::ConvertIntDateTime(f_LimitValue); }

u32 Config_t_consume::GetConsumeItemID(eConsumeItemType type) const
{
    const Row<Item_t_consume> row = GetConfig(static_cast<i32>(type));
    return row ? row->f_ItemID : 0;
}

eConsumeItemType Config_t_consume::GetConsumeItemType(u32 itemID) const
{
    // The reverse of GetConsumeItemID, built once from all rows so that a search by item need not
    // scan them.
    const auto& types = m_typeOfItem.Get([this] {
        OrderedMap<u32, eConsumeItemType> found;
        for (const Item_t_consume& row : Array)
            found.Set(row.f_ItemID, static_cast<eConsumeItemType>(row.f_ConsumeID));
        return found;
    });
    const eConsumeItemType* const type = types.Find(itemID);
    return type ? *type : eConsumeItemType::None;
}

const std::vector<u32>& Item_t_sundry::PriceList() const
{
    return m_prices.Get([this] {
        std::vector<u32> prices;
        for (std::string_view price : Split(f_Value, "|"))     // their places count, so none may be left out
            prices.push_back(ParseStrict<u32>(price));
        return prices;
    });
}
