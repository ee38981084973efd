/*
 * Defines the messages about a player's family circle: reading it, changing a member's remark or
 * position, sending gifts, inviting, accepting and removing. The requests that carry data take it
 * in an explicit constructor, so a caller can build and send one in a single expression. Where the
 * outcome is enough, the answer is a ResultMsg that adds no fields, so the sender has to remember
 * what it asked for. Answers that bring data derive from ServerMsg and list a code first.
 */
#pragma once
#include "client/protocol/social/FamilyRecords.h"

namespace GMClient {

// The ids count up from 13312, which makes MSG_C2S_GetFamilyInfo 13313. A new entry belongs at the
// end, or the later ids move.
ENUM(FamilyMsgType, u16, MSG_FAMILY_BEGIN = 13312, MSG_C2S_GetFamilyInfo, MSG_S2C_GetFamilyInfoRes,
    MSG_C2S_UpdateFamilyMemberRemark, MSG_S2C_UpdateFamilyMemberRemarkRes, MSG_C2S_UpdateFamilyMemberPosition,
    MSG_S2C_UpdateFamilyMemberPositionRes, MSG_C2S_SendFamilyMemberKinshipGift, MSG_S2C_SendFamilyMemberKinshipGiftRes,
    MSG_C2S_SendFamilyMemberExchangeGift, MSG_S2C_SendFamilyMemberExchangeGiftRes, MSG_C2S_FamilyApplication,
    MSG_S2C_FamilyApplicationRes, MSG_S2C_RecvFamilyApplication, MSG_C2S_ProcessFamilyApplication,
    MSG_S2C_ProcessFamilyApplicationRes, MSG_C2S_DeleteFamily, MSG_S2C_DeleteFamilyRes, MSG_C2S_GetFamilyMemberSuggestionList,
    MSG_S2C_GetFamilyMemberSuggestionListRes, MSG_C2S_GetFamilyHeadFrame, MSG_S2C_GetFamilyHeadFrameRes)

struct GameMsg_C2S_GetFamilyInfo : ClientMsg<FamilyMsgType::MSG_C2S_GetFamilyInfo> {
    u32 m_nRoleID;
    // The default argument lets the message be created empty as well, and explicit keeps a bare
    // number from turning into a message by itself.
    explicit GameMsg_C2S_GetFamilyInfo(u32 roleId = 0) : m_nRoleID(roleId) {}
    FIELDS(m_nRoleID)
};
struct GameMsg_S2C_GetFamilyInfoRes : ServerMsg<FamilyMsgType::MSG_S2C_GetFamilyInfoRes> {
    u32 m_nMsgCode{};
    u32 m_nRoleID{};
    u32 m_nMaxKinship{};
    OrderedMap<u32, FamilyMember> m_mapFamilyMember;
    FIELDS(m_nMsgCode, m_nRoleID, m_nMaxKinship, m_mapFamilyMember)
};

struct GameMsg_C2S_UpdateFamilyMemberRemark : ClientMsg<FamilyMsgType::MSG_C2S_UpdateFamilyMemberRemark> {
    u32 m_nRoleID;
    std::string m_strRemark;
    // The remark is taken by value and then moved into the field, so a temporary string is not
    // copied again.
    explicit GameMsg_C2S_UpdateFamilyMemberRemark(u32 roleId = 0, std::string remark = {})
        : m_nRoleID(roleId), m_strRemark(std::move(remark))
    {}
    FIELDS(m_nRoleID, m_strRemark)
};
struct GameMsg_S2C_UpdateFamilyMemberRemarkRes : ResultMsg<FamilyMsgType::MSG_S2C_UpdateFamilyMemberRemarkRes> {};

struct GameMsg_C2S_UpdateFamilyMemberPosition : ClientMsg<FamilyMsgType::MSG_C2S_UpdateFamilyMemberPosition> {
    u32 m_nRoleID;
    u8 m_nPosition;
    // The position is cut down to one byte for the message. Values from 0 to 255 survive, while
    // 256 would arrive as 0, so the caller has to stay in that range.
    explicit GameMsg_C2S_UpdateFamilyMemberPosition(u32 roleId = 0, u32 position = 0)
        : m_nRoleID(roleId), m_nPosition(static_cast<u8>(position))
    {}
    FIELDS(m_nRoleID, m_nPosition)
};
struct GameMsg_S2C_UpdateFamilyMemberPositionRes : ResultMsg<FamilyMsgType::MSG_S2C_UpdateFamilyMemberPositionRes> {};

struct GameMsg_C2S_SendFamilyMemberKinshipGift : ClientMsg<FamilyMsgType::MSG_C2S_SendFamilyMemberKinshipGift> {
    u32 m_nRoleID;
    u32 m_nItemType;
    u8 m_nItemCount;
    // The count has one byte too: 300 would be sent as 44. The item id goes into m_nItemType
    // unchanged.
    explicit GameMsg_C2S_SendFamilyMemberKinshipGift(u32 roleId = 0, u32 itemId = 0, u32 count = 0)
        : m_nRoleID(roleId), m_nItemType(itemId), m_nItemCount(static_cast<u8>(count))
    {}
    FIELDS(m_nRoleID, m_nItemType, m_nItemCount)
};
// Unlike the other gift's answer, this one has fields of its own: it names the member and gives
// the resulting kinship, so the caller can store that value without adding anything up.
struct GameMsg_S2C_SendFamilyMemberKinshipGiftRes : ServerMsg<FamilyMsgType::MSG_S2C_SendFamilyMemberKinshipGiftRes> {
    u32 m_nMsgCode{};
    u32 m_nRoleId{};
    u32 m_nKinship{}; // with him now
    FIELDS(m_nMsgCode, m_nRoleId, m_nKinship)
};

// Names an exchange by its id, without the item and count that the kinship gift has.
struct GameMsg_C2S_SendFamilyMemberExchangeGift : ClientMsg<FamilyMsgType::MSG_C2S_SendFamilyMemberExchangeGift> {
    u32 m_nRoleID;
    u32 m_nExchangeID;
    explicit GameMsg_C2S_SendFamilyMemberExchangeGift(u32 roleId = 0, u32 exchangeId = 0)
        : m_nRoleID(roleId), m_nExchangeID(exchangeId)
    {}
    FIELDS(m_nRoleID, m_nExchangeID)
};
struct GameMsg_S2C_SendFamilyMemberExchangeGiftRes : ResultMsg<FamilyMsgType::MSG_S2C_SendFamilyMemberExchangeGiftRes> {};

struct GameMsg_C2S_FamilyApplication : ClientMsg<FamilyMsgType::MSG_C2S_FamilyApplication> {
    u32 m_nRoleID;
    explicit GameMsg_C2S_FamilyApplication(u32 roleId = 0) : m_nRoleID(roleId) {}
    FIELDS(m_nRoleID)
};
struct GameMsg_S2C_FamilyApplicationRes : ResultMsg<FamilyMsgType::MSG_S2C_FamilyApplicationRes> {};

/// This player invites into his circle.
struct GameMsg_S2C_RecvFamilyApplication : ServerMsg<FamilyMsgType::MSG_S2C_RecvFamilyApplication> {
    // The inviter's role id is in here; it is the one to send back when accepting.
    BasePlayerInfo m_playerInfo;
    FIELDS(m_playerInfo)
};

/// Accepts that player's invitation.
struct GameMsg_C2S_ProcessFamilyApplication : ClientMsg<FamilyMsgType::MSG_C2S_ProcessFamilyApplication> {
    // There is no flag for yes or no, so sending the message is itself the acceptance.
    u32 m_nRoleID;
    explicit GameMsg_C2S_ProcessFamilyApplication(u32 roleId = 0) : m_nRoleID(roleId) {}
    FIELDS(m_nRoleID)
};
struct GameMsg_S2C_ProcessFamilyApplicationRes : ResultMsg<FamilyMsgType::MSG_S2C_ProcessFamilyApplicationRes> {};

// The struct speaks of a member, but its id is MSG_C2S_DeleteFamily; the answer differs from its
// id in the same way. One request removes one role.
struct GameMsg_C2S_DeleteFamilyMember : ClientMsg<FamilyMsgType::MSG_C2S_DeleteFamily> {
    u32 m_nDeleteRoleID;
    explicit GameMsg_C2S_DeleteFamilyMember(u32 roleId = 0) : m_nDeleteRoleID(roleId) {}
    FIELDS(m_nDeleteRoleID)
};
struct GameMsg_S2C_DeleteFamilyMemberRes : ResultMsg<FamilyMsgType::MSG_S2C_DeleteFamilyRes> {};

struct GameMsg_C2S_GetFamilyMemberSuggestionList : ClientMsg<FamilyMsgType::MSG_C2S_GetFamilyMemberSuggestionList> {
    NO_FIELDS
};
struct GameMsg_S2C_GetFamilyMemberSuggestionListRes : ServerMsg<FamilyMsgType::MSG_S2C_GetFamilyMemberSuggestionListRes> {
    u32 m_nMsgCode{};
    // Plain player records, not FamilyMember, so a suggestion has no position, kinship or remark.
    std::vector<BasePlayerInfo> m_listMemberInfo;
    FIELDS(m_nMsgCode, m_listMemberInfo)
};

struct GameMsg_C2S_GetFamilyHeadFrame : ClientMsg<FamilyMsgType::MSG_C2S_GetFamilyHeadFrame> {
    u32 m_nItemType;
    explicit GameMsg_C2S_GetFamilyHeadFrame(u32 itemId = 0) : m_nItemType(itemId) {}
    FIELDS(m_nItemType)
};
struct GameMsg_S2C_GetFamilyHeadFrameRes : ResultMsg<FamilyMsgType::MSG_S2C_GetFamilyHeadFrameRes> {};

} // namespace GMClient
