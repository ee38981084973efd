/*
 * Defines the field lists of RoomBriefInfo and InviterInfo; the bracketed members are name
 * strings, which also keep their place in the list.
 */
#include "client/protocol/room/RoomLobbyMessages.h"

#include "client/protocol/Names.h"

namespace GMClient {

FIELDS_WITH_NAMES(RoomBriefInfo, (m_strRoomName, m_listPlayerName), m_nType, m_bHasPassword, m_nRoomID, m_strRoomName, m_nScene,
    m_nCapacity, m_nCurCount, m_nTeamType, m_bHasVIP, m_bHasOldPlayer, m_bStart, m_nExtend, m_listPlayerSex, m_listPlayerName)
FIELDS_WITH_NAMES(InviterInfo, (m_strName), m_nRoleId, m_strName, m_nSex, m_nVIPLevel)

} // namespace GMClient
