#include "client/net/requests/room/PartyRequests.h"

#include "client/net/CGameClient.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/PartyMessages.h"

namespace GMClient {

PartyProcesser::PartyProcesser()
    : FamilyProcesser("PartyMsgProcesser", 31,
          {&getMyPartyInfoCallBack, &getPartyRoomListResCallback, &getCreatePartyResCallBack, &getJoinPartyResCallBack,
              &getSearchPartyResCallBack, &getQuickEnterPartyResCallBack, &regNotifyInviteRole, &getReSetPartyCallBack,
              &getBuyYachtCallBack, &getSearchMyInviteCallBack, &partyInviteRoleRes, &partyAddRewardRes})
{}

void PartyRequests::SendGetPartyInfo() { CGameClient::Request(GameMsg_C2S_Party_Info()); }

void PartyRequests::RegNotifyUpdateMyParty(Callback<const GameMsg_S2C_Party_InfoRes&> handler)
{
    CGameClient::Listen(&PartyProcesser::getMyPartyInfoCallBack, std::move(handler));
}

void PartyRequests::SendGetPartyRoomList(const GameMsg_C2S_Party_List& msg, Callback<const GameMsg_S2C_Party_ListRes&> handler)
{
    CGameClient::Request(msg, &PartyProcesser::getPartyRoomListResCallback, std::move(handler));
}

void PartyRequests::SendCreateParty(const GameMsg_C2S_Party_Create& msg, Callback<const GameMsg_S2C_Party_CreateRes&> handler)
{
    CGameClient::Request(msg, &PartyProcesser::getCreatePartyResCallBack, std::move(handler));
}

void PartyRequests::SendJoinParty(const GameMsg_C2S_Party_Join& msg, Callback<const GameMsg_S2C_Party_JoinRes&> handler,
    Callback<const GameMsg_S2C_CreateRoomSuc&> onEntered)
{
    CGameClient::Listen(&RoomMsgProcesser::createRoomSucCallback, std::move(onEntered));
    CGameClient::Request(msg, &PartyProcesser::getJoinPartyResCallBack, std::move(handler));
}

void PartyRequests::SendSearchParty(const GameMsg_C2S_Party_Search& msg, Callback<const GameMsg_S2C_Party_SearchRes&> handler)
{
    CGameClient::Request(msg, &PartyProcesser::getSearchPartyResCallBack, std::move(handler));
}

void PartyRequests::SendQuickEnterParty(
    const GameMsg_C2S_Party_QuickEnter& msg, Callback<const GameMsg_S2C_Party_QuickEnterRes&> handler)
{
    CGameClient::Request(msg, &PartyProcesser::getQuickEnterPartyResCallBack, std::move(handler));
}

void PartyRequests::RegNotifyInviteRole(Callback<const GameMsg_S2C_Party_NotifyInviteRole&> handler)
{
    CGameClient::Listen(&PartyProcesser::regNotifyInviteRole, std::move(handler));
}

void PartyRequests::SendReSetParty(const GameMsg_C2S_Party_Set& msg, Callback<const GameMsg_S2C_Party_SetRes&> handler)
{
    CGameClient::Request(msg, &PartyProcesser::getReSetPartyCallBack, std::move(handler));
}

void PartyRequests::SendBuyYacht(const GameMsg_C2S_Party_Buy& msg, Callback<const GameMsg_S2C_Party_BuyRes&> handler)
{
    CGameClient::Request(msg, &PartyProcesser::getBuyYachtCallBack, std::move(handler));
}

void PartyRequests::SendSearchMyInvite(
    const GameMsg_C2S_Party_InviteList& msg, Callback<const GameMsg_S2C_Party_InviteListRes&> handler)
{
    CGameClient::Request(msg, &PartyProcesser::getSearchMyInviteCallBack, std::move(handler));
}

void PartyRequests::SendPartyInviteRole(
    const GameMsg_C2S_Party_InviteRole& msg, Callback<const GameMsg_S2C_Party_InviteRoleRes&> handler)
{
    CGameClient::Request(msg, &PartyProcesser::partyInviteRoleRes, std::move(handler));
}

void PartyRequests::SendPartyAddReward(
    const GameMsg_C2S_Party_Storage& msg, Callback<const GameMsg_S2C_Party_StorageRes&> handler)
{
    CGameClient::Request(msg, &PartyProcesser::partyAddRewardRes, std::move(handler));
}

} // namespace GMClient
