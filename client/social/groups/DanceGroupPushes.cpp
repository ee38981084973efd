#include "client/core/AppInterface.h"
#include "client/core/MessengerEventDef.h"
#include "client/core/TimerManager.h"
#include "client/net/requests/social/DanceGroupRequests.h"
#include "client/player/record/ClientPlayer.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/room/model/ClientRoom.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/UIManager.h"

namespace ClientData {

namespace {

namespace events = MessengerEventDef;

constexpr float kListLingersSeconds = 0.15f; // The list of groups closes so long after the player has joined one.

void Announce(std::initializer_list<Event<>> all)
{
    for (const Event<>& event : all)
        Messenger::Broadcast(event);
}

} // namespace

void ClientDanceRegiment::RegisterMessage()
{
    auto client = AppInterface::Requests<DanceGroupRequests>();
    client.PushDanceGroup_SyncInfoHandle({this, &ClientDanceRegiment::PushDanceGroupSyncInfoHandle});
    client.PushMsgDanceGroup_SyncFacilityHandle({this, &ClientDanceRegiment::OnFacilityCounts});
    client.PushMsgDanceGroupUpdateFacilityHandle({this, &ClientDanceRegiment::OnFacilityUpdate});
    client.PushMsgDanceGroupeUpdateMemberInfoHandle({this, &ClientDanceRegiment::OnMemberInfo});
    client.PushMsgDanceGroupemberOutHandle({this, &ClientDanceRegiment::OnMemberOut});
    RegisterGroupChanges();
}

void ClientDanceRegiment::RegisterGroupChanges()
{
    const auto renamed = [this](const GameMsg_S2C_DanceGroup_NotifyRename& msg) {
        if (danceGroupInfo)
            danceGroupInfo->BaseInfo.m_strName = msg.m_strNewName;
        // TODO(social): The name plates of the other members in the room take the new name.
        Messenger::Broadcast(events::PushMsgDanceGroupRenameHandle, msg.m_strNewName);
        Announce({events::RefreshLocalPlayerTopUI});
    };
    const auto announced = [this](const GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement& msg) {
        if (danceGroupInfo)
            danceGroupInfo->BaseInfo.m_strAnno = msg.m_strAnnouncement;
        Announce({events::RefreshAnnounceContent});
    };
    const auto titleChanged = [this](const GameMsg_S2C_DanceGroup_NotifyUpdateTitle& msg) {
        if (danceGroupInfo) {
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
        danceGroupInfo = nullptr;
        Announce({events::HideDanceGroupBtns, events::PushMsgDanceGroupDismiss, events::RefreshLocalPlayerTopUI,
                  events::RefreshSocietyDanceGroupList});
    };
    const auto memberIn = [this](const GameMsg_S2C_DanceGroup_NotifyMemberIn& msg) {
        if (!danceGroupInfo)
            return;
        danceGroupInfo->AddMember(msg.m_member);
        Announce({events::PushMsgDanceGroupBaseInfo, events::RefreshSocietyDanceGroupList});
    };
    const auto newWeek = [this] {
        if (danceGroupInfo)
            for (DanceGroupMember& member : danceGroupInfo->m_ListMember)
                member.m_nBuild = 0;
        Announce({events::ResetMemberWeekContributionVal});
    };
    const auto godGrew = [this](const GameMsg_S2C_God_SyncLevel& msg) {
        if (!danceGroupInfo)
            return;
        danceGroupInfo->BaseInfo.m_nGodExp = msg.m_nExp;
        danceGroupInfo->BaseInfo.m_nGodLv = msg.m_nLevel;
        Messenger::Broadcast(events::Str_NotifyRefresnGodExpAndLevel, danceGroupInfo->BaseInfo.m_nGodId, msg.m_nExp,
                             msg.m_nLevel);
    };
    const auto newGod = [this](const GameMsg_S2C_God_SyncID& msg) {
        if (!danceGroupInfo)
            return;
        danceGroupInfo->BaseInfo.m_nGodId = msg.m_nNewGodId;
        Announce({events::Str_PushNotifySyncNewGod});
    };

    auto client = AppInterface::Requests<DanceGroupRequests>();
    client.PushMsgDanceGroupRenameHandle({m_life, renamed});
    client.PushMsgDanceGroupUpdateAnnouncementHandle({m_life, announced});
    client.PushMsgDanceGroupUpdateTitleHandle({m_life, titleChanged});
    client.PushMsgDanceGroupRemoveTitleHandle({m_life, titleRemoved});
    client.PushMsgDanceGroupAssignTitleHandle({m_life, titleAssigned});
    client.PushMsgDanceGroupChangeLeaderHandle({m_life, leaderChanged});
    client.PushMsgDanceGroupDismissHandle({m_life, dismissed});
    client.PushMsgDanceGroupeMemberInHandle({m_life, memberIn});
    client.PushMsgDanceGroupMemberBuildHandle({m_life, newWeek});
    client.PushNotifySyncGodExpAndLevel({m_life, godGrew});
    client.PushNotifySyncNewGod({m_life, newGod});
}

void ClientDanceRegiment::CreateDanceGroup(const std::string& name)
{
    GameMsg_C2S_DanceGroup_Create msg;
    msg.m_strName = name;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupCreate(
        msg, {m_life,
              [](const GameMsg_S2C_DanceGroup_CreateRes& reply) { Messenger::Broadcast(events::CreateDanceGroupRes, reply); }});
}

void ClientDanceRegiment::PushDanceGroupSyncInfoHandle(const GameMsg_S2C_DanceGroup_SyncInfo& msg)
{
    danceGroupInfo = MakeShared<DanceGroupInfo>(msg.m_info);
    Announce({events::DanceGroupSyncInfo, events::RefreshLocalPlayerTopUI, events::RefreshSocietyDanceGroupList});
    if (Modules::UI::UIManager::IsUIShowing(UIFlag::ui_dance_regiment_list))
        TimerManager::AddTimer(kListLingersSeconds, {m_life, [] { Announce({events::HideDanceRegimentList}); }});
}

void ClientDanceRegiment::OnMemberInfo(const GameMsg_S2C_DanceGroup_UpdateMemberInfo& msg)
{
    const BasePlayerInfo& told = msg.m_playerBaseInfo;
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
        // TODO(social): The member's data in the open room takes the level, the name and the VIP standing too.
        if (told.m_nRoleID == ClientPlayer::Singleton().RoleID())
            Announce({events::RefreshLocalPlayerTopUI});
        else
            Messenger::Broadcast(events::RefreshOtherPlayerTopUI, told.m_nRoleID);
    }
    Announce({events::PushMsgDanceGroupeUpdateMemberInfo, events::RefreshSocietyDanceGroupList});
}

void ClientDanceRegiment::OnMemberOut(const GameMsg_S2C_DanceGroup_NotifyMemberOut& msg)
{
    if (!danceGroupInfo)
        return;
    if (msg.m_nRoleID == ClientPlayer::Singleton().RoleID()) {
        isShowKickedOutTips |= ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::DanceGroupRoom);
        danceGroupInfo = nullptr;
        Announce({events::PushMsgDanceGroupDismiss, events::HideDanceGroupBtns, events::RefreshLocalPlayerTopUI});
    } else {
        danceGroupInfo->RemoveMemberById(msg.m_nRoleID);
        Announce({events::PushMsgDanceGroupBaseInfo});
    }
    Announce({events::RefreshSocietyDanceGroupList});
}

void ClientDanceRegiment::OnFacilityCounts(const GameMsg_S2C_DanceGroup_SyncFacility& msg)
{
    CanSign = msg.m_bCanSign();
    BuildCount = msg.m_nBuildCount();
    TreeGrowCount = msg.m_nTreeGrowCount();
    SpringCleanCount = msg.m_nSpringCleanCount();
    ThrowSoapCount = msg.m_nThrowSoapCount();
    PickUpSoapCount = msg.m_nPickUpSoapCount();
    Announce({events::PushMsgDanceGroupBaseInfo});
}

void ClientDanceRegiment::OnFacilityUpdate(const GameMsg_S2C_DanceGroup_NotifyUpdateFacility& msg)
{
    if (DanceGroupMember* member = Member(msg.m_nRoleID)) {
        member->m_nBuild = msg.m_nBuild;
        member->m_nTotalBuild = msg.m_nTotalBuild;
    }
    const auto grow = [&](u16 DanceGroupBaseInfo::*level, u32 DanceGroupBaseInfo::*exp, u8& ownCount) {
        if (!danceGroupInfo)
            return;
        danceGroupInfo->BaseInfo.*level = msg.m_nLevel;
        danceGroupInfo->BaseInfo.*exp = msg.m_nExp;
        if (msg.m_nRoleID == ClientPlayer::Singleton().RoleID())
            ++ownCount;
    };
    using enum EDanceGroupFacilityType;
    if (msg.m_nFacilityType == EDanceGroupFacilityType_MainBase)
        grow(&DanceGroupBaseInfo::m_nLevel, &DanceGroupBaseInfo::m_nBuild, BuildCount);
    else if (msg.m_nFacilityType == EDanceGroupFacilityType_Tree)
        grow(&DanceGroupBaseInfo::m_nTreeLv, &DanceGroupBaseInfo::m_nTreeExp, TreeGrowCount);
    else if (msg.m_nFacilityType == EDanceGroupFacilityType_HotSpring)
        grow(&DanceGroupBaseInfo::m_nSpringLv, &DanceGroupBaseInfo::m_nSpringExp, SpringCleanCount);
    Announce({events::DanceGroupSyncInfo});
    Messenger::Broadcast(events::DanceGroupSyncUpdateFacility, static_cast<u8>(msg.m_nFacilityType));
    Announce({events::PushMsgDanceGroupBaseInfo});
}

} // namespace ClientData
