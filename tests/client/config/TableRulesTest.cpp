/*
 * Checks how cells are read and what happens when they cannot be: some readers fall back to a
 * usual value, some drop the bad part, and others throw. Tables come in as raw text through
 * SetConfig or Tune, by GiveTable, or as demo content, while many cases fill a single row by hand
 * and need no table. Each case makes its Game first, as the log that is searched for reports
 * belongs to it. Several cases also set up the player, babies or idol data that a row's answer
 * depends on, and do so before asking. Repeated calls are deliberate: they show that a fault is
 * reported once, or that it throws again.
 */
#include <doctest/doctest.h>

#include <set>

#include "client/role/babies/OwnBabies.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "tests/client/config/TableFixture.h"
#include "tests/engine/assets/Content.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/app/GameConfigTables.h"
#include "client/config/app/HelpTables.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/dance/StarlightTables.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolCompeteType.h"
#include "client/idol/groups/IdolTables.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/ui/Localization.h"

namespace {

template <class T>
using Values = std::vector<T>;

/// Hands the tuning table in with these settings.
void Tune(std::initializer_list<std::pair<int, const char*>> settings)
{
    // A line has six cells, of which the readers here need the first two; the four tabs at the end
    // stand for the empty rest.
    std::string text = "f_id\tf_value\tf_des_old\tf_des2_old\tf_ClassName\tf_ClassNameType\n";
    for (const auto& [id, value] : settings)
        text += Format("{0}\t{1}\t\t\t\t\n", id, value);
    ConfigAssetItem::Singleton().SetConfig("t_system_config", text);
}

// Gives a server time as the number of seconds that IsInUpProbabilityTime takes.
i64 Timestamp(const char* serverTime)
{
    return static_cast<i64>(CommonFunc::ConvertDateTimeInt(DateTime::ParseStrict(serverTime)));
}

} // namespace

TEST_CASE("settings are read in their forms; one that cannot be read takes its usual value")
{
    Game game;
    // Good, broken and half-readable values are mixed in one table, since a bad setting must not
    // harm the others.
    Tune({{1, "0.1|x|0.3"}, {2, "12"}, {9, "10,110||20,120"}, {3, "many"}, {32, "2,110|3|5,150"}, {43, "0"}, {54, "1"}, {55, "2"},
        {56, "3"}, {57, "x"}, {58, "5"}, {113, "5,105"}, {138, "x"}, {139, "50|abc"}});
    const Config_t_system_config& config = Config_t_system_config::Singleton();

    CHECK(config.SingleNotePoint() == 12);
    // A 0 that is really set must stay 0 and not be taken for a missing value.
    CHECK(config.SlideNotePoint() == 0);
    CHECK(config.DoubleNotePoint() == 150);
    // Asked a second time so that the check of the log can prove a single report.
    CHECK(config.DoubleNotePoint() == 150);
    CHECK(game.LogCount("t_system_config has a bad setting 3: many, exception:'many' is not a number of the wanted kind") == 1);
    CHECK(config.LongNotePoint() == 200); // missing

    // One bad number makes the whole list useless, as the limits belong together, so all eight
    // usual ones are taken.
    CHECK(config.BubbleJudgeRange() == Values<float>{-0.5f, -0.35f, -0.22f, -0.1f, 0.1f, 0.22f, 0.35f, 0.5f});
    CHECK(config.BubbleJudgeRange().size() == 8);
    CHECK(game.LogCount("泡泡模式判定值配置错误:0.1|x|0.3, exception:") == 1);
    CHECK(config.TrackJudgeRange().size() == 8); // missing

    using Step = Config_t_system_config::BubbleComboRatio;
    // An empty entry between bars is skipped, whereas an entry of one number, the "3" in setting
    // 32, throws the whole list back to its usual steps.
    CHECK(config.BubbleComboRank() == Values<Step>{{10, 110}, {20, 120}});
    CHECK(config.AuPerfectComboRank() == Values<Step>{{0, 100}, {2, 110}, {4, 120}, {6, 135}, {9, 150}});
    CHECK(game.Logged("劲舞模式连P系数配置错误:2,110|3|5,150, exception:2 numbers were wanted, found \"3\""));
    CHECK(config.TaikoComboRank() == config.TrackComboRank());

    // These ratios are single settings, so just the unreadable one of id 57 is replaced, by 20.
    CHECK(config.DynJudgeLevelCrazyRatio() == Values<u32>{1, 2, 3, 20, 5});

    // The cell counts in hundredths: 50 becomes 0.5, and the unreadable part becomes 0 without
    // spoiling the first.
    CHECK(config.BubbleLoveTrough() == Values<float>{0.5f, 0});
    CHECK(config.BurstAuLoveTrough().empty());
    CHECK(game.LogCount("t_system_config error! id: 186 not find") == 1);
    CHECK(config.CoupleBubbleComboLvl() == 0);
    CHECK(config.CoupleVOSComboLvl() == 0);
}

TEST_CASE("single values go by the place of their line")
{
    Game game;
    std::string text;
    // This table has no header, so the first line is already a value. Lines end in a carriage
    // return and a line feed, an empty one follows the fourth, and the line with i = 7 holds no
    // number.
    for (int i = 0; i < 20; ++i)
        text += Format("whatever\t{0}\r\n{1}", i == 7 ? "none" : std::to_string(100 + i), i == 3 ? "\r\n" : "");
    ConfigAssetItem::Singleton().SetConfig("t_game_config", text);
    CHECK(Config_t_game_config::Singleton().SpiritCityGuide_SpiritID == 100);
    // This is the fifth value, 100 + 4. The empty line before it must not take a place, or all
    // later values would move by one.
    CHECK(Config_t_game_config::Singleton().DynamicBoneCollider_Bones == "104");
    // A text where a number is wanted gives 0, and the values after it keep their places.
    CHECK(Config_t_game_config::Singleton().RidingDanceDefaultVehicleID == 0);
    CHECK(Config_t_game_config::Singleton().StarlightFirstSongSceneID == 119);
}

TEST_CASE("a table with too few single values says which one is missing")
{
    Game game;
    // Two lines fill the first two places, so the third is the first one missing and has to be
    // named in the error.
    ConfigAssetItem::Singleton().SetConfig("t_game_config", "a\t1\nb\t2\n");
    CHECK_THROWS_WITH(Config_t_game_config::Singleton(),
        "the table t_game_config cannot be used: it ends before the line of DanceGuide_SceneID");
}

TEST_CASE("rows that were loaded again stay valid")
{
    Game game;
    Content content(game.Folder());
    content.Add("config@t_slots", AssetKind::Text, "config/t_Slots.txt", "header\n7\tname\t\t\t\t\t\t\t\t\n");
    content.Load();
    // Init only starts the loading: the Singleton is empty right after it, and the game has to run
    // on until the table is there.
    Config_t_Slots::Init();
    CHECK_FALSE(Config_t_Slots::Singleton());
    REQUIRE(game.Until([] { return Config_t_Slots::Singleton(); }));
    // Holds a row of the first table across the second Decode. The new table replaces the old one,
    // but a Row keeps what it points to alive, so code that still has it can go on reading.
    const Row<Item_t_Slots> old = &Config_t_Slots::Singleton()->Array.front();
    Config_t_Slots::Decode(MakeShared<const TextAsset>("t_Slots", "header\n8\tother\t\t\t\t\t\t\t\t\n"));
    CHECK(Config_t_Slots::Singleton()->Array.front().f_ItemId == 8);
    CHECK(old->f_Name_old == "name");
}

TEST_CASE("a song's stars go by mode and level")
{
    Game game;
    Item_t_music song;
    // The level chooses the column and the mode the number in it. f_Star1 has a number for mode 1
    // alone, and f_Star3 stays empty.
    song.f_Star1 = "1";
    song.f_Star2 = "1|2|3|4|5";
    const struct {
        int m_mode;
        u8 m_level;
        u32 m_stars;
    } cases[] = {{1, 2, 1}, {2, 2, 2}, {3, 2, 3}, {4, 2, 4}, {5, 2, 5}, {6, 2, 1}, {24, 2, 1}, {1, 1, 1}, {5, 0, 3}, {5, 4, 3}};
    for (const auto& [mode, level, stars] : cases)
        CHECK(Config_t_music::GetMusicStar(mode, level, &song) == stars);
    // The column exists here but lacks a number for the mode, which also gives 3 stars and is
    // reported. The two reports come from these two calls; the unknown levels above add none.
    CHECK(Config_t_music::GetMusicStar(2, 1, &song) == 3);
    CHECK(Config_t_music::GetMusicStar(1, 3, &song) == 3);
    CHECK(game.LogCount("has no stars for the dance mode") == 2);
    CHECK(Config_t_music::GetLevelString(7) == "???");
}

TEST_CASE("chance picks songs of the place that is asked for")
{
    Game game;
    DemoContent::LoadTables();
    const Config_t_music& music = Config_t_music::Singleton();
    // Twenty draws, since a single one could hit the right place by luck.
    for (int i = 0; i < 20; ++i) {
        CHECK(music.GetConfigById(music.RandomJapanMusic())->f_Place == 1);
        CHECK(music.GetConfigById(music.RandomMusic()));
    }
    const std::string header = "f_MusicId";
    ConfigAssetItem::Singleton().SetConfig("t_music", header);
    // Built directly so that it reads the table without songs. The draw for one place then falls
    // back to a fixed song, but the draw from all songs has nothing to give and throws.
    const Config_t_music empty;
    CHECK(empty.RandomHawaiiMusic() == 10019);
    CHECK_THROWS(empty.RandomMusic());
}

TEST_CASE("the songs of an album come in their order, whatever the file's")
{
    Game game;
    DemoContent::LoadTables();
    const Rows<Item_t_perform_music> songs = Config_t_perform_music::Singleton().GetMusicsByAlbum(102);
    // Without this check an album that was not found would pass the loop with no songs at all.
    REQUIRE(songs.size() == 5);
    for (std::size_t index = 0; index < songs.size(); ++index)
        CHECK(songs[index]->f_MusicIndex == index);
    CHECK_FALSE(Config_t_perform_album::Singleton().GetById(-1));
}

TEST_CASE("the idol road leads from chapters to levels to events")
{
    Game game;
    DemoContent::LoadTables();
    // Chapter 1 names a level 999 that does not exist, 2 has no levels, 3 has an unreadable level
    // and 4 a gap among its rewards. The levels are handed in before the first chapter is asked,
    // as they are looked up by these ids.
    ConfigAssetItem::Singleton().SetConfig("t_idolroad_chapter", "header\n"
                                                                 "1\tone\t\t101|999|103\t2|4\t\t\t\t\t\n"
                                                                 "2\tempty\t\t\t\t\t\t\t\t\n"
                                                                 "3\tbroken\t\t101|x\t2|4\t\t\t\t\t\n"
                                                                 "4\tbroken\t\t101\t2||4\t\t\t\t\t\n");
    ConfigAssetItem::Singleton().SetConfig("t_idolroad_level", "header\n101\ta\t\t1|2|3|4\n103\tb\t\t7|8\n");
    const Config_t_idolroad_chapter& chapters = Config_t_idolroad_chapter::Singleton();
    const Row<Item_t_idolroad_chapter> chapter = chapters.GetConfigById(1);
    CHECK(Ids(chapter->SortedLevelList(), &Item_t_idolroad_level::f_LevelID) == Values<u32>{101, 103});
    // The road begins with the first event of the first level, 1 in level 101. It ends with the
    // third event of the last level, here 103, which has just two.
    CHECK(chapter->FirstLevelAndEvent() == 1);
    CHECK(chapter->LastLevelAndEvent() == 0); // the last level lacks its third event
    // Level 101 has four events, yet the last one is the third: the place is fixed and not taken
    // from the length of the list.
    CHECK(Config_t_idolroad_level::Singleton().GetItemById(101)->LastEventID() == 3);
    CHECK(chapter->MaleGetRewardConditionList() == Values<u32>{2, 4});

    CHECK(chapters.GetConfigById(2)->SortedLevelList().empty());
    CHECK(chapters.GetConfigById(2)->FirstLevelAndEvent() == 0);
    // A chapter with an unreadable number is dropped as a whole rather than shown with levels
    // missing.
    CHECK_FALSE(chapters.GetConfigById(3));
    CHECK_FALSE(chapters.GetConfigById(4)); // else the third reward took the second's place
}

TEST_CASE("an offer of the idol shop ends at its daily limit, or else at its limit for ever")
{
    Game game;
    Item_t_idolshop offer;
    offer.f_ExchangeID = 7;
    offer.f_Limited_Times = 1;
    CHECK_FALSE(offer.CantExcharge()); // the server has told nothing yet

    // The pointer is shared with ClientIdol, so filling the maps through it changes what the offer
    // sees. Offer 7 was made twice today and five times in all.
    const auto made = ClientIdol::Singleton().IdolExchangeInfo = MakeShared<IdolExchangeInfo>();
    made->m_mapDay = {{u8{7}, u8{2}}};
    made->m_mapTotal = {{u8{7}, u8{5}}};
    // With a daily limit the limit for ever is not looked at: 3 a day and 1 for ever is still open
    // after 2 today and 5 in all. A limit of 0 means none. The keys of the maps are one byte wide,
    // so offer 263 is looked up as 263 - 256 = 7 and shares its counts.
    const struct {
        u32 m_id, m_daily, m_ever;
        bool m_isOver;
    } cases[] = {{7, 0, 0, false}, {7, 2, 0, true}, {7, 3, 1, false}, {7, 0, 5, true}, {7, 0, 6, false}, {8, 1, 1, false},
        {256 + 7, 2, 0, true}};
    for (const auto& [id, daily, ever, isOver] : cases) {
        CAPTURE(daily);
        CAPTURE(ever);
        offer.f_ExchangeID = id;
        offer.f_Limited_Times_PerDay = daily;
        offer.f_Limited_Times = ever;
        CHECK(offer.CantExcharge() == isOver);
    }
}

TEST_CASE("times of day, and what is none")
{
    Game game;
    // Spaces around the time are allowed and seconds may be left out: 9:05 is 9 * 3600 + 5 * 60 =
    // 32700. 24:00 is accepted as the end of a day.
    const std::pair<const char*, i32> times[] = {{"0:00", 0}, {" 9:05 ", 32700}, {"23:59:59", 86399}, {"24:00", 86400}};
    for (const auto& [text, seconds] : times)
        CHECK(ParseTimeOfDay(text) == seconds);
    // Each text breaks one rule: minutes are required, minutes and seconds end at 59, nothing goes
    // past 24:00, and there are at most three parts, all of them numbers that are not negative.
    for (const char* text : {"", "20", "20:", "20:60", "20:00:60", "24:00:01", "-1:00", "1:2:3:4", "eight:00"}) {
        CAPTURE(text);
        CHECK_THROWS(ParseTimeOfDay(text));
    }
}

TEST_CASE("the week of the idol competition")
{
    Game game;
    DemoContent::LoadTables(); // sign-up from Monday 10:00 to Wednesday 10:00, final on Saturday
    const Config_t_teambattle_time& week = Config_t_teambattle_time::Singleton();
    // The remaining seconds run to the end of the current stage. After the final on Saturday the
    // stage lasts over the turn of the week until Monday 10:00, which makes 36 hours from Saturday
    // 22:00 and 22 from Sunday noon. The end belongs to the stage: on Wednesday at 10:00:00
    // sign-up has 0 seconds left, and a second later the competition has begun.
    const struct {
        const char* m_date; // 2026-06-07 is a Sunday
        IdolCompeteType m_type;
        u32 m_remain;
    } cases[] = {
        {"2026-06-07 12:00:00", IdolCompeteType::PlayoffEnd, 22 * 3600},
        {"2026-06-08 09:59:59", IdolCompeteType::PlayoffEnd, 1},
        {"2026-06-08 10:00:00", IdolCompeteType::SignUp, 48 * 3600},
        {"2026-06-10 10:00:00", IdolCompeteType::SignUp, 0},
        {"2026-06-10 10:00:01", IdolCompeteType::Compete, 36 * 3600 - 1},
        {"2026-06-11 21:00:00", IdolCompeteType::Compete, 3600},
        {"2026-06-12 19:15:00", IdolCompeteType::Playoff_8, 900},
        {"2026-06-12 19:45:00", IdolCompeteType::PlayoffEnd_8, 900},
        {"2026-06-12 23:00:00", IdolCompeteType::PlayoffEnd_4, 20 * 3600},
        {"2026-06-13 20:30:00", IdolCompeteType::Playoff_1, 0},
        {"2026-06-13 22:00:00", IdolCompeteType::PlayoffEnd, 36 * 3600},
    };
    for (const auto& [date, type, remain] : cases) {
        CAPTURE(date);
        // Starts with a value that no case expects, so that a call which does not write the
        // remainder is noticed.
        u32 left = 99;
        CHECK(week.GetCompeteType(DateTime::ParseStrict(date), left) == type);
        CHECK(left == remain);
    }
    u32 left = 0;
    CHECK_THROWS(week.IsInTime(7, DateTime(), left));
}

TEST_CASE("odds are raised at the times of their schedule only")
{
    Game game;
    // Type 1 takes weekdays with 0 for Sunday and 6 for Saturday, type 2 a first and a last date;
    // types 0 and 3 never raise the odds. A time window includes its start but not its end, which
    // is why 24:00 is needed to cover 23:59:59. The unreadable "x" does not matter once an earlier
    // window fits, and a single date is not a range.
    const struct {
        u16 m_type;
        const char* m_days;
        const char* m_times;
        const char* m_now;
        bool m_isRaised;
    } cases[] = {
        {0, "0|6", "00:00:00,23:59:59", "2026-06-06 21:00:00", false},
        {1, "0|6", "20:00:00,22:00:00", "2026-06-06 21:00:00", true}, // a Saturday
        {1, "0|6", "20:00:00,22:00:00", "2026-06-06 20:00:00", true},
        {1, "0|6", "20:00:00,22:00:00", "2026-06-06 22:00:00", false},
        {1, "0|6", "20:00:00,22:00:00", "2026-06-05 21:00:00", false},
        {1, "6", "10:00,11:00|20:00,21:00|x", "2026-06-06 20:30:00", true},
        {1, "6", "20:00,24:00", "2026-06-06 23:59:59", true},
        {2, "2026-6-1 0:00:00|2099-12-31 0:00:00", "10:00,11:00", "2050-01-01 10:30:00", true},
        {2, "2026-6-1 0:00:00|2026-6-2 0:00:00", "10:00,11:00", "2026-06-02 10:30:00", false},
        {2, "2026-6-1 0:00:00", "10:00,11:00", "2026-06-01 10:30:00", false},
        {3, "6", "20:00,22:00", "2026-06-06 21:00:00", false},
    };
    for (const auto& [type, days, times, now, isRaised] : cases) {
        CAPTURE(now);
        CAPTURE(type);
        Item_t_gift gift;
        gift.f_CoverageType = type;
        gift.f_CoverageDate = days;
        gift.f_OpenTimePeriod = times;
        CHECK(gift.IsInUpProbabilityTime(Timestamp(now)) == isRaised);
    }
    Item_t_gift broken;
    broken.f_CoverageType = 1;
    broken.f_CoverageDate = "Saturday";
    CHECK_FALSE(broken.IsInUpProbabilityTime(0));
    // Asking again must not report again, as the count below shows.
    CHECK_FALSE(broken.IsInUpProbabilityTime(0));
    CHECK(game.LogCount("times of raised odds cannot be read") == 1);
}

TEST_CASE("lists of a gift pack")
{
    Game game;
    Item_t_gift gift;
    // Commas and bars both part ids, but the entry of three numbers gives its first alone:
    // "3001,3002" yields two ids and "3004,5,9" just 3004.
    gift.f_DropMaleId = "3001,3002|3003|3004,5,9";
    gift.f_FirstDisplayMaleID = "7||9";
    CHECK(gift.DropMaleIds() == Values<u32>{3001, 3002, 3003, 3004});
    CHECK(gift.DropFemaleId().empty());
    // The result follows the order of the list that is passed in, not that of the cell, and leaves
    // out 8, which the cell does not name. The first argument is the sex; the female cell is
    // empty.
    CHECK(gift.GetSameFirstDisplayList(0, {9, 8, 7}) == Values<u32>{9, 7});
    CHECK(gift.GetSameFirstDisplayList(1, {9, 8, 7}).empty());
}

TEST_CASE("currencies and their items find each other")
{
    Game game;
    DemoContent::LoadTables();
    const Config_t_consume& consume = Config_t_consume::Singleton();
    // The item is taken from the table and then turned back into the currency, so both directions
    // must agree whatever its id is.
    const u32 horn = consume.GetConsumeItemID(eConsumeItemType::BigHorn);
    CHECK(Config_t_item::Singleton().GetConfig(horn));
    CHECK(consume.GetConsumeItemType(horn) == eConsumeItemType::BigHorn);
    // "None" has no item and an ordinary item has no currency; each side has its own value for
    // that.
    CHECK(consume.GetConsumeItemID(eConsumeItemType::None) == 0);
    CHECK(consume.GetConsumeItemType(12001) == eConsumeItemType::None);
    const auto listed = Config_t_item::Singleton().GetAssignmentList(5);
    CHECK(std::ranges::count(Ids(listed, &Item_t_item::f_ItemID), 31006) == 1);
    CHECK(std::ranges::all_of(listed, [](const auto& item) { return item->f_AssignmentType == 5; }));
    // 65541 cut down to 16 bits would be 5. It must stay an unknown kind and not give the list of
    // kind 5.
    CHECK(Config_t_item::Singleton().GetAssignmentList(65536 + 5).empty());
}

TEST_CASE("what an equip and a dye row tell of their images")
{
    Game game;
    Item_t_equip skin;
    // Bars part face, body and leg, and commas part several images of the face.
    skin.f_MainTexture = "face1,face2|body|leg";
    CHECK(skin.SkinFace() == Values<Cell>{"face1", "face2"});
    CHECK(skin.SkinBody() == "body");
    CHECK(skin.SkinLeg() == "leg");
    // Without f_SkinValue the skin is a medium grey. Once it is set, a part that is no number
    // counts as 0, and 51 / 255 gives 0.2.
    CHECK(skin.SkinColor() == Color{128 / 255.0f, 128 / 255.0f, 128 / 255.0f, 1});
    skin.f_SkinValue = "255,x,51";
    CHECK(skin.SkinColor() == Color{1, 0, 0.2f, 1});

    Item_t_discolor dye;
    dye.f_MaterialName = "A|B";
    dye.f_Channel = "1,3|2";
    dye.f_DyeingConsume = "34001,2";
    // Each pair is the place of the material and the channel less one: "1,3" for A gives channels
    // 0 and 2, "2" for B gives channel 1.
    CHECK(dye.ChannelData() == Values<DiscolorChannelData>{{0, 0}, {0, 2}, {1, 1}});
    CHECK(dye.consumeItemId() == 34001);
    CHECK(dye.consumeItemCount() == 2);
    CHECK(game.TakeLog().empty());
}

TEST_CASE("a broken dye row is reported once and keeps what can be read")
{
    Game game;
    // Neither an empty cost nor one whose count is missing or unreadable may leave half a cost
    // behind: the id 34001 is dropped together with its count.
    for (const char* cost : {"", "34001", "34001,two"}) {
        CAPTURE(cost);
        Item_t_discolor dye;
        dye.f_MaterialName = "A|B";
        dye.f_Channel = "x,2";
        dye.f_DyeingConsume = cost;
        CHECK(dye.consumeItemId() == 0);
        CHECK(dye.consumeItemCount() == 0);
        // The readable channel 2 of material A survives as 1. Material B has no part in f_Channel,
        // which is the second thing reported.
        CHECK(dye.ChannelData() == Values<DiscolorChannelData>{{0, 1}});
        CHECK(game.LogCount("t_discolor names no cost") == 1);
        CHECK(game.LogCount("t_discolor has materials without channels") == 1);
        // Empties the log so that the next round counts its own reports.
        game.TakeLog();
    }
}

TEST_CASE("prices are read strictly")
{
    Game game;
    Item_t_Transformation slot;
    // The gap is dropped, which leaves three numbers with 50 as the second.
    slot.f_consume = "1,,50,2592000";
    CHECK(slot.ListUnlockClothCellRate().count == 50);
    // Too few numbers, one that is unreadable, and a first number past 255 all throw. A price must
    // not turn into 0 or be cut to a smaller one.
    for (const char* price : {"", "1", "1,x,0", "256,50,0"}) {
        CAPTURE(price);
        Item_t_Transformation broken;
        broken.f_consume = price;
        CHECK_THROWS(broken.ListUnlockClothCellRate());
    }

    Item_t_sundry resets;
    // A gap empties the whole list, as otherwise 20 would become the price of the second time
    // instead of the third. A 0 that is written out is a real price and stays.
    resets.f_Value = "10||20";
    CHECK(resets.PriceList().empty());
    Item_t_sundry draws;
    draws.f_Value = "0|10|20";
    CHECK(draws.PriceList() == Values<u32>{0, 10, 20});

    Item_t_noteskin skin;
    // Here a gap is skipped, but a word throws.
    skin.f_ExchangeNeed = "10,,20";
    CHECK(skin.GetNoteCost() == Values<i32>{10, 20});
    skin.f_ExchangeNeed = "10,free";
    CHECK_THROWS(skin.GetNoteCost());

    // Item 301 can be had through two items, and the first row wins, while repeated keys in many
    // other tables go to the last.
    GiveTable("t_purchase_channel", "f_GiveItemID f_BuyItemID", {"301 30001", "301 30002"});
    CHECK(Config_t_purchase_channel::Singleton().GetBuyItemID(301) == 30001);
    CHECK(Config_t_purchase_channel::Singleton().GetBuyItemID(302) == 0);
    CHECK(game.LogCount("t_purchase_channel.xlsx cannot found id: 302") == 1);
}

TEST_CASE("each mode has its own judge windows under a boss's skill")
{
    Game game;
    Item_t_star_sign_skill skill;
    // The three modes read different cells. A gap is dropped, and an empty cell gives no windows
    // at all.
    skill.f_LaymanDetermineIntervalAU = "0.2";
    skill.f_LaymanDetermineIntervalDY = "0.05||0.1";
    CHECK(skill.KuShouJudgeRangeDynamic() == Values<float>{0.05f, 0.1f});
    CHECK(skill.KuShouJudgeRangeAu() == Values<float>{0.2f});
    CHECK(skill.KuShouJudgeRangeBB().empty());

    Item_t_star_sign_skill broken;
    broken.f_LaymanDetermineIntervalBB = "0.1|x";
    CHECK_THROWS(broken.KuShouJudgeRangeBB());
    // The first failure must not leave a list behind that a second call would return.
    CHECK_THROWS(broken.KuShouJudgeRangeBB()); // no round is judged by zeros
}

TEST_CASE("lists of a key map hold the last row of a key, groups of the file hold all")
{
    Game game;
    // Item 1 comes twice. In a map by id its later row replaces the first but keeps the place, so
    // the kinds read 2, 2, 1, and item 1 is gone from the list of kind 1.
    GiveTable("t_Dressup", "f_ItemID f_Type", {"1 1", "2 2", "3 1", "1 2"});
    const Config_t_Dressup& dressups = Config_t_Dressup::Singleton();
    CHECK(Ids(dressups.GetThemeList(), &Item_t_Dressup::f_ItemID) == Values<u32>{3});
    CHECK(Ids(dressups.GetBgList(), &Item_t_Dressup::f_ItemID) == Values<u32>{1, 2});
    CHECK(Ids(dressups.GetAllDressUp(), &Item_t_Dressup::f_Type) == Values<u32>{2, 2, 1});

    // Card 4 is the single one with type 2 and two players: 2 is for one player, 3 has another
    // type, and the later row of 1 turns it into type 1.
    GiveTable("t_animation_card", "f_id f_type f_player_count", {"1 2 2", "2 2 1", "3 5 2", "4 2 2", "1 1 2"});
    CHECK(Ids(Config_t_animation_card::Singleton().GetAllMountCard(), &Item_t_animation_card::f_id) == Values<u32>{4});

    // This list is built from all rows of the file, so item 1 stays under kind 5 although its last
    // row says 6.
    GiveTable("t_item", "f_ItemID f_AssignmentType", {"1 5", "2 5", "1 6"});
    CHECK(Ids(Config_t_item::Singleton().GetAssignmentList(5), &Item_t_item::f_ItemID) == Values<u32>{1, 2});

    // Song 1 comes twice and its last row counts, with 100. The language 9 of song 3 adds nothing
    // to the lists checked here.
    GiveTable("t_bgm", "f_MusicId f_Languages f_BPM", {"1 1 80", "2 3 90", "1 1 100", "3 9 110"});
    const Config_t_bgm& songs = Config_t_bgm::Singleton();
    CHECK(songs.ChineseDict().At(1u)->f_BPM == 100);
    CHECK(songs.JapanDict().empty());
    CHECK(songs.USADict().size() == 1);
}

TEST_CASE("only the baby that the player carries locks action cards")
{
    Game game;
    // At ability level 0, that of a new baby, card 1 is known and card 2 is not; both are known
    // from level 1.
    GiveTable("t_baby_study2", "f_AbilityLevel f_AnimCardID", {"0 1", "1 1|2"});
    constexpr u32 kKnown = 1, kUnknown = 2;
    ClientPlayer::Singleton().m_RoleInfo = MakeShared<RoleInfoData>();
    ClientPlayer::Singleton().m_RoleInfo->m_RoleID = 77;
    const auto baby = OwnBabies::Singleton().Babies.emplace_back(MakeShared<BabyInfo>());
    // Someone else carries the baby, so even an action it does not know stays free. The baby is
    // shared with OwnBabies, and changing the carrier below takes effect at once.
    baby->m_nCarrierID = 78;
    CHECK_FALSE(ClientBaby::Singleton().IsLockedAction(kUnknown));
    baby->m_nCarrierID = 77;
    CHECK(ClientBaby::Singleton().IsLockedAction(kUnknown));
    CHECK_FALSE(ClientBaby::Singleton().IsLockedAction(kKnown));
}

TEST_CASE("each part of a random name comes from a row of its own")
{
    Game game;
    // Two rows of three parts allow 2 * 2 * 2 = 8 names. If all parts came from one row, just
    // "abc" and "ABC" could appear.
    GiveTable("t_name", "f_name1 f_name2 f_name3", {"a b c", "A B C"});
    std::set<std::string> names;
    // A thousand draws make it practically certain that each of the eight names turns up.
    for (int i = 0; i < 1000; ++i)
        names.insert(Config_t_name::Singleton().GetRandomName());
    CHECK(names == std::set<std::string>{"abc", "abC", "aBc", "aBC", "Abc", "AbC", "ABc", "ABC"});
}

TEST_CASE("suits hold their parts, and nothing is the suit of what has none")
{
    Game game;
    DemoContent::LoadTables();
    const Config_t_equip& equips = Config_t_equip::Singleton();
    CHECK(Ids(equips.GetSuit(2), &Item_t_equip::f_ItemID) == Values<u32>{58001, 58002});
    // Suit 0 means that an item belongs to none, so it must not gather all single items into one
    // suit.
    CHECK(equips.GetSuit(0).empty());
    CHECK(equips.GetSuit(99).empty());
}

TEST_CASE("profile and VIP kinds map to the settings they belong to")
{
    Game game;
    Item_t_beautify_card card;
    Item_t_vip_animation animation;
    // The place in this list is the row's f_Type. Types 6 and 7 lie behind the known ones and both
    // give 102.
    const u8 cards[] = {5, 6, 7, 8, 9, 10, 102, 102};
    for (u32 type = 0; type < std::size(cards); ++type) {
        card.f_Type = type;
        CHECK(Config_t_beautify_card::GetType(&card) == cards[type]);
    }
    // The kind starts at 0 and goes up by one after each check; the fourth has no setting of its
    // own and gives 102, as with the cards.
    for (const u8 kind : {1, 2, 3, 102}) {
        CHECK(Config_t_vip_animation::GetType(&animation) == kind);
        ++animation.f_Type;
    }
}

TEST_CASE("VIP levels by growth and by what they unlock")
{
    Game game;
    DemoContent::LoadTables(); // growth 0, 100, 500, 2000, 8000, 20000 and on to level 15
    const Config_t_vip& vip = Config_t_vip::Singleton();
    // A level begins at exactly its growth: 19999 is still level 4 and 20000 is 5. Values beyond
    // the last level stay at 15, even those that a signed 32-bit number could not hold.
    const std::pair<u32, u32> cases[] = {{0, 0}, {99, 0}, {100, 1}, {499, 1}, {500, 2}, {19999, 4}, {20000, 5}, {4000000000, 15}};
    for (const auto& [growth, level] : cases)
        CHECK(vip.GetVipLevelByExp(growth) == level);
    // The column to search is passed as a member pointer, and an action that no level unlocks
    // gives an empty row.
    CHECK(vip.UnlockLevel(&Item_t_vip::f_ShowAction, 3)->f_VIP == 3);
    CHECK_FALSE(vip.UnlockLevel(&Item_t_vip::f_ShowAction, 99));

    std::string text = "header\n3\t50";
    // Fills the rest of the row with empty cells. The table starts at level 3 with a growth of 50,
    // so a growth of 10 lies below all rows and gets the lowest level there is, not 0.
    text.append(34, '\t');
    ConfigAssetItem::Singleton().SetConfig("t_vip", text);
    const Config_t_vip late;
    CHECK(late.GetVipLevelByExp(10) == 3);
}

TEST_CASE("a billboard shows from its start until its end; without a start it always does")
{
    Game game;
    const DateTime now(2026, 6, 6, 12);
    const struct {
        const char* m_up;
        const char* m_down;
        bool m_isShown;
    } cases[] = {{"", "2020-1-1", true}, {"2026-6-6 12:00:00", "", true}, {"2026-6-6 12:00:01", "", false},
        {"2026-1-1", "2026-6-6 12:00:00", false}};
    for (const auto& [up, down, isShown] : cases) {
        Item_t_mall_billboard board;
        board.f_UpTime = up;
        board.f_DownTime = down;
        CHECK(board.IsShown(now) == isShown);
    }
}

TEST_CASE("an exchange offers the first entry of its cells, and nothing for an empty one")
{
    Game game;
    ConfigAssetItem::Singleton().SetConfig(
        "t_world_exchange", "header\n1\t301,5|302,1\t\t30,20\t2\t0\t0\n2\t\t\t30,20\t2\t0\t0\n");
    const Config_t_world_exchange& shop = Config_t_world_exchange::Singleton();
    // The cell offers two rewards and the first is taken. An entry of two numbers has 0 as its
    // third.
    CHECK(shop.GetConfig(1)->ExchangeItem() == TableText::RewardItem{301, 5, 0});
    CHECK(shop.GetConfig(1)->MaterialItem() == TableText::RewardItem{30, 20, 0});
    // An empty cell gives an empty item and one report that names the row.
    CHECK(shop.GetConfig(2)->ExchangeItem() == TableText::RewardItem{});
    CHECK(game.LogCount("t_world_exchange names no reward where row 2 needs one") == 1);
}

TEST_CASE("a figure offers the functions that there are and reports the others")
{
    Game game;
    DemoContent::LoadTables();
    Item_t_world_npc npc;
    // The empty part is passed over silently, while the word and the unknown 99 are reported
    // separately. Neither keeps function 3 from being offered.
    npc.f_NpcFunction = "3||x|99";
    CHECK(Ids(npc.Functions(), &Item_t_world_npc_function::f_Index) == Values<u32>{3});
    CHECK(game.Logged("npc function index is not a int, index: x"));
    CHECK(game.Logged("npc function index is not found in [t_world_npc_function], index: 99"));
}

TEST_CASE("scenes by kind, and seats by scene")
{
    Game game;
    DemoContent::LoadTables();
    const Rows<Item_t_scene> stages = Config_t_scene::Singleton().GetRoomDatasByType(2);
    // Scene 0 stands at the head of the stages with an icon of its own, but is not among the
    // scenes of kind 5.
    CHECK(Ids(stages, &Item_t_scene::f_SceneID) == Values<u32>{0, 20001, 20002, 20003});
    CHECK(stages.front()->f_Icon == "suiji");
    CHECK(Ids(Config_t_scene::Singleton().GetRoomDatasByType(5), &Item_t_scene::f_SceneID) == Values<u32>{501});
    // A seat is found by scene and number together.
    CHECK(Config_t_scene_interaction::Singleton().GetConfig(100002, 33)->f_FurnitureName == "ride_33");
    CHECK_FALSE(Config_t_scene_interaction::Singleton().GetConfig(100001, 99));
}

TEST_CASE("party rooms have rates of three numbers")
{
    Game game;
    Item_t_partyroom room;
    // Three numbers make a rate, of which the first is timeliness and the third count; the gap
    // between the rates is dropped.
    room.f_RoomRate = "86400,1,100||172800,3,180";
    REQUIRE(room.ListRoomRate().size() == 2);
    CHECK(room.ListRoomRate()[1].timeliness == 172800);
    CHECK(room.ListRoomRate()[1].count == 180);
    // The argument is the place of the rate counted from 0, so 1 gives the second and 2 lies past
    // the end.
    CHECK(room.GetRoomCostType(1) == Values<u32>{172800, 3, 180});
    CHECK(room.GetRoomCostType(2).empty());
    Item_t_partyroom broken;
    broken.f_RoomRate = "86400,1";
    CHECK_THROWS(broken.ListRoomRate());
}

TEST_CASE("help pages follow the language, three pictures to a page")
{
    Game game;
    Localization::Add("KEY\tEnglish\tChinese\nhelp\tone|two\t一|二\n");
    Item_t_help help;
    // The cell holds a key, and the text is looked up when it is asked for. The same row therefore
    // gives other lines after the language has changed.
    help.f_text_old = "help";
    CHECK(help.TextArray() == Values<std::string>{"one", "two"});
    Localization::SetLanguage("Chinese");
    CHECK(help.TextArray() == Values<std::string>{"一", "二"});
    // The number of pictures is divided by three and rounded up, but there is at least one page
    // even without pictures.
    const std::pair<const char*, i32> pages[] = {{"", 1}, {"a", 1}, {"a|b|c", 1}, {"a|b|c|d", 2}};
    for (const auto& [pictures, count] : pages) {
        help.f_Thepicture = pictures;
        CHECK(help.PageCount() == count);
    }
}

TEST_CASE("a tattoo lies where its face wants it, else at the first place")
{
    Game game;
    Item_t_america_tattoo tattoo;
    // Two places stand against three faces. Face 303 is third in the list and has no place of its
    // own, and 999 is not listed, so both use the first.
    tattoo.f_UV = "[1,1,1,1][2,2,2,2]";
    tattoo.f_userface = "301|302|303";
    const std::pair<u32, float> cases[] = {{301, 1.f}, {302, 2.f}, {303, 1.f}, {999, 1.f}};
    for (const auto& [face, place] : cases)
        CHECK(tattoo.PlaceOn(face).x == place);
}

TEST_CASE("an enumeration outside its column's range counts as 0")
{
    Game game;
    // Neither -1 nor 70000 fits the column. They become 0 instead of being cut down to some other
    // number, as 70000 would be to 4464 in 16 bits.
    GiveTable("t_item", "f_ItemID f_SexNeed", {"1 -1", "2 70000", "3 2"});
    const auto sexOf = [](u32 id) { return static_cast<int>(Config_t_item::Singleton().GetConfig(id)->f_SexNeed); };
    CHECK(std::array{sexOf(1), sexOf(2), sexOf(3)} == std::array{0, 0, 2});
}
