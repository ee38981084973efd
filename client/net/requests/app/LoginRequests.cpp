#include "client/net/requests/app/LoginRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/wire/CTrace.h"

namespace GMClient {

ConnectMsgProcesser::ConnectMsgProcesser() : FamilyProcesser("ConnectMsgProcesser", 0, {&connectCallback, &disconnectCallback}) {}

void ConnectMsgProcesser::Ignore(const GameMsgBase& msg)
{
    CTrace::Singleton().warn("ConnectMsgProcesser ingore msg , msg type = {0}", msg.Type());
}

LoginMsgProcesser::LoginMsgProcesser()
    : FamilyProcesser("LoginMsgProcesser", 1,
          {&loginResultCallback, &createAccountResultCallback, &pushMsgHeartBeatRequest, &OnGetServersInfoRet, &OnCheckChargeRes})
{}

void LoginRequests::SendMsgLoginSystemReqLogin(
    const GameMsg_C2S_Login& sendMsg, Callback<const GameMsg_S2C_LoginResult&> sucAction)
{
    CGameClient::Request(sendMsg, &LoginMsgProcesser::loginResultCallback, std::move(sucAction));
}

void LoginRequests::SendMsgLoginSystemCreateAccount(
    const GameMsg_C2S_CreateAccount& sendMsg, Callback<const GameMsg_S2C_CreateAccountResult&> suc)
{
    CGameClient::Request(sendMsg, &LoginMsgProcesser::createAccountResultCallback, std::move(suc));
}

void LoginRequests::SendMsgLoginHeartBeatResponse(const GameMsg_HeartBeatResponse& sendMsg) { CGameClient::Request(sendMsg); }

void LoginRequests::RegPushMsgLoginHeartBeatRequest(Callback<const GameMsg_HeartBeatRequest&> handle)
{
    CGameClient::Listen(&LoginMsgProcesser::pushMsgHeartBeatRequest, std::move(handle));
}

void LoginRequests::RemoveAllLoginRegisterMsg() { CGameClient::Forget(&LoginMsgProcesser::pushMsgHeartBeatRequest); }

void LoginRequests::SendMsgGetGameServersInfo(Callback<const GameMsg_Account_S2C_GetGameServersInfoRes&> onRet)
{
    CGameClient::Request(GameMsg_Account_C2S_GetGameServersInfo(), &LoginMsgProcesser::OnGetServersInfoRet, std::move(onRet));
}

void LoginRequests::SendMsgCheckCharge(
    u32 chargeID, std::string_view deviceID, bool isIOS, Callback<const GameMsg_S2C_CheckChargeRes&> onRet)
{
    CGameClient::Request(
        GameMsg_C2S_CheckCharge(chargeID, deviceID, isIOS), &LoginMsgProcesser::OnCheckChargeRes, std::move(onRet));
}

} // namespace GMClient
