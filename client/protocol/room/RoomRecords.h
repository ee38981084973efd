#pragma once
#include "client/protocol/SharedRecords.h"

// What the messages about rooms have in common.

ENUM(ERoomTeamColor, int, ERoomTeamColor_None, ERoomTeamColor_Red, ERoomTeamColor_Blue)

namespace GMClient {

/// The type of a room or a lobby. Each value has two names: that of the wire, which logs show, and that of the room model.
ENUM(ERoomType, u8, ERoomType_None, ERoomType_Common, ERoomType_SignStar, ERoomType_Sprite, ERoomType_Perform, ERoomType_Wedding,
    ERoomType_IdolWeedOut, ERoomType_DanceGroup = 50, ERoomType_IdolChampion, ERoomType_IdolNotice, ERoomType_GodSacrifice,
    ERoomType_Meet, ERoomType_Japan, ERoomType_Hawaii, ERoomType_Birthday, ERoomType_WeddingDay, ERoomType_IdolRoad,
    ERoomType_Max, Unknown = 0, Normal, StarSignRoom, SpriteRoom, Perform, MarryRoom, IdolCompeteRoom, DanceGroupRoom = 50,
    IdolPlayoffRoom, IdolNoticeRoom, GodSacrifice, Meet, Japan, Hawaii, Birthday, WeddingDay, IdolRoadWaitRoom, eRoomType_Max)
using CreateRoomType = ERoomType;
ENUM(ERoomRoleState, u8, ERoomRoleState_None, ERoomRoleState_Wait, ERoomRoleState_Ready, ERoomRoleState_Busy,
    ERoomRoleState_Playing, ERoomRoleState_Max)
ENUM(ERoomMoveType, u8, ERoomMoveType_Walk, ERoomMoveType_DriveCar, ERoomMoveType_Fly, ERoomMoveType_Sprite, ERoomMoveType_Flight,
    ERoomMoveType_DriveFlight, ERoomMoveType_SpriteFlight, ERoomMoveType_Max)
ENUM(ERoomTeamType, u8, ERoomTeamType_None, ERoomTeamType_Couple)

struct PlayerPostion {
    float m_fPosX{};
    float m_fPosY{};
    float m_fPosZ{};
    FIELDS(m_fPosX, m_fPosY, m_fPosZ)
};

/// An animation card that plays in a room.
struct ExecuteActionInfo {
    u32 m_nRoleID{};
    u32 m_nTargetRoleID{}; // 0: alone
    u32 m_nActionID{};
    FIELDS(m_nRoleID, m_nTargetRoleID, m_nActionID)
};

struct RoomPlayerInfo {
    BasePlayerInfo playerInfo;
    u8 m_nModelID = 1;
    u16 titleId{};
    u16 m_nRingID{};
    u8 m_nRingEffectID{};
    u32 m_nCouplePairID{};
    u8 m_nUsingStarSkill{}; // that of the spirit which follows
    u32 m_nSpriteTypeID{}; // 0: no spirit follows
    std::string m_strSpriteName; // empty: named after its type
    bool m_bHost{};
    i16 m_nRoomPos{};
    ERoomMoveType m_nMoveType{};
    bool m_bOldPlayer{}; // means: in the hot spring
    u8 m_nRoomRoleType{}; // 1 dancer, 2 audience, 3 operator
    ERoomTeamColor m_nTeamColor{};
    ERoomRoleState m_nRoomRoleState{};
    PlayerPostion m_position;
    WornItems m_listClothes;
    std::vector<u16> m_listVIPCards;
    RoomBaby m_babyInfo;
    u16 m_nAnimCardIndexStand{}; // the animation cards for each occasion
    u16 m_nAnimCardIndexIdle{};
    u16 m_nAnimCardIndexWalk{};
    u16 m_nAnimCardIndexRun{};
    u16 m_nAnimCardIndexDanceStart{};
    u16 m_nAnimCardIndexEnterRoom{};
    void Fields(Archive&);
};

struct RoomInfo {
    ERoomType m_nType{};
    bool m_bHasPassword{};
    u32 m_nID{};
    std::string m_strName;
    Secret<std::string> m_strPassword;
    i32 m_nScene{};
    u16 m_nCapacity{};
    ERoomTeamType m_nTeamType{};
    u32 m_nExtend{}; // by type: the boss of a star-sign room
    std::vector<bool> m_listRoomPosOpened; // by seat
    std::vector<RoomPlayerInfo> m_listPlayer;
    std::vector<ExecuteActionInfo> m_listActions;
    OrderedMap<u8, u32, OnRepeat::Reject> m_dicPosState; // interaction point to the role that occupies it
    void Fields(Archive&);

    ERoomType RoomType() const { return m_nType; }
};

struct DanceInfo {
    i32 m_nScene{};
    u8 m_nMusicLevel{};
    u8 m_nMusicMode{};
    u32 m_nMusicID{};
    u8 m_nReverseKey{};
    FIELDS(m_nScene, m_nMusicLevel, m_nMusicMode, m_nMusicID, m_nReverseKey)
};

} // namespace GMClient
