/*
 * Sends what officers decide about the group. Each method fills one message, and all but the
 * badge's hand the reply to Relay, which turns it into an event for the windows, with the wait
 * mask held by Masked. Apart from the badge, nothing here touches danceGroupInfo: the change
 * arrives as a push, so a refused request leaves the record as it was.
 */
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupRequests.h"

namespace ClientData {

// The rename push, not the reply, sets the new name in the record and relabels the members in the
// room.
void ClientDanceRegiment::SendMsgDanceGroupRename(const std::string& name)
{
    GameMsg_C2S_DanceGroup_Rename msg;
    msg.m_strNewName = name;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupRename(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupRename)));
}

void ClientDanceRegiment::SendMsgDanceGroupUpdateAnnoncement(const std::string& text)
{
    GameMsg_C2S_DanceGroup_UpdateAnnouncement msg;
    msg.m_strAnnouncement = text;
    AppInterface::Requests<DanceGroupRequests>().SendMsgUpdateAnnouncement(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupUpdateAnnouncement)));
}

// The reply isn't used to store the title. The handler of the title push adds it to the record,
// under the id that the server has given.
void ClientDanceRegiment::SendMsgDanceGroupAddTitle(const DanceGroupTitle& title)
{
    GameMsg_C2S_DanceGroup_AddTitle msg;
    msg.m_title = title;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupAddTitle(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupAddTitleRes)));
}

void ClientDanceRegiment::SendMsgDanceGroupUpdateTitle(const DanceGroupTitle& title)
{
    GameMsg_C2S_DanceGroup_UpdateTitle msg;
    msg.m_title = title;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupUpdateTitle(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupUpdateTitleRes)));
}

void ClientDanceRegiment::SendMsgDanceGroupRemoveTitle(u32 titleId)
{
    GameMsg_C2S_DanceGroup_RemoveTitle msg;
    msg.m_nTitleID = titleId;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupRemoveTitle(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupRemoveTitleRes)));
}

// Only the two ids are sent. The title's level comes back with the push, which writes both the id
// and the level to the member.
void ClientDanceRegiment::SendMsgDanceGroupAssignTitle(u32 roleId, u32 titleId)
{
    GameMsg_C2S_DanceGroup_AssignTitle msg;
    msg.m_nRoleId = roleId;
    msg.m_nTitleId = titleId;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupAssignTitle(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupAssignTitleRes)));
}

// The member stays in the list until OnMemberOut handles the push about her departure.
void ClientDanceRegiment::SendMsgDanceGroupKickMember(u32 roleId)
{
    GameMsg_C2S_DanceGroup_KickMember msg;
    msg.m_nKickedRoleID = roleId;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupKickMember(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupKickMemberRes)));
}

// The request names just the new leader, while the push names the old one too, and ChangeLeader
// needs both.
void ClientDanceRegiment::SendMsgDanceGroupChangeLeader(u32 roleId)
{
    GameMsg_C2S_DanceGroup_ChangeLeader msg;
    msg.m_nNewLeader = roleId;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupChangeLeader(
        msg, Masked(m_life, Relay(MessengerEventDef::DanceGroupChangeLeadeRes)));
}

// The request has nothing to fill in. The group remains in the record until the dismissal push
// clears it.
void ClientDanceRegiment::SendMsgDanceGroupDismiss()
{
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupDismiss(
        {}, Masked(m_life, Relay(MessengerEventDef::SendMsgDanceGroupDismissRes)));
}

void ClientDanceRegiment::SendMsgDanceGroupSendMail(const GameMsg_C2S_DanceGroup_SendMail& msg)
{
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupSendMail(
        msg, Masked(m_life, Relay(MessengerEventDef::SendMsgDanceGroupSendMailRes)));
}

// Passes no reply handler, so no wait mask is raised and no event follows. The record takes the
// new value right after sending.
void ClientDanceRegiment::SendMsgDanceGroupChangedPhoto(bool isCustom)
{
    GameMsg_C2S_DanceGroup_ChangedPhoto msg;
    msg.isCustomDef = isCustom;
    AppInterface::Requests<DanceGroupRequests>().SendMsgDanceGroupChangedPhoto(msg);
    if (danceGroupInfo)
        danceGroupInfo->BaseInfo.m_nIsCustomPhoto = isCustom;
}

} // namespace ClientData
