#pragma once
#include "client/role/look/ClientClothGroups.h"

class PreviewHolder;

namespace Modules::UI {

ENUM(TryClothType, i32, Fail, TryOn, TryOff)

/// What the avatar of one window has tried on, compared with what the player wears.
/// The babies' bag overrides the operations that reach the player's data.
class BagFittingClothesLogic {
public:
    virtual ~BagFittingClothesLogic() = default;

    /// Starts again from what the player wears.
    void InitData();
    void CleanData();
    /// Puts the item on, or takes it off if it is on. A default cannot be taken off.
    TryClothType TryOnCloth(const Shared<ClientItemData>& tryOnItem);
    /// The same, and the preview follows.
    TryClothType TryOnCloth(const Shared<ClientItemData>& tryOnItem, PreviewHolder& preview);
    void TakeOffLost(PreviewHolder& preview); // What has left the bag.
    void RefreshOriginCloth() { m_CurClothes = m_OriginCloth; }

    const ClothesBySlot& CurClothes() const { return m_CurClothes; }
    bool IsTryOn(const Shared<ClientItemData>& item) const;
    bool IsMagicTryOn(const Shared<ClientItemData>& item) const { return IsTryOn(item); }
    bool IsChangeByEquiped() const;
    bool IsHaveOverdue() const;
    bool HasClothInOrigin(ItemCloth_3rdType itemType) const { return m_OriginCloth.contains(itemType); }
    bool HasLoversCloths(u32& resIndex) const;
    std::optional<u32> EquipedFaceID() const;

    /// Returns the outfit to save. Defaults and items that are only shown are left out.
    SingleIDsBySlot GetConvertClothGroupInfo() const;
    /// The same with the bag's longest-lasting stack of each item, so that goods count once they are bought.
    SingleIDsBySlot GetConvertClothGroupInfoForQV() const;

protected:
    virtual ItemList GetCurrentEquipedCloth() const;
    virtual ClothesBySlot GetDefaultCloths() const;
    virtual Shared<ClientItemData> GetStack(i64 singleID) const; // As the bag holds it now, or null.

private:
    void PutOnDefaultCloths(ClothesBySlot& clothes, const std::vector<ItemCloth_3rdType>& slots) const;
    void TakeOff(ClothesBySlot& clothes, ItemCloth_3rdType slot) const;

    ClothesBySlot m_CurClothes, m_OriginCloth, m_DefaultCloth;
};

} // namespace Modules::UI
