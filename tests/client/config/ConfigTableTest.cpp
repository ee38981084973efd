/*
 * Checks how tab-separated text becomes typed rows and lookups by key, mostly on two small tables
 * that exist for these tests alone. A case hands text to ConfigAssetItem, either directly with
 * SetConfig or through a content catalog, and then builds the table or asks for its Singleton. The
 * text has to be there first, since a table without any throws. The cases also pin down what is
 * forgiven in a cell, which row wins when a key comes twice, and when a failed load or an
 * incomplete value may be tried again.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/client/config/TableFixture.h"
#include "tests/engine/assets/Content.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/TableRows.h"
#include "client/config/progress/CalendarTables.h"
#include "engine/ui/Localization.h"

namespace {

// FIELDS lists the members in the order of the columns in Give's header. The widths matter to the
// cases below: 256 does not fit the u8, nor 40000 the i16, whose largest value is 32767.
struct Item_t_song {
    u32 f_Id{};
    Cell f_Name_old;
    u8 f_Stars{};
    i16 f_Shift{};
    float f_Length{};

    // The cell holds a key of the texts. It is looked up at each call, so a change of language
    // shows without reading the table again, and a key that has no text comes back as it is.
    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_Id, f_Name_old, f_Stars, f_Shift, f_Length)
};

} // namespace

// With the usual key holder, the last row that has a key answers for it.
struct Config_t_song : ConfigTable<Config_t_song, &Item_t_song::f_Id> {
    static constexpr std::string_view kName = "t_song";
};
// The same rows, but found by a text and with the first row answering for a repeated key.
struct Config_t_songbook : ConfigTable<Config_t_songbook, &Item_t_song::f_Name_old, KeyHolder::FirstRow> {
    static constexpr std::string_view kName = "t_songbook";
};
// Makes the reader for the row type of this file. It stands between the two unnamed namespaces
// because an explicit instantiation must be in a namespace that encloses the template's own.
template std::vector<Item_t_song> config::ReadRows(std::string_view, std::string_view);

namespace {

// Adds the header line, so that callers write rows alone. With no rows the table still has its
// header, which makes it empty rather than broken.
void Give(std::string_view table, std::string rows)
{
    ConfigAssetItem::Singleton().SetConfig(std::string(table), "id\tname\tstars\tshift\tlength\n" + std::move(rows));
}

} // namespace

TEST_CASE("a table reads its lines whatever their ends, and its numbers leniently")
{
    Game game;
    // Each text spells the same two rows, with other line ends, blank lines, surplus cells or
    // spaces around the numbers. The last two have x and 40000 as the second shift; neither is a
    // number that an i16 can hold, so both must read as 0.
    const char* const texts[] = {
        "1\tsun\t3\t-2\t61.5\n2\t moon \t4\t0\t1e2\n",
        "1\tsun\t3\t-2\t61.5\r\n\r\n2\t moon \t4\t0\t1e2",
        "\n1\tsun\t3\t-2\t61.5\r2\t moon \t4\t0\t1e2\tmore\t\r\r",
        " 1 \tsun\t+3\t -2\t61.50\n2\t moon \t4\tx\t1e2\t",
        "1\tsun\t3\t-2\t61.5\n2\t moon \t4\t40000\t100",
    };
    for (const char* text : texts) {
        CAPTURE(text);
        Give("t_song", text);
        // A new table for each text, not the Singleton, so that no rows of an earlier text can
        // answer.
        const Config_t_song table;
        REQUIRE(table.Array.size() == 2);
        CHECK(table.Array[0].f_Id == 1);
        CHECK(table.Array[0].f_Stars == 3);
        CHECK(table.Array[0].f_Shift == -2);
        CHECK(table.Array[0].f_Length == 61.5f);
        // Spaces are dropped around numbers but belong to a text.
        CHECK(table.Array[1].f_Name_old == " moon ");
        CHECK(table.Array[1].f_Shift == 0);
        CHECK(table.Array[1].f_Length == 100);
    }
    // Numbers out of range become 0 and do not wrap: -1 must not turn into the key 4294967295. The
    // cell nan is no usable length either.
    Give("t_song", "-1\t\t256\t\tnan\n");
    const Config_t_song table;
    CHECK(table.Array[0].f_Id == 0);
    CHECK(table.Array[0].f_Stars == 0);
    CHECK(table.Array[0].f_Length == 0);
}

TEST_CASE("a key finds its last row, in the place of its first one")
{
    Game game;
    Give("t_song", "5\tfirst\t1\t0\t0\n7\tother\t1\t0\t0\n5\tlast\t1\t0\t0\n");
    const Config_t_song& table = Config_t_song::Singleton();
    CHECK(table.Array.size() == 3);
    CHECK(table.GetConfig(5)->f_Name_old == "last");
    // Key 5 came before 7 and stays ahead of it, though its value is now the third row.
    CHECK(table.configDic().begin()->second->f_Name_old == "last");
    CHECK(table.FirstRow(&Item_t_song::f_Id, 5)->f_Name_old == "first");
    CHECK_FALSE(table.GetConfig(6));
    // Cut to 32 bits this key would be 5 and would find a row, so the lookup must notice that it
    // does not fit.
    CHECK_FALSE(table.GetConfig((i64(1) << 32) + 5));
    CHECK_FALSE(table.GetConfig(-1));

    Give("t_songbook", "1\tsun\t0\t0\t0\n2\tsun\t0\t0\t0\n3\tmoon\t0\t0\t0\n");
    const Config_t_songbook& book = Config_t_songbook::Singleton();
    CHECK(book.GetConfig("sun")->f_Id == 1);
    CHECK(book.GetConfig("moon")->f_Id == 3);
    CHECK(game.LogCount("has the key sun twice") == 1);
}

TEST_CASE("cells that are missing at the end of a line are empty")
{
    Game game;
    Give("t_song", "1\tsun\t3\n2\tmoon\r\n3\n");
    const Config_t_song& table = Config_t_song::Singleton();
    REQUIRE(table.Array.size() == 3);
    CHECK(table.GetConfig(1)->f_Stars == 3);
    CHECK(table.GetConfig(1)->f_Length == 0);
    CHECK(table.GetConfig(3)->f_Name_old.empty());
}

TEST_CASE("rows that cannot be used are left out and logged once; the others stay")
{
    Game game;
    // Rows 2 and 3 have a word where a date is needed. Row 4 has one too, as its end, but stays
    // because it has no start.
    GiveTable("t_newsflash", "f_NewsflashID f_UpTime f_DownTime",
        {"1 2026-1-1 -", "2 soon -", "3 2026-1-1 never", "4 - never", "5 2026-1-1 2027-1-1"});
    const Config_t_newsflash& news = Config_t_newsflash::Singleton();
    CHECK(Ids(news.AllRows(), &Item_t_newsflash::f_NewsflashID) == std::vector<u32>{1, 4, 5});
    CHECK(game.LogCount("the table t_newsflash is used without 2 of its rows") == 1);
}

TEST_CASE("a table without rows is empty; a missing or broken one is an error that says where, until it is mended")
{
    Game game;
    CHECK_THROWS(Config_t_song::Singleton());
    CHECK(game.LogCount("Config file is not exist, name t_song") == 1);

    // Line ends alone give no header, so this is still an error; the header without rows, further
    // down, is not. The earlier throws leave nothing behind that would stop the last reading.
    ConfigAssetItem::Singleton().SetConfig("t_song", "\r\n\n");
    CHECK_THROWS(Config_t_song::Singleton());

    Give("t_song", "");
    CHECK(Config_t_song::Singleton().Array.empty());
    CHECK_FALSE(Config_t_song::Singleton().GetConfig(0));
}

TEST_CASE("the tables arrive in one request; when that fails it says why and can be made again")
{
    struct Director : Owner {
        int m_loaded = 0;
        void OnTables() { ++m_loaded; }
    };
    Game game;
    const std::string text = "header\n1\tsun\t3\t-2\t61.5\n";
    Content content(game.Folder());
    // No content has the hash 00, so the request is bound to fail on arrival.
    content.Add("config@t_song", AssetKind::Text, "config/t_song.txt", text, {"config"}).m_sha256 = "00";
    content.Load();

    Director director;
    ConfigAssetItem& loader = ConfigAssetItem::Singleton();
    loader.OnLoadedEvent({&director, &Director::OnTables});
    CHECK(loader.State() == LoadState::UnderWay);
    REQUIRE(game.Until([&] { return loader.State() == LoadState::Failed; }));
    CHECK(game.LogCount("the design tables did not arrive: its content is not what the catalog's hash says") == 1);
    CHECK_THROWS(Config_t_song::Singleton());

    Assets::ClearCatalogs();
    Content mended(game.Folder() + "/mended");
    mended.Add("config@t_song", AssetKind::Text, "config/t_song.txt", text, {"config"});
    mended.Load();
    // The mended catalog starts nothing by itself. Load makes the request again, and the callback
    // that was given before the failure is still waiting for it.
    CHECK(director.m_loaded == 0);
    loader.Load();
    REQUIRE(game.Until([&] { return director.m_loaded == 1; }));
    CHECK(Config_t_song::Singleton().GetConfig(1)->f_Stars == 3);

    loader.OnLoadedEvent({&director, &Director::OnTables});
    CHECK(director.m_loaded == 2); // at once
}

TEST_CASE("a localised column follows the language")
{
    Game game;
    Localization::Add("KEY\tEnglish\tChinese\nsun\tSun\t太阳\n");
    Give("t_song", "1\tsun\t0\t0\t0\n2\tunknown\t0\t0\t0\n");
    const Config_t_song& table = Config_t_song::Singleton();
    CHECK(table.GetConfig(1)->f_Name() == "Sun");
    Localization::SetLanguage("Chinese");
    CHECK(table.GetConfig(1)->f_Name() == "太阳");
    CHECK(table.GetConfig(2)->f_Name() == "unknown");
}

TEST_CASE("a cached value is published only when complete")
{
    Game game;
    // Neither an exception nor an empty result is kept, so the first three calls each run their
    // function. The 7 is kept, the fourth function does not run, and the count stays at 3.
    const Cached<std::vector<int>, Kept::WhileNotEmpty> cached;
    int calls = 0;
    CHECK_THROWS(cached.Get([&]() -> std::vector<int> {
        ++calls;
        throw std::runtime_error("broken");
    }));
    CHECK(cached
              .Get([&] {
                  ++calls;
                  return std::vector<int>();
              })
              .empty());
    CHECK(cached
              .Get([&] {
                  ++calls;
                  return std::vector{7};
              })
              .front() == 7);
    CHECK(cached
              .Get([&] {
                  ++calls;
                  return std::vector{8};
              })
              .front() == 7);
    CHECK(calls == 3);
}
