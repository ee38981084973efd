#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_S2C_EquipTitleRes;
struct GameMsg_S2C_GetAchievementListRes;
struct GameMsg_S2C_GetAchievementRewardRes;
struct GameMsg_S2C_UpdateAchieveStatisticsRes;
struct GameMsg_S2C_UpdateTitleRes;

struct AchievementProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetAchievementListRes> SyncAchievementListHandler;
    MsgSlot<GameMsg_S2C_GetAchievementRewardRes> GetAchievementRewardReHandler;
    MsgSlot<GameMsg_S2C_UpdateAchieveStatisticsRes> UpdateAchieveStatisticsHandler;
    MsgSlot<GameMsg_S2C_EquipTitleRes> OnEquipTitleRes;
    MsgSlot<GameMsg_S2C_UpdateTitleRes> OnUpdateTitleRes;

    AchievementProgresser();
};

class AchievementRequests {
public:
    void SyncAchievementList(Callback<const GameMsg_S2C_GetAchievementListRes&> handler);
    void SendMsgGetAchievementReward(u32 score, Callback<const GameMsg_S2C_GetAchievementRewardRes&> handler);
    void UpdateAchieveStatistics(Callback<const GameMsg_S2C_UpdateAchieveStatisticsRes&> handler);
    void RemoveAllAchievementRegisterMsg();
    void SendMsgEquipTitle(u32 titleID, Callback<const GameMsg_S2C_EquipTitleRes&> handler);
    void UpdateTitle(Callback<const GameMsg_S2C_UpdateTitleRes&> handler);
};

} // namespace GMClient
