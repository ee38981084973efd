#pragma once
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "world/Area.h"

struct Item_t_Recharge;

namespace World {

/// What a player has bought with real money: player.State<Purchases>().
struct Purchases {
    std::vector<u32> m_products; // Rows of t_Recharge, each once.
    bool m_hasPointCard = false, m_hasFirstGift = false;
    OrderedMap<u8, u32> m_cards; // Month cards and when they end.
    OrderedMap<u8, u32> m_claims; // Their rewards and when they were last taken.
    FIELDS(m_products, m_hasPointCard, m_hasFirstGift, m_cards, m_claims)
};

/// Keeps the VIP records (player.State<CVIPUpdateInfo>()) and sells the products of t_Recharge. The data server takes the orders.
class VipArea : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnEnter(Player& player) override;
    void Describe(Player& player, BasePlayerInfo& info) override;

    /// Hands out a product that was paid for.
    void Deliver(Player& player, const Item_t_Recharge& product, const std::string& order);

    GameMsg_S2C_CheckChargeRes On(Player& player, const GameMsg_C2S_CheckCharge& request);
    GameMsg_S2C_GetChargeInfoRes On(Player& player, const GameMsg_C2S_GetChargeInfo& request);
    GameMsg_S2C_GetFirstChargeRewardRes On(Player& player, const GameMsg_C2S_GetFirstChargeReward& request);
    GameMsg_S2C_SetHideVIPRes On(Player& player, const GameMsg_C2S_SetHideVIP& request);
    GameMsg_S2C_VIPLevelUpRewardResult On(Player& player, const GameMSG_C2S_VIPLevelUpReward& request);
    GameMsg_S2C_GetVIPDailyRewardResult On(Player& player, const GameMsg_C2S_GetVIPDailyReward& request);
    GameMsg_S2C_GetActivityCardRewardRes On(Player& player, const GameMSG_C2S_GetActivityCardReward& request);

private:
    /// The purchase that the server has allowed, and that still has to be paid.
    struct Checkout {
        u32 m_product = 0;
    };

    bool TakeOrder(const std::string& order);
    void AddGrowth(Player& player, u32 growth);
    void TellRoom(Player& player);
    double SinceMorningOf(i64 time) const; // Seconds since 05:00 on that calendar date; below 0 before it.
    bool IsActive(Player& player, u8 card) const;
};

} // namespace World
