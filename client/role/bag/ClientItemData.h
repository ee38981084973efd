#pragma once
#include <optional>

#include "client/role/bag/BagTabs.h"
#include "client/role/bag/ItemKinds.h"

enum class MallCurrencyType : int;
enum class Sex_Type : int;
struct Item_t_item;
namespace GMClient {
struct DBBabyItem;
struct Item;
struct ItemDiscolor;
} // namespace GMClient

namespace ClientData {

/// What the use of an item does.
struct GeneData {
    i32 geneId = 0; // an EGeneID
    i32 gene2rdType = 0; // For items that build up a dance group, an EGene_2rdType.
    i32 perAddExp = 0;

    static GeneData Parse(std::string_view text);
    bool operator==(const GeneData&) const = default;
};

/// One stack of an item, or an item that is only shown. Every test is false for an item that the item table lacks.
class ClientItemData {
public:
    u32 m_nItemID = 0;
    u32 m_nCount = 1;
    i32 m_nExpiredTime = 0; // In seconds on the server's clock; 0 means never.
    Row<Item_t_item> m_ConfigData;
    i64 m_nSingleID = 0; // The stack's id; 0 for an item that is only shown.
    bool m_bEquiped = false;
    u32 m_nAddCount = 0; // Not 0 once the stack has arrived or changed after the login.
    Shared<ItemDiscolor> itemDiscolor;
    bool IsSelect = true; // The mark in the list of quick decomposition.
    std::string SpecialDropItemTip;
    bool m_IsShowCount = true;
    bool IsLimitTimeGift = false;

    /// Makes an item to show. Returns null if the item table lacks it.
    static Shared<ClientItemData> CreateItem(u32 nId, u32 nCount = 1, i32 nExpiredTime = 0);
    // These two always return a record; it has no row if the item table lacks the item.
    static Shared<ClientItemData> CreateItem(const GMClient::Item& item);
    static Shared<ClientItemData> CreateItem(const GMClient::DBBabyItem& item);

    i64 SingleID() const { return m_nSingleID; }
    u32 ItemID() const { return m_nItemID; }
    u32 Count() const { return m_nCount; }
    void SetCount(u32 count) { m_nCount = count; }
    u32 AddCount() const { return m_nAddCount; }
    Row<Item_t_item> ConfigData() const { return m_ConfigData; }
    bool IsEquiped() const { return m_bEquiped; }
    void SetHaveEquiped(bool isEquiped) { m_bEquiped = isEquiped; }
    bool IsShowCount() const { return m_IsShowCount; }
    ClientItemData& SetIsShowCount(bool isShown);
    i32 MatureTimestamp() const { return m_nExpiredTime; }
    bool IsForever() const { return m_nExpiredTime == 0; }
    bool IsOwn() const { return m_nSingleID != 0; }
    bool IsValid() const { return m_ConfigData && m_nCount != 0; }
    /// An update of the bag makes a new record, so records are compared with this and not by address.
    bool IsSameStack(const ClientItemData& other) const
    {
        return m_nItemID == other.m_nItemID && m_nSingleID == other.m_nSingleID;
    }

    u32 GetMaxStackCount() const;
    std::string_view GetTxIconName() const;
    std::string ColorName() const;
    std::string TypeName() const;
    bool canDiscolor() const;
    bool CanSell() const { return false; } // The game offers neither selling nor renewal.
    bool CanRenew() const { return false; }
    MallCurrencyType SellCurrencyType() const;
    UseItemLimit_Type ItemLimitType() const { return UseItemLimit_Type::None; }
    bool IsBingoNum() const { return m_nItemID >= 6501 && m_nItemID <= 6599; }

    // Classification
    bool IsEquip() const; // The player or a baby can wear it.
    bool IsExpandable() const;
    bool IsInSlots(SlotSet slots) const;
    bool IsExpendableOf(ExpendableSet kinds) const;
    bool IsCloth3rdType_ByType(ItemCloth_3rdType slot) const { return IsInSlots({slot}); }
    bool IsExpendable2ndType_ByType(ItemExpendable_2ndType kind) const { return IsExpendableOf({kind}); }
    bool IsHideExpandable() const { return IsExpendableOf({ItemExpendable_2ndType::Hide}); }
    bool IsPresent() const { return IsExpendableOf({ItemExpendable_2ndType::Present}); }
    bool Isbaby() const;
    bool CanResolve() const;
    bool IsExpendableOther_ByGene(EGeneID gene) const;
    bool CanUse() const;
    bool ComparedToSex(Sex_Type sex) const;
    ItemCloth_3rdType GetClothPos() const; // Returns Hair for an item that cannot be worn.
    std::optional<GeneData> GetGeneData() const;
    i32 GetGeneId() const;

    // Groups of slots (BagTabs.cpp)
    bool IsClothByBag() const;
    bool IsJewelryByBag() const;
    bool IsEquipByBag() const;
    bool IsTattooByBag() const;
    bool IsVehicle() const { return IsInSlots({ItemCloth_3rdType::Vehicle}); }
    bool IsSpecialByBag() const;
    bool IsCosmeticsByBag(std::optional<u32> faceID = {}) const;
    bool IsBabyTravelByBag() const;
    bool IsBabyNativeByBag() const { return IsExpendableOf({ItemExpendable_2ndType::BabyNative}); }
    bool IsBelongToFace(u32 faceID) const;

    // Tabs (BagTabs.cpp). An empty stack is in none of them, except for IsBagType_Expendable.
    bool IsBagType_Cloth(ItemBagFilter_Clothing tab) const;
    bool IsBagType_Jewelry(ItemBagFilter_Jewelry tab) const;
    bool IsBagType_Cosmetics(ItemBagFilter_Cosmetics tab, std::optional<u32> faceID = {}) const;
    bool IsBagType_Tattoo(ItemBagFilter_Tattoo tab) const;
    bool IsBagType_Equip(ItemBagFilter_Equip tab) const;
    bool IsBagType_Special(ItemBagFilter_Special tab) const;
    bool IsBagType_Item(ItemBagFilter_Props tab) const;
    bool IsBagType_BabyItem(ItemBagFilter_Props tab) const;
    bool IsBagType_Expendable(ItemBagFilter_Props tab) const;
};

using ItemList = std::vector<Shared<ClientItemData>>;

} // namespace ClientData
