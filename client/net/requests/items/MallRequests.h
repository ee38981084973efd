#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct MallRequests {
    PUSH(RegPushMsg_Mall_Sync, GameMsg_S2C_Mall_Sync)
    ASK(SendMsg_Mall_Buy, GameMsg_C2S_Mall_Buy, GameMsg_S2C_Mall_BuyRes)
    ASK(SendMsg_Mall_Send, GameMsg_C2S_Mall_Send, GameMsg_S2C_Mall_SendRes)
};

} // namespace GMClient
