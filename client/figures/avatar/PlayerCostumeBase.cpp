/*
 * Turns item ids or bag items into dressing requests, and does the part of loading that is common
 * to whatever is worn. A request fixes a part's ids, sex and config rows at construction.
 * BeginLoad then keeps the callback and hands over to the derived class's LoadAssets, which
 * reports back through OnLoaded.
 */
#include "client/figures/avatar/PlayerCostumeBase.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/figures/avatar/CharacterInterfaces.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/look/ClientDiscolor.h"

namespace NewPlayer {

std::vector<DiscolorCustomData> DiscolorCustomData::Of(const std::vector<u32>& itemIds, const OrderedMap<u32, ItemDiscolor>& dyes)
{
    std::vector<DiscolorCustomData> requests;
    for (const u32 itemId : itemIds) {
        requests.push_back({.itemId = itemId});
        if (const ItemDiscolor* dye = dyes.Find(itemId))
            requests.back().discolor = *dye;
    }
    return requests;
}

std::vector<DiscolorCustomData> DiscolorCustomData::Of(const std::vector<Shared<ClientItemData>>& items)
{
    std::vector<DiscolorCustomData> requests;
    for (const Shared<ClientItemData>& item : items) {
        if (!item)
            continue;
        const Shared<ItemDiscolor> stored = ClientDiscolor::Singleton().GetMyDiscolor(item->m_nSingleID);
        // The stored dye wins over the one the item brings. With neither, the request still
        // carries a default ItemDiscolor, not an empty optional.
        const Shared<ItemDiscolor>& dye = stored ? stored : item->itemDiscolor;
        requests.push_back({.itemId = item->m_nItemID, .discolor = dye ? *dye : ItemDiscolor()});
    }
    return requests;
}

PlayerCostumeBase::PlayerCostumeBase(const DiscolorCustomData& request, eCostumeType costumeType)
    : equipConfig(Config_t_equip::Singleton().GetConfig(request.itemId)),
      itemConfig(Config_t_item::Singleton().GetConfig(request.itemId)), ItemID(request.itemId), SingleID(request.itemSingleId),
      ItemType(itemConfig ? static_cast<ItemCloth_3rdType>(itemConfig->f_Type2) : ItemCloth_3rdType::Max),
      CostumeType(costumeType), PlayerSexType(request.sexType),
      CanDiscolor(static_cast<bool>(Config_t_discolor::Singleton().GetConfig(request.itemId)))
{
    if (!equipConfig)
        Log::Warning("获取服饰配置失败. Item_t_equip id:{0}", ItemID);
    if (!itemConfig)
        Log::Warning("获取服饰配置失败. Item_t_item id:{0}", ItemID);
}

void PlayerCostumeBase::BeginLoad(Callback<> callback)
{
    if (IsLoadComplete)
        return callback();
    // The callback is kept before the load starts, since a load that ends at once calls OnLoaded
    // from within LoadAssets.
    m_loadCallback = std::move(callback);
    LoadAssets();
}

void PlayerCostumeBase::OnLoaded()
{
    IsLoadComplete = true;
    // The flag is already set, so the callback sees a loaded part.
    std::exchange(m_loadCallback, {})();
}

void PlayerCostumeBase::CheckObjActiveState()
{
    if (CostumeObj && !IsBodyShown())
        CostumeObj->SetActive(false);
}

// A part without a wearer, or whose wearer has no model, counts as shown, so CheckObjActiveState
// leaves it alone.
bool PlayerCostumeBase::IsBodyShown() const { return !m_owner || !m_owner->gameObject || m_owner->FootTrans().ActiveSelf(); }

} // namespace NewPlayer
