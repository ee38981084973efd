/*
 * Builds item records from the item table or from server records, and tells what kind of item a
 * record holds. The factories look the table row up once and keep it in m_ConfigData, where the
 * kind tests read it. Those tests start from the first type, which also settles the case of a
 * missing row, and then read the second type, a slot for wearables and a kind for expendables. The
 * gene text is parsed anew each time it is asked for.
 */
#include "client/role/bag/ClientItemData.h"

#include "client/config/SexType.h"
#include "client/config/TableText.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/script/Show.h"
#include "engine/ui/Localization.h"

// Scripts know no default values, so they find the shorter forms as operations of their own.
SHOW_TO_SCRIPTS = {
    script::Show<[](u32 id) { return ClientData::ClientItemData::CreateItem(id); }>(
        "ClientData.ClientItemData.CreateItem(u32 nId)"),
    script::Show<[](u32 id, u32 count) { return ClientData::ClientItemData::CreateItem(id, count); }>(
        "ClientData.ClientItemData.CreateItem(u32 nId, u32 nCount)"),
};

namespace ClientData {

namespace {

constexpr u16 kLimitTimeGift = 1;

// A true result proves that the row exists, so callers may then read its other columns without a
// null check.
bool HasFirstType(Row<Item_t_item> row, Item_1stType type) { return row && row->f_Type1 == static_cast<u16>(type); }

Shared<ClientItemData> HeldStack(i64 singleID, u32 itemID, u32 count, u32 expiry, bool isEquiped)
{
    // The row may be null here, and the record is made all the same. The initializers must keep
    // the order in which the class declares the fields.
    return MakeShared<ClientItemData>(ClientItemData{.m_nItemID = itemID,
        .m_nCount = count,
        .m_nExpiredTime = static_cast<i32>(expiry),
        .m_ConfigData = Config_t_item::Singleton().GetConfig(itemID),
        .m_nSingleID = singleID,
        .m_bEquiped = isEquiped});
}

} // namespace

GeneData GeneData::Parse(std::string_view text)
{
    FieldReader fields(text);
    // Braces evaluate their elements from left to right, so the fields of the text land in geneId,
    // gene2rdType and perAddExp in that order.
    return {fields.Next<i32>(), fields.Next<i32>(), fields.Next<i32>()};
}

Shared<ClientItemData> ClientItemData::CreateItem(u32 nId, u32 nCount, i32 nExpiredTime)
{
    const Row<Item_t_item> config = Config_t_item::Singleton().GetConfig(nId);
    // The values fill the first four fields by position. The id and the count share a type, so
    // swapping those two fields in the class would still compile and mix them up.
    return config ? MakeShared<ClientItemData>(nId, nCount, nExpiredTime, config) : Shared<ClientItemData>();
}

Shared<ClientItemData> ClientItemData::CreateItem(const Item& item)
{
    Shared<ClientItemData> stack = HeldStack(item.m_nID, item.m_nType, item.m_nCount, item.m_nExpiredTime, item.m_bEquiped);
    // The gift table is consulted only for packets with a stack id; for other items
    // IsLimitTimeGift stays false.
    if (stack->IsOwn() && stack->IsExpendable2ndType_ByType(ItemExpendable_2ndType::Packet)) {
        const Row<Item_t_gift> gift = Config_t_gift::Singleton().GetConfig(item.m_nType);
        stack->IsLimitTimeGift = gift && gift->f_LimitType == kLimitTimeGift;
    }
    return stack;
}

Shared<ClientItemData> ClientItemData::CreateItem(const DBBabyItem& item)
{
    // Any baby's id counts as equipped; the record does not keep which baby wears the item.
    return HeldStack(item.m_nID, item.m_nType, item.m_nCount, item.m_nExpiredTime, item.m_nEquipBabyID != 0);
}

ClientItemData& ClientItemData::SetIsShowCount(bool isShown)
{
    m_IsShowCount = isShown;
    return *this;
}

u32 ClientItemData::GetMaxStackCount() const { return m_ConfigData ? m_ConfigData->f_MaxStackCount : 0; }
std::string_view ClientItemData::GetTxIconName() const { return m_ConfigData ? m_ConfigData->f_IconName : Cell(); }
bool ClientItemData::canDiscolor() const { return bool(Config_t_discolor::Singleton().GetConfig(m_nItemID)); }
MallCurrencyType ClientItemData::SellCurrencyType() const { return MallCurrencyType::MallCurrencyType_Gold; }

std::string ClientItemData::ColorName() const
{
    if (!m_ConfigData)
        return {};
    const std::string_view color = m_ConfigData->f_NameColor; // It begins with a number sign.
    // The color "#FF0000" and the name "Hat" give "[FF0000]Hat[-]". An empty color has to be
    // caught first, because substr(1) would throw on it.
    return color.empty() ? m_ConfigData->f_Name() : Format("[{0}]{1}[-]", color.substr(1), m_ConfigData->f_Name());
}

std::string ClientItemData::TypeName() const
{
    if (HasFirstType(m_ConfigData, Item_1stType::Equip))
        return Localization::Get("衣服");
    return IsExpandable() ? Localization::Get("消耗品") : std::string();
}

bool ClientItemData::IsEquip() const
{
    return HasFirstType(m_ConfigData, Item_1stType::Equip) || HasFirstType(m_ConfigData, Item_1stType::BabyEquip);
}

bool ClientItemData::IsExpandable() const { return HasFirstType(m_ConfigData, Item_1stType::Expendable); }
// IsEquip must be tested too: GetClothPos falls back to Hair, so a gift pack would otherwise match
// a set that contains Hair.
bool ClientItemData::IsInSlots(SlotSet slots) const { return IsEquip() && slots.Has(GetClothPos()); }

bool ClientItemData::IsExpendableOf(ExpendableSet kinds) const
{
    // IsExpandable has to come first, for it rules out a null row and settles how f_Type2 is read:
    // 1 is Packet here but Coat for a wearable.
    return IsExpandable() && kinds.Has(static_cast<ItemExpendable_2ndType>(m_ConfigData->f_Type2));
}

bool ClientItemData::Isbaby() const
{
    using enum ItemExpendable_2ndType;
    return HasFirstType(m_ConfigData, Item_1stType::BabyEquip) || IsBabyTravelByBag() || IsExpendableOf({BabyNative, BabyGift});
}

bool ClientItemData::CanResolve() const { return m_ConfigData && m_ConfigData->f_Decompose == 1; }

bool ClientItemData::IsExpendableOther_ByGene(EGeneID gene) const
{
    // An item of kind Other without a gene has the gene id 0, so it matches EGeneID::None.
    return IsExpendable2ndType_ByType(ItemExpendable_2ndType::Other) && GetGeneId() == static_cast<i32>(gene);
}

bool ClientItemData::CanUse() const
{
    // A link or the kind Packet is enough by itself; other items need one of the genes below.
    if ((m_ConfigData && !m_ConfigData->f_Link.empty()) || IsExpendable2ndType_ByType(ItemExpendable_2ndType::Packet))
        return true;
    constexpr EGeneID kUsable[] = {EGeneID::DanceGroupBuildItem, EGeneID::Title, EGeneID::SpiritId, EGeneID::AddBeautify};
    return std::ranges::any_of(kUsable, [this](EGeneID gene) { return IsExpendableOther_ByGene(gene); });
}

bool ClientItemData::ComparedToSex(Sex_Type sex) const
{
    return m_ConfigData && (m_ConfigData->f_SexNeed == Sex_Type::Both || m_ConfigData->f_SexNeed == sex);
}

ItemCloth_3rdType ClientItemData::GetClothPos() const
{
    return IsEquip() ? static_cast<ItemCloth_3rdType>(m_ConfigData->f_Type2) : ItemCloth_3rdType::Hair;
}

std::optional<GeneData> ClientItemData::GetGeneData() const
{
    if (!m_ConfigData || m_ConfigData->f_Gene.empty())
        return {};
    // Text that is present yields a value even if its gene id is 0, unlike the null for missing
    // text; GetGeneId does not tell the two apart.
    return GeneData::Parse(m_ConfigData->f_Gene);
}

i32 ClientItemData::GetGeneId() const { return GetGeneData().value_or(GeneData()).geneId; }

} // namespace ClientData
