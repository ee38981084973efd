#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_StarSign_InjectSand;
struct GameMsg_C2S_StarSign_OpenChart;
struct GameMsg_C2S_StarSign_Switch;
struct GameMsg_S2C_StarSign_InjectSandRes;
struct GameMsg_S2C_StarSign_OpenChartRes;
struct GameMsg_S2C_StarSign_SwitchRes;
struct GameMsg_S2C_StarSign_SyncInfo;

struct StarSignMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_StarSign_SyncInfo> onPushMsgGetStarSignInfo;
    MsgSlot<GameMsg_S2C_StarSign_SwitchRes> onChangeStarSignCallback;
    MsgSlot<GameMsg_S2C_StarSign_InjectSandRes> onInjectStarSandCallback;
    MsgSlot<GameMsg_S2C_StarSign_OpenChartRes> onChartCallCallback;

    StarSignMsgProcesser();
};

class StarSignRequests {
public:
    void RegPushMsgGetStarSignInfo(Callback<const GameMsg_S2C_StarSign_SyncInfo&> handler);
    void SendMsgChangeStarSign(const GameMsg_C2S_StarSign_Switch& msg, Callback<const GameMsg_S2C_StarSign_SwitchRes&> handler);
    void SendMsgInjectStarSand(
        const GameMsg_C2S_StarSign_InjectSand& msg, Callback<const GameMsg_S2C_StarSign_InjectSandRes&> handler);
    void SendMsgChartCall(const GameMsg_C2S_StarSign_OpenChart& msg, Callback<const GameMsg_S2C_StarSign_OpenChartRes&> handler);
    void RemoveAllStarSignRegisterMsg();
};

} // namespace GMClient
