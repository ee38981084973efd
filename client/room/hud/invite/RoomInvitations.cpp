/*
 * Gathers the players who can be invited, sends the invitations, and filters those that arrive.
 * Friends and group members are listed from local data at once, while the lobby's free players are
 * requested from the server; either way the list is cached by type and announced with the same
 * event. Incoming invitations that pass the checks in NotifyInviteeHandle are handed to the
 * Invitations queue, together with a callback that opens the window.
 */
#include "client/room/hud/invite/RoomInvitations.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/ElectionRules.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/settings/ClientSetting.h"
#include "client/social/friends/Invitations.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/EitherAnswer.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/script/Show.h"

namespace ClientData {

using Modules::UI::UIManager;

CLIENT_DATA(RoomInvitations)

namespace {

using Invitees = std::vector<PlayerInviteEnterRoom>;

// The sort is stable, so players of the same level keep the order in which they came.
Invitees HighestLevelFirst(Invitees players)
{
    std::ranges::stable_sort(players, std::greater(), &PlayerInviteEnterRoom::level);
    return players;
}

// Only friends who are online and idle are listed. The braces fill the fields by position and stop
// before mood, which stays 0.
Invitees FreeFriends()
{
    Invitees friends;
    for (const Shared<FriendInfo>& info : Friends::ListFriend())
        if (info->m_IsOnline && info->m_State == FriendState::Idle)
            friends.push_back({info->m_RoleID, info->m_Name, info->m_Sex, info->m_VIPLevel, info->m_bHideVIP, info->m_Level,
                info->m_CityName, info->m_Constellation, info->frameID});
    return HighestLevelFirst(std::move(friends));
}

// The player herself and anyone on her black list are left out. Unlike the other lists, this one
// isn't sorted by level.
Invitees OnlineGroupMembers()
{
    Invitees members;
    for (const DanceGroupMember& member : ClientDanceRegiment::Singleton().GetOnLineMemberList())
        if (member.m_nRoleID != ClientPlayer::Singleton().RoleID() && !Friends::IsInBlackList(member.m_nRoleID))
            members.push_back(PlayerInviteEnterRoom::OfInvitee(member));
    return members;
}

SHOW_TO_SCRIPTS = {script::Show<&OnlineGroupMembers>("ClientData.ClientDanceRegiment.GetDanceGroupMemberEnterRoom()")};

} // namespace

PlayerInviteEnterRoom PlayerInviteEnterRoom::OfInvitee(const BasePlayerInfo& person)
{
    // The values are matched by position, so a change to the order of the struct's fields must be
    // repeated here and in FreeFriends.
    return {person.m_nRoleID, person.m_strName, static_cast<Sex_Type>(person.m_nSex), person.m_nVipLev, person.m_bHideVIP,
        person.m_nLev, person.m_strCity, person.m_nConstellation, person.m_nHeadFrame, person.m_nMood};
}

void RoomInvitations::RegisterMessage()
{
    AppInterface::Requests<RoomRequests>().RegisterNotifyInviteeHandle({this, &RoomInvitations::NotifyInviteeHandle});
}

void RoomInvitations::GetInvitePlayerListByType(InvitePlayerType inviteType)
{
    using enum InvitePlayerType;
    // The type can come from a cast tab number. Anything else must stop here, or it would get a
    // cache entry and be treated as group members.
    if (inviteType != FreePlayer && inviteType != MyFriends && inviteType != MyTeam)
        return;
    // The new entry also marks the list as asked for. For free players it stays empty until the
    // reply, so a second call meanwhile announces an empty list and sends no further request.
    const auto [list, isNew] = m_invitees.try_emplace(inviteType);
    if (isNew && inviteType == FreePlayer)
        return GetLobbyFreeplayer();
    if (isNew)
        list->second = inviteType == MyFriends ? FreeFriends() : OnlineGroupMembers();
    // A copy is sent, so that a listener may clean the cache without destroying the list that is
    // being announced.
    Messenger::Broadcast(MessengerEventDef::RefreshInviteePlayerList, Invitees(list->second));
}

void RoomInvitations::GetLobbyFreeplayer()
{
    const auto announce = [this] {
        // The cache may have been cleaned while the request was under way, so a missing entry is
        // announced as an empty list.
        const auto list = m_invitees.find(InvitePlayerType::FreePlayer);
        Messenger::Broadcast(MessengerEventDef::RefreshInviteePlayerList, list == m_invitees.end() ? Invitees() : list->second);
    };
    const auto onList = [this, announce](const GameMsg_S2C_GetInviteeListSuc& reply) {
        Invitees players;
        for (const InviteeInfo& person : reply.m_listPlayers)
            if (!Friends::IsInBlackList(person.m_nRoleID))
                players.push_back(PlayerInviteEnterRoom::OfInvitee(person));
        m_invitees[InvitePlayerType::FreePlayer] = HighestLevelFirst(std::move(players));
        announce();
    };
    const auto onRefused = [announce](const GameMsg_S2C_GetInviteeListFail& fail) {
        Modules::UI::TellResult(TextOf(fail.m_nError), Modules::UI::Tell::Box);
        // Listeners hear of a refusal too, and get whatever the cache holds.
        announce();
    };
    const Modules::UI::EitherAnswer either(m_life);
    AppInterface::Requests<RoomRequests>().SendMsgGetInviteeList({}, either(onList), either(onRefused));
}

void RoomInvitations::SendMsgInvitePlayers(const std::vector<u32>& list, ERoomInviteType type)
{
    GameMsg_C2S_InvitePlayer msg;
    msg.mInviteType = type;
    msg.mInviteList = list;
    AppInterface::Requests<RoomRequests>().SendMsgInviteePlayer(
        msg, Modules::UI::Masked(m_life, [](const GameMsg_S2C_InvitePlayerRes& reply) {
            // Only the zero result starts the waiting time of the invited players; after any other
            // they can be invited again at once.
            if (reply.m_nRes == EInvitePlayerRes{})
                Messenger::Broadcast(MessengerEventDef::RefreshInvitePlayersTimeCountDown);
        }));
}

void RoomInvitations::NotifyInviteeHandle(const GameMsg_S2C_NotifyInvitee& msg)
{
    using enum GMClient::ERoomType;
    const RoomInviterInfo& invitation = msg.m_info;
    Invitations::Askers inviters;
    for (const InviterInfo& inviter : invitation.m_listInfo)
        inviters.push_back(inviter.m_nRoleId);
    // This check holds for weddings too, while the setting, the black list and the playoff rule
    // below don't.
    if (!Invitations::CanBeInvited())
        return;
    const CreateRoomType type = invitation.m_nRoomType;
    const bool isWedding = type == MarryRoom;
    if (!isWedding) {
        if (!ClientSetting::Singleton().GetAcceptInvitation())
            return Log::Info("not accept invitation!");
        // One blacklisted inviter is enough: with three inviters, of whom one is on the list, the
        // whole invitation is dropped.
        if (std::ranges::any_of(inviters, &Friends::IsInBlackList))
            return;
        if (type == IdolPlayoffRoom && !ElectionRules::CanDancePlayoff())
            return;
    }
    // The queue may run this later, so it holds a copy of the invitation and looks at the room
    // only then. It opens nothing if the player is already in that very room, or if she is in any
    // room and the invitation is to an idol room.
    const auto show = [invitation, type, isWedding] {
        const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
        const bool isThere = room.roomType == type && room.roomNum == invitation.m_nRoomId;
        if (room.isInRoom && (isThere || RoomCommonDef::IsIdolRoom(type)))
            return;
        if (type == IdolRoadWaitRoom || type == IdolNoticeRoom)
            ClientIdol::Singleton().SetRoadEvent(invitation.m_nExtend);
        UIManager::Open(isWedding ? UIFlag::ui_marry_letter : UIFlag::ui_response_invite, {.data = invitation});
    };
    using enum Invitations::Kind;
    Invitations& queue = Invitations::Singleton();
    // Wedding letters are queued as a kind of their own, with a callback bound to the queue's
    // m_lasting and not to this object's m_life.
    if (isWedding)
        queue.Ask({WeddingLetter, inviters, queue.m_lasting(show), invitation.m_nRoomId});
    else
        queue.Ask({Room, inviters, m_life(show), invitation.m_nRoomId});
}

} // namespace ClientData
