/*
 * Tracks which item the model wears in each slot, as a current, a starting and a default outfit.
 * InitData fills all three and has to run first, since the other methods compare against them.
 * Trying a piece on or off changes only the current outfit: SuitRules names the slots affected,
 * and the defaults fill those laid bare. The cart methods then turn what differs from the defaults
 * into lines to buy or send.
 */
#include "client/items/mall/MallFittingClothesLogic.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/SuitRules.h"
#include "client/role/record/ClientPlayer.h"

namespace {

// An item that the mall does not know at all counts as not withheld.
bool IsWithheld(u32 itemID)
{
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetGoodsByID(itemID);
    return goods && goods->m_IsNotForSale;
}

bool Holds(const MallFittingClothesLogic::Outfit& outfit, ItemCloth_3rdType slot, u32 itemID)
{
    const auto found = outfit.find(slot);
    return found != outfit.end() && found->second == itemID;
}

void Enter(MallFittingClothesLogic::Outfit& outfit, const Shared<ClientItemData>& item)
{
    // emplace keeps the first item entered for a slot; a later one for the same slot is ignored.
    if (item && item->IsValid())
        outfit.emplace(item->GetClothPos(), item->m_nItemID);
}

} // namespace

void MallFittingClothesLogic::InitData(Sex_Type sexType)
{
    // CleanData leaves the defaults alone, so they are cleared separately. Otherwise Enter would
    // keep the old entries, as it does not overwrite.
    CleanData();
    m_DefaultCloth.clear();
    m_PlayerType = GetSelfSex();
    m_CurType = sexType;
    // WasSelfData compares the two sexes set just above, so they must be assigned before this
    // test.
    if (WasSelfData())
        DressAsOwner();
    else
        DressAsOtherSex();
    // The copy is taken before the covered pieces are removed. The starting outfit therefore still
    // holds them, and RecoverDefaultCloth has to strip them again.
    m_OriginCloth = m_CurClothes;
    RemoveSuitData();
}

void MallFittingClothesLogic::DressAsOwner()
{
    modelID = ClientPlayer::Singleton().RoleInfo()->ModelID();
    for (const Shared<ClientItemData>& item : GetCurrentEquipedCloth())
        Enter(m_CurClothes, item);
    for (u8 slot = 0; slot < static_cast<u8>(ItemCloth_3rdType::Max); ++slot)
        Enter(m_DefaultCloth, GetDefaultCloth(ItemCloth_3rdType{slot}));
}

// Uses the first row whose gender differs from the player's and then stops. If no row does, the
// outfit stays empty and modelID keeps its earlier value.
void MallFittingClothesLogic::DressAsOtherSex()
{
    for (const Item_t_default_fashion& row : Config_t_default_fashion::Singleton().Array) {
        if (row.f_Gender == m_PlayerType)
            continue;
        modelID = row.f_IndexesId;
        for (const u32 id : {row.f_Hair, row.f_face, row.f_Clothes, row.f_Trousers, row.f_Shoes, row.f_skin, row.f_Hands})
            Enter(m_CurClothes, ClientItemData::CreateItem(id));
        break;
    }
    // The starting look is also the default here, so SetSendAllFittingClothesData offers only what
    // was put on since.
    m_DefaultCloth = m_CurClothes;
}

void MallFittingClothesLogic::CleanData()
{
    m_CurClothes.clear();
    m_OriginCloth.clear();
}

void MallFittingClothesLogic::RecoverDefaultCloth()
{
    m_CurClothes = m_OriginCloth;
    RemoveSuitData();
}

// Drops the pieces hidden under a worn suit. Slots are checked in the listed order, so a suit slot
// that an earlier suit covers is already gone at its own turn.
void MallFittingClothesLogic::RemoveSuitData()
{
    for (const ItemCloth_3rdType suit : {ItemCloth_3rdType::All, ItemCloth_3rdType::UpBody, ItemCloth_3rdType::AllBody})
        if (m_CurClothes.contains(suit))
            for (const ItemCloth_3rdType covered : SuitRules::Covered(suit))
                m_CurClothes.erase(covered);
}

void MallFittingClothesLogic::PutOnDefaultCloth(ItemCloth_3rdType slot)
{
    using enum ItemCloth_3rdType;
    const auto found = m_DefaultCloth.find(slot);
    // Only these seven slots are refilled. Any other slot, or one without a default, is left as it
    // is.
    if (found != m_DefaultCloth.end() && SlotSet{Hair, Coat, Pants, Shoes, Face, Gloves, Skin}.Has(slot))
        m_CurClothes[slot] = found->second;
}

MallFittingClothesLogic::Result MallFittingClothesLogic::TryOnCloth(const ClientGoodsData& goods)
{
    const Shared<ClientItemData>& item = goods.m_ItemData;
    if (!item || !item->IsEquip() || !item->ComparedToSex(m_CurType))
        return Result::TryOn;
    // Choosing a worn piece again takes it off, so the same call works as a toggle.
    if (CheckIsTryOn(goods))
        return TryOffCloth(*item);
    // The change is worked out from the outfit as it stands, before any slot is touched. Then come
    // the removals, the defaults for bared slots and last the new piece, so that it wins its slot
    // even if a default was just put there.
    const SuitRules::Change change = SuitRules::WearOver(m_CurClothes, item->GetClothPos());
    for (const ItemCloth_3rdType slot : change.m_takenOff)
        m_CurClothes.erase(slot);
    for (const ItemCloth_3rdType slot : change.m_bared)
        PutOnDefaultCloth(slot);
    m_CurClothes[item->GetClothPos()] = item->m_nItemID;
    return Result::TryOn;
}

// The slot is emptied whatever it holds, so the piece should be the one worn there; TryOnCloth
// makes sure with CheckIsTryOn. The default piece of a slot cannot be taken off.
MallFittingClothesLogic::Result MallFittingClothesLogic::TryOffCloth(const ClientItemData& item)
{
    const ItemCloth_3rdType slot = item.GetClothPos();
    if (const Shared<ClientItemData> own = GetDefaultCloth(slot); own && own->IsValid() && own->m_nItemID == item.m_nItemID)
        return Result::Unchanged;
    m_CurClothes.erase(slot);
    for (const ItemCloth_3rdType bared : SuitRules::Covered(slot))
        PutOnDefaultCloth(bared);
    return Result::TryOff;
}

std::optional<u32> MallFittingClothesLogic::EquipedFaceID() const
{
    const auto face = m_CurClothes.find(ItemCloth_3rdType::Face);
    return face == m_CurClothes.end() ? std::nullopt : std::optional(face->second);
}

bool MallFittingClothesLogic::CheckIsTryOn(const ClientGoodsData& goods) const
{
    return goods.m_ItemData && Holds(m_CurClothes, goods.m_ItemData->GetClothPos(), goods.ItemID());
}

// Withheld pieces do not count. From a start of Hair 5, wearing Hair 5 and Coat 9 is a change if 9
// is not withheld; wearing nothing is none.
bool MallFittingClothesLogic::WhetherToChange() const
{
    return std::ranges::any_of(m_CurClothes,
        [&](const auto& worn) { return !IsWithheld(worn.second) && !Holds(m_OriginCloth, worn.first, worn.second); });
}

// With isCheckOwned, a withheld piece that the player already has is excused.
bool MallFittingClothesLogic::HasNotSaleItem(bool isCheckOwned) const
{
    return std::ranges::any_of(m_CurClothes,
        [&](const auto& worn) { return IsWithheld(worn.second) && !(isCheckOwned && GetItemByItemID(worn.second)); });
}

u32 MallFittingClothesLogic::LoversClothsIndex() const
{
    // The map is sorted by slot, so with several matches the lowest slot decides.
    for (const auto& [slot, id] : m_CurClothes)
        if (const u32 index = Config_t_lovers_intimacy::Singleton().GetLoversClothsIndex(id))
            return index;
    return 0;
}

bool MallFittingClothesLogic::SetBuyAllFittingClothesData() const
{
    // For the other sex this returns before the cart is cleaned, so earlier BuyAll lines remain.
    if (!WasSelfData())
        return false;
    Modules::UI::ShoppingCartData& carts = Modules::UI::ShoppingCartData::Singleton();
    carts.CleanData(Modules::UI::OpenShoppingCartType::BuyAll);
    bool hasLine = false;
    for (const auto& [slot, id] : m_CurClothes) // The player wears the defaults for free, although the bag lacks them.
        if (GetItemAllCount(id) == 0 && !Holds(m_DefaultCloth, slot, id))
            hasLine |= carts.AddBuyAllData(id, ePriceType::ePriceType_SevenDay);
    return hasLine;
}

// The counterpart of buying: it works only for the other sex, and what the player owns plays no
// part.
bool MallFittingClothesLogic::SetSendAllFittingClothesData() const
{
    if (WasSelfData())
        return false;
    Modules::UI::ShoppingCartData& carts = Modules::UI::ShoppingCartData::Singleton();
    carts.CleanData(Modules::UI::OpenShoppingCartType::SendAll);
    bool hasLine = false;
    for (const auto& [slot, id] : m_CurClothes)
        if (!Holds(m_DefaultCloth, slot, id))
            hasLine |= carts.AddSendAllData(id, ePriceType::ePriceType_SevenDay);
    return hasLine;
}

// Worn pieces without a stack in the bag are left out, so the result can have fewer entries than
// the outfit.
std::map<ItemCloth_3rdType, i64> MallFittingClothesLogic::GetConvertClothGroupInfo() const
{
    std::map<ItemCloth_3rdType, i64> stacks;
    for (const auto& [slot, id] : m_CurClothes)
        if (const Shared<ClientItemData> stack = GetEquipItem(id))
            stacks[stack->GetClothPos()] = stack->m_nSingleID;
    return stacks;
}

ItemList MallFittingClothesLogic::GetOriginClothItemList() const
{
    ItemList items;
    for (const auto& [slot, id] : m_OriginCloth)
        items.push_back(ClientItemData::CreateItem(id));
    return items;
}

ItemList MallFittingClothesLogic::WornItems() const
{
    // For the other sex this list stays empty, so every piece is created from its id. For the
    // player, matching by id finds the equipped record.
    const ItemList own = WasSelfData() ? GetCurrentEquipedCloth() : ItemList();
    ItemList items;
    for (const auto& [slot, id] : m_CurClothes) {
        const auto worn = std::ranges::find_if(own, [&](const auto& item) { return item && item->m_nItemID == id; });
        items.push_back(worn != own.end() ? *worn : ClientItemData::CreateItem(id));
    }
    return items;
}

ItemList MallFittingClothesLogic::GetCurrentEquipedCloth() const
{
    return ClientClothGroups::Singleton().GetCurrentEquipedCloth();
}

Shared<ClientItemData> MallFittingClothesLogic::GetDefaultCloth(ItemCloth_3rdType slot) const
{
    return ClientClothGroups::Singleton().GetDefaultCloth(slot);
}

// InitData takes m_PlayerType from here, so an override also decides what WasSelfData answers and
// which way the model is dressed.
Sex_Type MallFittingClothesLogic::GetSelfSex() const { return ClientPlayer::Singleton().RoleInfo()->RoleSex(); }
u32 MallFittingClothesLogic::GetItemAllCount(u32 itemID) const { return ClientItem::Singleton().GetItemAllCount(itemID); }
Shared<ClientItemData> MallFittingClothesLogic::GetItemByItemID(u32 itemID) const
{
    return ClientItem::Singleton().GetItemByItemID(itemID);
}
Shared<ClientItemData> MallFittingClothesLogic::GetEquipItem(u32 itemID) const
{
    return ClientItem::Singleton().GetItemByLongestTime(itemID);
}
