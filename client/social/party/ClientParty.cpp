#include "client/social/party/ClientParty.h"

#include "client/core/AppInterface.h"
#include "client/net/requests/room/PartyRequests.h"
#include "client/player/record/ClientPlayer.h"
#include "client/room/model/ClientRoom.h"

namespace ClientData {

CLIENT_DATA(ClientParty)

namespace {

template <class Reply>
Callback<const Reply&> PassOn(Lifetime& life, Event<const Reply&> event)
{
    return {life, [event](const Reply& reply) { Messenger::Broadcast(event, reply); }};
}

} // namespace

void ClientParty::RegisterMessage()
{
    AppInterface::Requests<PartyRequests>().RegNotifyUpdateMyParty(
        {m_life, [this](const GameMsg_S2C_Party_InfoRes& msg) { myPartyInfo = msg.m_party; }});
}

void ClientParty::ClearData()
{
    m_PartyBriefInfoList.clear();
    myPartyInfo = {};
    myPartyInviteList.clear();
    isGetNewInvite = false;
}

void ClientParty::SendMsgGetPartyInfo() { AppInterface::Requests<PartyRequests>().SendGetPartyInfo(); }

void ClientParty::SendGetPartyRoomList(u16 page)
{
    const auto listed = [this](const GameMsg_S2C_Party_ListRes& reply) {
        m_PartyBriefInfoList = reply.m_listInfo;
        Messenger::Broadcast(str_CallBackUpdatePartyRoomList, reply);
    };
    GameMsg_C2S_Party_List msg;
    msg.m_nPage = page;
    AppInterface::Requests<PartyRequests>().SendGetPartyRoomList(msg, {m_life, listed});
}

void ClientParty::SendSearchParty(u32 partyId)
{
    GameMsg_C2S_Party_Search msg;
    msg.m_nPartyID = partyId;
    AppInterface::Requests<PartyRequests>().SendSearchParty(msg, PassOn(m_life, str_CallBackSearchParty));
}

void ClientParty::SendJoinParty(u32 partyId)
{
    GameMsg_C2S_Party_Join msg;
    msg.m_nPartyID = partyId;
    AppInterface::Requests<PartyRequests>().SendJoinParty(msg, PassOn(m_life, str_CallBackJoinParty),
                                                          {&ClientRoom::Singleton(), &ClientRoom::CreateRoomSucHandle});
}

void ClientParty::SendQuickJoinParty()
{
    AppInterface::Requests<PartyRequests>().SendQuickEnterParty({}, PassOn(m_life, str_CallBackQuickJoinParty));
}

bool ClientParty::SendSearchMyInvite()
{
    const i64 now = ClientPlayer::Singleton().SavedServerTime();
    if (now <= std::exchange(clickSendInviteTime, now))
        return false;
    AppInterface::Requests<PartyRequests>().SendSearchMyInvite({}, {this, &ClientParty::GetMyInviteInfoRes});
    return true;
}

void ClientParty::GetMyInviteInfoRes(const GameMsg_S2C_Party_InviteListRes& reply)
{
    GameMsg_S2C_Party_InviteListRes others = reply;
    std::erase_if(others.m_listInvites, [this](const PartyInviteInfo& one) { return one.m_nPartyID == myPartyInfo.m_nPartyID; });
    isGetNewInvite = std::ranges::any_of(others.m_listInvites, [this](const PartyInviteInfo& one) {
        return std::ranges::count(myPartyInviteList, one.m_nPartyID, &PartyInviteInfo::m_nPartyID) == 0;
    });
    myPartyInviteList = others.m_listInvites;
    Messenger::Broadcast(str_CallBackMyInviteList, others);
}

} // namespace ClientData
