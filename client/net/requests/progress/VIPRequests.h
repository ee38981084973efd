/*
 * Declares the VIP calls: one push for updated info and three requests, each paired with its own
 * result.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct VIPRequests {
    // The GameMSG_ spelling differs from the GameMsg_ used by most neighbours and must match the
    // message's declaration exactly.
    PUSH(RegPushMsgUpdateVIPInfo, GameMSG_S2C_UpdateVIPInfo)
    void RemoveAllVIPPushRegisterMsg();
    ASK(SendMsgGetVIPLevelUpReward, GameMSG_C2S_VIPLevelUpReward(u8 level), GameMsg_S2C_VIPLevelUpRewardResult)
    ASK(SendMsgGetVIPDailyReward, GameMsg_C2S_GetVIPDailyReward(), GameMsg_S2C_GetVIPDailyRewardResult)
    ASK(SendMsgHideVIP, GameMsg_C2S_SetHideVIP(bool isHide), GameMsg_S2C_SetHideVIPRes)
};

} // namespace GMClient
