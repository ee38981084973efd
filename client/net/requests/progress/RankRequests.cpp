#include "client/net/requests/progress/RankRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/progress/RankMessages.h"

namespace GMClient {

RankMsgProgresser::RankMsgProgresser() : FamilyProcesser("RankMsgProgresser", 22, {&getRankHallHandle, &getRankDatasHandle}) {}

void RankRequests::SendMsgGetRankHallData(
    const GameMsg_C2S_GetRankHall& msg, Callback<const GameMsg_S2C_GetRankHallResult&> handler)
{
    CGameClient::Request(msg, &RankMsgProgresser::getRankHallHandle, std::move(handler));
}

void RankRequests::SendMsgGetRankDatas(
    const GameMsg_C2S_GetRankDatas& msg, Callback<const GameMsg_S2C_GetRankDatasResult&> handler)
{
    CGameClient::Request(msg, &RankMsgProgresser::getRankDatasHandle, std::move(handler));
}

} // namespace GMClient
