#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMSG_S2C_UpdateVIPInfo;
struct GameMsg_S2C_GetVIPDailyRewardResult;
struct GameMsg_S2C_SetHideVIPRes;
struct GameMsg_S2C_VIPLevelUpRewardResult;

struct VIPMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMSG_S2C_UpdateVIPInfo> UpdateVIPInfoHandle;
    MsgSlot<GameMsg_S2C_VIPLevelUpRewardResult> OnLevelUpRewardReturn;
    MsgSlot<GameMsg_S2C_GetVIPDailyRewardResult> OnDailyRewardReturn;
    MsgSlot<GameMsg_S2C_SetHideVIPRes> OnSetHideVipReturn;

    VIPMsgProgresser();
};

class VIPRequests {
public:
    void RegPushMsgUpdateVIPInfo(Callback<const GameMSG_S2C_UpdateVIPInfo&> handler);
    void RemoveAllVIPPushRegisterMsg();
    void SendMsgGetVIPLevelUpReward(u8 level, Callback<const GameMsg_S2C_VIPLevelUpRewardResult&> handler);
    void SendMsgGetVIPDailyReward(Callback<const GameMsg_S2C_GetVIPDailyRewardResult&> handler);
    void SendMsgHideVIP(bool isHide, Callback<const GameMsg_S2C_SetHideVIPRes&> handler);
};

} // namespace GMClient
