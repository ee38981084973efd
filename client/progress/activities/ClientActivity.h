#pragma once
#include <map>

#include "client/core/IClentDataProcesser.h"
#include "client/protocol/progress/ActivityRecords.h"

namespace GMClient {
struct GameMsg_S2C_ActivityGetStarAvenueRes;
struct GameMsg_S2C_ActivityStarAvenueRankRes;
struct GameMsg_S2C_ActivitySynStarAvenue;
struct GameMsg_S2C_DiscountGift_NotifyInfo;
} // namespace GMClient

namespace ClientData {

/// A row of the star avenue's ranking.
struct StarLightRankItemData {
    CStarAvenueRankRow rowInfo;
    bool isSelected = false; // The window shows this player's avatar.
};

/// What the client knows of the timed activities. Their dates are rows of t_activity and count on the server's clock.
class ClientActivity : public CSingleton<ClientActivity>, public IClentDataProcesser {
public:
    static constexpr u32 kStarAvenue = 45, kIdolRoadDrop = 50, kIdolRoadExchange = 51, kIdolRoadRecycle = 52, kFishExchange = 54;

    void RegisterMessage() override;
    void ForgetRole() override;

    static bool IsOpen(u32 activityID);
    static void Charge(u32 rechargeID); // What costs real money goes this way.
    static bool IsOpenStarLight() { return IsOpen(kStarAvenue); }
    static bool IsOpenFishExchange() { return IsOpen(kFishExchange); }
    static bool IdolRoad_DropIsOpen() { return IsOpen(kIdolRoadDrop); }
    static bool IdolRoad_ExchangeIsOpen() { return IsOpen(kIdolRoadExchange); }
    static bool IdolRoad_RecycleIsOpen() { return IsOpen(kIdolRoadRecycle); }

    // Exchanges: rows of t_activity_exchange
    bool IsExchangeKnown(u32 activityID) const { return m_exchanges.contains(activityID); } // The server has sent its record.
    ActivityExchange GetActivityExchangeByType(u32 activityID) const; // It is empty until then.
    u32 GetExchangeCount(u32 activityID, u32 exchangeID) const; // How often the player has made it.
    void SendMsgGetActivityExchangeInfo(u32 activityID, Callback<> onDone = {});
    void SendMsgGetActivityExchangeReward(u32 activityID, u32 exchangeID, u32 count, Callback<int> onDone = {});

    // The return of the idol road's items
    u32 HasRecycleRewardCount = 0;
    void SendMsgGetRecycleInfo();
    void SendMsgRecycleItems(std::vector<RewardItemElem> items);

    // The discount: gifts of t_activity_recharge_shopping1
    bool SpecialGiftIsOpen() const { return m_specialGiftIsOpen; }
    u32 SpecialGiftEndTime() const { return m_specialGiftEnd; }
    bool SpecialGiftNotEnded(i64& leftSeconds, std::string& leftTime) const;
    u32 GetSpecialGiftChargeCount(u32 giftID) const;
    void GetSpecialGiftInfo(Callback<> onDone = {});
    void BuySpecialGift(u32 giftID);

    // Packs of t_activity_recharge_shopping
    OrderedMap<u32, u32> RechargeCount; // How often the player has bought each recharge id.
    u32 rechargeErrorCode = 0;
    void GetActRechargeBuyInfo(Callback<> onDone = {}); // With a callback it holds the wait mask.
    void DoActRechargeBuy(u32 rechargeID, Callback<> onDone = {});

    // The star avenue
    static constexpr u32 perPageMaxCount = 10;

    u32 Exp() const { return m_starAvenue.m_nExp; }
    u32 Level() const { return m_starAvenue.m_nLevel; } // It is 0 until the server has told the state.
    u32 Light() const { return m_starAvenue.m_nLight; } // The recharge id that opened the VIP track, or 0.
    u8 CurrBuyLevel() const { return m_starAvenue.m_nBuyLevelTimes; }
    /// The levels whose rewards were taken. Level 0 is among them once the server has told the state.
    const std::vector<u8>& NormalRecord() const { return m_starAvenue.m_setNormalRecord; }
    const std::vector<u8>& RedRecord() const { return m_starAvenue.m_setRedRecord; }
    u32 MyRank() const { return m_nMyRank; } // It is 0 for a player without a rank.
    u32 GetFirstRoleID() const;

    std::vector<StarLightRankItemData> currRowItemDataList; // The last page of the ranking.
    i32 CurrPage = 0;
    u32 CurrLevelUpCount = 0; // The levels of the purchase that waits for its answer.

    void GetStarAvenueInfo();
    void GetStarAvenueRewardInfo(u32 level, bool isLight);
    void GetStarAvenueRankInfo(u32 count, u32 page);
    void SendMsg_ActivityStarAvenueBuyLevel(u32 index);

    bool HasRewardsToReceive_StarLightRoad() const;
    u8 GetCommUnreceived() const; // The level before the first unclaimed one.
    u8 GetVipUnreceived() const;

private:
    void CheckIsClose();
    void OnSpecialGiftBuySucceed(const GameMsg_S2C_DiscountGift_NotifyInfo& msg);
    void OnSynStarAvenueInfo(const GameMsg_S2C_ActivitySynStarAvenue& msg);
    void OnStarAvenueInfo(const GameMsg_S2C_ActivityGetStarAvenueRes& reply);
    void OnStarAvenueRank(const GameMsg_S2C_ActivityStarAvenueRankRes& reply);
    i32 FirstUnclaimed(bool isVip) const;

    std::map<u32, ActivityExchange> m_exchanges;
    bool m_specialGiftIsOpen = false;
    u32 m_specialGiftEnd = 0;
    OrderedMap<u32, u32> m_specialGiftCounts; // How often the player has bought each recharge id.
    ActivityStarAvenue m_starAvenue;
    u32 m_nMyRank = 0;
    bool m_isOpenStarLight = false; // What the last Activity_StarLightIsShow said.
    bool m_isOpenIdolFestival = false; // The same for Activity_IdolFestivalIsShow.
};

} // namespace ClientData
