/*
 * Lists the aquarium and fishing traffic: a request either carries its own answer handler or
 * relies on a registered one. SendGetSelfAquariumInfo is of the second kind, since
 * GameMsg_S2C_GetFishRes is delivered through RegNotifyUpdateMyAquariumInfo. Register that handler
 * first, or the reply has no receiver.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct FishRequests {
    // The empty parentheses mean the caller passes nothing; entries below that name a bare message
    // type take a message the caller has filled.
    SEND(SendGetSelfAquariumInfo, GameMsg_C2S_GetFish())
    PUSH(RegNotifyUpdateMyAquariumInfo, GameMsg_S2C_GetFishRes)
    ASK(SendGetFishHandBook, GameMsg_C2S_FishHandbook, GameMsg_S2C_FishHandbookRes)
    ASK(SendStartFish, GameMsg_C2S_StartFishing, GameMsg_S2C_StartFishingRes)
    ASK(SendEndFish, GameMsg_C2S_EndFishing, GameMsg_S2C_EndFishingRes)
    ASK(SendExtendAquariumCup, GameMsg_C2S_ExtendAquarium, GameMsg_S2C_ExtendAquariumRes)
    ASK(SendEnWaterFish, GameMsg_C2S_IntoAquarium, GameMsg_S2C_IntoAquariumRes)
    ASK(SendDelFish, GameMsg_C2S_DeleteAquarium, GameMsg_S2C_DeleteAquariumRes)
    ASK(SendSendFish, GameMsg_C2S_SendFamily, GameMsg_S2C_SendFamilyRes)
    ASK(SendRecycleFish, GameMsg_C2S_Recycle, GameMsg_S2C_RecycleRes)
    ASK(SendExchangeFish, GameMsg_C2S_Exchange, GameMsg_S2C_ExchangeRes)
    ASK(SendFeedFish, GameMsg_C2S_Feed, GameMsg_S2C_FeedRes)
    ASK(SendFishEat, GameMsg_C2S_Eat, GameMsg_S2C_EatRes)
    ASK(SendGetFishReward, GameMsg_C2S_Reward, GameMsg_S2C_RewardRes)
    ASK(SendVisit, GameMsg_C2S_Visit, GameMsg_S2C_VisitRes)
    ASK(SendFishCollect, GameMsg_C2S_Collect, GameMsg_S2C_CollectRes)
    PUSH(RegNotifyGetAquariumData, GameMsg_S2C_Daily)
};

} // namespace GMClient
