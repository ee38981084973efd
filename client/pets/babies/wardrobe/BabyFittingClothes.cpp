/*
 * Works out what a baby wears while trying clothes on, once for the bag and once for the mall. The
 * bag's logic reads the worn pieces and the stacks from ClientBaby and fills the basic slots with
 * default clothes whose ids it computes from sex and slot. The mall's logic borrows the worn
 * pieces, the sex and the defaults from the bag's static methods, then picks owned pieces that
 * this baby may put on. Both hand their outfit to a renderer as plain item ids through
 * WornItemIDs.
 */
#include "client/pets/babies/wardrobe/BabyFittingClothes.h"

#include "client/config/SexType.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/pets/BabyRecords.h"

namespace Modules::UI {

// ---- The bag

/* static */ ItemList BabyBagFittingClothesLogic::GetCurrentEquipedCloth(u32 babyID)
{
    ItemList worn;
    if (const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(babyID))
        for (const i64 singleID : baby->m_listClothes)
            if (const Shared<ClientItemData> item = ClientBaby::Singleton().GetItemDataBySingleID(singleID);
                item && item->IsValid())
                worn.push_back(item);
    return worn;
}

/* static */ std::optional<u32> BabyBagFittingClothesLogic::DefaultClothID(ItemCloth_3rdType type, Sex_Type sex)
{
    constexpr u32 kBoys = 1010000, kGirls = 1050000, kPerSlot = 3000;
    // The comparison relies on the enum's order: a slot past Shoes has no default, and the caller
    // gets nullopt.
    if (type > ItemCloth_3rdType::Shoes)
        return std::nullopt;
    // Ids are laid out in blocks of 3000 for each slot. A girl's slot of value 2 gives 1050000 + 2
    // * 3000 = 1056000, and a boy's gives 1016000.
    return (sex == Sex_Type::Boy ? kBoys : kGirls) + kPerSlot * static_cast<u32>(type);
}

/* static */ Shared<ClientItemData> BabyBagFittingClothesLogic::GetDefaultCloth(ItemCloth_3rdType type, Sex_Type sex)
{
    const std::optional<u32> id = DefaultClothID(type, sex);
    return id ? ClientItemData::CreateItem(*id) : nullptr;
}

/* static */ Sex_Type BabyBagFittingClothesLogic::SexOf(u32 babyID)
{
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(babyID);
    // An unknown id counts as a boy, so callers get a usable sex even before the baby is loaded.
    return baby ? baby->EnumSex() : Sex_Type::Boy;
}

ClothesBySlot BabyBagFittingClothesLogic::GetDefaultCloths() const
{
    using enum ItemCloth_3rdType;
    ClothesBySlot defaults;
    for (const ItemCloth_3rdType slot : {Hair, Coat, Pants, Shoes})
        if (const Shared<ClientItemData> item = GetDefaultCloth(slot, SexOf(m_babyID)))
            defaults[slot] = item;
    return defaults;
}

Shared<ClientItemData> BabyBagFittingClothesLogic::GetStack(i64 singleID) const
{
    return ClientBaby::Singleton().GetItemDataBySingleID(singleID);
}

std::vector<u32> BabyBagFittingClothesLogic::WornItemIDs() const
{
    std::vector<u32> ids;
    for (const auto& [slot, item] : CurClothes())
        ids.push_back(item->ItemID());
    return ids;
}

// ---- The mall

std::vector<u32> BabyMallFittingClothesLogic::WornItemIDs() const
{
    std::vector<u32> ids;
    // The mall keeps bare ids, so an item is made from each one just to ask whether it is a
    // baby's.
    for (const auto& [slot, id] : CurClothes())
        if (const Shared<ClientItemData> item = ClientItemData::CreateItem(id); item && item->Isbaby())
            ids.push_back(id);
    return ids;
}

Shared<ClientItemData> BabyMallFittingClothesLogic::GetDefaultCloth(ItemCloth_3rdType slot) const
{
    return BabyBagFittingClothesLogic::GetDefaultCloth(slot, GetSelfSex());
}

bool BabyMallFittingClothesLogic::IsFree(const DBBabyItem& piece, u32 itemID) const
{
    // A piece worn by another baby is not free, but one that this baby already wears is.
    return piece.m_nType == itemID && (piece.m_nEquipBabyID == 0 || piece.m_nEquipBabyID == m_babyID);
}

u32 BabyMallFittingClothesLogic::GetItemAllCount(u32 itemID) const
{
    u32 count = 0;
    for (const Shared<DBBabyItem>& piece : ClientBaby::Singleton().BabyItems())
        count += IsFree(*piece, itemID) ? piece->m_nCount : 0;
    return count;
}

Shared<ClientItemData> BabyMallFittingClothesLogic::GetEquipItem(u32 itemID) const
{
    Shared<DBBabyItem> longest;
    for (const Shared<DBBabyItem>& piece : ClientBaby::Singleton().BabyItems()) {
        if (!IsFree(*piece, itemID))
            continue;
        // A piece this baby wears, or one with expiry time 0, ends the search at once. Otherwise
        // the latest expiry wins: of 500 and 900 the second is returned, and a tie keeps the
        // earlier entry.
        if (piece->m_nEquipBabyID != 0 || piece->m_nExpiredTime == 0)
            return piece->ItemData();
        if (!longest || piece->m_nExpiredTime > longest->m_nExpiredTime)
            longest = piece;
    }
    return longest ? longest->ItemData() : nullptr;
}

} // namespace Modules::UI
