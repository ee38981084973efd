#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_CheckIn;
struct GameMsg_C2S_CheckIn_Reward;
struct GameMsg_C2S_FillCheckIn;
struct GameMsg_S2C_CheckIn;
struct GameMsg_S2C_CheckIn_Reward;
struct GameMsg_S2C_FillCheckIn;
struct GameMsg_S2C_GetCheckInInfo;

struct CheckInMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetCheckInInfo> onPushMsgGetCheckInfoInfo;
    MsgSlot<GameMsg_S2C_CheckIn> onCheckInCallback;
    MsgSlot<GameMsg_S2C_FillCheckIn> onFillCheckInCallback;
    MsgSlot<GameMsg_S2C_CheckIn_Reward> onGetCumulativeCheckInCallback;

    CheckInMsgProcesser();
};

class CheckInRequests {
public:
    void RegPushMsgCheckInInfo(Callback<const GameMsg_S2C_GetCheckInInfo&> handler);
    void SendMsgCheckIn(const GameMsg_C2S_CheckIn& msg, Callback<const GameMsg_S2C_CheckIn&> handler);
    void SendMsgFillCheckIn(const GameMsg_C2S_FillCheckIn& msg, Callback<const GameMsg_S2C_FillCheckIn&> handler);
    void SendMsgGetCumulativeCheckInReward(
        const GameMsg_C2S_CheckIn_Reward& msg, Callback<const GameMsg_S2C_CheckIn_Reward&> handler);
    void RemoveAllCheckInRegisterMsg();
};

} // namespace GMClient
