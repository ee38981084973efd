#include "client/net/requests/social/DancePartyRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/social/DancePartyMessages.h"

namespace GMClient {

DancePartyMsgProcesser::DancePartyMsgProcesser()
    : FamilyProcesser("DancePartyMsgProcesser", 46,
          {&onPushMsgDancePartyInfo, &onPushMsgRetainDanceGrade, &onPushMsgUpgradeDanceGrade, &callbackRetainDanceGradeRes,
              &callbackOpenDancePartyTreasure, &callbackRefreshExchangeRes, &callbackExchangeGoodRes,
              &callbackUnlockExchangeGoodRes})
{}

void DancePartyRequests::SendMsgRetainDanGrade(
    const GameMsg_C2S_RetainDanceGradeReq& msg, Callback<const GameMsg_S2C_RetainDanceGradeRes&> handler)
{
    CGameClient::Request(msg, &DancePartyMsgProcesser::callbackRetainDanceGradeRes, std::move(handler));
}

void DancePartyRequests::SendMsgOpenTreasure(
    const GameMsg_C2S_OpenDancePartyTreasure& msg, Callback<const GameMsg_S2C_OpenDancePartyTreasure&> handler)
{
    CGameClient::Request(msg, &DancePartyMsgProcesser::callbackOpenDancePartyTreasure, std::move(handler));
}

void DancePartyRequests::SendMsgRefreshExchangeGoods(
    const GameMsg_C2S_RefreshDancePartyExchangeList& msg, Callback<const GameMsg_S2C_RefreshDancePartyExchangeList&> handler)
{
    CGameClient::Request(msg, &DancePartyMsgProcesser::callbackRefreshExchangeRes, std::move(handler));
}

void DancePartyRequests::SendMsgExchangeGood(
    const GameMsg_C2S_ExchangeDancePartyExchangeID& msg, Callback<const GameMsg_S2C_ExchangeDancePartyExchangeID&> handler)
{
    CGameClient::Request(msg, &DancePartyMsgProcesser::callbackExchangeGoodRes, std::move(handler));
}

void DancePartyRequests::SendMsgUnLockExchangeGood(
    const GameMsg_C2S_UnlockDancePartyExchangeID& msg, Callback<const GameMsg_S2C_UnlockDancePartyExchangeID&> handler)
{
    CGameClient::Request(msg, &DancePartyMsgProcesser::callbackUnlockExchangeGoodRes, std::move(handler));
}

void DancePartyRequests::PushMsgDancePartyInfoHandle(Callback<const GameMsg_S2C_GetDancePartyInfo&> handler)
{
    CGameClient::Listen(&DancePartyMsgProcesser::onPushMsgDancePartyInfo, std::move(handler));
}

void DancePartyRequests::PushMsgRetainDanceGradeHandle(Callback<const GameMsg_S2C_RetainDanceGrade&> handler)
{
    CGameClient::Listen(&DancePartyMsgProcesser::onPushMsgRetainDanceGrade, std::move(handler));
}

void DancePartyRequests::PushMsgUpgradeDanceGradeHandle(Callback<const MSG_S2C_UpgradeDanceGrade&> handler)
{
    CGameClient::Listen(&DancePartyMsgProcesser::onPushMsgUpgradeDanceGrade, std::move(handler));
}

void DancePartyRequests::RemoveAllDancePartyRegisterMsg()
{
    CGameClient::Forget(&DancePartyMsgProcesser::onPushMsgDancePartyInfo, &DancePartyMsgProcesser::onPushMsgRetainDanceGrade,
        &DancePartyMsgProcesser::onPushMsgUpgradeDanceGrade);
}

} // namespace GMClient
