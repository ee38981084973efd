/*
 * Handles applications from both sides. m_selfApplyList holds the groups that the player has
 * applied to, keyed by group id; DanceGroupApplyInfoList holds the players who ask to join her
 * group, keyed by role id. Requests fill or trim these lists in their reply handlers and then
 * broadcast, and the pushes bound in RegisterMessage keep them current in between.
 * HavePlayersInAskList combines the second list with the player's rights and the free places.
 */
#include "client/social/groups/GroupApplications.h"

#include "client/core/events/Messenger.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupRequests.h"

namespace ClientData {

CLIENT_DATA(GroupApplications)

// ---- The player looks for a group

void GroupApplications::ClearData()
{
    // The counters go together with the lists, so CurrTotalPages() falls back to 0 as well.
    m_selfApplyList.clear();
    DanceGroupApplyInfoList.clear();
    DanceGroupList_CurrPage = DanceGroup_CurrApplyCount = DanceGroup_TotalCount = 0;
}

void GroupApplications::GetDanceGroupList(i32 page)
{
    GameMsg_C2S_DanceGroup_GetList msg;
    // Pages count from 0. Without the clamp, a page of -1 would turn into 65535 in the cast.
    msg.m_nPage = static_cast<u16>(std::max(page, 0));
    msg.m_nCount = DanceGroupList_PerPageCount;
    const auto onReply = [this](const GameMsg_S2C_DanceGroup_GetListRes& reply) {
        DanceGroup_CurrApplyCount = reply.m_nApplyCount;
        // The page is taken from the reply, not from the request, so it matches the groups that
        // are shown.
        DanceGroupList_CurrPage = reply.m_nPage;
        DanceGroup_TotalCount = static_cast<i32>(reply.m_nTotalCount);
        // The last argument tells the two users of this event apart: false for a page of all
        // groups, true for the player's own applications from GetSelfApplyList.
        Messenger::Broadcast(MessengerEventDef::RefreshDanceGroupList, reply.m_listInfo, false);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgGetDanceGroupList(msg, Masked(m_life, onReply));
}

// Gives the index of the last page, not the number of pages. If a page held 10, then 20 groups
// would give 19 / 10 = 1, that is pages 0 and 1, and 21 would give 2. The clamp makes no groups at
// all give 0.
i32 GroupApplications::CurrTotalPages() const { return std::max(DanceGroup_TotalCount - 1, 0) / DanceGroupList_PerPageCount; }

void GroupApplications::SearchDanceGroupById(u32 id)
{
    GameMsg_C2S_DanceGroup_SearchGroup msg;
    msg.m_nDanceGroupID = id;
    const auto onReply = [](const GameMsg_S2C_DanceGroup_SearchGroupRes& reply) {
        // The result travels as a list of one group or none, so a search without a match still
        // reaches the window, as an empty list.
        std::vector<DanceGroupListInfo> found;
        if (reply.m_bFound)
            found.push_back(reply.m_info);
        Messenger::Broadcast(MessengerEventDef::SearchDanceGroupRes, found, static_cast<i32>(reply.m_nRank), false);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgSearchGroup(msg, m_life(onReply));
}

void GroupApplications::ApplyDanceGroup(const DanceGroupListInfo& group)
{
    GameMsg_C2S_DanceGroup_Apply msg;
    msg.m_nDanceGroupID = group.m_nDanceGroupID;
    // The group is captured by value, because the reply comes after this call has returned and the
    // caller's reference may be gone by then.
    const auto onReply = [this, group](const GameMsg_S2C_DanceGroup_ApplyRes& reply) {
        if (reply.m_nMsgCode == 0 && !Regiment().danceGroupInfo) // An open group has admitted the player by now.
            AddApplyInfo(group);
        Messenger::Broadcast(MessengerEventDef::ApplyDanceGroupRes, reply, group);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupApply(msg, Masked(m_life, onReply));
}

void GroupApplications::CancelApplyDanceGroup(const DanceGroupListInfo& group)
{
    GameMsg_C2S_DanceGroup_CancelApply msg;
    msg.m_nDanceGroupID = group.m_nDanceGroupID;
    const auto onReply = [this, group](const GameMsg_S2C_DanceGroup_CancelApplyRes& reply) {
        // The application stays in the list unless the server confirms the withdrawal.
        if (reply.m_nMsgCode == 0)
            RemoveApplyInfo(group);
        Messenger::Broadcast(MessengerEventDef::CancelApplyDanceGroupRes, reply, group);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroup_CancelApply(msg, Masked(m_life, onReply));
}

// Compares by group id alone. If the group is already listed, the older entry stays and the new
// data is dropped.
void GroupApplications::AddApplyInfo(const DanceGroupListInfo& group)
{
    if (std::ranges::count(m_selfApplyList, group.m_nDanceGroupID, &DanceGroupListInfo::m_nDanceGroupID) == 0)
        m_selfApplyList.push_back(group);
}

void GroupApplications::RemoveApplyInfo(const DanceGroupListInfo& group)
{
    std::erase_if(m_selfApplyList, [&](const auto& other) { return other.m_nDanceGroupID == group.m_nDanceGroupID; });
}

void GroupApplications::GetSelfApplyList()
{
    const auto onReply = [this](const GameMsg_S2C_DanceGroup_GetSelfApplyListRes& reply) {
        // The server's list replaces the local one whole, including what AddApplyInfo has put
        // there.
        m_selfApplyList = reply.m_listInfo;
        Messenger::Broadcast(MessengerEventDef::RefreshDanceGroupList, reply.m_listInfo, true);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgGetSelfApplyList({}, Masked(m_life, onReply));
}

// Doesn't set danceGroupInfo: the record of a group is made in PushDanceGroupSyncInfoHandle.
void GroupApplications::CreateDanceGroup(const std::string& name)
{
    GameMsg_C2S_DanceGroup_Create msg;
    msg.m_strName = name;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupCreate(
        msg, Masked(m_life, Relay(MessengerEventDef::CreateDanceGroupRes)));
}

// The record isn't cleared on the reply. That is left to OnMemberOut, which also handles the local
// player's own departure.
void GroupApplications::SendMsgQuitDanceGroup()
{
    AppInterface::Requests<DanceGroupRequests>().SendMsgQuitDanceGroup(
        {}, Masked(m_life, Relay(MessengerEventDef::Str_QuitDanceGroup)));
}

// ---- Others apply to the player's group

void GroupApplications::RegisterMessage()
{
    const auto applied = [this](const GameMsg_S2C_DanceGroup_NotifyApply& msg) {
        const u32 applicant = msg.m_applyInfo.danceGroupApply.m_nRoleID;
        // A second push about the same applicant adds no second row, though the event goes out all
        // the same.
        if (std::ranges::none_of(
                DanceGroupApplyInfoList, [&](const auto& known) { return known.danceGroupApply.m_nRoleID == applicant; }))
            DanceGroupApplyInfoList.push_back(msg.m_applyInfo);
        Messenger::Broadcast(MessengerEventDef::DanceGroupRefreshApplyList);
    };
    const auto withdrawn = [this](const GameMsg_S2C_DanceGroup_NotifyCancelApply& msg) {
        RemoveApplyInfoById(msg.m_nRoleID);
        Messenger::Broadcast(MessengerEventDef::DanceGroupRefreshApplyList);
    };
    // This one concerns the player's own applications, so it removes by group id from
    // m_selfApplyList, while the two handlers above work on the applicants to her group.
    const auto invalid = [this](const GameMsg_S2C_DanceGroup_NotifyApplyInvalid& msg) {
        std::erase_if(m_selfApplyList, [&](const auto& group) { return group.m_nDanceGroupID == msg.m_nDanceGroupID; });
        Messenger::Broadcast(MessengerEventDef::PushMsgDanceGroupeApplyNotAllow);
    };
    auto client = AppInterface::Requests<DanceGroupRequests>();
    client.PushNotifyApply(m_life(applied));
    client.PushNotifyCancelApply(m_life(withdrawn));
    client.PushMsgDanceGroupeApplyNotAllowHandle(m_life(invalid));
    // Fetches the applicants on this event too, in addition to the request made when a sync shows
    // a newly joined group.
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &GroupApplications::SendMsgDanceGroupGetApplyList});
}

// Replaces the whole list, so applicants gathered from pushes before the reply count only if the
// server still lists them. It raises no wait mask, since handlers call it without the player
// having done anything.
void GroupApplications::SendMsgDanceGroupGetApplyList()
{
    const auto onReply = [this](const GameMsg_S2C_DanceGroup_GetApplyListRes& reply) {
        DanceGroupApplyInfoList = reply.m_listInfo;
        Messenger::Broadcast(MessengerEventDef::SendMsgDanceGroupGetApplyListRes);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupGetApplyList({}, m_life(onReply));
}

void GroupApplications::RemoveApplyInfoById(u32 roleId)
{
    std::erase_if(DanceGroupApplyInfoList, [&](const auto& apply) { return apply.danceGroupApply.m_nRoleID == roleId; });
}

void GroupApplications::SendMsgDanceGroupReplyApply(u32 roleId, bool isAllowed)
{
    GameMsg_C2S_DanceGroup_ReplyApply msg;
    msg.m_nRoleID = roleId;
    msg.m_bAllow = isAllowed;
    const auto onReply = [this](const GameMsg_S2C_DanceGroup_ReplyApplyRes& reply) {
        // Removes the role that the reply names instead of the one asked about. With another code
        // the applicant stays in the list.
        if (reply.m_nMsgCode == 0)
            RemoveApplyInfoById(reply.m_nRemoveRoleId);
        Messenger::Broadcast(MessengerEventDef::SendMsgDanceGroupReplyApplyRes, reply);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupReplyApply(msg, Masked(m_life, onReply));
}

void GroupApplications::SendMsgDanceGroupBatchReplyApply(bool isAllowed)
{
    GameMsg_C2S_DanceGroup_BatchReplyApply msg;
    msg.m_bAllow = isAllowed;
    const auto onReply = [this](const GameMsg_S2C_DanceGroup_BatchReplyApplyRes& reply) {
        // After an acceptance the list changes only when the requested one arrives, which
        // broadcasts its own event. After a refusal nobody is left waiting, so it can be emptied
        // at once.
        if (reply.m_nMsgCode == 0 && reply.m_bAllow)
            SendMsgDanceGroupGetApplyList(); // A group that became full leaves some of them open.
        else if (reply.m_nMsgCode == 0)
            DanceGroupApplyInfoList.clear();
        Messenger::Broadcast(MessengerEventDef::SendMsgDanceGroupBatchReplyApplyRes, reply);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupBatchReplyApply(msg, Masked(m_life, onReply));
}

// The settings aren't kept here. A window gets them only from the event.
void GroupApplications::SendMsgGetApplySetting()
{
    AppInterface::Requests<DanceGroupRequests>().SendMsgGetApplySetting(
        {}, Masked(m_life, Relay(MessengerEventDef::GetApplySettingRes)));
}

// Type and level always go out together, so a caller that changes one has to pass the other as it
// stands.
void GroupApplications::SendMsgDanceGroupUpdateApplySetting(EDanceGroupApplyType type, u16 level)
{
    GameMsg_C2S_DanceGroup_UpdateApplySetting msg;
    msg.m_nApplyType = type;
    msg.m_nApplyLevel = level;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupUpdateApplySetting(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupUpdateApplySettingRes)));
}

// More than a query: each call also broadcasts the result, so that listeners can show or hide
// their part.
bool GroupApplications::HavePlayersInAskList()
{
    // The check for a group comes first and stops the rest without one. A full group gives false
    // even with applicants: 49 members of 50 pass, 50 of 50 don't. The count is signed and the
    // limit unsigned, hence std::cmp_less.
    const bool areWaiting = Regiment().danceGroupInfo && !DanceGroupApplyInfoList.empty() &&
                            Regiment().SelfHasRight(ePosJurisdiction::ReplyApply) &&
                            std::cmp_less(Regiment().CurrMemberCount(), Regiment().MemberCountUpperLimit());
    Messenger::Broadcast(Str_DGQuickApplyShowOrHide, areWaiting);
    return areWaiting;
}

} // namespace ClientData
