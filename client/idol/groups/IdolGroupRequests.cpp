/*
 * Sends the requests that create, find, join, run and leave an idol group, and hands the results
 * on through Messenger. Nothing is returned to the caller: a method starts a request, and its
 * handler broadcasts the code or data when the reply comes. Where a handler also changes the group
 * info or the applicants, it does so before broadcasting, and edits are made only on code 0, so
 * that local state follows what the server accepted. The logo is the exception, as it is changed
 * at once.
 */
#include "client/core/app/AppInterface.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/net/requests/idol/IdolRequests.h"
#include "client/protocol/idol/IdolGroupMessages.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

using Modules::UI::Masked;

void ClientIdol::SendMsgCreateGroup(const std::string& groupName)
{
    GameMsg_C2S_Idol_Create msg;
    msg.groupName = groupName;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_CreateGroup(
        msg, Masked(m_life, [this](const GameMsg_S2C_Idol_CreateRes& reply) {
            // Only the own look is added here; this handler does not set m_groupInfo itself.
            if (reply.code == 0)
                AddOwnLook();
            Messenger::Broadcast(msg_idolCreateGroupFinish, reply.code);
        }));
}

void ClientIdol::SendMsgGetGroupList(u16 pageNum, EIdolGroupSearchType type)
{
    GameMsg_C2S_Idol_GetList msg;
    msg.pageNum = pageNum;
    msg.type = type;
    // Read from the member rather than passed in, so requests for later pages keep the choice made
    // in BrowseGroups.
    msg.isIncludeMine = isIncludeMineWithGetGroup;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_GetGroupList(
        msg, Masked(m_life, [](const GameMsg_S2C_Idol_GetListRes& reply) {
            Messenger::Broadcast(msg_idolGetGroupListFinish, reply.pageNum, reply.groupList);
        }));
}

void ClientIdol::BrowseGroups(bool isIncludeMine)
{
    // Must be set first, because SendMsgGetGroupList reads it while building the message.
    isIncludeMineWithGetGroup = isIncludeMine;
    SendMsgGetGroupList(0, EIdolGroupSearchType::EIdolGroupSearchType_All);
}

void ClientIdol::SendMsgApplyGroup(u32 groupId)
{
    GameMsg_C2S_Idol_Apply msg;
    msg.groupId = groupId;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_Apply(msg, Masked(m_life, [](const GameMsg_S2C_Idol_ApplyRes& reply) {
        // Refusals are broadcast too, with the group's id to show which application was answered.
        Messenger::Broadcast(msg_idolApplyGroupFinish, reply.code, reply.groupId);
    }));
}

void ClientIdol::SendMsgAutoApplyGroup()
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_AutoApply(
        {}, Masked(m_life, [](const GameMsg_S2C_Idol_AutoApplyRes& reply) {
            Messenger::Broadcast(msg_idolAutoApplyGroupFinish, reply.code, reply.groupIdList);
        }));
}

void ClientIdol::SendMsgCancelApplyGroup(u32 groupId)
{
    GameMsg_C2S_Idol_CancelApply msg;
    msg.groupId = groupId;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_CancelApply(
        msg, Masked(m_life, [](const GameMsg_S2C_Idol_CancelApplyRes& reply) {
            Messenger::Broadcast(msg_idolCancelApplyGroupFinish, reply.code, reply.groupId);
        }));
}

void ClientIdol::SendMsgSearchGroup(u32 groupId)
{
    GameMsg_C2S_Idol_SearchGroup msg;
    msg.groupId = groupId;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_SearchGroup(
        msg, Masked(m_life, [](const GameMsg_S2C_Idol_SearchGroupRes& reply) {
            // isFind goes along so that a listener can tell a failed search before it uses the
            // info.
            Messenger::Broadcast(msg_idolSearchGroupFinish, reply.isFind, reply.groupListInfo);
        }));
}

void ClientIdol::SendMsgGroupRename(const std::string& newGroupName)
{
    GameMsg_C2S_Idol_Rename msg;
    msg.newName = newGroupName;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_GroupRename(
        msg, Masked(m_life, [this](const GameMsg_S2C_Idol_RenameRes& reply) {
            // The group info may be gone by the time the reply comes, hence the test for null. The
            // name is taken from the reply, not from what was sent.
            if (reply.code == 0 && m_groupInfo)
                m_groupInfo->groupName = reply.newName;
            Messenger::Broadcast(msg_idolRenameGroupFinish, reply);
        }));
}

/* static */ void ClientIdol::SendMsgChangeGroupLogo(bool isCustom)
{
    GameMsg_C2S_Idol_ChangedLogo msg;
    msg.isCustom = isCustom;
    // No handler is passed, so the local flag below is set straight away. Without a group the
    // message is still sent.
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_ChangeGroupLogo(msg);
    if (const Shared<ClientIdolGroupInfo>& group = Singleton().m_groupInfo)
        group->isCustomLogo = isCustom;
}

void ClientIdol::SendMsgChangeLeader(u32 roleId)
{
    GameMsg_C2S_Idol_ChangeLeader msg;
    msg.newLeaderId = roleId;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_ChangeLeader(
        msg, Masked(m_life, [this](const GameMsg_S2C_Idol_ChangeLeaderRes& reply) {
            if (reply.code == 0 && m_groupInfo)
                m_groupInfo->ChangeLeader(reply.newLeaderId);
            Messenger::Broadcast(msg_idolChangeLeaderFinish, reply.code, reply.newLeaderId);
        }));
}

void ClientIdol::SendMsgDismissGroup()
{
    // Neither this handler nor those for removing a member or quitting touch m_groupInfo, so their
    // listeners must not expect it to have changed.
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_DismissGroup(
        {}, Masked(m_life,
                [](const GameMsg_S2C_Idol_DismissRes& reply) { Messenger::Broadcast(msg_idolDismissGroupFinish, reply.code); }));
}

void ClientIdol::SendMsgRemoveMember(u32 roleId)
{
    GameMsg_C2S_Idol_KickMember msg;
    msg.roleId = roleId;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_KickMember(
        msg, Masked(m_life, [](const GameMsg_S2C_Idol_KickMemberRes& reply) {
            Messenger::Broadcast(msg_idolRemoveMemberFinish, reply.code, reply.roleid);
        }));
}

void ClientIdol::SendMsgGetApplyList()
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_GetApplyList(
        {}, Masked(m_life, [this](const GameMsg_S2C_Idol_GetApplyListRes& reply) {
            // Replaces the whole list; the handlers for answering applicants then shorten it
            // without asking again.
            CurrApplyList = reply.applyList;
            Messenger::Broadcast(msg_idolGetApplyListFinish);
        }));
}

void ClientIdol::SendMsgReplyApply(u32 roleId, bool isAllow)
{
    GameMsg_C2S_Idol_ReplyApply msg;
    msg.roleId = roleId;
    msg.isAllow = isAllow;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_ReplyApply(
        msg, Masked(m_life, [this](const GameMsg_S2C_Idol_ReplyApplyRes& reply) {
            // Looked up when the reply comes, as the list may have been fetched anew since. An
            // applicant no longer there is skipped, and one whose answer failed stays in the list.
            const auto answered = std::ranges::find(CurrApplyList, reply.roleId, &IdolApplyInfo::roleId);
            if (reply.code == 0 && answered != CurrApplyList.end())
                CurrApplyList.erase(answered);
            Messenger::Broadcast(msg_idolReplyApplyFinish, reply);
        }));
}

void ClientIdol::SendMsgBatchReplyApply(bool isAllow)
{
    GameMsg_C2S_Idol_BatchReplyApply msg;
    msg.isAllow = isAllow;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_ReplyBatchApply(
        msg, Masked(m_life, [this](const GameMsg_S2C_Idol_BatchReplyApplyRes& reply) {
            // Accepting and refusing both empty the list, since either way the applicants have
            // been answered.
            if (reply.code == 0)
                CurrApplyList.clear();
            Messenger::Broadcast(msg_idolBaatchReplyApplyFinish, reply);
        }));
}

void ClientIdol::SendMsgQuitGroup()
{
    m_isQuitGroup = true;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_QuitGroup(
        {}, Masked(m_life, [this](const GameMsg_S2C_Idol_QuitRes& reply) {
            // Cleared on any reply, even a refusal, and before the broadcast, so listeners do not
            // find the quit still pending.
            m_isQuitGroup = false;
            Messenger::Broadcast(msg_idolQuitGroupFinish, reply.code);
        }));
}

} // namespace ClientData
