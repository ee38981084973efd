/*
 * Changes the settings of a room and the places of the people in it. A client message asks for a
 * change, and the server answers mostly with a Suc message that holds the new state or a Fail
 * message that holds a reason; the drop settings have one answer for both. Seats are i16
 * positions, and requests carry no role id of the sender. Passwords are wrapped in Secret, while
 * room names are also marked as names through NAMES_AND_FIELDS.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/room/RoomMsgType.h"
#include "client/protocol/room/RoomRecords.h"

namespace GMClient {

// The reasons for refusal count up from 0 in the listed order, with Success first.
// EChangeRoomInfoRes_NotSupport is therefore 7. Reordering a list changes what the received
// numbers mean.
ENUM(EChangeRoomInfoRes, u8, EChangeRoomInfoRes_Success, EChangeRoomInfoRes_NotInRoom, EChangeRoomInfoRes_NoPrivilege,
    EChangeRoomInfoRes_EmptyName, EChangeRoomInfoRes_NameTooLong, EChangeRoomInfoRes_PasswordTooLong,
    EChangeRoomInfoRes_InDancing, EChangeRoomInfoRes_NotSupport)
ENUM(EChangeRoomHostRes, u8, EChangeRoomHostRes_Success, EchangeRoomHostRes_NotSupport, EChangeRoomHostRes_NotInRoom,
    EChangeRoomHostRes_NoPrivilege, EChangeRoomHostRes_IsSelf, EChangeRoomHostRes_NoPlayer, EChangeRoomHostRes_NotDancer,
    EChangeRoomHostRes_InDancing)
ENUM(EChangeRoomPosStateRes, u8, EChangeRoomPosStateRes_Success, EChangeRoomPosStateRes_NotInRoom,
    EChangeRoomPosStateRes_NoPrivilege, EChangeRoomPosStateRes_HasPlayer, EChangeRoomPosStateRes_NotChanged,
    EChangeRoomPosStateRes_InDancing)
ENUM(EChangeDanceInfoRes, u8, EChangeDanceInfoRes_Success, EChangeDanceInfoRes_NotInRoom, EChangeDanceInfoRes_NoPrivilege,
    EChangeDanceInfoRes_InDancing, EChangeDanceInfoRes_NotChanged, EChangeDanceInfoRes_WrongScene,
    EChangeDanceInfoRes_WrongMusicLevel, EChangeDanceInfoRes_WrongMusicMode, EChangeDanceInfoRes_WrongMusicID,
    EChangeDanceInfoRes_NoSupport, EChangeDanceInfoRes_WrongTeamType)
ENUM(EChangeRoomRoleTypeRes, u8, EChangeRoomRoleTypeRes_Success, EChangeRoomRoleTypeRes_NotInRoom, EChangeRoomRoleTypeRes_IsHost,
    EChangeRoomRoleTypeRes_InDancing, EChangeRoomRoleTypeRes_NotChanged, EChangeRoomRoleTypeRes_IsReady,
    EChangeRoomRoleTypeRes_NoPos)
ENUM(EChangeRoomRoleStateRes, u8, EChangeRoomRoleStateRes_Success, EChangeRoomRoleStateRes_NotInRoom,
    EChangeRoomRoleStateRes_IsHost, EChangeRoomRoleStateRes_InDancing, EChangeRoomRoleStateRes_WrongState,
    EChangeRoomRoleStateRes_NoPrivilege, EChangeRoomRoleStateRes_NotChanged)
ENUM(EChangeDropSettingsRes, u8, EChangeDropSettingsRes_Success, EChangeDropSettingsRes_NotSupport,
    EChangeDropSettingsRes_NotInRoom, EChangeDropSettingsRes_InDancing, EChangeDropSettingsRes_NotEnoughApt)

struct GameMsg_C2S_ChangeRoomInfo : ClientMsg<RoomMsgType::MSG_C2S_ChangeRoomInfo> {
    std::string m_strRoomName;
    // Name and password go out together, so a client that changes only the name has to fill in the
    // current password too; otherwise an empty one is sent.
    Secret<std::string> m_strRoomPwd;
    FIELDS(m_strRoomName, m_strRoomPwd)
};
struct GameMsg_S2C_ChangeRoomInfoSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomInfoSuc> {
    std::string m_strRoomName;
    Secret<std::string> m_strRoomPwd;
    // Stands apart from the text of the password, so the message can say that there is a password
    // while m_strRoomPwd is empty.
    bool m_bHasPwd{};
    // The inner parentheses keep the list of names together as one macro argument. The room name
    // appears twice, once as a name and once as a recorded field; the password is only a field.
    NAMES_AND_FIELDS((m_strRoomName), m_strRoomName, m_strRoomPwd, m_bHasPwd)
};
struct GameMsg_S2C_ChangeRoomInfoFail : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomInfoFail> {
    EChangeRoomInfoRes m_nError{};
    FIELDS(m_nError)
};

struct GameMsg_C2S_ChangeRoomHost : ClientMsg<RoomMsgType::MSG_C2S_ChangeRoomHost> {
    // Starts at -1 instead of 0, so a request that was never filled in doesn't point at seat 0.
    i16 m_nNewHostPos = -1;
    FIELDS(m_nNewHostPos)
};
// Describes both sides of the handover, the old host's seat and state and the new host's, so a
// receiver can update the two seats from one message.
struct GameMsg_S2C_ChangeRoomHostSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomHostSuc> {
    i16 m_nOldHostPos{};
    ERoomRoleState m_nOldHostState{};
    i16 m_nNewHostPos{};
    ERoomRoleState m_nNewHostState{};
    Secret<std::string> m_strPassword; // for the new host
    FIELDS(m_nOldHostPos, m_nOldHostState, m_nNewHostPos, m_nNewHostState, m_strPassword)
};
struct GameMsg_S2C_ChangeRoomHostFail : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomHostFail> {
    EChangeRoomHostRes m_nError{};
    FIELDS(m_nError)
};

struct GameMsg_C2S_ChangeRoomPosState : ClientMsg<RoomMsgType::MSG_C2S_ChangeRoomPosState> {
    // As with the new host's seat, -1 means that no seat has been chosen yet.
    i16 m_nPos = -1;
    bool m_bOpen = true;
    FIELDS(m_nPos, m_bOpen)
};
// Repeats the seat and its state, so a receiver that never sent the request can apply the change
// as well.
struct GameMsg_S2C_ChangeRoomPosStateSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomPosStateSuc> {
    i16 m_nPos = -1;
    bool m_bOpen = true;
    FIELDS(m_nPos, m_bOpen)
};
struct GameMsg_S2C_ChangeRoomPosStateFail : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomPosStateFail> {
    EChangeRoomPosStateRes m_nError{};
    FIELDS(m_nError)
};

// Asks for the team type and the dance settings together, so the sender fills in both even to
// change one. The answers are split: GameMsg_S2C_ChangeDanceInfoSuc holds the dance settings and
// GameMsg_S2C_ChangeTeamTypeSuc the teams, while one Fail message covers both.
struct GameMsg_C2S_ChangeDanceInfo : ClientMsg<RoomMsgType::MSG_C2S_ChangeDanceInfo> {
    ERoomTeamType m_nTeamType{};
    DanceInfo m_danceInfo;
    FIELDS(m_nTeamType, m_danceInfo)
};
struct GameMsg_S2C_ChangeDanceInfoSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeDanceInfoSuc> {
    DanceInfo m_danceInfo;
    FIELDS(m_danceInfo)
};

struct GameMsg_S2C_ChangeTeamTypeSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeTeamTypeSuc> {
    ERoomTeamType m_nTeamType{};
    // Gives the colours by seat along with the new team type. The values are plain u8 and need a
    // cast before they are used as the enum.
    OrderedMap<i16, u8> m_mapTeamColors; // seat to ERoomTeamColor
    FIELDS(m_nTeamType, m_mapTeamColors)
};
struct GameMsg_S2C_ChangeDanceInfoFail : ServerMsg<RoomMsgType::MSG_S2C_ChangeDanceInfoFail> {
    EChangeDanceInfoRes m_nError{};
    FIELDS(m_nError)
};

struct GameMsg_C2S_ChangeRoomRoleType : ClientMsg<RoomMsgType::MSG_C2S_ChangeRoomRoleType> {
    // False asks to stop being a dancer, and it is also the value of a message that was not filled
    // in.
    bool m_bDancer{};
    FIELDS(m_bDancer)
};
// Changing between dancer and onlooker can move a person to another seat, so both positions come
// with the colour and state that go with the new place.
struct GameMsg_S2C_ChangeRoomRoleTypeSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomRoleTypeSuc> {
    i16 m_nOldPos{};
    i16 m_nNewPos{};
    ERoomTeamColor m_nRoomTeamColor{};
    ERoomRoleState m_nRoomRoleState{};
    // As<u8> records the colour as one byte, the same width as the values of m_mapTeamColors. The
    // state is passed as its own enum type.
    FIELDS(m_nOldPos, m_nNewPos, As<u8>(m_nRoomTeamColor), m_nRoomRoleState)
};
struct GameMsg_S2C_ChangeRoomRoleTypeFail : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomRoleTypeFail> {
    EChangeRoomRoleTypeRes m_nError{};
    FIELDS(m_nError)
};

// Names no seat. The success message has to add m_nPos, since its receivers must know whose colour
// changed.
struct GameMsg_C2S_ChangeRoomTeamColor : ClientMsg<RoomMsgType::MSG_C2S_ChangeRoomTeamColor> {
    ERoomTeamColor m_nNewColor{};
    FIELDS(As<u8>(m_nNewColor))
};
struct GameMsg_S2C_ChangeRoomTeamColorSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomTeamColorSuc> {
    i16 m_nPos{};
    ERoomTeamColor m_nNewColor{};
    FIELDS(m_nPos, As<u8>(m_nNewColor))
};
// Adds no fields of its own; whatever result it holds comes from ResultMsg.
struct GameMsg_S2C_ChangeRoomTeamColorFail : ResultMsg<RoomMsgType::MSG_S2C_ChangeRoomTeamColorFail> {};

// Asks for a new state without naming a seat; the answer gives the seat in m_nRolePos.
struct GameMsg_C2S_ChangeRoomRoleState : ClientMsg<RoomMsgType::MSG_C2S_ChangeRoomRoleState> {
    ERoomRoleState m_nNewState{};
    FIELDS(m_nNewState)
};
struct GameMsg_S2C_ChangeRoomRoleStateSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomRoleStateSuc> {
    i16 m_nRolePos{};
    ERoomRoleState m_nNewState{};
    FIELDS(m_nRolePos, m_nNewState)
};
struct GameMsg_S2C_ChangeRoomRoleStateFail : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomRoleStateFail> {
    EChangeRoomRoleStateRes m_nError{};
    FIELDS(m_nError)
};

/// Moves a wedding guest up or down the order of seats.
struct GameMsg_C2S_ChangeRoomRolePosLevel : ClientMsg<RoomMsgType::MSG_C2S_ChangeRoomRolePosLevel> {
    i16 m_nPos{};
    // False means down, which is also what a message with default values asks for.
    bool m_bUp{};
    FIELDS(m_nPos, m_bUp)
};
// Gives the old and the new seat instead of a direction, so a receiver can move the guest without
// working out the next seat itself.
struct GameMsg_S2C_ChangeRoomRolePosLevelSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomRolePosLevelSuc> {
    i16 m_nOldPos{};
    i16 m_nNewPos{};
    FIELDS(m_nOldPos, m_nNewPos)
};
struct GameMsg_S2C_ChangeRoomRolePosLevelFail : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomRolePosLevelFail> {
    // A bare number here, not one of the enums above.
    u32 m_nError{};
    FIELDS(m_nError)
};

// Both flags are sent each time. To change only one, the sender copies the current value of the
// other, because an unset flag goes out as false.
struct GameMsg_C2S_ChangeDropSettings : ClientMsg<RoomMsgType::MSG_C2S_ChangeDropSettings> {
    bool m_bDropStars{};
    bool m_bDropStarSign{};
    FIELDS(m_bDropStars, m_bDropStarSign)
};
// The one answer for success and failure alike: m_nRes is 0 for Success. It doesn't repeat the
// flags, so the client has to remember what it asked for.
struct GameMsg_S2C_ChangeDropSettingsRes : ServerMsg<RoomMsgType::MSG_S2C_ChangeDropSettingsRes> {
    EChangeDropSettingsRes m_nRes{};
    FIELDS(m_nRes)
};

struct GameMsg_S2C_NotifyDropStars : ServerMsg<RoomMsgType::MSG_S2C_NotifyDropStars> {
    std::vector<RewardItemElem> m_listDropStars;
    FIELDS(m_listDropStars)
};

struct GameMsg_C2S_StartWedding : ClientMsg<RoomMsgType::MSG_C2S_StartWedding> {
    NO_FIELDS
};
struct GameMsg_S2C_StartWeddingSuc : ServerMsg<RoomMsgType::MSG_S2C_StartWeddingSuc> {
    u32 marryData{}; // the wedding day
    FIELDS(marryData)
};
struct GameMsg_S2C_StartWeddingFail : ServerMsg<RoomMsgType::MSG_S2C_StartWeddingFail> {
    u32 m_nError{};
    FIELDS(m_nError)
};

struct GameMsg_C2S_ChangeStarSignBoss : ClientMsg<RoomMsgType::MSG_C2S_ChangeStarSignBoss> {
    u8 m_nBossID{};
    FIELDS(m_nBossID)
};
struct GameMsg_S2C_ChangeStarSignBossSuc : ServerMsg<RoomMsgType::MSG_S2C_ChangeStarSignBossSuc> {
    // Repeats the chosen boss, so the receiver doesn't depend on a request it may not have sent.
    u8 m_nBossID{};
    FIELDS(m_nBossID)
};
struct GameMsg_S2C_ChangeStarSignBossFail : ResultMsg<RoomMsgType::MSG_S2C_ChangeStarSignBossFail> {};

} // namespace GMClient
