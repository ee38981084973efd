/*
 * Carries what players do while in a room: moving, taking interaction points, playing animation
 * cards, and using the hot spring, the altar, Taiko and the baby. A message is a plain record
 * bound to its RoomMsgType value by the template argument of its base, with FIELDS listing the
 * members for the archive. The C2S structs leave out the sender's role ID, while the notifications
 * name the role concerned, so a receiver knows whom to update. A card for two is proposed by
 * ExecuteAction, put to the partner by NotifyActionInvitee and answered by ActionInviteeResponse;
 * NotifyExecuteAction tells of a card that plays.
 */
#pragma once
#include "client/protocol/room/RoomMsgType.h"
#include "client/protocol/room/RoomRecords.h"

namespace GMClient {

// The values count up from 0, so a new one put in the middle shifts those after it. Success is 0,
// which means a result left at its default reads as success. The two result enums here don't share
// their numbers: InAction is 11 in EExecuteActionRes but 5 in EActionInviteeResponseRes, so a code
// must be read with the enum of its own message. EExecuteActionRes also serves the baby's actions,
// hence BabyNotCarry.
ENUM(EExecuteActionRes, u8, EExecuteActionRes_Success, EExecuteActionRes_NotInRoom, EExecuteActionRes_WrongAction,
    EExecuteActionRes_NotEnoughItem, EExecuteActionRes_TargetNotExist, EExecuteActionRes_DuplicateInvite,
    EExecuteActionRes_TargetInAction, EExecuteActionRes_InDancing, EExecuteActionRes_InSpriteCatching,
    EExecuteActionRes_InGodBlessing, EExecuteActionRes_BabyNotCarry, EExecuteActionRes_InAction, EExecuteActionRes_NotSupport,
    EExecuteActionRes_NotInHotSpring, EExecuteActionRes_TargetNotInHotSpring, EExecuteActionRes_InHotSpring,
    EExecuteActionRes_TargetInHotSpring)
ENUM(EActionInviteeResponseRes, u8, EActionInviteeResponseRes_Success, EActionInviteeResponseRes_NotInRoom,
    EActionInviteeResponseRes_WrongAction, EActionInviteeResponseRes_InviterNotExist, EActionInviteeResponseRes_Timeout,
    EActionInviteeResponseRes_InAction, EActionInviteeResponseRes_NotEnoughItem, EActionInviteeResponseRes_InDancing,
    EActionInviteeResponseRes_InSpriteCatching, EActionInviteeResponseRes_InviterInAction, EActionInviteeResponseRes_NotSupport,
    EActionInviteeResponseRes_NotInHotSpring, EActionInviteeResponseRes_InviterNotInHotSpring,
    EActionInviteeResponseRes_InHotSpring, EActionInviteeResponseRes_InviterInHotSpring)
ENUM(EWorldTourTaikoType, u8, EWorldTourTaikoType_None, EWorldTourTaikoType_NormalEnter, EWorldTourTaikoType_AutoEnter,
    EWorldTourTaikoType_Quit, EWorldTourTaikoType_Max)

struct GameMsg_C2S_PlayerMoveTo : ClientMsg<RoomMsgType::MSG_C2S_PlayerMoveTo> {
    float m_fPosX{};
    float m_fPosY{};
    float m_fPosZ{};
    FIELDS(m_fPosX, m_fPosY, m_fPosZ)
};
// Adds to the client's three coordinates the role that moves, ahead of them in the field list.
struct GameMsg_S2C_PlayerMoveTo : ServerMsg<RoomMsgType::MSG_S2C_PlayerMoveTo> {
    u32 m_nRoleID{};
    float m_fPosX{};
    float m_fPosY{};
    float m_fPosZ{};
    FIELDS(m_nRoleID, m_fPosX, m_fPosY, m_fPosZ)
};

struct GameMsg_C2S_ChangeRoomMoveType : ClientMsg<RoomMsgType::MSG_C2S_ChangeRoomMoveType> {
    ERoomMoveType m_nMoveType{};
    // A float in spite of its prefix, as are the two below. The position goes along with the move
    // type, so both change in one step.
    float m_nPosX{};
    float m_nPosY{};
    float m_nPosZ{};
    FIELDS(m_nMoveType, m_nPosX, m_nPosY, m_nPosZ)
};
struct GameMsg_S2C_ChangeRoomMoveType : ServerMsg<RoomMsgType::MSG_S2C_ChangeRoomMoveType> {
    u32 m_nRoleID{};
    ERoomMoveType m_nMoveType{};
    float m_nPosX{};
    float m_nPosY{};
    float m_nPosZ{};
    FIELDS(m_nRoleID, m_nMoveType, m_nPosX, m_nPosY, m_nPosZ)
};

/// Use of one of the scene's interaction points.
struct GameMsg_C2S_ObjectInterection : ClientMsg<RoomMsgType::MSG_C2S_ObjectInterection> {
    u8 m_nType{}; // 0 leave, 1 occupy, 3 use once
    u8 index{}; // of the point
    FIELDS(m_nType, index)
};

// Has the same shape as an entry of RoomInfo::m_dicPosState, which maps a point to its occupant
// and rejects repeated keys. Role 70 on point 4 is index 4 and roleId 70 here, and the pair 4 to
// 70 there.
struct GameMsg_S2C_NotifyObjectInterection : ServerMsg<RoomMsgType::MSG_S2C_NotifyObjectInterection> {
    u32 roleId{};
    u8 m_nType{};
    u8 index{};
    FIELDS(roleId, m_nType, index)
};

struct GameMsg_C2S_ExecuteAction : ClientMsg<RoomMsgType::MSG_C2S_ExecuteAction> {
    u32 m_nAniCardID{};
    u32 m_nTargetRoleID{}; // 0: alone
    FIELDS(m_nAniCardID, m_nTargetRoleID)
};
struct GameMsg_S2C_ExecuteActionRes : ServerMsg<RoomMsgType::MSG_S2C_ExecuteActionRes> {
    EExecuteActionRes m_nRes{};
    FIELDS(m_nRes)
};

// Uses the same record as RoomInfo::m_listActions: that list gives the cards playing when the room
// state is sent, this message one that starts.
struct GameMsg_S2C_NotifyExecuteAction : ServerMsg<RoomMsgType::MSG_S2C_NotifyExecuteAction> {
    ExecuteActionInfo m_action;
    FIELDS(m_action)
};

struct GameMsg_S2C_NotifyActionInvitee : ServerMsg<RoomMsgType::MSG_S2C_NotifyActionInvitee> {
    u32 m_nAniCardID{};
    u32 m_nInviter{};
    FIELDS(m_nAniCardID, m_nInviter)
};

// Names the inviter as well as the card, because the same card can be offered by different
// players. m_bAccept starts as false, so an answer that isn't filled in is a refusal.
struct GameMsg_C2S_ActionInviteeResponse : ClientMsg<RoomMsgType::MSG_C2S_ActionInviteeResponse> {
    u32 m_nActionID{};
    u32 m_nInviter{};
    bool m_bAccept{};
    FIELDS(m_nActionID, m_nInviter, m_bAccept)
};
// The result can still fail after an accepted invitation, since things may change between
// invitation and answer: Timeout, InviterNotExist and InviterInAction cover that.
struct GameMsg_S2C_ActionInviteeResponseRes : ServerMsg<RoomMsgType::MSG_S2C_ActionInviteeResponseRes> {
    EActionInviteeResponseRes m_nRes{};
    FIELDS(m_nRes)
};

// Names no card, so which one ends has to follow from the sender's current state.
struct GameMsg_C2S_EndAction : ClientMsg<RoomMsgType::MSG_C2S_EndAction> {
    NO_FIELDS
};

// Holds the whole record and not just one role, so a card for two can be ended for the partner in
// m_nTargetRoleID too.
struct GameMsg_S2C_NotifyEndAction : ServerMsg<RoomMsgType::MSG_S2C_NotifyEndAction> {
    ExecuteActionInfo m_action;
    FIELDS(m_action)
};

// Serves both directions: m_bEnter is true to go in and false, the default, to come out.
struct GameMsg_C2S_EnterHotSpring : ClientMsg<RoomMsgType::MSG_C2S_EnterHotSpring> {
    bool m_bEnter{};
    float m_nPosX{};
    float m_nPosY{};
    float m_nPosZ{};
    FIELDS(m_bEnter, m_nPosX, m_nPosY, m_nPosZ)
};
struct GameMsg_S2C_EnterHotSpringRes : ServerMsg<RoomMsgType::MSG_S2C_EnterHotSpringRes> {
    u32 m_nMsgCode{};
    u32 m_nDailyExp{}; // gained there today
    // Repeats the direction asked for, so the answer can be handled without remembering the
    // request.
    bool m_bEnter{};
    FIELDS(m_nMsgCode, m_nDailyExp, m_bEnter)
};

// Tells of a change in what RoomPlayerInfo::m_bOldPlayer holds for a player in the room state.
struct GameMsg_S2C_NotifyEnterHotSpring : ServerMsg<RoomMsgType::MSG_S2C_NotifyEnterHotSpring> {
    u32 m_nRoleID{};
    bool m_bEnter{};
    float m_nPosX{};
    float m_nPosY{};
    float m_nPosZ{};
    FIELDS(m_nRoleID, m_bEnter, m_nPosX, m_nPosY, m_nPosZ)
};

struct GameMsg_C2S_GodBless_Join : ClientMsg<RoomMsgType::MSG_C2S_GodBless_Join> {
    u8 m_nBlessPos{}; // place at the altar
    FIELDS(m_nBlessPos)
};
// Success and failure are separate messages here, as success alone has the god's ID, level and
// points to bring.
struct GameMsg_S2C_GodBless_JoinSuc : ServerMsg<RoomMsgType::MSG_S2C_GodBless_JoinSuc> {
    u8 m_nGodId{};
    u16 m_nGodLevel{};
    u32 m_nBlessPoint{};
    FIELDS(m_nGodId, m_nGodLevel, m_nBlessPoint)
};
struct GameMsg_S2C_GodBless_JoinFail : ResultMsg<RoomMsgType::MSG_S2C_GodBless_JoinFail> {};

struct GameMsg_C2S_GodBless_Cancel : ClientMsg<RoomMsgType::MSG_C2S_GodBless_Cancel> {
    NO_FIELDS
};

// Holds a list of music IDs, whereas CollectMusic_Modify changes a single one.
struct GameMsg_S2C_CollectMusic_Sync : ServerMsg<RoomMsgType::MSG_S2C_CollectMusic_Sync> {
    std::vector<u32> m_CollectList;
    FIELDS(m_CollectList)
};

struct GameMsg_C2S_CollectMusic_Modify : ClientMsg<RoomMsgType::MSG_C2C_CollectMusic_Modify> {
    u32 m_nMusicId;
    bool m_bCollect;
    // The default arguments also make this the default constructor and set both members, which
    // have no initialisers of their own. Being explicit, it keeps a bare number from turning into
    // a message.
    explicit GameMsg_C2S_CollectMusic_Modify(u32 musicId = 0, bool collect = false) : m_nMusicId(musicId), m_bCollect(collect) {}
    FIELDS(m_nMusicId, m_bCollect)
};
struct GameMsg_S2C_CollectMusic_ModifyRes : ResultMsg<RoomMsgType::MSG_S2C_CollectMusic_ModifyRes> {};

struct GameMsg_C2S_BabyExecuteAction : ClientMsg<RoomMsgType::MSG_C2S_BabyExecuteAction> {
    u32 m_nActionID;
    u32 m_nBabyID;
    // Takes the baby first, while the members and FIELDS put the action first. Both are u32, so
    // swapped arguments compile unnoticed: (7, 300) gives m_nBabyID 7 and m_nActionID 300, and the
    // field list has 300 before 7.
    explicit GameMsg_C2S_BabyExecuteAction(u32 babyID = 0, u32 actionID = 0) : m_nActionID(actionID), m_nBabyID(babyID) {}
    FIELDS(m_nActionID, m_nBabyID)
};
struct GameMsg_S2C_BabyExecuteActionRes : ServerMsg<RoomMsgType::MSG_S2C_BabyExecuteActionRes> {
    EExecuteActionRes m_nRes{};
    u32 m_nActionID{};
    u32 m_nBabyID{};
    FIELDS(m_nRes, m_nActionID, m_nBabyID)
};

struct GameMsg_C2S_ChangeBabyView : ClientMsg<RoomMsgType::MSG_C2S_ChangeBabyView> {
    bool m_bBabyView;
    explicit GameMsg_C2S_ChangeBabyView(bool babyView = false) : m_bBabyView(babyView) {}
    FIELDS(m_bBabyView)
};
struct GameMsg_S2C_ChangeBabyViewRes : ServerMsg<RoomMsgType::MSG_S2C_ChangeBabyViewRes> {
    u32 m_nMsgCode{};
    u32 m_nRoleID{};
    bool m_bBabyView{};
    FIELDS(m_nMsgCode, m_nRoleID, m_bBabyView)
};

// Leaving goes through this message as well, with the type Quit, which is 3. The default type is
// None, or 0, so a sender has to choose one.
struct GameMsg_C2S_EnterTaiko : ClientMsg<RoomMsgType::MSG_C2S_EnterTaiko> {
    EWorldTourTaikoType m_nType;
    u8 m_nPos;
    explicit GameMsg_C2S_EnterTaiko(EWorldTourTaikoType type = {}, u8 pos = 0) : m_nType(type), m_nPos(pos) {}
    FIELDS(m_nType, m_nPos)
};
struct GameMsg_S2C_EnterTaikoRes : ServerMsg<RoomMsgType::MSG_S2C_EnterTaikoRes> {
    u32 m_nMsgCode{};
    EWorldTourTaikoType m_nType{};
    u8 m_nPos{};
    u32 m_nCurSoul{}; // today's
    u16 m_nCurSakura{};
    u16 m_nCurRainBow{};
    FIELDS(m_nMsgCode, m_nType, m_nPos, m_nCurSoul, m_nCurSakura, m_nCurRainBow)
};

// Says which role took or left which place; the personal totals stay in EnterTaikoRes.
struct GameMsg_S2C_NotifyEnterTaiko : ServerMsg<RoomMsgType::MSG_S2C_NotifyEnterTaiko> {
    u32 m_nRoleID{};
    EWorldTourTaikoType m_nType{};
    u8 m_nPos{};
    FIELDS(m_nRoleID, m_nType, m_nPos)
};

struct GameMsg_S2C_OnPlayerChangeBeautyInfo : ServerMsg<RoomMsgType::MSG_S2C_OnPlayerChangeBeautyInfo> {
    u32 RoleID{};
    // Those are six keys, as many as RoomPlayerInfo has m_nAnimCardIndex fields, and the values
    // are u16 like them.
    OrderedMap<u8, u16> BeautyInfo; // 14 to 18 and 21: animation cards, as in RoomPlayerInfo
    FIELDS(RoleID, BeautyInfo)
};

struct GameMsg_C2S_UseBombGas : ClientMsg<RoomMsgType::MSG_C2S_UseBombGas> {
    NO_FIELDS
};
// Carries a role ID and no result code.
struct GameMsg_S2C_UseBombGasRes : ServerMsg<RoomMsgType::MSG_S2C_UseBombGasRes> {
    u32 RoleID{};
    FIELDS(RoleID)
};

} // namespace GMClient
