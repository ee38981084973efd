/*
 * Supplies Fields for the room sync messages that hold an OrderedMap; their header only declares
 * it, and the lists here name the recorded members.
 */
#include "client/protocol/room/RoomSyncMessages.h"

namespace GMClient {

FIELDS_OF(GameMsg_S2C_RefreshItemForOther, m_nRoleID, m_listItems)
FIELDS_OF(GameMsg_S2C_SyncSpriteRefreshPoint, m_mapPoints)
FIELDS_OF(GameMsg_S2C_SyncFireworkRefreshPoint, m_mapPoints)
FIELDS_OF(GameMsg_S2C_SyncTaikoInfo, m_mapRoleTaiko)
FIELDS_OF(GameMsg_S2C_UpdatePinchFace, m_nRoleID, m_mapPinchFace)
FIELDS_OF(GameMsg_S2C_UpdateDiscolor, m_nRoleID, m_mapItemDiscolor)

} // namespace GMClient
