/*
 * Makes items from two sources: an item id with count and expiry, or a record of the baby bag.
 * Only the first refuses an id without a table row, so users of the second must check m_ConfigData
 * before reading it.
 */
#include "client/items/bag/ClientItemData.h"

#include "client/config/items/ItemTables.h"
#include "client/protocol/pets/BabyRecords.h"

Shared<ClientItemData> ClientItemData::CreateItem(u32 nId, u32 nCount, i32 nExpiredTime)
{
    const Row<Item_t_item> config = Config_t_item::Singleton().GetConfig(nId);
    return config ? MakeShared<ClientItemData>(nId, nCount, nExpiredTime, config) : Shared<ClientItemData>();
}

Shared<ClientItemData> ClientItemData::CreateItem(const DBBabyItem& item)
{
    // The expiry is narrowed to 32 bits. An owner id other than 0 marks the item as equipped.
    return MakeShared<ClientItemData>(ClientItemData{.m_nItemID = item.m_nType,
                                                     .m_nCount = item.m_nCount,
                                                     .m_nExpiredTime = static_cast<i32>(item.m_nExpiredTime),
                                                     .m_ConfigData = Config_t_item::Singleton().GetConfig(item.m_nType),
                                                     .m_nSingleID = item.m_nID,
                                                     .m_bEquiped = item.m_nEquipBabyID != 0});
}
