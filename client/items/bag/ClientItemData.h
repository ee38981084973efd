#pragma once
#include "client/core/Core.h"

struct Item_t_item;
namespace GMClient {
struct DBBabyItem;
}

namespace ClientData {

/// One stack of an item, or an item to show.
class ClientItemData {
public:
    u32 m_nItemID = 0;
    u32 m_nCount = 1;
    i32 m_nExpiredTime = 0; // seconds on the server's clock; 0: never
    Row<Item_t_item> m_ConfigData;
    i64 m_nSingleID = 0; // of the stack; 0: it is only shown
    bool m_bEquiped = false;

    /// An item to show; none when the item table does not know it.
    static Shared<ClientItemData> CreateItem(u32 nId, u32 nCount = 1, i32 nExpiredTime = 0);

    /// A thing of the baby bag. It is there even when the item table does not know it; then it has no row.
    static Shared<ClientItemData> CreateItem(const GMClient::DBBabyItem& item);
};

} // namespace ClientData
