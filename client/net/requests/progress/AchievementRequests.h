/*
 * Claims achievement rewards and equips titles by request, while the list, statistics and title
 * updates come through registered handlers.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct AchievementRequests {
    PUSH(SyncAchievementList, GameMsg_S2C_GetAchievementListRes)
    ASK(SendMsgGetAchievementReward, GameMsg_C2S_GetAchievementReward(u32 score), GameMsg_S2C_GetAchievementRewardRes)
    PUSH(UpdateAchieveStatistics, GameMsg_S2C_UpdateAchieveStatisticsRes)
    void RemoveAllAchievementRegisterMsg();
    // The handler takes the equip answer; GameMsg_S2C_UpdateTitleRes goes to the UpdateTitle
    // registration.
    ASK(SendMsgEquipTitle, GameMsg_C2S_EquipTitle(u32 titleID), GameMsg_S2C_EquipTitleRes)
    PUSH(UpdateTitle, GameMsg_S2C_UpdateTitleRes)
};

} // namespace GMClient
