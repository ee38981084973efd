/*
 * Finds the clothing slot of an item id straight from the item table, without needing an item
 * record.
 */
#include "client/role/bag/ClothSlot.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/role/bag/ItemKinds.h"

std::optional<ItemCloth_3rdType> SlotOfItem(u32 itemId)
{
    using ClientData::Item_1stType;
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(itemId);
    const auto isOf = [&](Item_1stType type) { return item->f_Type1 == static_cast<u16>(type); };
    // The null test must stay in front, because isOf dereferences the row.
    if (!item || !(isOf(Item_1stType::Equip) || isOf(Item_1stType::BabyEquip)))
        return std::nullopt;
    const auto slot = static_cast<ItemCloth_3rdType>(item->f_Type2);
    if (slot == ItemCloth_3rdType::Vehicle && !Config_t_equip::Singleton().GetConfig(itemId))
        return std::nullopt; // Only that row says how one sits on it.
    return slot;
}

// A null slot never equals Vehicle, so unknown or unwearable items give false.
bool IsMount(u32 itemId) { return SlotOfItem(itemId) == ItemCloth_3rdType::Vehicle; }
