#include "client/net/requests/progress/StarSignRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/progress/StarSignMessages.h"

namespace GMClient {

StarSignMsgProcesser::StarSignMsgProcesser()
    : FamilyProcesser("StarSignMsgProcesser", 45,
          {&onPushMsgGetStarSignInfo, &onChangeStarSignCallback, &onInjectStarSandCallback, &onChartCallCallback})
{}

void StarSignRequests::RegPushMsgGetStarSignInfo(Callback<const GameMsg_S2C_StarSign_SyncInfo&> handler)
{
    CGameClient::Listen(&StarSignMsgProcesser::onPushMsgGetStarSignInfo, std::move(handler));
}

void StarSignRequests::SendMsgChangeStarSign(
    const GameMsg_C2S_StarSign_Switch& msg, Callback<const GameMsg_S2C_StarSign_SwitchRes&> handler)
{
    CGameClient::Request(msg, &StarSignMsgProcesser::onChangeStarSignCallback, std::move(handler));
}

void StarSignRequests::SendMsgInjectStarSand(
    const GameMsg_C2S_StarSign_InjectSand& msg, Callback<const GameMsg_S2C_StarSign_InjectSandRes&> handler)
{
    CGameClient::Request(msg, &StarSignMsgProcesser::onInjectStarSandCallback, std::move(handler));
}

void StarSignRequests::SendMsgChartCall(
    const GameMsg_C2S_StarSign_OpenChart& msg, Callback<const GameMsg_S2C_StarSign_OpenChartRes&> handler)
{
    CGameClient::Request(msg, &StarSignMsgProcesser::onChartCallCallback, std::move(handler));
}

void StarSignRequests::RemoveAllStarSignRegisterMsg() { CGameClient::Forget(&StarSignMsgProcesser::onPushMsgGetStarSignInfo); }

} // namespace GMClient
