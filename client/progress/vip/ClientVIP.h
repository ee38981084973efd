#pragma once
#include "client/config/ConfigTable.h"
#include "client/core/IClentDataProcesser.h"
#include "client/role/record/VipStanding.h"

struct Item_t_Recharge;
struct Item_t_vip;
namespace GMClient {
struct GameMSG_S2C_UpdateVIPInfo;
struct GameMsg_S2C_GetActivityCardRewardRes;
struct GameMsg_S2C_UpdateActivityCardInfo;
struct GameMsg_S2C_UpdateCharge;
} // namespace GMClient

namespace ClientData {

// The names of the values are the ends of text keys.
ENUM(CanGetVipDailyReward, int, CanGet, HaveReceived, NotBecomeVIP, LevelError)
ENUM(CanGetVIPLevelUpReward, int, CanGet, HaveReceived, NotBecomeVIP, NotExitVIPReward, LevelNotEnough)

/// The local player's VIP standing and month cards, and the road that every purchase with real money takes.
class ClientVIP : public CSingleton<ClientVIP>, public IClentDataProcesser {
public:
    void RegisterMessage() override;
    void ClearData() override;

    Shared<CVIPUpdateInfo> VIPInfo() const { return VipStanding::Info(); }
    u8 VIPLevel() const { return VipStanding::Level(); }
    bool IsVIP() const { return VIPLevel() != 0; }
    bool IsHideVIP() const { return VipStanding::IsHidden(); }
    Row<Item_t_vip> Config() const { return VipStanding::Config(); }
    static u32 MaxVIPLevel();

    bool CanGetDailyReward(u32 level, i32& days, CanGetVipDailyReward& reason, std::string& reasonText) const;
    bool CanGetLevelUpReward(u16 level, CanGetVIPLevelUpReward& reason, std::string& reasonText) const;

    /// Returns whether the card is active. For a card that was never bought, leftDays is -1.
    bool GetMonthCardInfo(u32 cardId, float& leftDays) const;
    bool MonthCardRewardReceived(u32 rewardId) const;
    bool MonthCardHasRewardsToReceive() const;

    /// The callback gets the rewards that were granted, which may be none.
    void GetMonthCardReward(const std::vector<u8>& rewardIds, Callback<const std::vector<u8>&> onAnswer = {});
    void TryOpenDailyRewardWnd() const; // Does nothing unless today's reward can be taken.

    /// Asks to hide or show the badge, unless it is so already.
    void SendMsgSetHideVIP(bool isHide, Callback<u32> onRefused = {});

    // Purchases with real money (ClientCharge.cpp)
    static constexpr u32 ActLittleActRechargeID = 4001, ActLittleActRechargeType = 4; // The offer that is a draw.
    static constexpr u32 ActGrowthFundRechargeID = 4009, ActGrowthFundRechangetype = 5;

    std::string m_tdpayConfig; // The level from which the other way to pay is offered. Scripts may set it.
    std::vector<u32> ListChargeID; // Products that were bought, so their first bonus is spent.
    bool CanGetFirstChargeReward = false;
    bool DianKaHasCharged = false; // A point card was bought.
    bool HasCharged = false;
    float ChargedMoney = 0;
    std::vector<u32> ReceivedFirstChargeReward; // Rows of t_qv_first_recharge.

    static Row<Item_t_Recharge> ProductOf(u32 rechargeId);
    static Rows<Item_t_Recharge> ListedProducts(); // Those of the recharge page.
    static bool IsDianKa(); // The listed products are point cards.
    static bool IsIOS() { return false; }
    static const std::string& DeviceID();
    bool IsShowQVFirstRechargeWnd() const;
    bool ThisIsFirstCharge(const Item_t_Recharge& product) const;
    u32 GetGemCount(u32 rechargeId) const; // What a purchase gives now.

    void GetChargeInfo();
    static void ResetChargeButton();
    /// Asks the server for permission, then hands the purchase to the platform. OnUpdateChargeRes confirms it at any later time.
    bool Charge(u32 rechargeId);
    void SDKCharge(u32 rechargeId, u32 accountId);
    void OnUpdateChargeRes(const GameMsg_S2C_UpdateCharge& msg);
    static void OnChargeFinished(const Item_t_Recharge& product, u32 gems);
    void ClaimFirstChargeReward(Callback<> onSucceed);

    static void OpenChargeWnd();
    static void TryOpenFirstChargeWnd();

private:
    void UpdateVIPInfo(const GameMSG_S2C_UpdateVIPInfo& msg);
    void UpdateMonthCardInfo(const GameMsg_S2C_UpdateActivityCardInfo& msg);
    void OnMonthCards(const OrderedMap<u8, u32>& cards, const OrderedMap<u8, u32>& record);

    bool m_wasTold = false;
    OrderedMap<u8, u32> m_monthCardInfo; // When each card ends.
    OrderedMap<u8, u32> m_monthCardRewardRecord; // When each reward was last claimed.
};

} // namespace ClientData
