/*
 * Tests when VIP rewards and month cards become due and end, and whether open windows follow a
 * change of the VIP level. The first test feeds ClientVIP with known times and moves only the
 * saved clock; the second pushes levels while a window is covered by another page.
 */
#include <doctest/doctest.h>

#include "client/items/currencies/UI_BuyGoldWnd.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/progress/vip/UI_VIPWnd.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"

TEST_CASE("VIP rewards and month cards turn at five in the morning")
{
    InGame game("rich");
    ClientVIP& vip = ClientVIP::Singleton();
    REQUIRE(vip.VIPLevel() == 3);
    // The start is 14:00, so 15 hours later is 05:00 on the next day.
    constexpr u32 kAfternoon = InGame::kStartTime, kNextMorning = kAfternoon + 15 * 3600;
    vip.VIPInfo()->m_nRewardTime = kAfternoon;
    GameMsg_S2C_UpdateActivityCardInfo cards;
    // Card 2 would run until 14:00 tomorrow by its time alone, yet it no longer counts from 05:00
    // on. Card 1 has days left and goes on bringing rewards.
    cards.m_mapCard = {{1, kAfternoon + 9 * 86'400}, {2, kAfternoon + 86'400}};
    cards.m_mapRecord = {{3, kAfternoon}};
    game.Push(cards);

    // One second before five nothing is due and card 2 still holds; at five exactly both turn.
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

TEST_CASE("open windows show at once how often a higher VIP level lets her buy and refresh")
{
    using namespace Modules::UI;
    InGame game("new");
    const struct {
        UIFlag m_window;
        std::any m_data;
        std::string m_limit;
    } rows[] = {{UIFlag::ui_buy_gold, UI_BuyGoldWnd::CurrencyType::Apt, "lblLeftTip"},
        {UIFlag::ui_spirit_exchange, {}, "m_freeCount"}, {UIFlag::ui_vip, UI_VIPWnd::Widget::ExchangeShop, "m_LabelRefreshTips"}};
    GameMSG_S2C_UpdateVIPInfo higher;
    higher.m_VIPInfo.m_nLevel = 4;
    for (const auto& [window, data, limit] : rows) {
        CAPTURE(NameOf(window));
        // Takes back level 4 from the row before. Without this the limit would already be the
        // higher one, and the text could not change.
        game.Push(GameMSG_S2C_UpdateVIPInfo());
        game.Open(window, {.data = data});
        const std::string before = game.TextOf(limit);
        game.Open(UIFlag::ui_task); // She may buy the level on a page above.
        game.Push(higher);
        UIManager::HideUIWnd(UIFlag::ui_task);
        // The uncovered window gets two frames to write its new limit.
        game.Frames(2);
        CHECK(game.TextOf(limit) != before);
        UIManager::HideUIWnd(window);
    }
}
