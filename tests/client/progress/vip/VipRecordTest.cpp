#include <doctest/doctest.h>

#include "client/progress/vip/ClientVIP.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/role/clock/ServerClock.h"
#include "tests/InGame.h"

TEST_CASE("VIP rewards and month cards turn at five in the morning")
{
    InGame game("rich");
    ClientVIP& vip = ClientVIP::Singleton();
    REQUIRE(vip.VIPLevel() == 3);
    constexpr u32 kAfternoon = InGame::kStartTime, kNextMorning = kAfternoon + 15 * 3600;
    vip.VIPInfo()->m_nRewardTime = kAfternoon;
    GameMsg_S2C_UpdateActivityCardInfo cards;
    cards.m_mapCard = {{1, kAfternoon + 9 * 86'400}, {2, kAfternoon + 86'400}};
    cards.m_mapRecord = {{3, kAfternoon}};
    game.Push(cards);

    for (const auto& [now, isDue] : {std::pair(kNextMorning - 1, false), {kNextMorning, true}}) {
        ServerClock::SetSavedServerTime(now);
        i32 days = 0;
        CanGetVipDailyReward reason{};
        std::string text;
        float leftDays = 0;
        CHECK(vip.CanGetDailyReward(3, days, reason, text) == isDue);
        CHECK(vip.MonthCardHasRewardsToReceive() == isDue);
        CHECK(vip.GetMonthCardInfo(2, leftDays) != isDue);
    }
}
