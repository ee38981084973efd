/*
 * Defines the field lists of the room records that hold player or room names, which their header
 * just declares.
 */
#include "client/protocol/room/RoomRecords.h"

#include "client/protocol/Names.h"

namespace GMClient {

// ERoomTeamColor is based on int, unlike the u8 enums around it, so As<u8> narrows it to one byte:
// Blue, 2, goes as a single 2. A colour above 255 wouldn't fit.
NAMES_AND_FIELDS_OF(RoomPlayerInfo, (m_strSpriteName), playerInfo, m_nModelID, titleId, m_nRingID, m_nRingEffectID,
    m_nCouplePairID, m_nUsingStarSkill, m_nSpriteTypeID, m_strSpriteName, m_bHost, m_nRoomPos, m_nMoveType, m_bOldPlayer,
    m_nRoomRoleType, As<u8>(m_nTeamColor), m_nRoomRoleState, m_position, m_listClothes, m_listVIPCards, m_babyInfo,
    m_nAnimCardIndexStand, m_nAnimCardIndexIdle, m_nAnimCardIndexWalk, m_nAnimCardIndexRun, m_nAnimCardIndexDanceStart,
    m_nAnimCardIndexEnterRoom)
NAMES_AND_FIELDS_OF(RoomInfo, (m_strName), m_nType, m_bHasPassword, m_nID, m_strName, m_strPassword, m_nScene, m_nCapacity,
    m_nTeamType, m_nExtend, m_listRoomPosOpened, m_listPlayer, m_listActions, m_dicPosState)
NAMES_AND_FIELDS_OF(RoomBriefInfo, (m_strRoomName, m_listPlayerName), m_nType, m_bHasPassword, m_nRoomID, m_strRoomName, m_nScene,
    m_nCapacity, m_nCurCount, m_nTeamType, m_bHasVIP, m_bHasOldPlayer, m_bStart, m_nExtend, m_listPlayerSex, m_listPlayerName)
NAMES_AND_FIELDS_OF(InviterInfo, (m_strName), m_nRoleId, m_strName, m_nSex, m_nVIPLevel)

} // namespace GMClient
