/*
 * Sends check-ins, late fills and reward claims with a handler each, while the check-in info comes
 * through a registered one.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct CheckInRequests {
    PUSH(RegPushMsgCheckInInfo, GameMsg_S2C_GetCheckInInfo)
    ASK(SendMsgCheckIn, GameMsg_C2S_CheckIn, GameMsg_S2C_CheckIn)
    ASK(SendMsgFillCheckIn, GameMsg_C2S_FillCheckIn, GameMsg_S2C_FillCheckIn)
    ASK(SendMsgGetCumulativeCheckInReward, GameMsg_C2S_CheckIn_Reward, GameMsg_S2C_CheckIn_Reward)
    void RemoveAllCheckInRegisterMsg();
};

} // namespace GMClient
