/*
 * Keeps the local player's friends, blacklist and friend applications in step with the server and
 * tells the windows through Messenger events. Pushes and replies first change the stored tables
 * and then broadcast, so listeners read the new state. Friends and blacklist live in the shared
 * Friends object, while applications are held here in m_DicApply, with m_applyQueue naming those
 * still to be presented in a box. The queue moves on through ShowFriendAppltTipWnd, which this
 * class both sends and handles, and it waits while a dance round runs or another box is open.
 * Requests check local conditions such as a full list before anything is sent.
 */
#include "client/social/friends/ClientFriend.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/net/requests/social/FriendRequests.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/social/DanceGroupRecords.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/social/chat/ClientChat.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/friends/FriendCommonDef.h"
#include "client/social/friends/FriendEvents.h"
#include "client/social/friends/Invitations.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/EitherAnswer.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientFriend)
RED_DOT_CONDITION(Social, ClientFriend, HasNotApplyFriends)

using Modules::UI::Ask;
using Modules::UI::Masked;
using Modules::UI::Relay;
using Modules::UI::Refused;
using Modules::UI::Tell;
using Modules::UI::TellKey;
using Modules::UI::TellResult;
using Modules::UI::TellText;
using Modules::UI::UIManager;

void ClientFriend::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::SwitchLineSuccess, {this, &ClientFriend::ClearData});
    Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, {this, &ClientFriend::GetLoveFriendInfo});
    // ShowNextApplication is reached through this event, so OnApplication, FinishLoading and
    // AnnounceWaitingApplication only have to broadcast it.
    Messenger::AddListener(MessengerEventDef::ShowFriendAppltTipWnd, {this, &ClientFriend::ShowNextApplication});

    auto client = AppInterface::Requests<FriendRequests>();
    // The records are merged into the table and not swapped for it, so a list may arrive in
    // several messages. Entries from before are removed by ClearData or by a removal. The windows
    // are told once, after the loop.
    client.RegPushMsgFriendList(m_life([this](const GameMsg_S2C_FriendList& msg) {
        for (const CFriendBaseInfo& record : msg.m_ListFriend)
            Friends::Singleton().m_DicFriend[record.basePlayerInfo.m_nRoleID] = MakeShared<FriendInfo>(record);
        Messenger::Broadcast(Str_OnListsChanged);
    }));
    client.RegPushMsgFriendApplyList(m_life([this](const GameMsg_S2C_FriendApplicationList& msg) {
        // Passing false keeps OnApplication from broadcasting for each record, and no box is
        // offered for them at this point. They wait in the queue until something announces them.
        for (const CFriendBaseInfo& record : msg.m_ListFriend)
            OnApplication(record, false);
        Messenger::Broadcast(Str_OnListsChanged);
    }));
    client.RegPushMsgSyncBlackList(m_life([this](const GameMsg_S2C_SyncBlacklist& msg) {
        for (const BasePlayerInfo& person : msg.m_listBlacklist)
            Friends::Singleton().m_DicBlackList[person.m_nRoleID] = MakeShared<FriendInfo>(person);
        Messenger::Broadcast(Str_OnListsChanged);
    }));
    client.RegPushMsgFriendApply(
        m_life([this](const GameMsg_S2C_FriendApplicationForward& msg) { OnApplication(msg.m_friendInfo, true); }));
    client.RegPushMsgFriendHasBeenAccepted(
        m_life([this](const GameMsg_S2C_NotifyHasBeenAccepted& msg) { Befriend(msg.m_FriendInfo); }));
    client.RegPushMsgFriendHasBeenRemove(m_life([this](const GameMsg_S2C_HasBeenRemovedFriend& msg) { Forget(msg.m_nRoleID); }));
    client.RegPushMsgFriendUpdateInfo(
        m_life([this](const GameMsg_S2C_UpdateFriendInfo& msg) { OnFriendChanged(msg.friendInfo); }));
    // Befriend has stored the new friend and told the lists by the time this event goes out, so a
    // listener can look up the ID it receives.
    client.RegPushMsgFriendNotityHasMakePair(m_life([this](const GameMsg_S2C_NotityHasMakePair& msg) {
        Messenger::Broadcast(Str_OnFriendNotifyHasMakePair, Befriend(msg.m_FriendInfo)->m_RoleID);
    }));
    // Being put on someone's blacklist has the same effect here as being removed: friendship and
    // application both disappear.
    client.RegPushMsgNotifyAddBlackList(m_life([this](const GameMsg_S2C_NotifyAddBlacklist& msg) { Forget(msg.m_nRoleID); }));
}

// Runs when the line is switched. The two pending requests are cancelled along with the tables, so
// that a late answer from before the switch can't fill the emptied state again.
void ClientFriend::ClearData()
{
    for (Players* players : {&Friends::Singleton().m_DicFriend, &Friends::Singleton().m_DicBlackList, &m_DicApply})
        players->clear();
    QueueRecommendFriend.clear();
    m_applyQueue.clear();
    m_lover.Cancel();
    m_fetchingMates.Cancel();
    LoverFriend = nullptr;
    IsShowApplyWndFinishLoadingStage = false;
}

// ---- Queries

FriendList ClientFriend::ListOf(const Players& players)
{
    FriendList list;
    for (const auto& [roleId, info] : players)
        list.push_back(info);
    return list;
}

FriendList ClientFriend::GetDanceGroupFriendInfo()
{
    const ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    FriendList list;
    for (const Shared<RedefineDanceGroupMember>& member : group.GetMemberList(false))
        list.push_back(MakeShared<FriendInfo>(member->memberInfo, group.SelfDGName()));
    return list;
}

bool ClientFriend::RefusedAsFull() const { return Refused({{FriendIsFull(), "Friend_Count_Limit"}}); }

// ---- Pushes

Shared<FriendInfo> ClientFriend::Befriend(const CFriendBaseInfo& record)
{
    const auto added = MakeShared<FriendInfo>(record, true);
    m_DicApply.erase(added->m_RoleID);
    Friends::Singleton().m_DicFriend[added->m_RoleID] = added;
    Messenger::Broadcast(Str_OnListsChanged);
    return added;
}

void ClientFriend::Forget(u32 roleId)
{
    Friends::Singleton().m_DicFriend.erase(roleId);
    m_DicApply.erase(roleId);
    Messenger::Broadcast(Str_OnListsChanged);
}

void ClientFriend::OnApplication(const CFriendBaseInfo& record, bool isNew)
{
    const u32 roleId = record.basePlayerInfo.m_nRoleID;
    // Applications from blocked players are dropped without a trace, whether they come from the
    // list or as a push.
    if (IsInBlackList(roleId))
        return;
    m_DicApply[roleId] = MakeShared<FriendInfo>(record, isNew);
    // A fresh application is queued even if the friend list is full, while one from the stored
    // list needs room. The count keeps a role from being queued twice: a repeated application
    // replaces the record in m_DicApply but not its place in the queue.
    if ((isNew || !FriendIsFull()) && std::ranges::count(m_applyQueue, roleId) == 0)
        m_applyQueue.push_back(roleId);
    if (!isNew)
        return;
    Messenger::Broadcast(Str_OnListsChanged);
    Messenger::Broadcast(MessengerEventDef::ShowFriendAppltTipWnd);
}

void ClientFriend::OnFriendChanged(const CFriendBaseInfo& record)
{
    const u32 roleId = record.basePlayerInfo.m_nRoleID;
    // An application that is still open when the friend's data changes is treated as accepted, and
    // erase returns 0 if there was none.
    if (m_DicApply.erase(roleId))
        Messenger::Broadcast(Str_OnFriendAcceptApplySuc, roleId);
    // An update doesn't create a friend. For an unknown role it is logged, and the lists are still
    // told, because the application above may have been removed.
    if (IsFriend(roleId))
        Friends::Singleton().m_DicFriend[roleId] = MakeShared<FriendInfo>(record);
    else
        Log::Error("OnPushMsgFriendUpdateInfo! not find RoleID :{0}", roleId);
    Messenger::Broadcast(Str_OnListsChanged);
}

void ClientFriend::AnnounceWaitingApplication()
{
    if (!m_applyQueue.empty())
        Messenger::Broadcast(MessengerEventDef::ShowFriendAppltTipWnd);
}

void ClientFriend::FinishLoading()
{
    // The flag is cleared before the broadcast, because the handler calls MayShowApplication,
    // which may set it again.
    if (std::exchange(IsShowApplyWndFinishLoadingStage, false))
        Messenger::Broadcast(MessengerEventDef::ShowFriendAppltTipWnd);
}

bool ClientFriend::MayShowApplication()
{
    // This query also writes the flag: during a dance round it notes that an application is
    // waiting, so that FinishLoading can try again later. Outside a round it resets the flag.
    // Calling it has an effect even if the result is ignored.
    IsShowApplyWndFinishLoadingStage = AppInterface::GetDanceModule().DanceLogic() != nullptr;
    return !IsShowApplyWndFinishLoadingStage && !UIManager::IsUIShowing(UIFlag::ui_society) &&
           !UIManager::IsUIShowing(UIFlag::ui_friend_apply_box);
}

void ClientFriend::ShowNextApplication()
{
    if (!MayShowApplication())
        return;
    // Applications can be settled without the queue hearing of it, for example through Befriend or
    // Forget, so outdated IDs are cleared out before the rest is offered.
    std::erase_if(m_applyQueue, [&](u32 roleId) { return !IsFriendApplying(roleId); });
    // The loop runs over a copy, since a handler called on the way may take IDs out of
    // m_applyQueue and invalidate its iterators.
    for (const u32 roleId : std::vector(m_applyQueue.begin(), m_applyQueue.end())) {
        const auto show = [this, roleId] {
            // The invitation may be shown later than it was queued, so everything is checked
            // again. By then a round may have begun, another box may be open, or the application
            // may have been answered in the friends' window.
            if (!MayShowApplication() || !IsFriendApplying(roleId) || std::ranges::count(m_applyQueue, roleId) == 0)
                return;
            UIManager::Open(UIFlag::ui_friend_apply_box, {.data = GetFriendApply(roleId)});
            IsShowApplyWndFinishLoadingStage = true; // A round that begins now closes the box before it is answered.
        };
        Invitations& invitations = Invitations::Singleton();
        invitations.Ask({Invitations::Kind::Friendship, {roleId}, invitations.m_lasting(show)});
    }
}

// ---- Requests

void ClientFriend::FriendApply(u32 roleID, Sex_Type sexType, const std::string& roleName)
{
    // The checks stop at the first that refuses, so the player gets one message: a block comes
    // before a full list, and that before an existing friendship.
    if (RefusedAsBlocked(roleID) || RefusedAsFull() || Refused({{IsFriend(roleID), "Friend_Have_Added"}}))
        return;
    // If the other player has already applied, sending a second application is pointless. The
    // player is offered to accept the existing one, which goes through the checks in
    // FriendAcceptApply.
    if (IsFriendApplying(roleID))
        return Modules::UI::UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("Friend_AlreadyFriendApply"), m_life([this, roleID] { FriendAcceptApply(roleID); }));
    GameMsg_C2S_FriendApplication msg;
    msg.m_RoleID = roleID;
    const auto answered = [name = FriendCommonDef::ColoredName(sexType, roleName)](
                              const GameMsg_S2C_FriendApplicationRes& reply) {
        if (reply.m_nResult != 0)
            TellResult(reply.m_strResult, Tell::Box);
        else
            TellText(Format(Localization::Get("Custom.37"), name), Tell::Tip);
        Messenger::Broadcast(Str_OnFriendApplyRes, reply.m_nResult == 0, reply.m_strResult);
    };
    AppInterface::Requests<FriendRequests>().SendMsgFriendApply(msg, Masked(m_life, answered));
}

void ClientFriend::BatchFriendApply(const std::vector<u32>& idList)
{
    // The limit is checked first, so a full list is reported even if there is nobody to apply to.
    if (RefusedAsFull() || idList.empty())
        return;
    GameMsg_C2S_BatchFriendApplication msg;
    // Players who have applied to us are left out, since their applications wait for an answer
    // here.
    std::ranges::copy_if(idList, std::back_inserter(msg.m_listRoleID), [&](u32 roleId) { return !IsFriendApplying(roleId); });
    AppInterface::Requests<FriendRequests>().SendMsgBatchApply(msg, Masked(m_life, [] {
        TellKey("Friend_ApplySucRes", Tell::Tip);
        Messenger::Broadcast(Str_OnRefreshAllPlayers);
    }));
}

void ClientFriend::FriendAcceptApply(u32 roleID)
{
    if (RefusedAsFull())
        return;
    // The ID leaves the queue on sending, so no box is offered for it while the answer is pending.
    // The entry in m_DicApply stays until Befriend removes it, so a failed acceptance keeps the
    // application in the list.
    std::erase(m_applyQueue, roleID);
    GameMsg_C2S_AcceptApplication msg;
    msg.m_RoleID = roleID;
    const auto accepted = [this](const GameMsg_S2C_AcceptApplicationSuc& reply) {
        // The box hears of the result before the next application is announced, because
        // MayShowApplication refuses as long as ui_friend_apply_box is showing. The failure
        // handler below keeps the same order.
        Messenger::Broadcast(Str_FriendApplyBoxWndAccepySuc, reply);
        const Shared<FriendInfo> added = Befriend(reply.m_FriendInfo);
        AnnounceWaitingApplication();
        TellText(Format(Localization::Get("Friend_AddFriendSuc"), FriendCommonDef::ColoredName(added->m_Sex, added->m_Name)),
            Tell::Tip);
        Messenger::Broadcast(Str_OnFriendAcceptApplySuc, added->m_RoleID);
    };
    const auto failed = [this](const GameMsg_S2C_AcceptApplicationFail& reply) {
        Messenger::Broadcast(Str_FriendApplyBoxWndAccepyFail, reply);
        TellResult(reply.m_StrRes, Tell::Box);
        AnnounceWaitingApplication();
        Messenger::Broadcast(Str_OnFriendAcceptApplyFail, reply.m_StrRes);
    };
    const Modules::UI::EitherAnswer either(m_life);
    AppInterface::Requests<FriendRequests>().SendMsgFriendAcceptApply(msg, either(accepted), either(failed));
}

void ClientFriend::FriendRefuseApply(u32 roleID)
{
    std::erase(m_applyQueue, roleID);
    // The invitation is withdrawn as well, so that it can't bring up a box for an application just
    // refused.
    Invitations::Singleton().TurnDown({roleID});
    GameMsg_C2S_RefuseApplication msg;
    msg.m_RoleID = roleID;
    AppInterface::Requests<FriendRequests>().SendMsgFriendRefuseApply(
        msg, Masked(m_life, [this](const GameMsg_S2C_RefuseApplicaion& reply) {
            Messenger::Broadcast(Str_FriendApplyBoxWndRefuseRes, reply);
            // A failed refusal skips the erase because of the short circuit, so the application
            // stays listed. With result 0, an erase count of 0 means that it was already gone,
            // which is logged.
            if (reply.m_nResult == 0 && !m_DicApply.erase(reply.m_nRoleID))
                Log::Error("OnFriendRefuseApplyResHandle! m_DicApply not find roleID: {0}", reply.m_nRoleID);
            Messenger::Broadcast(Str_OnListsChanged);
            AnnounceWaitingApplication();
            Messenger::Broadcast(Str_OnFriendRefuseApplyRes, reply.m_nResult == 0, reply.m_nRoleID, reply.m_strResult);
        }));
}

void ClientFriend::FriendAcceptAll(bool isAccept)
{
    if (RefusedAsFull())
        return;
    GameMSG_C2S_BatchReplyApplication msg;
    msg.isAccept = isAccept;
    AppInterface::Requests<FriendRequests>().SendMsgFriendAcceptAll(
        msg, Masked(m_life, [this](const GameMSG_S2C_BatchReplyApplicationRes& reply) {
            if (reply.code != 0)
                return Modules::UI::TellCode(reply.code, Tell::Tip);
            if (reply.isAccept) {
                for (const CFriendBaseInfo& record : reply.friendInfoList)
                    Befriend(record);
                // Befriend has removed the accepted players from the applications by now. With
                // five applicants and room for three, two remain and the list is full, so the
                // message speaks of a part. If nobody remains, or there is still room, it reports
                // full success.
                TellKey(
                    HasNotApplyFriends() && FriendIsFull() ? "Friend_AddAPartFriendSuc" : "Friend_AddAllFriendSuc", Tell::Tip);
            } else {
                m_DicApply.clear();
                Messenger::Broadcast(Str_OnListsChanged);
                TellKey("Friend_DeleteAllFriendSuc", Tell::Tip);
            }
            Messenger::Broadcast(Str_OnFriendAcceptApplyAll);
        }));
}

void ClientFriend::FriendRemove(const std::vector<u32>& roleID)
{
    AppInterface::Requests<FriendRequests>().SendMsgFriendRemove(
        GameMsg_C2S_RemoveFriend(roleID), Masked(m_life, [this](const GameMsg_S2C_RemoveFriend& reply) {
            // The friends are erased by the IDs in the reply and not by those requested, so the
            // local list follows what the server removed.
            for (const u32 removed : reply.m_listTargetID)
                Friends::Singleton().m_DicFriend.erase(removed);
            Messenger::Broadcast(Str_OnListsChanged);
            Messenger::Broadcast(Str_OnFriendRemoveRes, reply.m_listTargetID);
        }));
}

void ClientFriend::FriendFindPlayer(const GameMsg_C2S_FindPlayer& msg)
{
    AppInterface::Requests<FriendRequests>().SendMsgFriendFindPlayer(msg, Masked(m_life, Relay(Str_OnFriendFindPlayerRes)));
}

void ClientFriend::GetRecentlyDance()
{
    const Callback<const GameMsg_S2C_GetRecentlyDanceMateSuc&> listed = [](const GameMsg_S2C_GetRecentlyDanceMateSuc& reply) {
        FriendList mates;
        for (const CFriendBaseInfo& record : reply.m_ListFriend)
            mates.push_back(MakeShared<FriendInfo>(record));
        Messenger::Broadcast(Str_OnFriendGetRecentlyDanceSuc, mates);
    };
    const auto failed = [this](const GameMsg_S2C_GetRecentlyDanceMateFail& reply) {
        // The success handler is held by m_fetchingMates, so a failure has to end that wait
        // itself. ClearData cancels it in the same way.
        m_fetchingMates.Cancel();
        TellResult(reply.m_strError, Tell::Box);
        Messenger::Broadcast(Str_OnFriendGetRecentlyDanceFail, reply.m_strError);
    };
    AppInterface::Requests<FriendRequests>().SendMsgFriendGetRecentDance({}, m_fetchingMates.Await(listed), m_life(failed));
}

void ClientFriend::GetRecommendFriend(const CFindRecommondCondition& condition)
{
    GameMsg_C2S_GetRecommendFriends msg;
    msg.condition = condition;
    AppInterface::Requests<FriendRequests>().SendMsgFriendGetRecommendFriends(
        msg, m_life([this](const GameMsg_S2C_GetRecommendFriendsResult& reply) {
            // A failed request leaves the earlier recommendations in place. The reply is broadcast
            // either way, so the window can react to the failure.
            if (reply.m_nResult == 0)
                QueueRecommendFriend.assign(reply.m_listFindPlayerInfo.begin(), reply.m_listFindPlayerInfo.end());
            Messenger::Broadcast(Str_OnGetRecommendFriendsRes, reply);
        }));
}

void ClientFriend::FriendMakeLikeOrDislike(eMakePairType type, u32 roleId)
{
    GameMsg_C2S_MakeLikeOrDislike msg;
    msg.m_nTypeIndex = static_cast<u8>(type);
    msg.m_nRoleId = roleId;
    AppInterface::Requests<FriendRequests>().SendMsgFriendMakeLikeOrDislike(
        msg, Masked(m_life, [](const GameMsg_S2C_MakeLikeOrDislike& reply) {
            // A refused like has made no friend, so the quest does not count it.
            if (reply.m_nTypeIndex != static_cast<u8>(eMakePairType::eMakePairType_Dislike) && reply.m_nCode == 0)
                ClientTask::Singleton().SendMsgGetQuestAction(EQuestAction::EQuestAction_MakingFriend);
            Messenger::Broadcast(Str_OnMakeLikeOrDislike, reply);
        }));
}

void ClientFriend::SendMsgAddInBlackList(u32 roleId)
{
    if (IsInBlackList(roleId))
        return;
    GameMsg_C2S_AddBlacklist msg;
    msg.m_nRoleID = roleId;
    AppInterface::Requests<FriendRequests>().SendMsgAddBlackList(
        msg, Ask(m_life, [this, roleId](const GameMsg_S2C_AddBlacklistRes& reply) {
            TellKey("拉黑成功!", Tell::Tip);
            // The entry is stored before Forget runs, because Forget sends the broadcast for the
            // lists. Listeners then find the person blocked and no longer a friend or applicant.
            Friends::Singleton().m_DicBlackList[roleId] = MakeShared<FriendInfo>(reply.blackInfo);
            Forget(roleId);
            // The private chat is cleared only if one exists, so the chat window isn't told of a
            // deletion that didn't happen.
            if (ClientChat::Singleton().GetPrivChatInfoByID(roleId)) {
                ClientChat::Singleton().ClearDataByTag(eChatTagType::Priv, roleId);
                Messenger::Broadcast(Str_CleanPrvChatDataCallback, roleId);
            }
        }));
}

void ClientFriend::SendMsgRemoveBlackList(u32 roleId)
{
    if (!IsInBlackList(roleId))
        return;
    GameMsg_C2S_RemoveBlacklist msg;
    msg.m_nRoleID = roleId;
    AppInterface::Requests<FriendRequests>().SendMsgRemoveBlackList(msg, Ask(m_life, [this, roleId] {
        Friends::Singleton().m_DicBlackList.erase(roleId);
        Messenger::Broadcast(Str_OnListsChanged);
        Messenger::Broadcast(Str_FriendRemoveBlackListRes);
    }));
}

void ClientFriend::SendMsgChangeComment(u32 roldId, const std::string& commentName)
{
    MSG_C2S_ChangeComment msg;
    msg.m_nFiendRoleID = roldId;
    msg.m_strComment = commentName;
    AppInterface::Requests<FriendRequests>().SendMsgChangeComment(
        msg, Masked(m_life, [this, roldId, commentName](const MSG_S2C_ChangeCommentRes& reply) {
            // The friendship is checked on arrival, since the friend may have been removed while
            // the request was under way. The new comment comes from the captured text, and after
            // an error code the old one stays.
            if (reply.m_nMsgCode == 0 && IsFriend(roldId))
                GetFriend(roldId)->m_Comment = commentName;
            Messenger::Broadcast(Str_OnListsChanged);
            Messenger::Broadcast(Str_ChangeCommentRes, reply.m_nMsgCode);
        }));
}

void ClientFriend::GetLoveFriendInfo()
{
    LoverFriend = nullptr;
    // A pending profile request is dropped before a new one starts, so a late answer about a
    // former partner can't end up in LoverFriend.
    m_lover.Cancel();
    const auto arrived = [this](const Shared<OtherPlayerInfo>& profile) {
        LoverFriend = MakeShared<FriendInfo>(*profile);
        Messenger::Broadcast(MessengerEventDef::RefreshSocietyLoverList);
    };
    // Without a partner, or if the request isn't made, the lists are refreshed at once with
    // LoverFriend empty. Otherwise the refresh waits for the profile, and LoverFriend stays null
    // until then, so readers must allow for that.
    if (Relation::Single() || !m_lover.Ask(Relation::CoupleId(), m_life(arrived)))
        Messenger::Broadcast(MessengerEventDef::RefreshSocietyLoverList);
}

} // namespace ClientData
