/*
 * Defines the messages that client and server exchange about idol groups, from finding or founding
 * one to running and leaving it. Each struct takes its id from IdolMsgType and its direction from
 * its base, ClientMsg or ServerMsg, and names the members that pass through the archive. A Res
 * struct answers a request, usually with a result code and often with the id or name that was
 * asked for, so that the two can be matched. The Notify structs carry no code, since they answer
 * nothing. Whole records come from IdolRecords.h, and their own Fields run as part of the
 * message's.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/idol/IdolMsgType.h"
#include "client/protocol/idol/IdolRecords.h"

namespace GMClient {

// Holds the seven values of IdolBaseInfo and nothing else. Whoever copies them into the local
// player's IdolRoleInfo must leave its banTime and groupId as they were, for those arrive with
// SyncRoleInfo.
struct GameMsg_S2C_Idol_UpdateBaseInfo : ServerMsg<IdolMsgType::MSG_S2C_Idol_UpdateBaseInfo> {
    IdolBaseInfo baseInfo;
    FIELDS(baseInfo)
};

struct GameMsg_S2C_Idol_SyncRoleInfo : ServerMsg<IdolMsgType::MSG_S2C_Idol_SyncRoleInfo> {
    IdolRoleInfo roleInfo;
    FIELDS(roleInfo)
};

struct GameMsg_S2C_Idol_SyncGroupInfo : ServerMsg<IdolMsgType::MSG_S2C_Idol_SyncGroupInfo> {
    IdolGroupInfo groupInfo;
    FIELDS(groupInfo)
};

struct GameMsg_C2S_Idol_GetList : ClientMsg<IdolMsgType::MSG_C2S_Idol_GetList> {
    u16 pageNum{};
    // Left unset, this is the first value of the enum, EIdolGroupSearchType_All.
    EIdolGroupSearchType type{};
    bool isIncludeMine{};
    FIELDS(pageNum, type, isIncludeMine)
};
// Repeats the page and the type of the request, so that a late answer can be told from the one
// being waited for. isIncludeMine is not repeated.
struct GameMsg_S2C_Idol_GetListRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_GetListRes> {
    u16 pageNum{};
    EIdolGroupSearchType type{};
    // Cannot be worked out from groupList, which holds one page: with allCount 45 and ten groups
    // in the list, 35 more are on other pages.
    u32 allCount{}; // on all pages
    std::vector<IdolGroupListInfo> groupList;
    FIELDS(pageNum, type, allCount, groupList)
};

struct GameMsg_C2S_Idol_SearchGroup : ClientMsg<IdolMsgType::MSG_C2S_Idol_SearchGroup> {
    u32 groupId{};
    FIELDS(groupId)
};
struct GameMsg_S2C_Idol_SearchGroupRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_SearchGroupRes> {
    bool isFind{};
    IdolGroupListInfo groupListInfo; // only when found
    // Written out instead of using FIELDS because the group is optional.
    void Fields(Archive& archive) override
    {
        // The flag has to come first. When reading, this call fills isFind, and the test below
        // then decides whether a group follows; the writing side makes the same choice from the
        // same flag. If it is false, groupListInfo keeps its defaults, so check isFind before
        // using it.
        archive.Record("isFind", isFind);
        if (isFind)
            archive.Record("groupListInfo", groupListInfo);
    }
};

struct GameMsg_C2S_Idol_Apply : ClientMsg<IdolMsgType::MSG_C2S_Idol_Apply> {
    u32 groupId{};
    FIELDS(groupId)
};
struct GameMsg_S2C_Idol_ApplyRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_ApplyRes> {
    u32 code{};
    u32 groupId{};
    FIELDS(code, groupId)
};

/// The server chooses the groups.
struct GameMsg_C2S_Idol_AutoApply : ClientMsg<IdolMsgType::MSG_C2S_Idol_AutoApply> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_AutoApplyRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_AutoApplyRes> {
    u32 code{};
    // The client did not name any groups, so this list is how it learns where it has applied.
    std::vector<u32> groupIdList;
    FIELDS(code, groupIdList)
};

struct GameMsg_C2S_Idol_CancelApply : ClientMsg<IdolMsgType::MSG_C2S_Idol_CancelApply> {
    u32 groupId{};
    FIELDS(groupId)
};
struct GameMsg_S2C_Idol_CancelApplyRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_CancelApplyRes> {
    u32 code{};
    u32 groupId{};
    FIELDS(code, groupId)
};

struct GameMsg_C2S_Idol_Create : ClientMsg<IdolMsgType::MSG_C2S_Idol_Create> {
    std::string groupName;
    FIELDS(groupName)
};
// Does not give the id of the new group. That has to come from another message, such as
// SyncGroupInfo.
struct GameMsg_S2C_Idol_CreateRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_CreateRes> {
    u32 code{};
    FIELDS(code)
};

/// After an upload to the photo service.
struct GameMsg_C2S_Idol_ChangedLogo : ClientMsg<IdolMsgType::MSG_C2S_Idol_ChangedLogo> {
    // No Res id stands beside this one in IdolMsgType, so the sender has no direct answer to wait
    // for.
    bool isCustom{};
    FIELDS(isCustom)
};

struct GameMsg_C2S_Idol_Rename : ClientMsg<IdolMsgType::MSG_C2S_Idol_Rename> {
    std::string newName;
    FIELDS(newName)
};
struct GameMsg_S2C_Idol_RenameRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_RenameRes> {
    u32 code{};
    std::string newName;
    // The name appears twice: in parentheses, which marks it as a name, and again at its place
    // among the fields. A name added here needs both entries.
    NAMES_AND_FIELDS((newName), code, newName)
};

struct GameMsg_S2C_Idol_NotifyRename : ServerMsg<IdolMsgType::MSG_S2C_Idol_NotifyRename> {
    std::string newName;
    NAMES_AND_FIELDS((newName), newName)
};

struct GameMsg_C2S_Idol_ChangeLeader : ClientMsg<IdolMsgType::MSG_C2S_Idol_ChangeLeader> {
    u32 newLeaderId{};
    FIELDS(newLeaderId)
};
struct GameMsg_S2C_Idol_ChangeLeaderRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_ChangeLeaderRes> {
    u32 code{};
    u32 newLeaderId{};
    FIELDS(code, newLeaderId)
};

// Gives both ids because isLeader is kept in each member's record: two members change, one losing
// the mark and one gaining it.
struct GameMsg_S2C_Idol_NotifyChangeLeader : ServerMsg<IdolMsgType::MSG_S2C_Idol_NotifyChangeLeader> {
    u32 newLeaderId{};
    u32 oldLeaderId{};
    FIELDS(newLeaderId, oldLeaderId)
};

struct GameMsg_C2S_Idol_Dismiss : ClientMsg<IdolMsgType::MSG_C2S_Idol_Dismiss> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_DismissRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_DismissRes> {
    u32 code{};
    FIELDS(code)
};

struct GameMsg_S2C_Idol_NotifyDismiss : ServerMsg<IdolMsgType::MSG_S2C_Idol_NotifyDismiss> {
    NO_FIELDS
};

struct GameMsg_C2S_Idol_KickMember : ClientMsg<IdolMsgType::MSG_C2S_Idol_KickMember> {
    u32 roleId{};
    FIELDS(roleId)
};
struct GameMsg_S2C_Idol_KickMemberRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_KickMemberRes> {
    u32 code{};
    // Spelled with a small i here, unlike roleId in the request and in the other messages.
    u32 roleid{};
    FIELDS(code, roleid)
};

struct GameMsg_C2S_Idol_GetApplyList : ClientMsg<IdolMsgType::MSG_C2S_Idol_GetApplyList> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_GetApplyListRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_GetApplyListRes> {
    std::vector<IdolApplyInfo> applyList;
    FIELDS(applyList)
};

struct GameMsg_C2S_Idol_ReplyApply : ClientMsg<IdolMsgType::MSG_C2S_Idol_ReplyApply> {
    bool isAllow{};
    u32 roleId{};
    FIELDS(isAllow, roleId)
};
struct GameMsg_S2C_Idol_ReplyApplyRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_ReplyApplyRes> {
    u32 code{};
    u32 roleId{};
    FIELDS(code, roleId)
};

// Names no applicant, so one answer serves for them together; ReplyApply is the form for a single
// one.
struct GameMsg_C2S_Idol_BatchReplyApply : ClientMsg<IdolMsgType::MSG_C2S_Idol_BatchReplyApply> {
    bool isAllow{};
    FIELDS(isAllow)
};
struct GameMsg_S2C_Idol_BatchReplyApplyRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_BatchReplyApplyRes> {
    u32 code{};
    // Repeats the choice that was sent, since the code alone would not tell an acceptance from a
    // refusal.
    bool m_bAllow{};
    FIELDS(code, m_bAllow)
};

struct GameMsg_S2C_Idol_NotifyApplyInvalid : ServerMsg<IdolMsgType::MSG_S2C_Idol_NotifyApplyInvalid> {
    u32 groupId{};
    FIELDS(groupId)
};

struct GameMsg_S2C_Idol_UpdateMemberInfo : ServerMsg<IdolMsgType::MSG_S2C_Idol_UpdateMemberInfo> {
    IdolMemberInfo menberInfo;
    FIELDS(menberInfo)
};

// Has the same content as UpdateMemberInfo. Only the message id tells a new member from a change
// to a known one.
struct GameMsg_S2C_Idol_NotifyMemberIn : ServerMsg<IdolMsgType::MSG_S2C_Idol_NotifyMemberIn> {
    IdolMemberInfo menberInfo;
    FIELDS(menberInfo)
};

struct GameMsg_S2C_Idol_NotifyMemberOut : ServerMsg<IdolMsgType::MSG_S2C_Idol_NotifyMemberOut> {
    u32 roleId{};
    FIELDS(roleId)
};

struct GameMsg_C2S_Idol_Quit : ClientMsg<IdolMsgType::MSG_C2S_Idol_Quit> {
    NO_FIELDS
};
struct GameMsg_S2C_Idol_QuitRes : ServerMsg<IdolMsgType::MSG_S2C_Idol_QuitRes> {
    u32 code{};
    FIELDS(code)
};

struct GameMsg_S2C_Idol_NotifyApply : ServerMsg<IdolMsgType::MSG_S2C_Idol_NotifyApply> {
    bool isApply{}; // false: withdrawn
    // Filled for a withdrawal as well; its roleId() then tells which entry of the list to drop.
    IdolApplyInfo info;
    FIELDS(isApply, info)
};

} // namespace GMClient
