#pragma once
#include "client/core/Core.h"

struct Item_t_item;

namespace ClientData {

/// One stack of an item, or an item to show.
class ClientItemData {
public:
    u32 m_nItemID = 0;
    u32 m_nCount = 1;
    i32 m_nExpiredTime = 0;                                    // seconds on the server's clock; 0: never
    Row<Item_t_item> m_ConfigData;

    /// An item to show; none when the item table does not know it.
    static Shared<ClientItemData> CreateItem(u32 nId, u32 nCount = 1, i32 nExpiredTime = 0);
};

} // namespace ClientData
