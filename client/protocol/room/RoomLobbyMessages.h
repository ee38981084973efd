/*
 * Carries the way into a room and out of it: entering a lobby, listing, creating, joining,
 * switching and quitting rooms, kicking, inviting and following a player. Entering, quick
 * entering, switching and reconnecting have just a failure message of their own, because success
 * arrives as GameMsg_S2C_CreateRoomSuc with the full RoomInfo. From then on NotifyEnterPlayer and
 * NotifyQuitePlayer change that picture player by player, until QuitRoomSuc ends the stay.
 */
#pragma once
#include "client/protocol/room/RoomMsgType.h"
#include "client/protocol/room/RoomRecords.h"

namespace GMClient {

// Lobby is 0, so a QuitRoomSuc whose m_nQuitTo isn't set leads to the lobby. In the result enums
// below, 0 is likewise Success.
ENUM(ERoomQuitTo, u8, ERoomQuitTo_Lobby, ERoomQuitTo_World)
ENUM(ECreateRoomRes, u8, ECreateRoomRes_Success, ECreateRoomRes_NotInLobby, ECreateRoomRes_InRoom, ECreateRoomRes_EmptyRoomName,
    ECreateRoomRes_NameTooLong, ECreateRoomRes_PasswordTooLong, ECreateRoomRes_WrongScene, ECreateRoomRes_WrongBossID,
    ECreateRoomRes_NoSupport, ECreateRoomRes_IsSingle, ECreateRoomRes_IsMarried, ECreateRoomRes_NotEquipedRing,
    ECreateRoomRes_CoupleNotOnline, ECreateRoomRes_LowCoupleLevel, ECreateRoomRes_LockedBossID)
ENUM(EQuitRoomRes, u8, EQuitRoomRes_Success, EQuitRoomRes_NotInRoom, EQuitRoomRes_InDancing)
ENUM(EKickPlayerRes, u8, EKickPlayerRes_Success, EKickPlayerRes_NotInRoom, EKickPlayerRes_NoPrivilege, EKickPlayerRes_IsSelf,
    EKickPlayerRes_NoPlayer, EKickPlayerRes_InDancing, EKickPlayerRes_NotSupport, EKickPlayerRes_VIPProtection)
ENUM(EGetInviteeListRes, u8, EGetInviteeListRes_Success, EGetInviteeListRes_NotInRoom, EGetInviteeListRes_NoPrivilege,
    EGetInviteeListRes_TooFrequent)
ENUM(EInvitePlayerRes, u8, EInvitePlayerRes_Success, EInvitePlayerRes_NotInRoom, EInvitePlayerRes_NoPrivilege,
    EInvitePlayerRes_WrongInviteType, EInvitePlayerRes_TooManyInvitee, EInvitePlayerRes_InDancing, EInvitePlayerRes_NotSupport)
ENUM(EInviteeResponseRes, u8, EInviteeResponseRes_Success, EInviteeResponseRes_InRoom, EInviteeResponseRes_NoRoom,
    EInviteeResponseRes_NotInvited, EInviteeResponseRes_Full, EInviteeResponseRes_InDancing)

/// Somebody who can be invited.
struct InviteeInfo : BasePlayerInfo {};

struct GameMsg_C2S_EnterLobby : ClientMsg<RoomMsgType::MSG_C2S_EnterLobby> {
    ERoomType m_nRoomType{};
    FIELDS(m_nRoomType)
};

struct GameMsg_C2S_ExitLobby : ClientMsg<RoomMsgType::MSG_C2S_ExitLobby> {
    NO_FIELDS
};

struct GameMsg_C2S_GetRoomList : ClientMsg<RoomMsgType::MSG_C2S_GetRoomList> {
    u16 m_nPage{}; // from 0
    bool m_bAll{};
    i32 m_nExtend{}; // by type: only with this boss or dance mode; 0: all
    FIELDS(m_nPage, m_bAll, m_nExtend)
};
struct GameMsg_S2C_GetRoomListRes : ServerMsg<RoomMsgType::MSG_S2C_GetRoomListRes> {
    u16 m_nCurPage{};
    // Counts beyond the entries of this one page, so a pager goes by it and not by the size of
    // m_RoomInfoList.
    u32 m_nTotalCount{};
    // For an ordinary room an entry's m_nExtend packs two numbers: mode 2 with difficulty 3 is 2 ×
    // 65536 + 3 = 131075. Dividing by 65536 gives the mode back, the remainder the difficulty.
    std::vector<RoomBriefInfo> m_RoomInfoList;
    FIELDS(m_nCurPage, m_nTotalCount, m_RoomInfoList)
};

// CreateRoomInfo has no room type, and NotInLobby is among the errors: the type has to come from
// the lobby entered before.
struct GameMsg_C2S_CreateRoom : ClientMsg<RoomMsgType::MSG_C2S_CreateRoom> {
    CreateRoomInfo m_info;
    FIELDS(m_info)
};
/// The local player is in a room now, whichever way he came.
struct GameMsg_S2C_CreateRoomSuc : ServerMsg<RoomMsgType::MSG_S2C_CreateRoomSuc> {
    // Starting state with players, running actions and occupied points, to which the later
    // notifications apply.
    RoomInfo m_RoomInfo;
    FIELDS(m_RoomInfo)
};
struct GameMsg_S2C_CreateRoomFail : ServerMsg<RoomMsgType::MSG_S2C_CreateRoomFail> {
    ECreateRoomRes m_nError{};
    FIELDS(m_nError)
};

struct GameMsg_C2S_EnterRoom : ClientMsg<RoomMsgType::MSG_C2S_EnterRoom> {
    u32 m_nRoomID{};
    Secret<std::string> m_strRoomPwd; // empty unless the room is locked
    FIELDS(m_nRoomID, m_strRoomPwd)
};
struct GameMsg_S2C_EnterRoomFail : ServerMsg<RoomMsgType::MSG_S2C_EnterRoomFail> {
    // RequirePassword and IncorrectPassword are separate values, so the client can tell a missing
    // password from a wrong one.
    EEnterRoomRes m_nError{};
    FIELDS(m_nError)
};

struct GameMsg_S2C_NotifyEnterPlayer : ServerMsg<RoomMsgType::MSG_S2C_NotifyEnterPlayer> {
    RoomPlayerInfo m_playerInfo;
    FIELDS(m_playerInfo)
};

struct GameMsg_C2S_QuickEnterRoom : ClientMsg<RoomMsgType::MSG_C2S_QuickEnterRoom> {
    NO_FIELDS
};
struct GameMsg_S2C_QuickEnterRoomFail : ServerMsg<RoomMsgType::MSG_S2C_QuickEnterRoomFail> {
    EQuickEnterRoomRes m_nError{};
    FIELDS(m_nError)
};

// Takes no password, unlike EnterRoom, so a room that needs one can't be given it here.
struct GameMsg_C2S_SwitchRoom : ClientMsg<RoomMsgType::MSG_C2S_SwitchRoom> {
    u32 m_nRoomID{};
    FIELDS(m_nRoomID)
};
struct GameMsg_S2C_SwitchRoomFail : ResultMsg<RoomMsgType::MSG_S2C_SwitchRoomFail> {};

struct GameMsg_C2S_QuitRoom : ClientMsg<RoomMsgType::MSG_C2S_QuitRoom> {
    NO_FIELDS
};
/// The local player has left his room, whether he asked to or not.
struct GameMsg_S2C_QuitRoomSuc : ServerMsg<RoomMsgType::MSG_S2C_QuitRoomSuc> {
    ERoomType m_nRoomType{};
    ERoomQuitType m_nQuitType{};
    ERoomQuitTo m_nQuitTo{};
    // Goes with the quit types that speak of a kick; otherwise it has no one to name.
    u32 m_nKicker{};
    FIELDS(m_nRoomType, m_nQuitType, m_nQuitTo, m_nKicker)
};
struct GameMsg_S2C_QuitRoomFail : ServerMsg<RoomMsgType::MSG_S2C_QuitRoomFail> {
    EQuitRoomRes m_nError{};
    FIELDS(m_nError)
};

// Picks the player by seat and not by role ID, so it hits whoever sits there when the request is
// handled. An empty seat has its own error, NoPlayer, and so has the sender's own seat, IsSelf.
struct GameMsg_C2S_KickPlayer : ClientMsg<RoomMsgType::MSG_C2S_KickPlayer> {
    i16 m_nPos{};
    FIELDS(m_nPos)
};
struct GameMsg_S2C_KickPlayerFail : ServerMsg<RoomMsgType::MSG_S2C_KickPlayerFail> {
    EKickPlayerRes m_nError{};
    FIELDS(m_nError)
};

struct GameMsg_S2C_NotifyQuitePlayer : ServerMsg<RoomMsgType::MSG_S2C_NotifyQuitePlayer> {
    ERoomQuitType m_nQuitType{};
    // Starts at -1 because seats count from 0, and a message that isn't filled in mustn't point at
    // the first seat.
    i16 m_nPlayerPos = -1;
    // These three tell of the new host, when the old one left.
    ERoomRoleState m_nHostState{};
    // Starts at 0, which is a seat as well, so the value alone doesn't show whether the host has
    // changed.
    i16 m_nHostPos{};
    Secret<std::string> m_strPassword;
    FIELDS(m_nQuitType, m_nPlayerPos, m_nHostState, m_nHostPos, m_strPassword)
};

struct GameMsg_C2S_GetInviteeList : ClientMsg<RoomMsgType::MSG_C2S_GetInviteeList> {
    NO_FIELDS
};
struct GameMsg_S2C_GetInviteeListSuc : ServerMsg<RoomMsgType::MSG_S2C_GetInviteeListSuc> {
    std::vector<InviteeInfo> m_listPlayers;
    FIELDS(m_listPlayers)
};
struct GameMsg_S2C_GetInviteeListFail : ServerMsg<RoomMsgType::MSG_S2C_GetInviteeListFail> {
    // TooFrequent means that the list can't be asked for at will; a caller should keep the last
    // one it got.
    EGetInviteeListRes m_nError{};
    FIELDS(m_nError)
};

struct GameMsg_C2S_InvitePlayer : ClientMsg<RoomMsgType::MSG_C2S_InvitePlayer> {
    ERoomInviteType mInviteType{};
    // Role IDs of those invited. Its length has a limit, as TooManyInvitee shows.
    std::vector<u32> mInviteList;
    FIELDS(mInviteType, mInviteList)
};
struct GameMsg_S2C_InvitePlayerRes : ServerMsg<RoomMsgType::MSG_S2C_InvitePlayerRes> {
    EInvitePlayerRes m_nRes{};
    FIELDS(m_nRes)
};

// Brings the room's ID and password, the same two values that EnterRoom asks for, so an invited
// player needn't type the password. The record can name several inviters for one room.
struct GameMsg_S2C_NotifyInvitee : ServerMsg<RoomMsgType::MSG_S2C_NotifyInvitee> {
    RoomInviterInfo m_info;
    FIELDS(m_info)
};

// Goes after a player instead of a room ID. It can be sent first with an empty password and again
// with one if the result sets m_bNeedPwd.
struct GameMsg_C2S_TraceRoomRole : ClientMsg<RoomMsgType::MSG_C2S_TraceRoomRole> {
    u32 m_nOtherID{};
    Secret<std::string> m_strPwd;
    FIELDS(m_nOtherID, m_strPwd)
};
struct GameMsg_S2C_TraceRoomRoleRes : ServerMsg<RoomMsgType::MSG_S2C_TraceRoomRoleRes> {
    u32 m_nMsgCode{};
    bool m_bNeedPwd{}; // on failure: with the password it would work
    FIELDS(m_nMsgCode, m_bNeedPwd)
};

/// Back into the open-world room after a lost link.
struct GameMsg_C2S_ReconnectRoom : ClientMsg<RoomMsgType::MSG_C2S_ReconnectRoom> {
    Vec3 m_pos;
    // The defaulted position lets the message be built without arguments; explicit prevents a Vec3
    // from becoming a message by accident.
    explicit GameMsg_C2S_ReconnectRoom(Vec3 pos = {}) : m_pos(pos) {}
    FIELDS(m_pos)
};
struct GameMsg_S2C_ReconnectRoomFail : ResultMsg<RoomMsgType::MSG_S2C_ReconnectRoomFail> {};

} // namespace GMClient
