#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_Mall_Buy;
struct GameMsg_C2S_Mall_Send;
struct GameMsg_S2C_Mall_BuyRes;
struct GameMsg_S2C_Mall_SendRes;
struct GameMsg_S2C_Mall_Sync;

struct MallMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Mall_Sync> onPushMsgMallSyncHandle;
    MsgSlot<GameMsg_S2C_Mall_BuyRes> onMallBuyResHandle;
    MsgSlot<GameMsg_S2C_Mall_SendRes> onMallSendResHandle;

    MallMsgProcesser();
};

class MallRequests {
public:
    void RegPushMsg_Mall_Sync(Callback<const GameMsg_S2C_Mall_Sync&> handler);
    void SendMsg_Mall_Buy(const GameMsg_C2S_Mall_Buy& msg, Callback<const GameMsg_S2C_Mall_BuyRes&> handler);
    void SendMsg_Mall_Send(const GameMsg_C2S_Mall_Send& msg, Callback<const GameMsg_S2C_Mall_SendRes&> handler);
};

} // namespace GMClient
