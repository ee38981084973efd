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

ENUM(ERoomQuitType, u8, ERoomQuitType_Active, ERoomQuitType_SwitchRoom, ERoomQuitType_Logout, ERoomQuitType_HostKick,
    ERoomQuitType_RoomDestroy, ERoomQuitType_DancingKick, ERoomQuitType_WeddingCancelled, ERoomQuitType_QuitDanceGroup,
    ERoomQuitType_DanceGroupDismiss, ERoomQuitType_NoticeRefresh, ERoomQuitType_PartyExpired)
ENUM(ERoomInviteType, u8, ERoomInviteType_Lobby, ERoomInviteType_Friend, ERoomInviteType_Global, ERoomInviteType_Max)
ENUM(EEnterRoomRes, u8, EEnterRoomRes_Success, EEnterRoomRes_NoRoom, EEnterRoomRes_InRoom, EEnterRoomRes_RequirePassword,
    EEnterRoomRes_IncorrectPassword, EEnterRoomRes_Full, EEnterRoomRes_InDancing)
ENUM(EQuickEnterRoomRes, u8, EQuickEnterRoomRes_Success, EQuickEnterRoomRes_InRoom, EQuickEnterRoomRes_NotSupport,
    EQuickEnterRoomRes_NoEmptyRoom)

struct RoomBriefInfo {
    ERoomType m_nType{};
    bool m_bHasPassword{};
    u32 m_nRoomID{};
    std::string m_strRoomName;
    i32 m_nScene{};
    u16 m_nCapacity{}; // In a waiting room these two count the audience alone: its open seats and who sits there.
    u16 m_nCurCount{};
    ERoomTeamType m_nTeamType{};
    bool m_bHasVIP{};
    bool m_bHasOldPlayer{};
    bool m_bStart{};
    i32 m_nExtend{}; // by type: the boss of a star-sign room; the dance mode × 65536 + the difficulty of an ordinary one
    std::vector<u8> m_listPlayerSex; // In a waiting room it has an entry for each open seat of the dancers; 2 is a free one.
    std::vector<std::string> m_listPlayerName;
    void Fields(Archive&);

    bool IsCoupleDance() const { return m_nTeamType == ERoomTeamType::ERoomTeamType_Couple; }
};

struct CreateRoomInfo {
    std::string m_strName;
    Secret<std::string> m_strPassword; // empty: open to all
    i32 m_nScene{};
    ERoomTeamType m_nTeamType{};
    u8 m_nMusicMode{};
    u32 m_nExtend{}; // by type: the star sign of a star-sign room
    FIELDS(m_strName, m_strPassword, m_nScene, m_nTeamType, m_nMusicMode, m_nExtend)
};

struct InviterInfo {
    u32 m_nRoleId{};
    std::string m_strName;
    u8 m_nSex{};
    u8 m_nVIPLevel{};
    void Fields(Archive&);
};

struct RoomInviterInfo {
    ERoomType m_nRoomType{};
    u32 m_nRoomId{};
    u32 m_nExtend{}; // by type: the event of an idol room
    Secret<std::string> m_sRoomPwd;
    std::vector<InviterInfo> m_listInfo;
    FIELDS(m_nRoomType, m_nRoomId, m_nExtend, m_sRoomPwd, m_listInfo)
};

/// A judged note or group of notes, as the client reports it. Each dance mode fills what it has.
struct RankMark {
    u8 m_nNodeType{};
    u8 m_nRank{}; // the judgement plus 1
    bool m_bBurst{}; // a critical note hit without a miss
    bool isShowTime{};
    u8 nodeLevel{};
    u8 skillID{}; // the boss's skill on this note; 0: none
    u8 m_nReverseKey{};
    u8 m_nNormalKey{};
    FIELDS(m_nNodeType, m_nRank, m_bBurst, isShowTime, nodeLevel, skillID, m_nReverseKey, m_nNormalKey)
};

/// A mark of a star-sign boss.
struct S2CRankMark {
    u8 m_nRank{};
    u8 m_nSkillID{}; // 0: none
    u8 m_nNodeLevel{};
    FIELDS(m_nRank, m_nSkillID, m_nNodeLevel)
};

struct DancingResult {
    u32 m_nRoleID{};
    u8 m_nPlace{};
    u8 m_nGrade{};
    u16 m_nLoveHeart{};
    i32 m_nMark{};
    u32 m_nExp{};
    i32 m_nGold{};
    i32 m_nPt{};
    u16 m_nPerfect{};
    u16 m_nGreat{};
    u16 m_nCool{};
    u16 m_nBad{};
    u16 m_nMiss{};
    u16 m_nMaxCombo{};
    u32 m_nDailyExp{};
    u32 m_nDailyGold{};
    u32 m_nDailyPt{};
    u16 m_nDailyIntimacy{};
    FIELDS(m_nRoleID, m_nPlace, m_nGrade, m_nLoveHeart, m_nMark, m_nExp, m_nGold, m_nPt, m_nPerfect, m_nGreat, m_nCool, m_nBad,
        m_nMiss, m_nMaxCombo, m_nDailyExp, m_nDailyGold, m_nDailyPt, m_nDailyIntimacy)
};

} // namespace GMClient
