#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

/// What the connection itself tells.
struct ConnectRequests {
    PUSH(OnConnect, GameMsg_Connect)
    PUSH(OnDisconnect, GameMsg_Disconnect)
};

struct LoginRequests {
    ASK(SendMsgLoginSystemReqLogin, GameMsg_C2S_Login, GameMsg_S2C_LoginResult)
    ASK(SendMsgLoginSystemCreateAccount, GameMsg_C2S_CreateAccount, GameMsg_S2C_CreateAccountResult)
    SEND(SendMsgLoginHeartBeatResponse, GameMsg_HeartBeatResponse)
    PUSH(RegPushMsgLoginHeartBeatRequest, GameMsg_HeartBeatRequest)
    void RemoveAllLoginRegisterMsg();
    ASK(SendMsgGetGameServersInfo, GameMsg_Account_C2S_GetGameServersInfo(), GameMsg_Account_S2C_GetGameServersInfoRes)
    ASK(SendMsgCheckCharge, GameMsg_C2S_CheckCharge(u32 chargeID, std::string_view deviceID, bool isIOS),
        GameMsg_S2C_CheckChargeRes)
};

} // namespace GMClient
