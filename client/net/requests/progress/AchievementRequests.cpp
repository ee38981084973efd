#include "client/net/requests/progress/AchievementRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/progress/AchievementMessages.h"

namespace GMClient {

AchievementProgresser::AchievementProgresser()
    : FamilyProcesser("AchievementProgresser", 47,
          {&SyncAchievementListHandler, &GetAchievementRewardReHandler, &UpdateAchieveStatisticsHandler, &OnEquipTitleRes,
              &OnUpdateTitleRes})
{}

void AchievementRequests::SyncAchievementList(Callback<const GameMsg_S2C_GetAchievementListRes&> handler)
{
    CGameClient::Listen(&AchievementProgresser::SyncAchievementListHandler, std::move(handler));
}

void AchievementRequests::SendMsgGetAchievementReward(u32 score, Callback<const GameMsg_S2C_GetAchievementRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_GetAchievementReward(score), &AchievementProgresser::GetAchievementRewardReHandler, std::move(handler));
}

void AchievementRequests::UpdateAchieveStatistics(Callback<const GameMsg_S2C_UpdateAchieveStatisticsRes&> handler)
{
    CGameClient::Listen(&AchievementProgresser::UpdateAchieveStatisticsHandler, std::move(handler));
}

void AchievementRequests::RemoveAllAchievementRegisterMsg()
{
    CGameClient::Forget(&AchievementProgresser::SyncAchievementListHandler,
        &AchievementProgresser::UpdateAchieveStatisticsHandler, &AchievementProgresser::OnUpdateTitleRes);
}

void AchievementRequests::SendMsgEquipTitle(u32 titleID, Callback<const GameMsg_S2C_EquipTitleRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_EquipTitle(titleID), &AchievementProgresser::OnEquipTitleRes, std::move(handler));
}

void AchievementRequests::UpdateTitle(Callback<const GameMsg_S2C_UpdateTitleRes&> handler)
{
    CGameClient::Listen(&AchievementProgresser::OnUpdateTitleRes, std::move(handler));
}

} // namespace GMClient
