#pragma once
#include "client/role/bag/ClientItemData.h"

namespace ClientData {

using TabContent = SubTabKinds<ItemBagFilter_Main>;

/// The bag, the mall and the workshop sort jewellery by other tabs than the synthesis window and the bag of the babies.
enum class TabSet : u8 { Bag, Babies };

/// Says for every window what belongs to a sub-tab, which is a value of the main tab's own enumeration.
TabContent ContentOfTab(ItemBagFilter_Main main, u8 subTab, TabSet set = TabSet::Bag);

inline bool IsInTab(const ClientItemData& item, const TabContent& tab)
{
    return item.IsInSlots(tab.m_slots) || item.IsExpendableOf(tab.m_kinds);
}

} // namespace ClientData
