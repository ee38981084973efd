/*
 * Supplies the Fields bodies of the item records and messages that hold maps. A member added to
 * one of these structs must also be added to its list here, or the archive never sees it.
 */
#include "client/protocol/items/ItemMessages.h"

#include "client/protocol/Names.h"

namespace GMClient {

// The group name is listed twice, once as a name and once at its place among the fields.
NAMES_AND_FIELDS_OF(ClothGroupInfo, (m_strGroupName), m_nGroupID, m_strGroupName, m_mapClothes, m_dicPinchFace)
FIELDS_OF(GameMsg_C2S_Item_UpdateClothGroup, m_nGroupID, m_mapClothes, m_dicPinchFace)
FIELDS_OF(GameMsg_S2C_Item_UpdateClothGroupRes, m_nMsgCode, m_nGroupID, m_nErrorItem, m_mapClothes, m_dicPinchFace)
FIELDS_OF(GameMsg_C2S_Item_Decompose, m_mapItems, m_strCode)
FIELDS_OF(GameMsg_S2C_Item_SyncFinishHandbook, m_HandbookIdList, m_GotAdditionalList, m_ActivityIdRewardTimeDict, m_nEndTime)
FIELDS_OF(GameMsg_S2C_Item_SyncGiftOpenLimit, m_mapGiftOpenLimit)
FIELDS_OF(GameMsg_C2S_RequestGiveFirstLoginGift, m_itemIDs, m_dicSomato)

} // namespace GMClient
