/*
 * Keeps a list of the worn items that bring animations and works out from it who supplies each
 * kind. Change() looks an item up in the tables, edits the list and reports the kinds that this
 * item has won or is giving up. Used() searches the list afresh at each call, so no stored choice
 * can go stale.
 */
#include "client/figures/avatar/CostumeAnims.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"

namespace NewPlayer {

namespace {

constexpr std::pair<eCostumesAnimType, u16 Item_t_equip::*> kAnimColumns[] = {
    {eCostumesAnimType::CostumeAnim_Move, &Item_t_equip::f_CanAction},
    {eCostumesAnimType::CostumeAnim_Enter, &Item_t_equip::f_EnterAction},
    {eCostumesAnimType::CostumeAnim_Idle, &Item_t_equip::f_StandbyAction},
    {eCostumesAnimType::CostumeAnim_Rest, &Item_t_equip::f_RestAction},
};

// Needs a row in both tables. Wings, mounts and items without any such animation give nothing, and
// so never enter the list.
std::optional<CostumesAnimData> AnimsOfItem(u32 itemID)
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(itemID);
    const Row<Item_t_equip> equip = Config_t_equip::Singleton().GetConfig(itemID);
    if (!item || !equip)
        return std::nullopt;
    CostumesAnimData anims{
        itemID, static_cast<ItemCloth_3rdType>(item->f_Type2), equip->f_Speed, std::string(equip->f_EnterEffect)};
    // Only the value 1 counts. An item with 1 for moving and resting and 0 elsewhere gets just
    // those two types.
    for (const auto& [type, column] : kAnimColumns)
        if ((*equip).*column == 1)
            anims.m_types.push_back(type);
    const bool movesByItself = anims.ItemType == ItemCloth_3rdType::Wing || anims.ItemType == ItemCloth_3rdType::Vehicle;
    return movesByItself || anims.m_types.empty() ? std::nullopt : std::optional(anims);
}

} // namespace

bool CostumeAnims::CompareCostumesAnimType(ItemCloth_3rdType origin, ItemCloth_3rdType change)
{
    using enum ItemCloth_3rdType;
    constexpr ItemCloth_3rdType kBestFirst[] = {AllBody, All, Wing, Badge, UpBody, Coat, Pants, Hair, Shoes, Socks, Ring,
        Necklace, Tail, Gloves, Top, LeftHand, RightHand, LeftShoulder, RightShoulder, LeftBangle, RightBangle, Leglet, Finish,
        Face, Skin};
    // The earlier place wins: Badge is at 3 and Hair at 7, so a badge takes over from hair. Equal
    // slots change nothing, and a slot that is not listed ranks last.
    return std::ranges::find(kBestFirst, change) < std::ranges::find(kBestFirst, origin);
}

const CostumesAnimData* CostumeAnims::Used(eCostumesAnimType type) const
{
    const CostumesAnimData* best = nullptr;
    for (const CostumesAnimData& item : m_putonCostumesAnim)
        if (std::ranges::count(item.m_types, type) > 0 && (!best || CompareCostumesAnimType(best->ItemType, item.ItemType)))
            best = &item;
    return best;
}

std::vector<eCostumesAnimType> CostumeAnims::Change(u32 itemID, bool isPuton)
{
    const std::optional<CostumesAnimData> anims = AnimsOfItem(itemID);
    if (!anims)
        return {};
    if (isPuton)
        m_putonCostumesAnim.push_back(*anims);
    std::vector<eCostumesAnimType> supplied = anims->m_types;
    // This runs while the item is in the list. After putting on, it leaves the kinds that the item
    // has won; before taking off, those that it is about to give up.
    std::erase_if(supplied, [&](eCostumesAnimType type) { return !Used(type) || Used(type)->CostumeID != itemID; });
    if (!isPuton)
        std::erase_if(m_putonCostumesAnim, [&](const CostumesAnimData& item) { return item.CostumeID == itemID; });
    return supplied;
}

} // namespace NewPlayer
