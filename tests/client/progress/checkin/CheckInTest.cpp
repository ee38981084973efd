#include "client/player/record/ClientPlayer.h"
#include "client/progress/checkin/ClientCheckIn.h"
#include "tests/InGame.h"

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

    Tell(game, 10, 3, false, 1);
    CHECK(States({10, 11, 12, 13, 14}) == std::vector{AlreadyCheckIn, CheckIn, FillCheckIn, FillCheckIn, Common});
    CHECK(checkIn.CalculateFillCheckInPrices(4) == 20 + 30 + 40 + 40);
    CHECK(checkIn.CalculateFillCheckInPrices(0) == 0);
    Tell(game, 11, 2, true);
    CHECK(States({11, 12, 13, 14}) == std::vector{AlreadyCheckIn, FillCheckIn, FillCheckIn, Common});
    CHECK(checkIn.ShowRedPoint()); // The reward for five days waits.
    Tell(game, 30, 0, true, 0, 3);
    CHECK_FALSE(checkIn.ShowRedPoint());

    constexpr i64 kNewYear = 1'798'732'800; // Midnight on the server's clock.
    for (const auto& [hour, month] : {std::pair(4, 12u), {5, 1u}}) {
        ClientPlayer::Singleton().SetSavedServerTime(kNewYear + hour * 3600);
        CHECK(ClientCheckIn::CurrentMonth() == month);
    }
}
