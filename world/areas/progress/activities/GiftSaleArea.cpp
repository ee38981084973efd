#include "client/config/RowParts.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "world/areas/progress/activities/Charges.h"
#include "world/areas/progress/activities/Schedule.h"

namespace World {

/// How often a player has bought each pack of the VIP window, by recharge id.
struct BoughtGifts {
    OrderedMap<u32, u32> m_counts;
    FIELDS(m_counts)
};

/// The same for the discount, whose counts begin anew every Monday.
struct WeeklyGifts {
    i64 m_week = 0;
    OrderedMap<u32, u32> m_counts;
    FIELDS(m_week, m_counts)
};

/// Sells gifts for real money: the discount, which ends every Monday, and the packs of the VIP window.
class GiftSaleArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_GetActivityDiscountGift, GameMsg_C2S_GetActivityRechargeBuy>(this);
        State<Charges>().m_onPaid.push_back([this](Player& player, u32 recharge) {
            if (Deliver<Config_t_activity_recharge_shopping1>(player, recharge, CountsOfWeek(player))) {
                GameMsg_S2C_DiscountGift_NotifyInfo push;
                push.m_chargeID = recharge;
                player.Send(push);
            } else if (Deliver<Config_t_activity_recharge_shopping>(player, recharge, player.State<BoughtGifts>().m_counts)) {
                player.Send(GameMsg_S2C_RechargeBuy_SyncInfo());
            }
        });
    }

    GameMsg_S2C_GetActivityDiscountGiftRes On(Player& player, const GameMsg_C2S_GetActivityDiscountGift&)
    {
        GameMsg_S2C_GetActivityDiscountGiftRes reply;
        constexpr u16 kExperienced = 3; // Whoever has only just come is not met with offers.
        reply.m_isOpen = player.Level() >= kExperienced;
        reply.m_nEndTime = static_cast<u32>(GetWorld().TimeOf(WeekBegin(GetWorld().DateNow()) + 7 * kDay));
        reply.m_mapChargeCount = CountsOf<Config_t_activity_recharge_shopping1>(CountsOfWeek(player));
        return reply;
    }

    GameMsg_S2C_GetActivityRechargeBuyRes On(Player& player, const GameMsg_C2S_GetActivityRechargeBuy&)
    {
        GameMsg_S2C_GetActivityRechargeBuyRes reply;
        reply.m_mapChargeCount = CountsOf<Config_t_activity_recharge_shopping>(player.State<BoughtGifts>().m_counts);
        return reply;
    }

private:
    using Counts = OrderedMap<u32, u32>;

    Counts& CountsOfWeek(Player& player) const
    {
        WeeklyGifts& gifts = player.State<WeeklyGifts>();
        if (std::exchange(gifts.m_week, GetWorld().ThisWeek()) != GetWorld().ThisWeek())
            gifts.m_counts = {};
        return gifts.m_counts;
    }

    /// Returns whether the table sells a gift under this recharge id.
    template <class Config>
    bool Deliver(Player& player, u32 recharge, Counts& counts)
    {
        const auto& gifts = Table<Config>().Array;
        const auto gift = std::ranges::find(gifts, recharge, &Config::ItemType::f_RechargeID);
        if (gift == gifts.end())
            return false;
        ++counts[recharge];
        player.Give(BySex(player.Sex(), gift->f_RewardM, gift->f_RewardF));
        return true;
    }

    template <class Config>
    Counts CountsOf(Counts& bought) const
    {
        Counts counts;
        for (const auto& row : Table<Config>().Array)
            counts[row.f_RechargeID] = bought[row.f_RechargeID];
        return counts;
    }
};
AREA(GiftSaleArea)

} // namespace World
