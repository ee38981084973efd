#include "client/net/requests/items/MallRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/items/MallMessages.h"

namespace GMClient {

MallMsgProcesser::MallMsgProcesser()
    : FamilyProcesser("MallMsgProcesser", 19, {&onPushMsgMallSyncHandle, &onMallBuyResHandle, &onMallSendResHandle})
{}

void MallRequests::RegPushMsg_Mall_Sync(Callback<const GameMsg_S2C_Mall_Sync&> handler)
{
    CGameClient::Listen(&MallMsgProcesser::onPushMsgMallSyncHandle, std::move(handler));
}

void MallRequests::SendMsg_Mall_Buy(const GameMsg_C2S_Mall_Buy& msg, Callback<const GameMsg_S2C_Mall_BuyRes&> handler)
{
    CGameClient::Request(msg, &MallMsgProcesser::onMallBuyResHandle, std::move(handler));
}

void MallRequests::SendMsg_Mall_Send(const GameMsg_C2S_Mall_Send& msg, Callback<const GameMsg_S2C_Mall_SendRes&> handler)
{
    CGameClient::Request(msg, &MallMsgProcesser::onMallSendResHandle, std::move(handler));
}

} // namespace GMClient
