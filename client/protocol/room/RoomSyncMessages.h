/*
 * Lets the server keep a client's picture of a room and its people up to date. The messages run
 * one way, from server to client, and most name the role they concern or carry a map keyed by role
 * or point. Some bring a whole state, such as the sprite points or the blessing, and smaller ones
 * then change a single entry, so the receiver must keep the state between messages. Types that
 * hold a map only declare Fields here and have it defined in the source file.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// Only the first entry has a written number; the others count on from 11008.
// MSG_S2C_UpdateRoleName is 11009 and MSG_S2C_SyncDiscolor is 11031, so an entry added in the
// middle would shift the types after it.
ENUM(RoomSyncMsgType, u16, MSG_NEWROOMBROADCAST_BEGIN = 11008, MSG_S2C_UpdateRoleName, MSG_S2C_UpdateRoleLevel,
    MSG_S2C_RefreshItemForOtherNew, MSG_S2C_NotifyRoleVIPInfoChangedNew, MSG_S2C_SyncSpriteRefreshPoint,
    MSG_S2C_SyncSpriteRefreshPointState, MSG_S2C_SyncSpriteInfo, MSG_S2C_SyncSpriteStarSkill, MSG_S2C_SyncDanceGroupName,
    MSG_S2C_NotifyRoleTitleChanged, MSG_S2C_GodBless_SyncInfo, MSG_S2C_GodBless_SyncClose, MSG_S2C_GodBless_SyncJoin,
    MSG_S2C_GodBless_SyncCancel, MSG_S2C_UpdateEquipedRing, MSG_S2C_UpdateEquipedRingEffect, MSG_S2C_UpdateCarriedBaby,
    MSG_S2C_NotifyThrowSoap, MSG_S2C_SyncFireworkRefreshPoint, MSG_S2C_NotifyLightFirework, MSG_S2C_SyncTaikoInfo,
    MSG_S2C_SyncPinchFace, MSG_S2C_SyncDiscolor)

ENUM(ESpriteCatchMode, u8, ESpriteCatchMode_SlotMachine, ESpriteCatchMode_SportsMeeting, ESpriteCatchMode_Test,
    ESpriteCatchMode_Destiny, ESpriteCatchMode_ShootArrow, ESpriteCatchMode_Max)
ENUM(ESpriteRefreshPointState, u8, ESpriteRefreshPointState_Fighting, ESpriteRefreshPointState_Destroy)

/// A spirit that waits to be caught.
struct SpriteRefreshPoint {
    u32 m_nSpriteID{};
    // The modes run from 0 to 4. ESpriteCatchMode_Max is 5 and only closes the list.
    ESpriteCatchMode m_nCatchMode{};
    bool m_bFighting{}; // somebody is at it already
    FIELDS(m_nSpriteID, m_nCatchMode, m_bFighting)
};

/// Who takes part in the blessing, and where.
struct BlessPosData {
    // The same pair of role and place that GameMsg_S2C_GodBless_SyncJoin brings for one person.
    u32 roleId{};
    u8 posIndex{};
    FIELDS(roleId, posIndex)
};

struct GameMsg_S2C_UpdateRoleName : ServerMsg<RoomSyncMsgType::MSG_S2C_UpdateRoleName> {
    u32 m_nRoleID{};
    std::string m_strName;
    // The role's name is listed as a name and again among the fields, while the id is only a
    // field.
    NAMES_AND_FIELDS((m_strName), m_nRoleID, m_strName)
};

struct GameMsg_S2C_UpdateRoleLevel : ServerMsg<RoomSyncMsgType::MSG_S2C_UpdateRoleLevel> {
    u32 m_nRoleID{};
    u16 m_nLevel{};
    FIELDS(m_nRoleID, m_nLevel)
};

// The type constant ends in New and the struct's name doesn't, so a search for one won't lead
// straight to the other.
struct GameMsg_S2C_RefreshItemForOther : ServerMsg<RoomSyncMsgType::MSG_S2C_RefreshItemForOtherNew> {
    u32 m_nRoleID{};
    // Keyed by item, so an item can appear only once.
    OrderedMap<u32, ItemDiscolor> m_listItems; // what he wears, each item with its dye
    void Fields(Archive& archive) override;
};

struct GameMsg_S2C_NotifyRoleVIPInfoChanged : ServerMsg<RoomSyncMsgType::MSG_S2C_NotifyRoleVIPInfoChangedNew> {
    u32 m_nRoleID{};
    u8 m_nVIPLevel{};
    bool m_bHideVIP{};
    FIELDS(m_nRoleID, m_nVIPLevel, m_bHideVIP)
};

struct GameMsg_S2C_SyncSpriteRefreshPoint : ServerMsg<RoomSyncMsgType::MSG_S2C_SyncSpriteRefreshPoint> {
    // The key is the number of the point. GameMsg_S2C_SyncSpriteRefreshPointState uses the same
    // number in m_nPoint to change one entry later.
    OrderedMap<u16, SpriteRefreshPoint> m_mapPoints;
    void Fields(Archive& archive) override;
};

struct GameMsg_S2C_SyncSpriteRefreshPointState : ServerMsg<RoomSyncMsgType::MSG_S2C_SyncSpriteRefreshPointState> {
    u16 m_nPoint{};
    // Fighting is 0 and so the default; it corresponds to m_bFighting of the point. Destroy means
    // that the point is gone.
    ESpriteRefreshPointState m_nState{};
    FIELDS(m_nPoint, m_nState)
};

struct GameMsg_S2C_SyncSpriteInfo : ServerMsg<RoomSyncMsgType::MSG_S2C_SyncSpriteInfo> {
    u32 m_nRoleId{};
    u32 m_nTypeID{};
    std::string m_strSpriteName;
    NAMES_AND_FIELDS((m_strSpriteName), m_nRoleId, m_nTypeID, m_strSpriteName)
};

struct GameMsg_S2C_SyncSpriteStarSkill : ServerMsg<RoomSyncMsgType::MSG_S2C_SyncSpriteStarSkill> {
    u32 m_nRoleID{};
    u8 m_nUsingStarSkill{};
    FIELDS(m_nRoleID, m_nUsingStarSkill)
};

// Another pair of differing names: the struct speaks of the equipped title, its type constant of a
// changed role title.
struct GameMsg_S2C_NotifyEquipedTitle : ServerMsg<RoomSyncMsgType::MSG_S2C_NotifyRoleTitleChanged> {
    u32 m_nRoleID{};
    u16 m_nCurTitleID{};
    FIELDS(m_nRoleID, m_nCurTitleID)
};

// The full state of a blessing: the god, his level and the people taking part. Join, cancel and
// close messages then change this state step by step.
struct GameMsg_S2C_GodBless_SyncInfo : ServerMsg<RoomSyncMsgType::MSG_S2C_GodBless_SyncInfo> {
    u8 m_nBlessGodId{};
    u16 m_nBlessGodLv{};
    std::vector<BlessPosData> blessPosDataList;
    FIELDS(m_nBlessGodId, m_nBlessGodLv, blessPosDataList)
};

// Ends the blessing as a whole, so it needs neither a role nor a place.
struct GameMsg_S2C_GodBless_SyncClosed : ServerMsg<RoomSyncMsgType::MSG_S2C_GodBless_SyncClose> {
    NO_FIELDS
};

struct GameMsg_S2C_GodBless_SyncJoin : ServerMsg<RoomSyncMsgType::MSG_S2C_GodBless_SyncJoin> {
    u32 m_nRoleID{};
    u8 m_nBlessPos{};
    FIELDS(m_nRoleID, m_nBlessPos)
};

struct GameMsg_S2C_GodBless_SyncCancel : ServerMsg<RoomSyncMsgType::MSG_S2C_GodBless_SyncCancel> {
    // Only the role is given. To free the place, the receiver looks the role up in the positions
    // it got from SyncInfo and SyncJoin.
    u32 m_nRoleID{};
    FIELDS(m_nRoleID)
};

struct GameMsg_S2C_UpdateEquipedRing : ServerMsg<RoomSyncMsgType::MSG_S2C_UpdateEquipedRing> {
    u32 m_nRoleID{};
    u16 m_nRingID{};
    FIELDS(m_nRoleID, m_nRingID)
};

// Ring and effect are sent separately, so a change of effect leaves the ring id as it was last
// received.
struct GameMsg_S2C_UpdateEquipedRingEffect : ServerMsg<RoomSyncMsgType::MSG_S2C_UpdateEquipedRingEffect> {
    u32 m_nRoleID{};
    u8 m_nRingEffectID{};
    FIELDS(m_nRoleID, m_nRingEffectID)
};

struct GameMsg_S2C_UpdateCarriedBaby : ServerMsg<RoomSyncMsgType::MSG_S2C_UpdateCarriedBaby> {
    u32 m_nRoleID{};
    RoomBaby m_baby;
    FIELDS(m_nRoleID, m_baby)
};

struct GameMsg_S2C_NotifyThrowSoap : ServerMsg<RoomSyncMsgType::MSG_S2C_NotifyThrowSoap> {
    u32 m_nRoleID{};
    FIELDS(m_nRoleID)
};

struct GameMsg_S2C_SyncFireworkRefreshPoint : ServerMsg<RoomSyncMsgType::MSG_S2C_SyncFireworkRefreshPoint> {
    // GameMsg_S2C_NotifyLightFirework names one of these points and leaves out the kind, which has
    // to be looked up here.
    OrderedMap<u16, u8> m_mapPoints; // point to the kind of firework
    void Fields(Archive& archive) override;
};

struct GameMsg_S2C_NotifyLightFirework : ServerMsg<RoomSyncMsgType::MSG_S2C_NotifyLightFirework> {
    u16 m_nPoint{};
    FIELDS(m_nPoint)
};

struct GameMsg_S2C_SyncTaikoInfo : ServerMsg<RoomSyncMsgType::MSG_S2C_SyncTaikoInfo> {
    // Keyed by role, so a role has at most one seat, but nothing in the map itself stops two roles
    // from having the same one.
    OrderedMap<u32, u8> m_mapRoleTaiko; // role to its seat
    void Fields(Archive& archive) override;
};

struct GameMsg_S2C_UpdatePinchFace : ServerMsg<RoomSyncMsgType::MSG_S2C_SyncPinchFace> {
    u32 m_nRoleID{};
    OrderedMap<u32, u32> m_mapPinchFace; // detail to its value
    void Fields(Archive& archive) override;
};

// Brings dyes by item for one role, in the same map type that GameMsg_S2C_RefreshItemForOther uses
// for the worn items.
struct GameMsg_S2C_UpdateDiscolor : ServerMsg<RoomSyncMsgType::MSG_S2C_SyncDiscolor> {
    u32 m_nRoleID{};
    OrderedMap<u32, ItemDiscolor> m_mapItemDiscolor;
    void Fields(Archive& archive) override;
};

} // namespace GMClient
