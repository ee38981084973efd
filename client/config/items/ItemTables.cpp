/*
 * Serves lookups over the item tables and parses the list cells of gifts and sundries. Groupings
 * and dictionaries are built from the whole table inside Cached members, then shared by later
 * calls. A lookup that finds nothing answers with no rows, 0 or None, so callers have to expect
 * these values.
 */
#include "client/config/items/ItemTables.h"

#include "client/config/RowChecks.h"
#include "client/config/TableRows.h"
#include "client/core/helpers/CommonFunc.h"

TABLE(Config_t_item)
TABLE(Config_t_gift)
TABLE(Config_t_drop)
TABLE(Config_t_consume)
TABLE(Config_t_synthetise)
TABLE(Config_t_sundry)
TABLE(Config_t_present)

// It stands here because client/core knows no tables.
Row<Item_t_sundry> CommonFunc::GetSundryConfigByType(SundryType sundryType)
{
    return Config_t_sundry::Singleton().GetConfig(sundryType);
}

Rows<Item_t_item> Config_t_item::GetAssignmentList(u32 type) const
{
    const auto& groups = m_byAssignment.Get([this] { return RowsBy(&Item_t_item::f_AssignmentType); });
    // The range test must come before the cast, because the groups are keyed by u16: 65537 would
    // be cut to 1 and find another type's items.
    const Rows<Item_t_item>* const group = std::in_range<u16>(type) ? groups.Find(static_cast<u16>(type)) : nullptr;
    return group ? *group : Rows<Item_t_item>();
}

namespace {

/// The drops of a pack: an entry has one number or two; of longer ones only the first counts. A bad one is left out.
std::vector<u32> ReadDrops(Cell cell)
{
    std::vector<u32> drops;
    const auto add = [&](std::string_view text) {
        if (const std::optional<u32> drop = Parse<u32>(text))
            drops.push_back(*drop);
        else
            Log::Error("a gift pack has \"{0}\" in the place of a drop", text);
    };
    // 5|6,7|8,9,10 gives 5, 6, 7, 8. Dropping empty entries keeps a stray separator from being
    // logged as a bad drop.
    for (std::string_view entry : Split(cell, "|", Empty::Drop)) {
        const std::vector<std::string_view> numbers = Split(entry, ",");
        add(numbers[0]);
        if (numbers.size() == 2)
            add(numbers[1]);
    }
    return drops;
}

} // namespace

const std::vector<u32>& Item_t_gift::DropMaleIds() const
{
    // Slot 0 keeps the male list and slot 1 the female one; with a shared slot, the list read
    // first would answer for both.
    return m_drops[0].Get([this] { return ReadDrops(f_DropMaleId); });
}

const std::vector<u32>& Item_t_gift::DropFemaleId() const
{
    return m_drops[1].Get([this] { return ReadDrops(f_DropFemaleId); });
}

DateTime Item_t_gift::LimitOpenTime() const { return CommonFunc::ConvertIntDateTime(f_LimitValue); }

const OrderedMap<eConsumeItemType, u32>& Config_t_consume::ItemIdDic() const
{
    return m_itemOfType.Get([this] {
        OrderedMap<eConsumeItemType, u32> items;
        for (const Item_t_consume& row : Array)
            items.Set(static_cast<eConsumeItemType>(row.f_ConsumeID), row.f_ItemID);
        return items;
    });
}

const OrderedMap<u32, eConsumeItemType>& Config_t_consume::ItemTypeDic() const
{
    // The reverse of ItemIdDic, built in a pass of its own so that a search by item needs no scan.
    return m_typeOfItem.Get([this] {
        OrderedMap<u32, eConsumeItemType> types;
        for (const Item_t_consume& row : Array)
            types.Set(row.f_ItemID, static_cast<eConsumeItemType>(row.f_ConsumeID));
        return types;
    });
}

u32 Config_t_consume::GetConsumeItemID(eConsumeItemType type) const
{
    const u32* const item = ItemIdDic().Find(type);
    return item ? *item : 0;
}

eConsumeItemType Config_t_consume::GetConsumeItemType(u32 itemID) const
{
    const eConsumeItemType* const type = ItemTypeDic().Find(itemID);
    return type ? *type : eConsumeItemType::None;
}

const std::vector<u32>& Item_t_sundry::PriceList() const
{
    return m_prices.Get([this] {
        // A failed strict read leaves an empty list, so check the size before taking a price by
        // its position.
        return ReadOr({}, Format("row {0} of the table t_sundry has no prices: ", f_SundryID),
            [this] { return PlacedNumbers(f_Value, "|", &ParseStrict<u32>); });
    });
}
