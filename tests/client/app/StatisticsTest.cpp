/*
 * Checks what the client reports about a player's first steps, through UserDataAnalyze and through
 * GameInfoStat. Package points the client at a statistics address, and the requests that a
 * DataServer received are the evidence. StartAgain stands for a second run of the same
 * installation, where only saved data can tell that something has already happened.
 */
#include <doctest/doctest.h>

#include "tests/client/app/Package.h"

#include "client/app/statistics/UserDataAnalyze.h"
#include "client/platform/statistics/GameInfoStat.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/base/Singleton.h"
#include "engine/io/Files.h"
#include "world/data/DataServer.h"

using Quovella::UserDataAnalyze;
using World::DataServer;
using Step = UserDataAnalyze::ActionType;

namespace {

// Ends the singletons as leaving the program would, then names the same data folder again, so the
// next run finds what this one saved.
void StartAgain(const Game& game)
{
    Singletons::EndAll();
    Files::SetDataFolder(game.Folder() + "/data");
}

} // namespace

TEST_CASE("steps of a new player are told once each, in the first run only")
{
    Game game;
    DataServer server;
    const Package package(game, server.Url());
    CHECK(UserDataAnalyze::IsFirstLogin());
    UserDataAnalyze::TryMark(Step::FirstOpen);
    UserDataAnalyze::TryMark(Step::FirstOpen);
    // Neither the repeated step nor this one may send anything. The second request proves it
    // below, since it is already the one for the main city.
    UserDataAnalyze::TryMaskAtGuiding(Step::NoviceGuide_EnterStarlight);
    REQUIRE(game.Until([&] { return server.Requests("/stat").size() == 1; }));
    ClientPlayer::Singleton().m_RoleInfo = MakeShared<RoleInfoData>();
    // Larger than a signed 32-bit number can hold (2147483647), so a signed conversion on the way
    // would show in the request.
    ClientPlayer::Singleton().m_RoleInfo->m_RoleID = 4000000000u;
    UserDataAnalyze::TryMark(Step::EnterMainCity);
    REQUIRE(game.Until([&] { return server.Requests("/stat").size() == 2; }));
    const std::vector<World::WebRequest> requests = server.Requests("/stat");
    CHECK(requests[0].Field("action") == "1");
    CHECK(requests[0].Field("roleid") == "0");
    CHECK(requests[0].Field("device").starts_with("qv_0_"));
    CHECK(requests[1].Field("action") == "14");
    CHECK(requests[1].Field("roleid") == "4000000000");
    // Marking steps does not end the first run; only the next start does.
    CHECK(UserDataAnalyze::IsFirstLogin());

    StartAgain(game);
    CHECK_FALSE(UserDataAnalyze::IsFirstLogin());
    UserDataAnalyze::TryMark(Step::LoginWndOpen);
    game.Frames(5);
    CHECK_FALSE(game.Logged("action: 5"));
}

TEST_CASE("without a statistics server nothing is told, and the next run is not the first")
{
    Game game;
    const Package package(game, "");
    UserDataAnalyze::TryMark(Step::FirstOpen);
    GameInfoStat::instance().SendGameStat(eGameInfoStat::account_login, 0);
    CHECK(game.Logged("HttpError"));
    StartAgain(game);
    // The first run is used up even if its steps reached nobody.
    CHECK_FALSE(UserDataAnalyze::IsFirstLogin());
}

TEST_CASE("what an installation does for the first time is told once")
{
    Game game;
    DataServer server;
    const Package package(game, server.Url());
    CHECK(GameInfoStat::isFirstOpenGame());
    GameInfoStat::instance().SendGameStat(eGameInfoStat::account_login, 0);
    GameInfoStat::instance().SendGameStat(eGameInfoStat::role_login, 77);
    // The repeat is not sent: one account login and one role login make two requests.
    GameInfoStat::instance().SendGameStat(eGameInfoStat::role_login, 77);
    const std::string page = "/stat/api/statistics/client";
    REQUIRE(game.Until([&] { return server.Requests(page).size() == 2; }));
    StartAgain(game);
    CHECK_FALSE(GameInfoStat::isFirstOpenGame());
    CHECK_FALSE(GameInfoStat::instance().CheckIsFirstAction(eGameInfoStat::role_login));
    // Each kind of action is remembered by itself, so one that was not sent still counts as first.
    CHECK(GameInfoStat::instance().CheckIsFirstAction(eGameInfoStat::create_role));
    CHECK(Preferences::GetInt("GameInfoStat_role_login") == 1);
    CHECK(server.Requests(page).size() == 2);
}
