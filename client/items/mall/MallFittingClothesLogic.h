#pragma once
#include <map>

#include "client/items/mall/ClientGoodsData.h"
#include "client/role/bag/ClientItemData.h"

/// The outfit that the mall's model tries on. It keeps only item ids; the window dresses the model to match.
/// The baby mall overrides the operations that reach the player's data.
class MallFittingClothesLogic {
public:
    using Outfit = std::map<ItemCloth_3rdType, u32>;
    /// TryOn is also the answer for goods that the model cannot wear.
    enum class Result { Unchanged, TryOn, TryOff };

    u32 modelID = 0;

    virtual ~MallFittingClothesLogic() = default;

    void InitData(Sex_Type sexType);
    void CleanData();
    void RecoverDefaultCloth();

    Result TryOnCloth(const ClientGoodsData& goods);
    Result TryOffCloth(const ClientItemData& item);

    bool WasSelfData() const { return m_PlayerType == m_CurType; }
    const Outfit& CurClothes() const { return m_CurClothes; }
    std::optional<u32> EquipedFaceID() const;
    bool CheckIsTryOn(const ClientGoodsData& goods) const;
    /// Whether something is worn that the starting outfit lacks. Taking things off is no change.
    bool WhetherToChange() const;
    bool HasNotSaleItem(bool isCheckOwned) const;
    u32 LoversClothsIndex() const; // It returns 0 unless a piece of a couple's outfit is worn.

    // These fill the carts BuyAll and SendAll, and return whether any line was added.
    bool SetBuyAllFittingClothesData() const;
    bool SetSendAllFittingClothesData() const;

    /// Returns the stacks of the bag that make up the look, to be saved as an outfit.
    std::map<ItemCloth_3rdType, i64> GetConvertClothGroupInfo() const;
    ItemList GetOriginClothItemList() const;
    /// Returns what the model wears now. Owned items are the bag's records, which bring their dyes.
    ItemList WornItems() const;

protected:
    virtual ItemList GetCurrentEquipedCloth() const;
    virtual Shared<ClientItemData> GetDefaultCloth(ItemCloth_3rdType slot) const;
    virtual Sex_Type GetSelfSex() const;
    virtual u32 GetItemAllCount(u32 itemID) const;
    virtual Shared<ClientItemData> GetItemByItemID(u32 itemID) const;
    virtual Shared<ClientItemData> GetEquipItem(u32 itemID) const;

private:
    void DressAsOwner();
    void DressAsOtherSex();
    void RemoveSuitData();
    void PutOnDefaultCloth(ItemCloth_3rdType slot);

    Outfit m_CurClothes, m_OriginCloth, m_DefaultCloth;
    Sex_Type m_PlayerType{}, m_CurType{};
};
