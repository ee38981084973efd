/*
 * Checks that the monthly check-in takes its state from the server's counts. Tell pushes those
 * counts, and ClientCheckIn turns them into day states, prices and the red point; the calendar
 * cases open the window and let it check in, fill in days or wait for the next counts. The clock
 * is set by hand for the turn of the month.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/checkin/ClientCheckIn.h"
#include "client/protocol/progress/CheckInMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/PopWndQueue.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

namespace {

void Tell(InGame& game, u8 days, u8 reachable, bool isToday, u8 filled = 0, u8 claimed = 0)
{
    GameMsg_S2C_GetCheckInInfo info;
    info.m_nCheckInCount = days;
    info.m_nCanRenewCount = reachable;
    info.m_bCheckIn = isToday;
    info.m_nRenewCount = filled;
    info.m_nTargetCount = claimed;
    game.Push(info);
}

// Asks for each day in the given order, so one comparison covers a whole run of days.
std::vector<CheckInItemState> States(std::initializer_list<u32> days)
{
    std::vector<CheckInItemState> states;
    for (const u32 day : days)
        states.push_back(ClientCheckIn::Singleton().GetStateByDay(day));
    return states;
}

} // namespace

TEST_CASE("the check-in's month begins at five, and its days and prices follow the server's counts")
{
    using enum CheckInItemState;
    InGame game("new");
    const ClientCheckIn& checkIn = ClientCheckIn::Singleton();

    // Ten days are done and three more can be reached. Today is still open and takes the first of
    // them, day 11; 12 and 13 can be filled in, and 14 is out of reach.
    Tell(game, 10, 3, false, 1);
    CHECK(States({10, 11, 12, 13, 14}) == std::vector{AlreadyCheckIn, CheckIn, FillCheckIn, FillCheckIn, Common});
    // One day was filled in before, so the prices go on from the second step, and 40 repeats as
    // the highest: 130 in all.
    CHECK(checkIn.CalculateFillCheckInPrices(4) == 20 + 30 + 40 + 40);
    CHECK(checkIn.CalculateFillCheckInPrices(0) == 0);
    // With today done, both reachable days are for filling in: 11 + 2 ends at day 13 again.
    Tell(game, 11, 2, true);
    CHECK(States({11, 12, 13, 14}) == std::vector{AlreadyCheckIn, FillCheckIn, FillCheckIn, Common});
    CHECK(checkIn.ShowRedPoint()); // The reward for five days waits.
    Tell(game, 30, 0, true, 0, 3);
    CHECK_FALSE(checkIn.ShowRedPoint());

    // This is eight hours before midnight UTC, so the server's day runs at UTC+8.
    constexpr i64 kNewYear = 1'798'732'800; // Midnight on the server's clock.
    for (const auto& [hour, month] : {std::pair(4, 12u), {5, 1u}}) {
        ServerClock::SetSavedServerTime(kNewYear + hour * 3600);
        CHECK(ClientCheckIn::CurrentMonth() == month);
    }
    // Days are counted from the first of January, so 40 is the tenth of February and 100 the
    // eleventh of April. Noon keeps clear of the change at five.
    for (const auto& [day, length] : {std::pair(0, 31u), {40, 28u}, {100, 30u}, {365 + 40, 29u}}) { // 2028 is a leap year.
        ServerClock::SetSavedServerTime(kNewYear + (day * 24 + 12) * 3600);
        CHECK(ClientCheckIn::GetCurrentMonthCheckInInfo().size() == length);
    }
}

TEST_CASE("the calendar checks in by itself, and gems fill in the missed days")
{
    InGame game("rich");
    game.Touch("ui_world/m_btnCheckin");
    World::TakeReceivedItems(game);
    CHECK(game.Sent<GameMsg_C2S_CheckIn>().size() == 1);
    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    const u32 days = ClientCheckIn::Singleton().TotalCheckInCount(), today = 26;
    // Both numbers are unsigned, so the difference below would wrap if the month were already
    // full.
    REQUIRE(days < today);
    // Worked out before paying, as the price of a day depends on how many have been filled in.
    const u32 price = ClientCheckIn::Singleton().CalculateFillCheckInPrices(static_cast<i32>(today - days));
    game.Touch(Format("ui_checkin/m_CellParent/#{0}/m_ButtonTips", today));
    game.Touch("UI_MessageBox/m_BtnOK");
    World::TakeReceivedItems(game);
    CHECK(ClientCheckIn::Singleton().TotalCheckInCount() == today);
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems - price);
    CHECK(game.TextOf("ui_checkin/m_LabelAccCount") == "12/12"); // The next reward needs fewer days than there are.
}

TEST_CASE("the calendar follows the server's counts, which may come after the answer")
{
    InGame game("new");
    Tell(game, 3, 1, false);
    GameMsg_S2C_CheckIn done;
    done.m_ItemReward = {1, 100};
    game.Answer<GameMsg_C2S_CheckIn>(done);
    game.Touch("ui_world/m_btnCheckin");
    World::TakeReceivedItems(game);
    constexpr const char* kDone = "ui_checkin/m_CellParent/#4/m_AlreadySignedIn";
    // The answer brings the reward but no new count, so day 4 stays unmarked until the counts are
    // pushed.
    CHECK_FALSE(game.Sees(kDone));
    Tell(game, 4, 0, true);
    game.Find(kDone);
}

TEST_CASE("the present is seen at once, also when the day's news have led to the calendar")
{
    InGame game("rich");
    // Brings up the news by hand, so that the calendar is reached through its button and not from
    // the world screen.
    PopWndQueue::Singleton().RegisterGreeting(UIFlag::ui_newflash, UIFlag::none);
    game.TouchText("Daily Check-in");
    game.Touch("ui_newflash/blueGoBtn");
    World::TakeReceivedItems(game);
    CHECK(InGame::Reaches("ui_checkin/m_CellParent/#1"));
}
