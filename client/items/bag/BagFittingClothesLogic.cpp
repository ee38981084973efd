/*
 * Keeps three outfits keyed by slot: what is tried on now, what the player wore at the start, and
 * the defaults that fill bared slots. InitData has to run first, because trying on and taking off
 * work against these maps. TryOnCloth toggles one garment, and its overload passes the same step
 * on to a preview. The checks and the two conversions read the current outfit, and the conversions
 * turn it into stack ids.
 */
#include "client/items/bag/BagFittingClothesLogic.h"

#include "client/config/social/CoupleTables.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/SuitRules.h"

namespace Modules::UI {

// InitData and the stack lookups go through these virtual methods, so a subclass can change where
// the clothes come from while the rules below stay the same.
ItemList BagFittingClothesLogic::GetCurrentEquipedCloth() const
{
    return ClientClothGroups::Singleton().GetCurrentEquipedCloth();
}
ClothesBySlot BagFittingClothesLogic::GetDefaultCloths() const { return ClientClothGroups::Singleton().DefaultCloths(); }
Shared<ClientItemData> BagFittingClothesLogic::GetStack(i64 singleID) const
{
    return ClientItem::Singleton().GetItemBySingleID(singleID);
}

void BagFittingClothesLogic::InitData()
{
    CleanData();
    for (const Shared<ClientItemData>& item : GetCurrentEquipedCloth())
        m_CurClothes.emplace(item->GetClothPos(), item);
    m_DefaultCloth = GetDefaultCloths();
    // With the worn stack in place of the default, the IsSameStack check in TryOnCloth recognises
    // it and refuses to take it off.
    for (auto& [slot, item] : m_DefaultCloth) // The player may own the same garment, and wear that.
        if (const auto worn = m_CurClothes.find(item->GetClothPos());
            worn != m_CurClothes.end() && worn->second->ItemID() == item->ItemID())
            item = worn->second;
    m_OriginCloth = m_CurClothes;
    // Walks the copy because the loop erases from m_CurClothes.
    for (const auto& [slot, item] : m_OriginCloth)
        for (const ItemCloth_3rdType covered : SuitRules::Covered(slot))
            if (covered != slot)
                m_CurClothes.erase(covered);
}

void BagFittingClothesLogic::PutOnDefaultCloths(ClothesBySlot& clothes, const std::vector<ItemCloth_3rdType>& slots) const
{
    // A slot without a default stays bare.
    for (const ItemCloth_3rdType slot : slots)
        if (const auto garment = m_DefaultCloth.find(slot); garment != m_DefaultCloth.end())
            clothes[garment->second->GetClothPos()] = garment->second; // A model's coat may be a dress.
}

void BagFittingClothesLogic::TakeOff(ClothesBySlot& clothes, ItemCloth_3rdType slot) const
{
    clothes.erase(slot);
    PutOnDefaultCloths(clothes, SuitRules::Covered(slot));
}

void BagFittingClothesLogic::CleanData() { m_CurClothes = m_OriginCloth = m_DefaultCloth = {}; }

TryClothType BagFittingClothesLogic::TryOnCloth(const Shared<ClientItemData>& tryOnItem)
{
    if (!tryOnItem || !tryOnItem->IsEquip())
        return TryClothType::Fail;
    const ItemCloth_3rdType slot = tryOnItem->GetClothPos();
    if (!IsTryOn(tryOnItem)) {
        const SuitRules::Change change = SuitRules::WearOver(m_CurClothes, slot);
        // The order matters: displaced garments go first, then defaults fill the bared slots, and
        // the new garment comes last so that no default can replace it in its own slot.
        for (const ItemCloth_3rdType displaced : change.m_takenOff)
            m_CurClothes.erase(displaced);
        PutOnDefaultCloths(m_CurClothes, change.m_bared);
        m_CurClothes[slot] = tryOnItem;
        return TryClothType::TryOn;
    }
    // Only a stack that is already on gets here, so the remaining choice is between refusing and
    // taking it off.
    if (std::ranges::any_of(m_DefaultCloth, [&](const auto& garment) { return garment.second->IsSameStack(*tryOnItem); }))
        return TryClothType::Fail;
    TakeOff(m_CurClothes, slot);
    return TryClothType::TryOff;
}

TryClothType BagFittingClothesLogic::TryOnCloth(const Shared<ClientItemData>& tryOnItem, PreviewHolder& preview)
{
    // The outfit decides first. On Fail neither the outfit nor the preview changes.
    const TryClothType result = TryOnCloth(tryOnItem);
    if (result == TryClothType::TryOn)
        preview.TryOn(tryOnItem);
    else if (result == TryClothType::TryOff)
        preview.TakeOff(tryOnItem);
    return result;
}

void BagFittingClothesLogic::TakeOffLost(PreviewHolder& preview)
{
    // An item that is not the player's own never counts as lost, although the bag has no stack of
    // it.
    const auto isLost = [this](const auto& worn) { return worn.second->IsOwn() && !GetStack(worn.second->m_nSingleID); };
    // Defaults come first: if one still held the lost stack, TryOnCloth below would refuse to take
    // that stack off.
    for (auto& garment : m_DefaultCloth)
        if (isLost(garment)) // The model has the same one, which nobody can lose.
            garment.second = ClientItemData::CreateItem(garment.second->ItemID());
    // Every garment here is on, so the toggle takes it off. The loop needs a copy because
    // TryOnCloth changes m_CurClothes.
    for (const auto& worn : ClothesBySlot(m_CurClothes))
        if (isLost(worn))
            TryOnCloth(worn.second, preview);
    // The starting outfit drops them too, or IsChangeByEquiped would report the loss as a change.
    for (const auto& worn : ClothesBySlot(m_OriginCloth))
        if (isLost(worn))
            TakeOff(m_OriginCloth, worn.first);
}

bool BagFittingClothesLogic::IsTryOn(const Shared<ClientItemData>& item) const
{
    if (!item || !item->IsEquip())
        return false;
    const auto worn = m_CurClothes.find(item->GetClothPos());
    return worn != m_CurClothes.end() && worn->second->IsSameStack(*item);
}

bool BagFittingClothesLogic::IsChangeByEquiped() const
{
    // Outfits with different numbers of garments also count as changed.
    return !std::ranges::equal(
        m_CurClothes, m_OriginCloth, [](const auto& a, const auto& b) { return a.second->IsSameStack(*b.second); });
}

bool BagFittingClothesLogic::IsHaveOverdue() const
{
    return std::ranges::any_of(m_CurClothes, [this](const auto& worn) {
        // The stack may have been extended since it was put on.
        const Shared<ClientItemData> stack = GetStack(worn.second->m_nSingleID);
        // An item without a stack in the bag is judged by its own expiry time.
        return ClientItem::IsTimeOverdue((stack ? stack : worn.second)->m_nExpiredTime);
    });
}

bool BagFittingClothesLogic::HasLoversCloths(u32& resIndex) const
{
    resIndex = 0;
    // Stops at the first garment with an index other than 0. If there is none, resIndex ends as 0.
    for (const auto& [slot, item] : m_CurClothes)
        if ((resIndex = Config_t_lovers_intimacy::Singleton().GetLoversClothsIndex(item->m_nItemID)) != 0)
            return true;
    return false;
}

std::optional<u32> BagFittingClothesLogic::EquipedFaceID() const
{
    const auto face = m_CurClothes.find(ItemCloth_3rdType::Face);
    return face == m_CurClothes.end() ? std::nullopt : std::optional(face->second->m_nItemID);
}

SingleIDsBySlot BagFittingClothesLogic::GetConvertClothGroupInfo() const
{
    SingleIDsBySlot outfit;
    for (const auto& [slot, item] : m_CurClothes)
        if (GetStack(item->m_nSingleID)) // It may have left the bag.
            outfit[slot] = item->m_nSingleID;
    return outfit;
}

SingleIDsBySlot BagFittingClothesLogic::GetConvertClothGroupInfoForQV() const
{
    SingleIDsBySlot outfit;
    // Searches by item and not by stack id, so a garment that was only shown counts as soon as the
    // bag holds a stack of it.
    for (const auto& [slot, item] : m_CurClothes)
        if (const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByLongestTime(item->m_nItemID))
            outfit[slot] = stack->m_nSingleID;
    return outfit;
}

} // namespace Modules::UI
