/*
 * Pairs three star sign requests with their replies and adds one push that delivers synced info.
 * RemoveAllStarSignRegisterMsg drops that push handler through the family.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct StarSignRequests {
    PUSH(RegPushMsgGetStarSignInfo, GameMsg_S2C_StarSign_SyncInfo)
    ASK(SendMsgChangeStarSign, GameMsg_C2S_StarSign_Switch, GameMsg_S2C_StarSign_SwitchRes)
    ASK(SendMsgInjectStarSand, GameMsg_C2S_StarSign_InjectSand, GameMsg_S2C_StarSign_InjectSandRes)
    ASK(SendMsgChartCall, GameMsg_C2S_StarSign_OpenChart, GameMsg_S2C_StarSign_OpenChartRes)
    void RemoveAllStarSignRegisterMsg();
};

} // namespace GMClient
