/*
 * Keeps the cached danceGroupInfo in step with the server's pushes and tells the windows by
 * events. RegisterMessage binds the handlers: a sync replaces the whole record, while the other
 * pushes edit it in place or clear it. The group shown over a player's head is a second copy, held
 * in RoomPlayerData, so handlers that change a name or a membership also go through ShowGroupOf.
 * Order matters where a handler walks the members: it must do so before the record is cleared.
 */
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/time/TimerManager.h"
#include "client/net/requests/social/DanceGroupRequests.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupElection.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GuardianGod.h"
#include "client/ui/windows/UIManager.h"

namespace ClientData {

namespace {

namespace events = MessengerEventDef;

constexpr float kListLingersSeconds = 0.15f; // The list of groups closes so long after the player has joined one.

// Takes only events without arguments. Those that carry one, such as RefreshOtherPlayerTopUI with
// its role id, go straight through Messenger::Broadcast.
void Announce(std::initializer_list<Event<>> all)
{
    for (const Event<>& event : all)
        Messenger::Broadcast(event);
}

/// Changes what stands over a player's head in the room. The server tells her group only when somebody enters.
void ShowGroupOf(u32 roleId, const DanceGroupBaseInfo& group)
{
    const Shared<RoomPlayerData> player = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(roleId);
    // A member who isn't in the current room has no label to change, so callers can pass members
    // without checking where they are.
    if (!player)
        return;
    // For a player who has left, callers pass {} as the group, which overwrites both fields with
    // the defaults of DanceGroupBaseInfo.
    player->danceGroupId = group.m_nID;
    player->danceGroupName = group.m_strName;
    Messenger::Broadcast(events::RefreshOtherPlayerTopUI, roleId);
}

// The members come from the current record but the label from the argument, so a dismissal can
// pass an empty group while the record still lists whom to relabel.
void ShowGroupOfMembers(const DanceGroupBaseInfo& group)
{
    for (const DanceGroupMember& member : ClientDanceRegiment::Singleton().Members())
        ShowGroupOf(member.m_nRoleID, group);
}

/// The votes, the rite's ranking and the prayers are those of the present members.
void FollowMembers()
{
    // Cleared before the broadcast, so that a window which redraws on the event doesn't read votes
    // of the former members.
    GroupElection::Singleton().ClearData();
    Announce({events::PushMsgDanceGroupBaseInfo});
    GuardianGod::Singleton().GetGodRedPointDatal();
}

} // namespace

void ClientDanceRegiment::RegisterMessage()
{
    auto client = AppInterface::Requests<DanceGroupRequests>();
    client.PushDanceGroup_SyncInfoHandle({this, &ClientDanceRegiment::PushDanceGroupSyncInfoHandle});
    client.PushMsgDanceGroupeUpdateMemberInfoHandle({this, &ClientDanceRegiment::OnMemberInfo});
    client.PushMsgDanceGroupemberOutHandle({this, &ClientDanceRegiment::OnMemberOut});
    RegisterGroupChanges();
}

// Most of these handlers check danceGroupInfo before they write but broadcast regardless, so a
// push that arrives without a group changes no record and still refreshes the windows.
void ClientDanceRegiment::RegisterGroupChanges()
{
    const auto renamed = [this](const GameMsg_S2C_DanceGroup_NotifyRename& msg) {
        if (danceGroupInfo)
            danceGroupInfo->BaseInfo.m_strName = msg.m_strNewName;
        Messenger::Broadcast(events::PushMsgDanceGroupRenameHandle, msg.m_strNewName);
        Announce({events::RefreshLocalPlayerTopUI});
        // Base() already returns the new name here, which is why the relabelling follows the
        // assignment above. Without a group there are no members and nothing happens.
        ShowGroupOfMembers(Base());
    };
    const auto announced = [this](const GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement& msg) {
        if (danceGroupInfo)
            danceGroupInfo->BaseInfo.m_strAnno = msg.m_strAnnouncement;
        Announce({events::RefreshAnnounceContent});
    };
    const auto titleChanged = [this](const GameMsg_S2C_DanceGroup_NotifyUpdateTitle& msg) {
        if (danceGroupInfo) {
            // Both calls run for each push, so this one handler serves a changed title as well as
            // a new one.
            danceGroupInfo->UpdateTitle(msg.m_title);
            danceGroupInfo->AddTitle(msg.m_title);
        }
        Announce({events::PushMsgDanceGroupRefreshRightUI});
    };
    const auto titleRemoved = [this](const GameMsg_S2C_DanceGroup_NotifyRemoveTitle& msg) {
        if (danceGroupInfo)
            danceGroupInfo->RemoveTitle(msg.m_nTitleID);
        Announce({events::PushMsgDanceGroupRefreshRightUI});
    };
    const auto titleAssigned = [this](const GameMsg_S2C_DanceGroup_NotifyAssignTitle& msg) {
        // Member() points into the record itself, so these writes change the group in place. It is
        // null for a role that isn't in the group.
        if (DanceGroupMember* member = Member(msg.m_nRoleID)) {
            member->m_nTitleId = msg.m_nTitleID;
            member->m_nTitleLv = msg.m_nTitleLevel;
        }
        Announce({events::PushMsgDanceGroupRefreshRightUI, events::PushMsgDanceGroupeUpdateMemberInfo});
    };
    const auto leaderChanged = [this](const GameMsg_S2C_DanceGroup_NotifyChangeLeader& msg) {
        if (danceGroupInfo)
            danceGroupInfo->ChangeLeader(msg.m_nOldLeader, msg.m_nNewLeader);
        Announce({events::PushMsgDanceGroupBaseInfo});
    };
    const auto dismissed = [this] {
        // Has to come before ClearDacneGroupData: once the record is gone, Members() is empty and
        // the labels in the room would keep the old group.
        ShowGroupOfMembers({});
        ClearDacneGroupData();
        Announce({events::HideDanceGroupBtns, events::PushMsgDanceGroupDismiss, events::RefreshLocalPlayerTopUI,
            events::RefreshSocietyDanceGroupList});
    };
    const auto memberIn = [this](const GameMsg_S2C_DanceGroup_NotifyMemberIn& msg) {
        // Unlike the handlers above, this one stays silent without a group, as there is no list to
        // add the member to.
        if (!danceGroupInfo)
            return;
        danceGroupInfo->AddMember(msg.m_member);
        // Somebody who joins while already standing in the room doesn't enter it again, so her
        // label is set here.
        ShowGroupOf(msg.m_member.m_nRoleID, Base());
        FollowMembers();
        Announce({events::RefreshSocietyDanceGroupList});
    };
    const auto newWeek = [this] {
        ResetCurrMembersContributionVal();
        Announce({events::ResetMemberWeekContributionVal});
    };

    auto client = AppInterface::Requests<DanceGroupRequests>();
    client.PushMsgDanceGroupRenameHandle(m_life(renamed));
    client.PushMsgDanceGroupUpdateAnnouncementHandle(m_life(announced));
    client.PushMsgDanceGroupUpdateTitleHandle(m_life(titleChanged));
    client.PushMsgDanceGroupRemoveTitleHandle(m_life(titleRemoved));
    client.PushMsgDanceGroupAssignTitleHandle(m_life(titleAssigned));
    client.PushMsgDanceGroupChangeLeaderHandle(m_life(leaderChanged));
    client.PushMsgDanceGroupDismissHandle(m_life(dismissed));
    client.PushMsgDanceGroupeMemberInHandle(m_life(memberIn));
    client.PushMsgDanceGroupMemberBuildHandle(m_life(newWeek));
}

void ClientDanceRegiment::PushDanceGroupSyncInfoHandle(const GameMsg_S2C_DanceGroup_SyncInfo& msg)
{
    // Compared before the record is replaced. SelfDGID() is 0 without a group, so a sync for group
    // 7 counts as joining (0 != 7), while a later sync of the same group doesn't (7 == 7).
    const bool hasJoined = SelfDGID() != msg.m_info.BaseInfo.m_nID;
    // A new object takes the place of the old one, so whoever still holds the former pointer keeps
    // the former data.
    danceGroupInfo = MakeShared<DanceGroupInfo>(msg.m_info);
    GroupApplications::Singleton().ForgetApplications();
    if (hasJoined) {
        GroupApplications::Singleton().SendMsgDanceGroupGetApplyList();
        ShowGroupOf(ClientPlayer::Singleton().RoleID(), Base());
    }
    Announce({events::DanceGroupSyncInfo, events::RefreshLocalPlayerTopUI, events::RefreshSocietyDanceGroupList});
    // Whether the list is open is checked once, at the sync. If it is closed then, no timer
    // starts.
    if (Modules::UI::UIManager::IsUIShowing(UIFlag::ui_dance_regiment_list))
        TimerManager::AddTimer(kListLingersSeconds, m_life([] { Announce({events::HideDanceRegimentList}); }));
    GuardianGod::Singleton().GetGodRedPointDatal();
}

void ClientDanceRegiment::OnMemberInfo(const GameMsg_S2C_DanceGroup_UpdateMemberInfo& msg)
{
    const BasePlayerInfo& told = msg.m_playerBaseInfo;
    // Copied field by field, so what the push doesn't carry, such as the member's title, keeps its
    // value.
    if (DanceGroupMember* member = Member(told.m_nRoleID)) {
        member->m_bOnline = msg.m_bOnline;
        member->m_nOfflineTime = msg.m_nOfflineTime;
        member->m_nLev = told.m_nLev;
        member->m_strName = told.m_strName;
        member->m_strCity = told.m_strCity;
        member->m_nVipLev = told.m_nVipLev;
        member->m_bHideVIP = told.m_bHideVIP;
        member->m_nHeadFrame = told.m_nHeadFrame;
        member->m_nMood = told.m_nMood;
        const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
        // For others, the copy in the room is refreshed if they are there. The local player's own
        // label is refreshed only in a room that isn't a wait room; a null room counts as none.
        if (told.m_nRoleID != ClientPlayer::Singleton().RoleID()) {
            if (const Shared<RoomPlayerData> player = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(told.m_nRoleID))
                player->RefreshPerson(told);
            Messenger::Broadcast(events::RefreshOtherPlayerTopUI, told.m_nRoleID);
        } else if (room && !room->IsWaitRoom()) {
            Announce({events::RefreshLocalPlayerTopUI});
        }
    }
    Announce({events::PushMsgDanceGroupeUpdateMemberInfo, events::RefreshSocietyDanceGroupList});
}

void ClientDanceRegiment::OnMemberOut(const GameMsg_S2C_DanceGroup_NotifyMemberOut& msg)
{
    if (!danceGroupInfo)
        return;
    // Done ahead of the branch, since the label has to go both when the local player leaves and
    // when somebody else does.
    ShowGroupOf(msg.m_nRoleID, {});
    if (msg.m_nRoleID == ClientPlayer::Singleton().RoleID()) {
        // A kicker of 0, or one equal to the leaver, means that she left by herself. For role 5,
        // kickers 0 and 5 give false and kicker 9 gives true.
        const bool isRemoved = msg.m_nKickerRoleID != 0 && msg.m_nKickerRoleID != msg.m_nRoleID;
        // The |= keeps a notice that is already pending: a later departure that doesn't qualify
        // can't reset it.
        m_isShowKickedOutTips |= isRemoved && ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::DanceGroupRoom);
        ClearDacneGroupData();
        Announce({events::PushMsgDanceGroupDismiss, events::HideDanceGroupBtns, events::RefreshLocalPlayerTopUI});
    } else {
        danceGroupInfo->RemoveMemberById(msg.m_nRoleID);
        FollowMembers();
    }
    Announce({events::RefreshSocietyDanceGroupList});
}

} // namespace ClientData
