#include "client/config/RowParts.h"
#include "client/core/time/Spans.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "world/areas/progress/activities/Charges.h"
#include "world/areas/progress/activities/Schedule.h"

namespace World {

/// How often a player has bought each gift, by recharge id.
struct BoughtGifts {
    OrderedMap<u32, u32> m_counts;
    FIELDS(m_counts)
};

/// Sells gifts for real money: the discount, which ends every Monday, and the packs of the VIP window.
class GiftSaleArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_GetActivityDiscountGift, GameMsg_C2S_GetActivityRechargeBuy>(this);
        State<Charges>().m_onPaid.push_back([this](Player& player, u32 recharge) {
            if (Deliver<Config_t_activity_recharge_shopping1>(player, recharge)) {
                GameMsg_S2C_DiscountGift_NotifyInfo push;
                push.m_chargeID = recharge;
                player.Send(push);
            } else if (Deliver<Config_t_activity_recharge_shopping>(player, recharge)) {
                player.Send(GameMsg_S2C_RechargeBuy_SyncInfo());
            }
        });
    }

    GameMsg_S2C_GetActivityDiscountGiftRes On(Player& player, const GameMsg_C2S_GetActivityDiscountGift&)
    {
        constexpr i64 kFirstMonday = 4; // 1970 began on a Thursday.
        const i64 monday = Today() + 7 - (Today() - kFirstMonday) % 7;
        GameMsg_S2C_GetActivityDiscountGiftRes reply;
        constexpr u16 kExperienced = 3; // Whoever has only just come is not met with offers.
        reply.m_isOpen = player.Level() >= kExperienced;
        reply.m_nEndTime = static_cast<u32>(monday * kDay - DemoWorld::kTimeZone * 3600);
        reply.m_mapChargeCount = CountsOf<Config_t_activity_recharge_shopping1>(player);
        return reply;
    }

    GameMsg_S2C_GetActivityRechargeBuyRes On(Player& player, const GameMsg_C2S_GetActivityRechargeBuy&)
    {
        GameMsg_S2C_GetActivityRechargeBuyRes reply;
        reply.m_mapChargeCount = CountsOf<Config_t_activity_recharge_shopping>(player);
        return reply;
    }

private:
    /// Returns whether the table sells a gift under this recharge id.
    template <class Config>
    bool Deliver(Player& player, u32 recharge)
    {
        const auto& gifts = Table<Config>().Array;
        const auto gift = std::ranges::find(gifts, recharge, &Config::ItemType::f_RechargeID);
        if (gift == gifts.end())
            return false;
        ++player.State<BoughtGifts>().m_counts[recharge];
        player.Give(BySex(player.Sex(), gift->f_RewardM, gift->f_RewardF));
        return true;
    }

    template <class Config>
    OrderedMap<u32, u32> CountsOf(Player& player) const
    {
        OrderedMap<u32, u32> counts;
        for (const auto& row : Table<Config>().Array)
            counts[row.f_RechargeID] = player.State<BoughtGifts>().m_counts[row.f_RechargeID];
        return counts;
    }
};
AREA(GiftSaleArea)

} // namespace World
