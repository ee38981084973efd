/*
 * Lets the client fetch a home by role id, rename a building and choose the sprite shown at a
 * place in the courtyard. The first answer brings the complete HomeInfo. The two change answers
 * bring a code and the changed entry under the same kind of key as the maps in HomeInfo, so one
 * entry can be renewed without fetching the home again.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/room/HomeRecords.h"

namespace GMClient {

// The ids count on from 14080. An entry that no struct here uses still holds its number, and
// removing it would shift those after it.
ENUM(HomeMsgType, u16, MSG_HOME_BEGIN = 14080, MSG_C2S_GetPlayerHomeInfo, MSG_S2C_GetPlayerHomeInfoRes, MSG_C2S_HomeLevelUp,
    MSG_S2C_HomeLevelUpRes, MSG_C2S_ChangeHomeVisit, MSG_S2C_ChangeHomeVisitRes, MSG_C2S_ChangeHomeBuildingName,
    MSG_S2C_ChangeHomeBuildingNameRes, MSG_C2S_ChangeHomeSpriteShow, MSG_S2C_ChangeHomeSpriteShowRes, MSG_S2G_GetHomeLevel,
    MSG_G2S_GetHomeLevelRes, MSG_S2G_HomeLevelUp)

struct GameMsg_C2S_GetPlayerHomeInfo : ClientMsg<HomeMsgType::MSG_C2S_GetPlayerHomeInfo> {
    u32 m_nRoleID;
    explicit GameMsg_C2S_GetPlayerHomeInfo(u32 roleId = 0) : m_nRoleID(roleId) {}
    FIELDS(m_nRoleID)
};
struct GameMsg_S2C_GetPlayerHomeInfoRes : ServerMsg<HomeMsgType::MSG_S2C_GetPlayerHomeInfoRes> {
    u32 m_nMsgCode{};
    u32 m_nRoleID{};
    HomeInfo m_HomeInfo;
    FIELDS(m_nMsgCode, m_nRoleID, m_HomeInfo)
};

struct GameMsg_C2S_ChangeHomeBuildingName : ClientMsg<HomeMsgType::MSG_C2S_ChangeHomeBuildingName> {
    u8 m_nRoomID; // the building
    std::string m_strName;
    // The id is cut to one byte, the key type of m_mapRoomName: 3 stays 3, but 259 would become 3
    // as well.
    explicit GameMsg_C2S_ChangeHomeBuildingName(u32 buildingId = 0, std::string name = {})
        : m_nRoomID(static_cast<u8>(buildingId)), m_strName(std::move(name))
    {}
    FIELDS(m_nRoomID, m_strName)
};
struct GameMsg_S2C_ChangeHomeBuildingNameRes : ServerMsg<HomeMsgType::MSG_S2C_ChangeHomeBuildingNameRes> {
    u32 m_nMsgCode{};
    u8 m_nRoomID{}; // the building
    std::string m_strName;
    NAMES_AND_FIELDS((m_strName), m_nMsgCode, m_nRoomID, m_strName)
};

struct GameMsg_C2S_ChangeHomeSpriteShow : ClientMsg<HomeMsgType::MSG_C2S_ChangeHomeSpriteShow> {
    u8 m_nSpritePos;
    u32 m_nSpriteType;
    // The place is cut to one byte, while the sprite type keeps its 32 bits.
    explicit GameMsg_C2S_ChangeHomeSpriteShow(u32 pos = 0, u32 spriteType = 0)
        : m_nSpritePos(static_cast<u8>(pos)), m_nSpriteType(spriteType)
    {}
    FIELDS(m_nSpritePos, m_nSpriteType)
};
struct GameMsg_S2C_ChangeHomeSpriteShowRes : ServerMsg<HomeMsgType::MSG_S2C_ChangeHomeSpriteShowRes> {
    u32 m_nMsgCode{};
    u8 m_nSpritePos{};
    u32 m_nSpriteType{};
    FIELDS(m_nMsgCode, m_nSpritePos, m_nSpriteType)
};

} // namespace GMClient
