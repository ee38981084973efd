#pragma once
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/items/mall/MallFittingClothesLogic.h"

namespace Modules::UI {

/// What a baby tries on from its bag.
class BabyBagFittingClothesLogic : public BagFittingClothesLogic {
public:
    explicit BabyBagFittingClothesLogic(u32 babyID = 0) : m_babyID(babyID) {}

    static ItemList GetCurrentEquipedCloth(u32 babyID);
    /// Returns the default of one of the four basic slots, or null.
    static Shared<ClientItemData> GetDefaultCloth(ItemCloth_3rdType type, Sex_Type sex);
    static std::optional<u32> DefaultClothID(ItemCloth_3rdType type, Sex_Type sex);
    static Sex_Type SexOf(u32 babyID);

    std::vector<u32> WornItemIDs() const;

protected:
    ItemList GetCurrentEquipedCloth() const override { return GetCurrentEquipedCloth(m_babyID); }
    ClothesBySlot GetDefaultCloths() const override;
    Shared<ClientItemData> GetStack(i64 singleID) const override;

private:
    u32 m_babyID;
};

/// What a baby tries on in its mall.
class BabyMallFittingClothesLogic : public MallFittingClothesLogic {
public:
    u32 m_babyID = 0;

    std::vector<u32> WornItemIDs() const; // The defaults of the other sex are grown-ups' clothes, and are left out.

protected:
    ItemList GetCurrentEquipedCloth() const override { return BabyBagFittingClothesLogic::GetCurrentEquipedCloth(m_babyID); }
    Shared<ClientItemData> GetDefaultCloth(ItemCloth_3rdType slot) const override;
    Sex_Type GetSelfSex() const override { return BabyBagFittingClothesLogic::SexOf(m_babyID); }
    u32 GetItemAllCount(u32 itemID) const override;
    Shared<ClientItemData> GetEquipItem(u32 itemID) const override;

private:
    bool IsFree(const DBBabyItem& piece, u32 itemID) const;
};

} // namespace Modules::UI
