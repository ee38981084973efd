#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_Collect;
struct GameMsg_C2S_DeleteAquarium;
struct GameMsg_C2S_Eat;
struct GameMsg_C2S_EndFishing;
struct GameMsg_C2S_Exchange;
struct GameMsg_C2S_ExtendAquarium;
struct GameMsg_C2S_Feed;
struct GameMsg_C2S_FishHandbook;
struct GameMsg_C2S_IntoAquarium;
struct GameMsg_C2S_Recycle;
struct GameMsg_C2S_Reward;
struct GameMsg_C2S_SendFamily;
struct GameMsg_C2S_StartFishing;
struct GameMsg_C2S_Visit;
struct GameMsg_S2C_CollectRes;
struct GameMsg_S2C_Daily;
struct GameMsg_S2C_DeleteAquariumRes;
struct GameMsg_S2C_EatRes;
struct GameMsg_S2C_EndFishingRes;
struct GameMsg_S2C_ExchangeRes;
struct GameMsg_S2C_ExtendAquariumRes;
struct GameMsg_S2C_FeedRes;
struct GameMsg_S2C_FishHandbookRes;
struct GameMsg_S2C_GetFishRes;
struct GameMsg_S2C_IntoAquariumRes;
struct GameMsg_S2C_RecycleRes;
struct GameMsg_S2C_RewardRes;
struct GameMsg_S2C_SendFamilyRes;
struct GameMsg_S2C_StartFishingRes;
struct GameMsg_S2C_VisitRes;

struct FishProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetFishRes> getMyAquariumInfoRes;
    MsgSlot<GameMsg_S2C_ExtendAquariumRes> getExtendAquariumRes;
    MsgSlot<GameMsg_S2C_FishHandbookRes> getHandBookRes;
    MsgSlot<GameMsg_S2C_StartFishingRes> getStartFishRes;
    MsgSlot<GameMsg_S2C_EndFishingRes> getEndFishRes;
    MsgSlot<GameMsg_S2C_IntoAquariumRes> getEnWaterRes;
    MsgSlot<GameMsg_S2C_DeleteAquariumRes> getDelFishRes;
    MsgSlot<GameMsg_S2C_SendFamilyRes> getSendFishRes;
    MsgSlot<GameMsg_S2C_RecycleRes> getRecycleRes;
    MsgSlot<GameMsg_S2C_ExchangeRes> getExchangeFishRes;
    MsgSlot<GameMsg_S2C_FeedRes> getFeedFishRes;
    MsgSlot<GameMsg_S2C_EatRes> getFishEatRes;
    MsgSlot<GameMsg_S2C_RewardRes> getRewardRes;
    MsgSlot<GameMsg_S2C_VisitRes> getVisitRes;
    MsgSlot<GameMsg_S2C_CollectRes> getFishCollectRes;
    MsgSlot<GameMsg_S2C_Daily> getAquariumData;

    FishProcesser();
};

class FishRequests {
public:
    void SendGetSelfAquariumInfo();
    void RegNotifyUpdateMyAquariumInfo(Callback<const GameMsg_S2C_GetFishRes&> handler);
    void SendGetFishHandBook(const GameMsg_C2S_FishHandbook& msg, Callback<const GameMsg_S2C_FishHandbookRes&> handler);
    void SendStartFish(const GameMsg_C2S_StartFishing& msg, Callback<const GameMsg_S2C_StartFishingRes&> handler);
    void SendEndFish(const GameMsg_C2S_EndFishing& msg, Callback<const GameMsg_S2C_EndFishingRes&> handler);
    void SendExtendAquariumCup(const GameMsg_C2S_ExtendAquarium& msg, Callback<const GameMsg_S2C_ExtendAquariumRes&> handler);
    void SendEnWaterFish(const GameMsg_C2S_IntoAquarium& msg, Callback<const GameMsg_S2C_IntoAquariumRes&> handler);
    void SendDelFish(const GameMsg_C2S_DeleteAquarium& msg, Callback<const GameMsg_S2C_DeleteAquariumRes&> handler);
    void SendSendFish(const GameMsg_C2S_SendFamily& msg, Callback<const GameMsg_S2C_SendFamilyRes&> handler);
    void SendRecycleFish(const GameMsg_C2S_Recycle& msg, Callback<const GameMsg_S2C_RecycleRes&> handler);
    void SendExchangeFish(const GameMsg_C2S_Exchange& msg, Callback<const GameMsg_S2C_ExchangeRes&> handler);
    void SendFeedFish(const GameMsg_C2S_Feed& msg, Callback<const GameMsg_S2C_FeedRes&> handler);
    void SendFishEat(const GameMsg_C2S_Eat& msg, Callback<const GameMsg_S2C_EatRes&> handler);
    void SendGetFishReward(const GameMsg_C2S_Reward& msg, Callback<const GameMsg_S2C_RewardRes&> handler);
    void SendVisit(const GameMsg_C2S_Visit& msg, Callback<const GameMsg_S2C_VisitRes&> handler);
    void SendFishCollect(const GameMsg_C2S_Collect& msg, Callback<const GameMsg_S2C_CollectRes&> handler);
    void RegNotifyGetAquariumData(Callback<const GameMsg_S2C_Daily&> handler);
};

} // namespace GMClient
