/*
 * Holds the demo world's tables against the client's list of known tables, once loaded straight
 * from the folder and once delivered through a catalog, as a player would get them.
 */
#include <doctest/doctest.h>

#include <filesystem>

#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/TableRows.h"
#include "client/config/app/GameConfigTables.h"
#include "engine/io/Files.h"
#include "world/data/ContentCatalog.h"

TEST_CASE("every table of the demo world has its columns in order and rows")
{
    Game game;
    DemoContent::LoadTables();
    REQUIRE_FALSE(config::KnownTable::All().empty());
    for (const config::KnownTable& table : config::KnownTable::All()) {
        CAPTURE(table.m_name);
        // The sheet counts the lines as they are, while m_read counts the rows that the client
        // keeps. Equal numbers mean that no row was left out as unusable.
        const DemoContent::Sheet sheet = DemoContent::Read(table.m_name);
        CHECK(table.m_read() > 0);
        CHECK(table.m_read() == sheet.m_rows.size());
        CHECK(std::ranges::equal(table.m_columns().Names(), sheet.m_columns));
    }
    CHECK(Config_t_game_config::Singleton().StarlightFirstSongSceneID != 0);
}

TEST_CASE("the demo world's catalog delivers every table under the name that the client asks for")
{
    Game game;
    // The catalog is made from the game's own folder, where the link shows it the tables and none
    // of the demo world's other content.
    std::filesystem::create_directory_symlink(DemoContent::Folder() + "/config", game.Folder() + "/config");
    Files::Write(game.Folder() + "/catalog.json", World::ContentCatalog(game.Folder()));
    const auto catalog = Assets::LoadCatalog(game.Folder() + "/catalog.json");
    REQUIRE(game.Until([&] { return catalog->IsDone(); }));
    // This table is asked for separately and its Singleton is a pointer, so the wait covers both
    // it and the common tables.
    Config_t_Slots::Init();
    REQUIRE(game.Until([] { return ConfigAssetItem::Singleton().IsLoadComplete() && Config_t_Slots::Singleton(); }));
    for (const config::KnownTable& table : config::KnownTable::All())
        CHECK_MESSAGE(ConfigAssetItem::Singleton().GetConfig(table.m_name), table.m_name);
    CHECK_FALSE(Config_t_Slots::Singleton()->Array.empty());
}
