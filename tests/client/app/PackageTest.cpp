/*
 * Tests how the client finds its servers, from the built-in package table or from the one a
 * Package writes, and how strictly both start-up tables are parsed. Each case makes its Game
 * first, since a Package writes into the game's folder. The parsing checks build tables straight
 * from text, while the others go through PackageConfig.
 */
#include <doctest/doctest.h>

#include "tests/client/app/Package.h"

#include "client/config/ConfigTable.h"
#include "client/config/app/GameConfig.h"
#include "client/config/app/PackageConfig.h"
#include "engine/assets/Assets.h"
#include "engine/io/Files.h"

TEST_CASE("the program ships with a package that runs on this machine's own servers")
{
    Game game;
    CHECK(PackageConfig::Config().f_ftpServer.starts_with("http://127.0.0.1:"));
    CHECK(PackageConfig::Config().f_photoServer.starts_with("http://127.0.0.1:"));
    CHECK_FALSE(GameConfig::OpenVoskSDK());
}

TEST_CASE("the setting puts other servers in the place of the built-in ones")
{
    Game game;
    const Package package(game, "http://data");
    CHECK(PackageConfig::Config().f_type == "demo_cn"); // the first row of this number
    CHECK(PackageConfig::IsCN());
    CHECK(PackageConfig::FirstGameConfigUrl() == "http://data/update.json");
    CHECK(PackageConfig::FtpUrl() == "http://data/");
    PackageConfig::SetVersionDay("20260101");
    CHECK(PackageConfig::FtpUrl() == "http://data/20260101");
}

TEST_CASE("a package is made for mainland China when its type says so in any case")
{
    // The letters count in any case and anywhere in the type: 'Android_CN2' has them in the
    // middle.
    for (const auto& [type, isCN] : {std::pair("Android_CN2", true), std::pair("", false), std::pair("en", false)}) {
        Game game;
        const Package package(game, "", type);
        CHECK(PackageConfig::IsCN() == isCN);
    }
}

TEST_CASE("a package cannot name another server behind the address of the data server")
{
    // Joined to the server's address, these would give another port, the host 'data.evil.example',
    // or 'data' as a user name at 'evil.example'. An empty path is refused by the same rule.
    for (const char* path : {"", ":8750/update.json", ".evil.example/update.json", "@evil.example/update.json"}) {
        Game game;
        const Package package(game, "http://data", "demo_cn", path);
        CHECK_THROWS_WITH(PackageConfig::FirstGameConfigUrl(), doctest::Contains("does not begin with '/'"));
    }
}

TEST_CASE("switches are read by the order of their lines")
{
    Game game;
    // Keys are ignored and blank lines skipped: the third filled line is PackageID, and its 'abc'
    // reads as 0.
    const Config_t_qv_game_config config("a\t1\r\n\r\nb\t0\nPackageID\tabc\nc\t1 \nd\t1\ne\ttrue\nf\t0\textra\n");
    CHECK(config.IsOpenNoviceGuide);
    CHECK_FALSE(config.IsOpenVoskSDK);
    CHECK(config.PackageID == 0);
    CHECK_FALSE(config.IsShowNetworkLog);
    CHECK(config.IsShowFPS);
    CHECK_FALSE(config.EditorLanIsCN);
}

TEST_CASE("start-up tables that cannot be used say why, every time")
{
    Game game;
    CHECK_THROWS_WITH(Config_t_qv_game_config("a\t1\n"), doctest::Contains("ends before the line of IsOpenVoskSDK"));
    CHECK_THROWS_WITH(Config_t_package_config(""), doctest::Contains("no header line"));
    game.TakeLog();
    // This row stops at ten columns. The log may name the column it lacks, but must not show the
    // row's contents.
    CHECK_THROWS_AS(Config_t_package_config("head\n1\tcn\t\t\t\t\t\t\t\tthe-key\n"), config::BrokenTable);
    CHECK(game.LogCount("line 2: it ends before column 11 (f_statServer)") == 1);
    CHECK_FALSE(game.Logged("the-key"));
    Assets::SetBuiltinFolder(game.Folder());
    for (int i = 0; i < 2; ++i)
        CHECK_THROWS_WITH(PackageConfig::Config(), doctest::Contains("t_qv_game_config"));
    // The third line gives package id 9 whatever its key, and the package table has just rows 7
    // and 1.
    Files::Write(game.Folder() + "/Config/t_qv_game_config.txt", "a\t1\nb\t1\nc\t9\nd\t1\ne\t1\nf\t1\ng\t1\n");
    const Package package(game, "http://data");
    CHECK_THROWS_WITH(PackageConfig::Config(), "Package config is null, id: 9");
}
