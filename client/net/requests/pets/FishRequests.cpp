#include "client/net/requests/pets/FishRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/pets/FishMessages.h"

namespace GMClient {

FishProcesser::FishProcesser()
    : FamilyProcesser("FishMsgProcesser", 53,
          {&getMyAquariumInfoRes, &getExtendAquariumRes, &getHandBookRes, &getStartFishRes, &getEndFishRes, &getEnWaterRes,
              &getDelFishRes, &getSendFishRes, &getRecycleRes, &getExchangeFishRes, &getFeedFishRes, &getFishEatRes,
              &getRewardRes, &getVisitRes, &getFishCollectRes, &getAquariumData})
{}

void FishRequests::SendGetSelfAquariumInfo() { CGameClient::Request(GameMsg_C2S_GetFish()); }

void FishRequests::RegNotifyUpdateMyAquariumInfo(Callback<const GameMsg_S2C_GetFishRes&> handler)
{
    CGameClient::Listen(&FishProcesser::getMyAquariumInfoRes, std::move(handler));
}

void FishRequests::SendGetFishHandBook(const GameMsg_C2S_FishHandbook& msg, Callback<const GameMsg_S2C_FishHandbookRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getHandBookRes, std::move(handler));
}

void FishRequests::SendStartFish(const GameMsg_C2S_StartFishing& msg, Callback<const GameMsg_S2C_StartFishingRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getStartFishRes, std::move(handler));
}

void FishRequests::SendEndFish(const GameMsg_C2S_EndFishing& msg, Callback<const GameMsg_S2C_EndFishingRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getEndFishRes, std::move(handler));
}

void FishRequests::SendExtendAquariumCup(
    const GameMsg_C2S_ExtendAquarium& msg, Callback<const GameMsg_S2C_ExtendAquariumRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getExtendAquariumRes, std::move(handler));
}

void FishRequests::SendEnWaterFish(const GameMsg_C2S_IntoAquarium& msg, Callback<const GameMsg_S2C_IntoAquariumRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getEnWaterRes, std::move(handler));
}

void FishRequests::SendDelFish(const GameMsg_C2S_DeleteAquarium& msg, Callback<const GameMsg_S2C_DeleteAquariumRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getDelFishRes, std::move(handler));
}

void FishRequests::SendSendFish(const GameMsg_C2S_SendFamily& msg, Callback<const GameMsg_S2C_SendFamilyRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getSendFishRes, std::move(handler));
}

void FishRequests::SendRecycleFish(const GameMsg_C2S_Recycle& msg, Callback<const GameMsg_S2C_RecycleRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getRecycleRes, std::move(handler));
}

void FishRequests::SendExchangeFish(const GameMsg_C2S_Exchange& msg, Callback<const GameMsg_S2C_ExchangeRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getExchangeFishRes, std::move(handler));
}

void FishRequests::SendFeedFish(const GameMsg_C2S_Feed& msg, Callback<const GameMsg_S2C_FeedRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getFeedFishRes, std::move(handler));
}

void FishRequests::SendFishEat(const GameMsg_C2S_Eat& msg, Callback<const GameMsg_S2C_EatRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getFishEatRes, std::move(handler));
}

void FishRequests::SendGetFishReward(const GameMsg_C2S_Reward& msg, Callback<const GameMsg_S2C_RewardRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getRewardRes, std::move(handler));
}

void FishRequests::SendVisit(const GameMsg_C2S_Visit& msg, Callback<const GameMsg_S2C_VisitRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getVisitRes, std::move(handler));
}

void FishRequests::SendFishCollect(const GameMsg_C2S_Collect& msg, Callback<const GameMsg_S2C_CollectRes&> handler)
{
    CGameClient::Request(msg, &FishProcesser::getFishCollectRes, std::move(handler));
}

void FishRequests::RegNotifyGetAquariumData(Callback<const GameMsg_S2C_Daily&> handler)
{
    CGameClient::Listen(&FishProcesser::getAquariumData, std::move(handler));
}

} // namespace GMClient
