#include "client/net/requests/progress/CheckInRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/progress/CheckInMessages.h"

namespace GMClient {

CheckInMsgProcesser::CheckInMsgProcesser()
    : FamilyProcesser("CheckInMsgProcesser", 25,
          {&onPushMsgGetCheckInfoInfo, &onCheckInCallback, &onFillCheckInCallback, &onGetCumulativeCheckInCallback})
{}

void CheckInRequests::RegPushMsgCheckInInfo(Callback<const GameMsg_S2C_GetCheckInInfo&> handler)
{
    CGameClient::Listen(&CheckInMsgProcesser::onPushMsgGetCheckInfoInfo, std::move(handler));
}

void CheckInRequests::SendMsgCheckIn(const GameMsg_C2S_CheckIn& msg, Callback<const GameMsg_S2C_CheckIn&> handler)
{
    CGameClient::Request(msg, &CheckInMsgProcesser::onCheckInCallback, std::move(handler));
}

void CheckInRequests::SendMsgFillCheckIn(const GameMsg_C2S_FillCheckIn& msg, Callback<const GameMsg_S2C_FillCheckIn&> handler)
{
    CGameClient::Request(msg, &CheckInMsgProcesser::onFillCheckInCallback, std::move(handler));
}

void CheckInRequests::SendMsgGetCumulativeCheckInReward(
    const GameMsg_C2S_CheckIn_Reward& msg, Callback<const GameMsg_S2C_CheckIn_Reward&> handler)
{
    CGameClient::Request(msg, &CheckInMsgProcesser::onGetCumulativeCheckInCallback, std::move(handler));
}

void CheckInRequests::RemoveAllCheckInRegisterMsg() { CGameClient::Forget(&CheckInMsgProcesser::onPushMsgGetCheckInfoInfo); }

} // namespace GMClient
