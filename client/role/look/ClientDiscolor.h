#pragma once
#include "client/core/IClentDataProcesser.h"

namespace GMClient {
struct ItemDiscolor;
}

namespace ClientData {

/// The dye colours of the local player's items. ClientClothGroups loads and clears them; the registry does not.
class ClientDiscolor : public CSingleton<ClientDiscolor>, public IClentDataProcesser {
public:
    static constexpr i32 colorFloatToInt = 10000;

    void ClearData() override { m_myDiscolorInfo.Clear(); }

    void GetDiscolorData();
    /// Saves the three slider positions, from 0 to 1, of each area of one stack.
    void UpdateDiscolorData(i64 itemId, const OrderedMap<u8, Vec4>& dic, Callback<> done);

    // Both return null for an item that is not dyed.
    Shared<ItemDiscolor> GetMyDiscolor(i64 singleID) const;
    Shared<ItemDiscolor> EquipedDiscolor(u32 itemId) const;
    /// Returns what the player wears, in the order of the slots, each item with its dye.
    OrderedMap<u32, ItemDiscolor> WornItems() const;

    /// Returns the stored number of a slider position. A position that came from a stored number gives that number again.
    static u32 ToStored(float position);

private:
    void Keep(const OrderedMap<i64, ItemDiscolor>& dyes);

    OrderedMap<i64, Shared<ItemDiscolor>> m_myDiscolorInfo;
};

} // namespace ClientData
