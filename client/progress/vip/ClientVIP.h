#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/protocol/progress/VIPMessages.h"

struct Item_t_vip;
namespace GMClient {
struct GameMsg_S2C_UpdateActivityCardInfo;
}

namespace ClientData {

// The names of the values are the ends of text keys.
ENUM(CanGetVipDailyReward, int, CanGet, HaveReceived, NotBecomeVIP, LevelError)
ENUM(CanGetVIPLevelUpReward, int, CanGet, HaveReceived, NotBecomeVIP, NotExitVIPReward, LevelNotEnough)

/// The local player's VIP standing and month cards.
/// TODO(progress): The requests, the daily reward's window and the recharge.
class ClientVIP : public CSingleton<ClientVIP>, public IClentDataProcesser {
public:
    void RegisterMessage() override;
    void ClearData() override;

    Shared<CVIPUpdateInfo> VIPInfo(); // All zero until the server has told it.
    u8 VIPLevel() const { return m_VIPInfo ? m_VIPInfo->m_nLevel : u8(0); }
    bool IsVIP() const { return VIPLevel() != 0; }
    bool IsHideVIP() const { return m_VIPInfo && m_VIPInfo->m_bHideVIP; }
    Row<Item_t_vip> Config() const;
    static u32 MaxVIPLevel();
    static u32 MaxPhotoCount();

    bool CanGetDailyReward(u32 level, i32& days, CanGetVipDailyReward& reason, std::string& reasonText) const;
    bool CanGetLevelUpReward(u16 level, CanGetVIPLevelUpReward& reason, std::string& reasonText) const;

    /// Returns whether the card is active. For a card that was never bought, leftDays is -1.
    bool GetMonthCardInfo(u32 cardId, float& leftDays) const;
    bool MonthCardRewardReceived(u32 rewardId) const;
    bool MonthCardHasRewardsToReceive() const;

    static void OpenChargeWnd();
    /// Asks to hide or show the badge, unless it is so already.
    void SendMsgSetHideVIP(bool isHide, Callback<u32> onRefused = {});

private:
    void UpdateVIPInfo(const GameMSG_S2C_UpdateVIPInfo& msg);
    void UpdateMonthCardInfo(const GameMsg_S2C_UpdateActivityCardInfo& msg);

    Shared<CVIPUpdateInfo> m_VIPInfo;
    bool m_wasTold = false;
    OrderedMap<u8, u32> m_monthCardInfo; // When each card ends.
    OrderedMap<u8, u32> m_monthCardRewardRecord; // When each reward was last claimed.
};

} // namespace ClientData
