/*
 * Covers the way into a dance group and out of it: listing and searching groups, applying,
 * founding one, answering applications, setting who may apply, reading the records and quitting.
 * An application has two ends, and a message names the one that its receiver needs: the
 * applicant's requests name the group, those that answer him name his role. Answers without fields
 * of their own derive from ResultMsg. The Notify messages have no request and report applications
 * that have come in, been cancelled or become invalid.
 */
#pragma once
#include "client/protocol/social/DanceGroupMsgType.h"
#include "client/protocol/social/DanceGroupRecords.h"

namespace GMClient {

struct GameMsg_S2C_DanceGroup_SyncInfo : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_SyncInfo> {
    DanceGroupInfo m_info;
    FIELDS(m_info)
};

struct GameMsg_C2S_DanceGroup_GetList : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_GetList> {
    // A page is asked for by number and size; as a u8, the size can't exceed 255.
    u16 m_nPage{};
    u8 m_nCount{};
    FIELDS(m_nPage, m_nCount)
};
struct GameMsg_S2C_DanceGroup_GetListRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_GetListRes> {
    u16 m_nPage{};
    u8 m_nApplyCount{}; // applications that the player has open
    // Not the length of m_listInfo, which holds a single page: with 45 groups and 20 to a page,
    // there are 3 pages to offer.
    u32 m_nTotalCount{}; // groups there are
    std::vector<DanceGroupListInfo> m_listInfo;
    FIELDS(m_nPage, m_nApplyCount, m_nTotalCount, m_listInfo)
};

struct GameMsg_C2S_DanceGroup_GetSelfApplyList : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_GetSelfApplyList> {
    NO_FIELDS
};
struct GameMsg_S2C_DanceGroup_GetSelfApplyListRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_GetSelfApplyListRes> {
    std::vector<DanceGroupListInfo> m_listInfo;
    FIELDS(m_listInfo)
};

struct GameMsg_C2S_DanceGroup_SearchGroup : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_SearchGroup> {
    u32 m_nDanceGroupID{};
    FIELDS(m_nDanceGroupID)
};
struct GameMsg_S2C_DanceGroup_SearchGroupRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_SearchGroupRes> {
    bool m_bFound{};
    u32 m_nRank{}; // these travel only when there is such a group
    DanceGroupListInfo m_info;
    void Fields(Archive& archive) override
    {
        // The flag goes first, since a reader needs it to know whether more follows. When it is
        // false the body ends here, and m_nRank and m_info keep their old values, so test m_bFound
        // before using them.
        archive.Record("m_bFound", m_bFound);
        if (m_bFound)
            archive.Record("m_nRank, m_info", m_nRank, m_info);
    }
};

struct GameMsg_C2S_DanceGroup_Apply : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_Apply> {
    u32 m_nDanceGroupID{};
    FIELDS(m_nDanceGroupID)
};
struct GameMsg_S2C_DanceGroup_ApplyRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_ApplyRes> {};

struct GameMsg_C2S_DanceGroup_CancelApply : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_CancelApply> {
    u32 m_nDanceGroupID{};
    FIELDS(m_nDanceGroupID)
};
struct GameMsg_S2C_DanceGroup_CancelApplyRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_CancelApplyRes> {};

struct GameMsg_C2S_DanceGroup_Create : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_Create> {
    std::string m_strName;
    FIELDS(m_strName)
};
struct GameMsg_S2C_DanceGroup_CreateRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_CreateRes> {};

// DanceGroupMsgType has no Res for this request, so nothing should wait for one.
struct GameMsg_C2S_DanceGroup_ChangedPhoto : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_ChangedPhoto> {
    bool isCustomDef{}; // an uploaded badge, not the default one
    FIELDS(isCustomDef)
};

struct GameMsg_C2S_DanceGroup_GetApplyList : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_GetApplyList> {
    NO_FIELDS
};
struct GameMsg_S2C_DanceGroup_GetApplyListRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_GetApplyListRes> {
    std::vector<DanceGroupApplyInfo> m_listInfo;
    FIELDS(m_listInfo)
};

struct GameMsg_C2S_DanceGroup_ReplyApply : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_ReplyApply> {
    bool m_bAllow{};
    u32 m_nRoleID{};
    FIELDS(m_bAllow, m_nRoleID)
};
// Names the applicant again, so his row can be found without remembering the request. Whether he
// was let in isn't repeated.
struct GameMsg_S2C_DanceGroup_ReplyApplyRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_ReplyApplyRes> {
    u32 m_nMsgCode{};
    u32 m_nRemoveRoleId{}; // whose application is closed now
    FIELDS(m_nMsgCode, m_nRemoveRoleId)
};

struct GameMsg_C2S_DanceGroup_BatchReplyApply : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_BatchReplyApply> {
    bool m_bAllow{};
    FIELDS(m_bAllow)
};
// The request names nobody, so m_listRemoveRole is what tells whom it covered. Remove the rows by
// these IDs instead of emptying the list.
struct GameMsg_S2C_DanceGroup_BatchReplyApplyRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_BatchReplyApplyRes> {
    u32 m_nMsgCode{};
    bool m_bAllow{};
    std::vector<u32> m_listRemoveRole; // whose applications are closed now
    FIELDS(m_nMsgCode, m_bAllow, m_listRemoveRole)
};

/// The player's application there no longer counts.
struct GameMsg_S2C_DanceGroup_NotifyApplyInvalid : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_NotifyApplyInvalid> {
    u32 m_nDanceGroupID{};
    FIELDS(m_nDanceGroupID)
};

// Brings the whole application, since the receiver has no row for it yet;
// GameMsg_S2C_DanceGroup_NotifyCancelApply gets by with the role ID of a row already there.
struct GameMsg_S2C_DanceGroup_NotifyApply : ServerMsg<DanceGroupMsgType::Msg_S2C_DanceGroup_NotifyApply> {
    DanceGroupApplyInfo m_applyInfo;
    FIELDS(m_applyInfo)
};

struct GameMsg_S2C_DanceGroup_NotifyCancelApply : ServerMsg<DanceGroupMsgType::Msg_S2C_DanceGroup_NotifyCancelApply> {
    u32 m_nRoleID{};
    FIELDS(m_nRoleID)
};

struct GameMsg_C2S_DanceGroup_GetApplySetting : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_GetApplySetting> {
    NO_FIELDS
};
struct GameMsg_S2C_DanceGroup_GetApplySettingRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_GetApplySettingRes> {
    u32 m_nMsgCode{};
    EDanceGroupApplyType m_nApplyType{};
    u16 m_nApplyLevel{};
    FIELDS(m_nMsgCode, m_nApplyType, m_nApplyLevel)
};

// Sends both settings together. To change one, fill in the other with its present value as well,
// or it goes out as 0.
struct GameMsg_C2S_DanceGroup_UpdateApplySetting : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_UpdateApplySetting> {
    EDanceGroupApplyType m_nApplyType{};
    u16 m_nApplyLevel{};
    FIELDS(m_nApplyType, m_nApplyLevel)
};
struct GameMsg_S2C_DanceGroup_UpdateApplySettingRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_UpdateApplySettingRes> {};

struct GameMsg_C2S_DanceGroup_GetRecordList : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_GetRecordList> {
    NO_FIELDS
};
struct GameMsg_S2C_DanceGroup_GetRecordListRes : ServerMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_GetRecordListRes> {
    std::vector<DanceGroupRecord> m_listRecord;
    FIELDS(m_listRecord)
};

// The body is empty, so the server has to work out the group from the sender.
struct GameMsg_C2S_DanceGroup_Quit : ClientMsg<DanceGroupMsgType::MSG_C2S_DanceGroup_Quit> {
    NO_FIELDS
};
struct GameMsg_S2C_DanceGroup_QuitRes : ResultMsg<DanceGroupMsgType::MSG_S2C_DanceGroup_QuitRes> {};

} // namespace GMClient
