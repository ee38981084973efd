#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_Account_S2C_GetGameServersInfoRes;
struct GameMsg_C2S_CreateAccount;
struct GameMsg_C2S_Login;
struct GameMsg_Connect;
struct GameMsg_Disconnect;
struct GameMsg_HeartBeatRequest;
struct GameMsg_HeartBeatResponse;
struct GameMsg_S2C_CheckChargeRes;
struct GameMsg_S2C_CreateAccountResult;
struct GameMsg_S2C_LoginResult;

/// Routes the connection's own connect and disconnect messages.
struct ConnectMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_Connect> connectCallback;
    MsgSlot<GameMsg_Disconnect> disconnectCallback;

    ConnectMsgProcesser();

protected:
    void Ignore(const GameMsgBase& msg) override;
};

struct LoginMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_LoginResult> loginResultCallback;
    MsgSlot<GameMsg_S2C_CreateAccountResult> createAccountResultCallback;
    MsgSlot<GameMsg_HeartBeatRequest> pushMsgHeartBeatRequest;
    MsgSlot<GameMsg_Account_S2C_GetGameServersInfoRes> OnGetServersInfoRet;
    MsgSlot<GameMsg_S2C_CheckChargeRes> OnCheckChargeRes;

    LoginMsgProcesser();
};

class LoginRequests {
public:
    void SendMsgLoginSystemReqLogin(const GameMsg_C2S_Login& sendMsg, Callback<const GameMsg_S2C_LoginResult&> sucAction);
    void SendMsgLoginSystemCreateAccount(
        const GameMsg_C2S_CreateAccount& sendMsg, Callback<const GameMsg_S2C_CreateAccountResult&> suc);
    void SendMsgLoginHeartBeatResponse(const GameMsg_HeartBeatResponse& sendMsg);
    void RegPushMsgLoginHeartBeatRequest(Callback<const GameMsg_HeartBeatRequest&> handle);
    void RemoveAllLoginRegisterMsg();
    void SendMsgGetGameServersInfo(Callback<const GameMsg_Account_S2C_GetGameServersInfoRes&> onRet);
    void SendMsgCheckCharge(
        u32 chargeID, std::string_view deviceID, bool isIOS, Callback<const GameMsg_S2C_CheckChargeRes&> onRet);
};

} // namespace GMClient
