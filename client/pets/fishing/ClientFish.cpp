#include "client/pets/fishing/ClientFish.h"

#include "client/config/ConstantsOf.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/pets/FishRequests.h"
#include "client/pets/aquarium/AquariumEvents.h"
#include "client/pets/fishing/FishingEvents.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientFish)

using namespace MessengerEventDef;
using Modules::UI::Ask;
using Modules::UI::Checked;
using Modules::UI::Relay;
using Modules::UI::Tell;

namespace {

FishRequests Requests() { return AppInterface::Requests<FishRequests>(); }

RewardItemElem Stack(u32 item, u32 count)
{
    RewardItemElem stack;
    stack.m_nItemID = item;
    stack.m_nCount = count;
    stack.m_nMatune = -1;
    return stack;
}

} // namespace

void ClientFish::RegisterMessage()
{
    Requests().RegNotifyUpdateMyAquariumInfo({this, &ClientFish::GetSelfAquariumInfoRes});
    Requests().RegNotifyGetAquariumData({this, &ClientFish::GetAquariumData});
}

/// The next player must not see the fish of this one.
void ClientFish::ClearData()
{
    ClearFishingData();
    ClearCollectData();
    m_familyVisit.End();
    m_fishSecond = 0;
    m_selfFishInfo = {};
    otherRolerFish = {};
    familyRolerFish.Clear();
    enWaterFishList.clear();
    for (std::vector<RewardItemElem>* items : {&recycleItemList, &rewardItemList, &collectRewardItems})
        items->clear();
}

// ---- Fishing

u32 ClientFish::FishFoodCount() const { return fishingFoodID == 0 ? 0 : ClientItem::Singleton().GetItemAllCount(fishingFoodID); }

void ClientFish::ClearFishingData()
{
    fishingFoodID = 0;
    curFishParame = nullptr;
    m_fishType = {};
}

void ClientFish::SendStartFish(const GameMsg_C2S_StartFishing& msg)
{
    m_fishType = {};
    const auto onStarted = [this](const GameMsg_S2C_StartFishingRes& reply) {
        m_fishType = static_cast<StartFishType>(reply.m_nFishType);
        m_fishSecond = reply.m_nSecond;
        Messenger::Broadcast(str_OnAquariumStartFishType, m_fishType);
    };
    const auto onRefused = [] { Messenger::Broadcast(Str_LocalPlayerCancelFish); };
    Requests().SendStartFish(msg, Ask(m_life, onStarted, Tell::Box, onRefused));
}

void ClientFish::SendEndFish(bool isCaught)
{
    m_fishType = {};
    GameMsg_C2S_EndFishing msg;
    msg.m_bGetFish = isCaught;
    const auto onEnded = [](const GameMsg_S2C_EndFishingRes& reply) {
        Messenger::Broadcast(str_OnAquariumEndFishRes, reply.m_nFishType);
    };
    Requests().SendEndFish(msg, Ask(m_life, onEnded, Tell::Box));
}

void ClientFish::SendFishHandBook(u32 fishType)
{
    GameMsg_C2S_FishHandbook msg;
    msg.m_nFishType = fishType;
    const auto onClaimed = [this, fishType] {
        if (bool* isClaimed = m_selfFishInfo.m_mapHandbook.Find(fishType))
            *isClaimed = true;
        Messenger::Broadcast(str_OnFishHandBookRes);
    };
    Requests().SendGetFishHandBook(msg, Ask(m_life, onClaimed, Tell::Box));
}

// ---- The own aquarium

/* static */ u32 ClientFish::AquariumDefCapCount()
{
    return ConstantsOf(Config_t_aquarium_constant::Singleton())->f_Default_Capacity;
}
/* static */ u32 ClientFish::AquariumMaxCapCount()
{
    return ConstantsOf(Config_t_aquarium_constant::Singleton())->f_Capacity_Limit;
}
/* static */ u32 ClientFish::MaxCollectCount()
{
    return ConstantsOf(Config_t_aquarium_constant::Singleton())->f_Times_For_All_Families;
}
/* static */ u32 ClientFish::AquariumFoodCount() { return ClientItem::Singleton().GetItemAllCount(kFood); }

u32 ClientFish::AquariumCapCount() const
{
    return m_selfFishInfo.m_nCurCapacity == 0 ? AquariumDefCapCount() : m_selfFishInfo.m_nCurCapacity;
}

/* static */ std::vector<u32> ClientFish::GetBagFishList()
{
    std::vector<u32> held;
    for (const Row<Item_t_fishing_handbook>& fish : Config_t_fishing_handbook::Singleton().AllFishingHandBook())
        if (ClientItem::Singleton().GetItemAllCount(fish->f_FishID) > 0 && Config_t_item::Singleton().GetConfig(fish->f_FishID))
            held.push_back(fish->f_FishID);
    return held;
}

void ClientFish::GetSelfAquariumInfoRes(const GameMsg_S2C_GetFishRes& reply)
{
    if (reply.m_nMsgCode != 0)
        return Modules::UI::TellCode(reply.m_nMsgCode, Tell::Box);
    m_selfFishInfo = reply.m_fish;
    Messenger::Broadcast(str_OnAquariumUpdateInfo);
}

void ClientFish::GetSelfAquariumInfo() { Requests().SendGetSelfAquariumInfo(); }

void ClientFish::SendExtendAquariumCup(u8 capacity)
{
    GameMsg_C2S_ExtendAquarium msg;
    msg.m_nCapacity = capacity;
    const auto onExtended = [this](const GameMsg_S2C_ExtendAquariumRes& reply) {
        m_selfFishInfo.m_nCurCapacity = reply.m_nCurCapacity;
        Messenger::Broadcast(str_OnAquariumCapChange);
    };
    Requests().SendExtendAquariumCup(msg, Ask(m_life, onExtended, Tell::Box));
}

void ClientFish::SendEnWaterFish(u32 fishType, u32 count)
{
    GameMsg_C2S_IntoAquarium msg;
    msg.m_fish = Stack(fishType, count);
    const auto onDone = [this](const GameMsg_S2C_IntoAquariumRes& reply) {
        enWaterFishList = reply.m_listFish;
        for (const FishInfo& fish : enWaterFishList)
            m_selfFishInfo.m_mapFish.Set(fish.m_nFishID, fish);
        Messenger::Broadcast(str_OnAquariumEnWater);
    };
    Requests().SendEnWaterFish(msg, Ask(m_life, onDone, Tell::Box));
}

void ClientFish::SendDelFish(i64 fishID)
{
    GameMsg_C2S_DeleteAquarium msg;
    msg.m_nFishID = fishID;
    const auto onDeleted = [this](const GameMsg_S2C_DeleteAquariumRes& reply) {
        m_selfFishInfo.m_mapFish.Remove(reply.m_nFishID);
        Messenger::Broadcast(str_OnAquariumDelFish, reply.m_nFishID);
    };
    Requests().SendDelFish(msg, Ask(m_life, onDeleted, Tell::Box));
}

void ClientFish::SendRecycleFish(u32 fishType, u32 count)
{
    GameMsg_C2S_Recycle msg;
    msg.m_fish = Stack(fishType, count);
    const auto onRecycled = [this](const GameMsg_S2C_RecycleRes& reply) {
        recycleItemList = reply.m_listRewards;
        Messenger::Broadcast(str_OnAquariumRecycle);
    };
    Requests().SendRecycleFish(msg, Ask(m_life, onRecycled, Tell::Box));
}

void ClientFish::SendExchangeFish(u8 exchangeID)
{
    GameMsg_C2S_Exchange msg;
    msg.m_nExchangeID = exchangeID;
    Requests().SendExchangeFish(msg, Ask(m_life, Relay(str_OnAquariumExchange), Tell::Box));
}

void ClientFish::SendFeedFish(u32 ownerID)
{
    GameMsg_C2S_Feed msg;
    msg.m_nOwnerID = ownerID;
    msg.m_feed = Stack(kFood, 1);
    const auto onFed = [](const GameMsg_S2C_FeedRes& reply) { Messenger::Broadcast(str_OnAquariumFeedFish, reply.m_nOwnerID); };
    Requests().SendFeedFish(msg, Checked(m_life, onFed, Tell::Box));
}

void ClientFish::SendFishEat(u32 ownerID, i64 fishID)
{
    GameMsg_C2S_Eat msg;
    msg.m_nOwnerID = ownerID;
    msg.m_nFishID = fishID;
    const auto onEaten = [this](const GameMsg_S2C_EatRes& reply) {
        const bool isVisit = reply.m_nOwnerID == otherRolerFish.m_nRoleID;
        if (FishInfo* fish = (isVisit ? otherRolerFish.m_mapFish : m_selfFishInfo.m_mapFish).Find(reply.m_nFishID))
            Eat(*fish, reply.m_nAddValue);
        Messenger::Broadcast(str_OnAquariumFishEat, reply);
    };
    Requests().SendFishEat(msg, Checked(m_life, onEaten, Tell::Box));
}

/* static */ void ClientFish::Eat(FishInfo& fish, u32 meal)
{
    constexpr u32 kFull = 100;
    fish.m_nHungary = static_cast<u8>(std::min(fish.m_nHungary + meal, kFull));
}

void ClientFish::SendFishReward(i64 fishID)
{
    GameMsg_C2S_Reward msg;
    msg.m_nFishID = fishID;
    if (FishInfo* fish = m_selfFishInfo.m_mapFish.Find(fishID)) // The answer does not tell the fish, and others may be asked too.
        fish->m_listDrop.clear();
    const auto onRewarded = [this](const GameMsg_S2C_RewardRes& reply) {
        rewardItemList = reply.m_rewards;
        Messenger::Broadcast(str_OnAquariumRewards);
    };
    const auto onRefused = m_life([this] { GetSelfAquariumInfo(); }); // The gift is still there, or has long been taken.
    Requests().SendGetFishReward(msg, Checked(m_life, onRewarded, Tell::Box, onRefused));
}

// ---- The aquariums of the family

void ClientFish::SendSendFish(u32 roleID, u32 fishType)
{
    GameMsg_C2S_SendFamily msg;
    msg.m_nFamilyID = roleID;
    msg.m_nFishType = fishType;
    const auto onSent = [this, roleID] {
        if (!HasSentTo(roleID))
            m_selfFishInfo.m_setSend.push_back(roleID);
        Messenger::Broadcast(str_OnAquariumSendFish);
    };
    Requests().SendSendFish(msg, Ask(m_life, onSent, Tell::Box));
}

void ClientFish::SendVisit(u32 roleID)
{
    m_familyVisit.End(); // All visits share one handler, and the family's next answers would count as this one.
    GameMsg_C2S_Visit msg;
    msg.m_nFamilyID = roleID;
    const auto onVisited = [this, roleID](const GameMsg_S2C_VisitRes& reply) {
        if (reply.m_fish.m_nRoleID != roleID)
            return;
        otherRolerFish = reply.m_fish;
        Messenger::Broadcast(str_OnAquariumVisit);
    };
    Requests().SendVisit(msg, Ask(m_life, onVisited, Tell::Box));
}

void ClientFish::SendGetFamilysAquarium(const std::vector<u32>& family)
{
    m_familyVisit.End();
    familyRolerFish.Clear();
    const auto onAnswer = [this, count = family.size()](const GameMsg_S2C_VisitRes& reply) {
        familyRolerFish.Set(reply.m_fish.m_nRoleID, reply.m_fish);
        if (familyRolerFish.size() == count)
            Messenger::Broadcast(str_OnAquariumGetFamilyInfo);
    };
    for (const u32 roleID : family) {
        GameMsg_C2S_Visit msg;
        msg.m_nFamilyID = roleID;
        Requests().SendVisit(msg, Checked(m_familyVisit, onAnswer, Tell::Silent));
    }
}

void ClientFish::SendFishCollect(u32 roleID, i64 fishID)
{
    GameMsg_C2S_Collect msg;
    msg.m_nFamilyID = roleID;
    msg.m_nFishID = fishID;
    const auto onCollected = [this, fishID](const GameMsg_S2C_CollectRes& reply) {
        m_localCollectData.push_back(fishID);
        collectRewardItems = reply.m_listRewards;
        ++m_selfFishInfo.m_nCollectCount;
        Messenger::Broadcast(str_OnAquariumCollect);
    };
    Requests().SendFishCollect(msg, Ask(m_life, onCollected, Tell::Box));
}

void ClientFish::GetAquariumData(const GameMsg_S2C_Daily& record)
{
    Messenger::Broadcast(str_OnS2CUpdateDailyInfo, record);
    PostFishDataInfo(record);
}

} // namespace ClientData
