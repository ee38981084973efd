/*
 * Tests the limits of exchanges and timed gifts: how many the window offers, when the discount
 * ends, and how far a count can go. The counts come with the server's answers, so the cases ask
 * for them and let some frames pass before they read.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/gifts/UI_CommonExchargeWnd.h"
#include "client/protocol/progress/ActivityLoginMessages.h"
#include "client/role/clock/ServerClock.h"
#include "tests/InGame.h"
#include "world/areas/progress/activities/Charges.h"

TEST_CASE("an exchange offers as many as the material and the limit allow")
{
    using Modules::UI::UI_CommonExchargeWnd;
    constexpr u32 kFish = 54;
    InGame game("new", [](World::Player& me) { me.Give(28003, 4); });
    Lifetime life;
    int done = 0;
    UI_CommonExchargeWnd::Create(kFish, 1, life([&](int count) { done = count; }));
    game.Touch("ui_common_excharge/BtnMax");
    // The material sets the limit here: the four held are fewer than the five allowed.
    CHECK(InGame::TextOf("ui_common_excharge/m_fromCount") == "4/4");
    game.Type("ui_common_excharge/InputCount", "3");
    game.Touch("ui_common_excharge/btnOK");
    game.UntilGone("ui_common_excharge");
    CHECK(done == 3);
    // Each exchange takes one, so three of the four are gone.
    CHECK(game.Me().Count(28003) == 1);

    game.Me().Give(28003, 9);
    game.Frames(2);
    UI_CommonExchargeWnd::Create(kFish, 1); // Three of five are done.
    game.Touch("ui_common_excharge/BtnMax");
    // Now the limit decides: ten are held, but only two of the five exchanges are left.
    CHECK(InGame::TextOf("ui_common_excharge/InputCount") == "2");
}

TEST_CASE("the discount counts down to its last second, and a purchase counts at once")
{
    InGame game("new");
    ClientActivity& activities = ClientActivity::Singleton();
    // The end time comes with the answer, so it must have arrived before the clock is set against
    // it.
    activities.GetSpecialGiftInfo();
    game.Frames(3);
    i64 left = 0;
    std::string text;
    // 90'061 seconds are one day, one hour, one minute and one second. With one second left the
    // discount still runs; at zero it is over, and the time left still reads 0.
    for (const auto& [before, isRunning] : {std::pair(90'061, true), {1, true}, {0, false}}) {
        ServerClock::SetSavedServerTime(activities.SpecialGiftEndTime() - before);
        CHECK(activities.SpecialGiftNotEnded(left, text) == isRunning);
        CHECK(left == before);
        if (before > 1)
            CHECK(text == "Left: [00ff78]1 d 01:01:01[-]");
    }
    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    // The purchase is reported on the world's side, and the client's count must rise without
    // asking for the gift info again.
    game.GetWorld().State<World::Charges>().Tell(game.Me(), 2012);
    game.Frames(2);
    CHECK(activities.GetSpecialGiftChargeCount(2) == 1);
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems + 300);

    // This moves the world's time and not only the client's clock, since the world keeps the
    // counts; the client sees them emptied after it asks again.
    game.GetWorld().SetTime(activities.SpecialGiftEndTime()); // On Monday the counts begin anew.
    activities.GetSpecialGiftInfo();
    game.Frames(3);
    CHECK(activities.GetSpecialGiftChargeCount(2) == 0);
}

TEST_CASE("more exchanges than the server's count can hold stay at its end")
{
    InGame game("new");
    ClientActivity& activities = ClientActivity::Singleton();
    GameMsg_S2C_Activity_GetActivityExchangeInfoRes info;
    info.m_exchange.m_nActivityId = 54;
    // 250 and the 10 exchanged below make 260, more than a byte holds. The count must stop at 255
    // and not wrap round to 4.
    info.m_exchange.m_mapRecord.Set(1, 250);
    game.Answer<GameMsg_C2S_Activity_GetActivityExchangeInfo>(info);
    GameMsg_S2C_Activity_GetActivityExchangeRewardRes reward;
    reward.m_nActivityId = 54;
    reward.m_nId = 1;
    reward.m_nNum = 10;
    game.Answer<GameMsg_MSG_C2S_Activity_GetActivityExchangeReward>(reward);
    activities.SendMsgGetActivityExchangeInfo(54);
    game.Frames(3);
    activities.SendMsgGetActivityExchangeReward(54, 1, 10);
    game.Frames(3);
    CHECK(activities.GetExchangeCount(54, 1) == 255);
}
