#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/protocol/pets/FishRecords.h"
#include "engine/scene/Collider.h"

namespace GMClient {
struct GameMsg_C2S_StartFishing;
struct GameMsg_S2C_Daily;
struct GameMsg_S2C_GetFishRes;
} // namespace GMClient

/// The item of the fish that bites at the current cast.
enum class StartFishType : int {};

namespace Room {
class RoomBase;
}

namespace ClientData {

/// The fishing area in which the player stands.
struct FishingParameter {
    Ref<Room::RoomBase> room;
    u8 index = 0;
    OrderedMap<u8, Ref<Collider>> m_FishingCollider;
};

/// One line of the aquarium's daily log.
struct FishDayData {
    u32 year = 0, month = 0, day = 0;
    EFishDailyAction action{};
    u32 itemid = 0; // What was collected, or which kind of fish died.
    u32 oldroleid = 0; // Who did it.
    u32 itemnum = 0;
};

/// Fishing, and the local player's aquarium. It changes only by the server's answers, and each of them goes out as an event of
/// MessengerEventDef. A refusal is told in a box.
class ClientFish : public CSingleton<ClientFish>, public IClentDataProcesser {
public:
    static constexpr u32 kStone = 92, kCoin = 93, kFood = 94; // Items.

    /// The error text is empty after a success.
    using DailyLog = Callback<const std::string&, const std::vector<FishDayData>&>;

    void RegisterMessage() override;
    void ClearData() override;

    // Fishing
    u32 fishingFoodID = 0; // The bait for the next cast.
    Shared<FishingParameter> curFishParame;
    u32 FishFoodCount() const; // So much of that bait is left.
    StartFishType FishingType() const { return m_fishType; } // 0 while no cast waits for its pull.
    u8 FishSecond() const { return m_fishSecond; } // The fish bites so long after the cast.
    void ClearFishingData();

    // The own aquarium
    u32 AquariumCapCount() const; // The fish that it can hold.
    static u32 AquariumDefCapCount();
    static u32 AquariumMaxCapCount();
    static u32 AquariumFoodCount();
    std::size_t FishCount() const { return m_selfFishInfo.m_mapFish.size(); }
    const OrderedMap<i64, FishInfo>& MyAquariumFishDir() const { return m_selfFishInfo.m_mapFish; }
    const OrderedMap<u32, bool>& MyHandbookDir() const { return m_selfFishInfo.m_mapHandbook; }
    bool HasSentTo(u32 roleID) const { return std::ranges::count(m_selfFishInfo.m_setSend, roleID) > 0; }
    static std::vector<u32> GetBagFishList(); // The kinds of fish in the bag.
    static void Eat(FishInfo& fish, u32 meal);

    // What the last answers brought.
    std::vector<FishInfo> enWaterFishList;
    std::vector<RewardItemElem> recycleItemList, rewardItemList, collectRewardItems;
    OtherRolerFish otherRolerFish; // The aquarium that was visited last.
    OrderedMap<u32, OtherRolerFish> familyRolerFish; // By the owner's role id.

    // Visits
    u32 CurCollectCountOfFriamy() const { return m_selfFishInfo.m_nCollectCount; } // Collections of today in other aquariums.
    bool HasCollected(i64 fishID) const { return std::ranges::count(m_localCollectData, fishID) > 0; } // During this visit.
    static u32 MaxCollectCount();
    void ClearCollectData() { m_localCollectData.clear(); }

    // Requests. All but the first, feeding, eating and the gifts raise the wait mask.
    void GetSelfAquariumInfo();
    void SendFishHandBook(u32 fishType);
    void SendStartFish(const GameMsg_C2S_StartFishing& msg);
    void SendEndFish(bool isCaught);
    void SendExtendAquariumCup(u8 capacity);
    void SendEnWaterFish(u32 fishType, u32 count);
    void SendDelFish(i64 fishID);
    void SendSendFish(u32 roleID, u32 fishType);
    void SendRecycleFish(u32 fishType, u32 count);
    void SendExchangeFish(u8 exchangeID);
    void SendFeedFish(u32 ownerID);
    void SendFishEat(u32 ownerID, i64 fishID);
    void SendFishReward(i64 fishID);
    void SendVisit(u32 roleID);
    /// Asks for the aquariums of all these players. The event comes when every one of them has answered.
    void SendGetFamilysAquarium(const std::vector<u32>& family);
    void SendFishCollect(u32 roleID, i64 fishID);

    /// Reads the log of the own aquarium from the photo server.
    void GetFishDataInfo(DailyLog onReturn);

private:
    void GetSelfAquariumInfoRes(const GameMsg_S2C_GetFishRes& reply);
    void GetAquariumData(const GameMsg_S2C_Daily& record);
    void PostFishDataInfo(const GameMsg_S2C_Daily& record);

    RoleFish m_selfFishInfo;
    StartFishType m_fishType{};
    u8 m_fishSecond = 0;
    std::vector<i64> m_localCollectData;
    Lifetime m_familyVisit;
};

} // namespace ClientData
