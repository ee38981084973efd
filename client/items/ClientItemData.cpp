/*
 * Looks up the table row first, so that an item made here always carries its row.
 */
#include "client/items/ClientItemData.h"

#include "client/config/ItemTables.h"

Shared<ClientItemData> ClientItemData::CreateItem(u32 nId, u32 nCount, i32 nExpiredTime)
{
    const Row<Item_t_item> config = Config_t_item::Singleton().GetConfig(nId);
    return config ? MakeShared<ClientItemData>(nId, nCount, nExpiredTime, config) : Shared<ClientItemData>();
}
