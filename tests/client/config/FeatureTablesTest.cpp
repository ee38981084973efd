/*
 * Feeds small tables to the config classes for pets, social, progress and handbook features and
 * checks what their lookups answer. Each case first makes a Game, then hands in its tables with
 * GiveTable, SetConfig or DemoContent::LoadTables, and last asks the table's Singleton or a row
 * filled by hand. That order matters, because the lookups read what was handed in before them.
 * Where a case hands the same table in twice, it asks an object built on the spot the second time,
 * so that the answer comes from the newer text. Answers are mostly compared as lists of ids taken
 * out with Ids, which also fixes their order.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "tests/client/config/TableFixture.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/pets/AquariumTables.h"
#include "client/config/pets/BabyTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/config/player/LevelTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/config/progress/CalendarTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/config/progress/WishTables.h"
#include "client/config/social/ChatTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/progress/handbook/HandbookTables.h"
#include "client/protocol/SharedRecords.h"
#include "client/role/record/ClientPlayer.h"
#include "tests/client/role/bag/PutInBag.h"

namespace {

using List = std::vector<u32>;

// In the gender columns of these tables 0 and 1 stand for these two, and a 2 in the handbook's
// shop fits both.
constexpr Sex_Type kBoy = static_cast<Sex_Type>(0), kGirl = static_cast<Sex_Type>(1);

} // namespace

TEST_CASE("a couple's level, and how far it is to the next one")
{
    // A level is reached at exactly its own value, and m_wanted is the distance between two
    // neighbouring values: 300 gives level 2 with 0 of 800 - 300 = 500.
    Game game;
    GiveTable("t_lovers_level", "f_LoversLevel f_LoversValue", {"1 100", "2 300", "3 800"});
    // Below the first value the couple already has level 1 and counts from zero towards 100. At
    // the last level there is no next step, so the last distance stays: 2000 gives 2000 - 800 =
    // 1200 gathered of 500. Code that shows a share of the step must expect more than the whole.
    const struct {
        u32 m_intimacy;
        LoversProgress m_progress;
    } cases[] = {{0, {1, 0, 100}}, {99, {1, 99, 100}}, {100, {1, 0, 200}}, {299, {1, 199, 200}}, {300, {2, 0, 500}},
        {800, {3, 0, 500}}, {2000, {3, 1200, 500}}};
    for (const auto& [intimacy, wanted] : cases) {
        CAPTURE(intimacy);
        const LoversProgress progress = Config_t_lovers_level::Singleton().GetProgress(intimacy);
        CHECK(progress.m_level == wanted.m_level);
        CHECK(progress.m_gathered == wanted.m_gathered);
        CHECK(progress.m_wanted == wanted.m_wanted);
    }
}

TEST_CASE("lovers' outfits are known by their items; the later one wins an item of both")
{
    Game game;
    // Item 102 stands in both rows and belongs to outfit 2. An item that no row names, and item 0,
    // give 0, so 0 means that there is no outfit.
    GiveTable("t_lovers_intimacy", "f_Index f_ItemID_ActivationCondition", {"1 101|102", "2 102|103"});
    const Config_t_lovers_intimacy& outfits = Config_t_lovers_intimacy::Singleton();
    const std::pair<u32, u32> cases[] = {{101, 1}, {102, 2}, {103, 2}, {104, 0}, {0, 0}};
    for (const auto& [item, outfit] : cases)
        CHECK(outfits.GetLoversClothsIndex(item) == outfit);
}

TEST_CASE("wedding guests take their places by number; the love tree and the kin circle's rewards")
{
    Game game;
    // The rows come unsorted on purpose: listConfig has to order them by f_IndexID.
    GiveTable("t_marry_npc", "f_IndexID", {"3", "1", "2"});
    CHECK(Ids(Config_t_marry_npc::Singleton().listConfig(), &Item_t_marry_npc::f_IndexID) == List{1, 2, 3});

    GiveTable("t_marry_tree", "f_IndexID f_DropID", {"1 77"});
    CHECK(Config_t_marry_tree().DropID() == 77);
    // With two rows the answer is neither 77 nor 78 but the fixed 25; the row's own drop is used
    // when the table has a single row.
    GiveTable("t_marry_tree", "f_IndexID f_DropID", {"1 77", "2 78"});
    CHECK(Config_t_marry_tree().DropID() == 25);

    // Asking for 0 gives the row of gender 0, while asking for 2 gives the rows of both 1 and 2.
    // The third number of an item cell ends up in m_nMatune, here 60.
    GiveTable("t_family_exchange", "f_ExchangeID f_ItemID f_Gender", {"1 301,5 0", "2 302,1,60 1", "3 303,1 2"});
    const Config_t_family_exchange& shop = Config_t_family_exchange::Singleton();
    CHECK(Ids(shop.GetExchangeList(0), &Item_t_family_exchange::f_ExchangeID) == List{1});
    CHECK(Ids(shop.GetExchangeList(2), &Item_t_family_exchange::f_ExchangeID) == List{2, 3});
    CHECK(shop.Array[1].ExchangeItem().m_nMatune == 60);

    GiveTable("t_family_head_frame", "f_Total_Kinship f_Head_Frame", {"500 7", "5000 8"});
    // The frame of the highest total reached counts: 4999 still has the frame of 500, and less
    // than 500 gives 0 for no frame.
    const std::pair<u32, u32> frames[] = {{499, 0}, {500, 7}, {4999, 7}, {9000, 8}};
    for (const auto& [kinship, frame] : frames)
        CHECK(Config_t_family_head_frame::Singleton().GetFamilyHeadFrameName(kinship) == frame);
}

TEST_CASE("the stages of a group's god")
{
    Game game;
    // God 2 has eight stages so that a share falls on a half: 1 of 8 is 12.5 and must be shown as
    // 13%. God 3 has an empty cell and therefore no stages.
    GiveTable("t_god", "f_GodID f_SacrificeStageID", {"1 11|12|13", "2 21|22|23|24|25|26|27|28", "3 -"});
    const Config_t_god& gods = Config_t_god::Singleton();
    // The index counts from 0, and a stage that the god lacks gives the number of its stages, so
    // 99 gives 3 for god 1. The degree is (index + 1) / count, held at 100%: stage 12 gives 2 / 3
    // = 67%, and 99 gives 100% instead of 4 / 3. A god without stages or without a row gives index
    // 0 and an empty text, with no division by zero.
    const struct {
        u32 m_god, m_stage, m_index;
        const char* m_degree;
    } cases[] = {{1, 11, 0, "33%"}, {1, 12, 1, "67%"}, {1, 99, 3, "100%"}, {2, 21, 0, "13%"}, {2, 24, 3, "50%"}, {3, 11, 0, ""},
        {4, 11, 0, ""}};
    for (const auto& [god, stage, index, degree] : cases) {
        CAPTURE(god);
        CAPTURE(stage);
        CHECK(gods.GetStageIndex(god, stage) == index);
        CHECK(gods.GetBossDegree(god, stage) == degree);
    }
    CHECK(gods.CheckIsLastGod(3));
    CHECK_FALSE(gods.CheckIsLastGod(1));
    // An empty table has no last god, so even id 0 must not pass for one.
    GiveTable("t_god", "f_GodID", {});
    CHECK_FALSE(Config_t_god().CheckIsLastGod(0));
}

TEST_CASE("a god's level, and the places in the hall")
{
    Game game;
    GiveTable("t_god_level", "f_GodLevel f_GodExp", {"1 100", "2 400"});
    // The level is that of the highest f_GodExp reached, or 0 below the first. 4000000000 does not
    // fit a signed 32-bit number, so the comparison has to stay unsigned.
    const std::pair<u32, u16> levels[] = {{99, 0}, {100, 1}, {400, 2}, {4000000000, 2}};
    for (const auto& [exp, level] : levels)
        CHECK(Config_t_god_level::Singleton().GetLevelByExp(exp) == level);

    // The cells hold a gap, a part that is no number and a position that is too short. The empty
    // entry between the bars is dropped, which leaves two places, while an unreadable or absent
    // coordinate becomes 0: "0,x,6" is read as (0, 0, 6) and "3,0" as (3, 0, 0).
    GiveTable("t_god_constant", "f_Index f_BlessPosition1 f_BlessPosition2", {"1 0,x,6 -3,0,2||3,0"});
    const Config_t_god_constant& hall = Config_t_god_constant::Singleton();
    CHECK(hall.AllPosCount() == 2);
    CHECK(hall.CheckPosIsRight(1));
    CHECK_FALSE(hall.CheckPosIsRight(2));
    CHECK(hall.Get3DPosByIndex(1) == Vec3(3, 0, 0));
    // An index outside the list, negative or too large, gives the zero position instead of reading
    // past the end. Callers that must tell this from a real place ask CheckPosIsRight first.
    CHECK(hall.Get3DPosByIndex(-1) == Vec3(0));
    CHECK(hall.Get3DPosByIndex(2) == Vec3(0));
    CHECK(hall.GetGodPos() == Vec3(0, 0, 6));

    // With the position cells empty there is not even a place 0.
    GiveTable("t_god_constant", "f_Index", {"1"});
    CHECK_FALSE(Config_t_god_constant().CheckPosIsRight(0));
}

TEST_CASE("what a group's levels take, and what has been gathered in them")
{
    Game game;
    GiveTable("t_dance_company_hot_spring", "f_HotSpringLevel f_CleanValue", {"1 50", "2 400", "3 1500"});
    const Config_t_dance_company_hot_spring& spring = Config_t_dance_company_hot_spring::Singleton();
    // The step is the difference to the next level's value: from level 2 it is 1500 - 400 = 1100.
    // Level 0 has no row and is treated like level 1; the last level and those above it want
    // nothing more.
    const std::pair<u32, u32> steps[] = {{0, 350}, {1, 350}, {2, 1100}, {3, 0}, {4, 0}};
    for (const auto& [level, value] : steps) {
        CAPTURE(level);
        CHECK(spring.ValueToNext(level) == value);
    }
    CHECK(spring.ValueWithin(2, 450) == 50);
    // The value lies below the start of level 2. The result stays at 0, where an unsigned
    // subtraction 399 - 400 would wrap to a huge number.
    CHECK(spring.ValueWithin(2, 399) == 0);
}

TEST_CASE("the stars of a spirit know each other")
{
    Game game;
    // Spirit 9 of another group stands between the members of group 7, so neither neighbourhood
    // nor place can be taken from the row numbers.
    GiveTable("t_spirit", "f_SpiritID f_Group f_NextStarID", {"1 7 2", "9 8 0", "2 7 3", "3 7 0"});
    const Config_t_spirit& spirits = Config_t_spirit::Singleton();
    // The table names only the next star; frontStarID is worked out backwards from it. Row 1 names
    // 2 as next, so the front of 2 is 1. A front of 0 marks the first star, and places in a group
    // count from 1.
    const struct {
        u32 m_id, m_front;
        u8 m_place;
    } cases[] = {{1, 0, 1}, {2, 1, 2}, {3, 2, 3}, {9, 0, 1}};
    for (const auto& [id, front, place] : cases) {
        CAPTURE(id);
        CHECK(spirits.GetConfigById(id)->frontStarID == front);
        CHECK(spirits.GetGroupIndexById(id) == place);
    }
    CHECK(Ids(spirits.GetSameGroupSpiritDataById(2), &Item_t_spirit::f_SpiritID) == List{1, 2, 3});
    CHECK(spirits.GetSameGroupSpiritDataById(4).empty());
    // Place 0 is free to mean an unknown spirit because real places start at 1.
    CHECK(spirits.GetGroupIndexById(4) == 0);
}

TEST_CASE("a broken costume of a spirit is reported once and leaves zeros")
{
    Game game;
    Item_t_spirit spirit;
    spirit.f_SpiritID = 12;
    // The second entry lacks its item. Reading stops there, so the third stays 0 although "3,300"
    // could be read, but the list keeps one place for each entry.
    spirit.f_DressUpM = "1,100|2|3,300";
    CHECK(spirit.ClothArrayM() == List{100, 0, 0});
    // The second call must give the same list without a further report, hence the count of 1
    // below.
    CHECK(spirit.ClothArrayM() == List{100, 0, 0});
    CHECK(game.LogCount("精灵合体服饰配置错误:12, exception:") == 1);
    CHECK(spirit.ClothArrayF().empty());
}

TEST_CASE("a baby's star sign goes by the time of day, to the last moment of a window")
{
    Game game;
    DemoContent::LoadTables(); // sign 1 has the first hour of the day, 12 the last one
    const Config_t_baby_star& stars = Config_t_baby_star::Singleton();
    const DateTime noon(2026, 6, 6, 12);
    CHECK(stars.GetStar(noon)->f_StarID == 1);
    // Half a second before the change the earlier sign still holds. A window that names a whole
    // second as its end thus covers that second completely, and no birth falls between two signs.
    CHECK(stars.GetStar(noon + -0.5)->f_StarID == 12);
    // Walks through all 1440 minutes of a day to show that the windows leave no gap. REQUIRE stops
    // at the first one, where CHECK would repeat the failure for each minute of it.
    for (int minute = 0; minute < 24 * 60; ++minute)
        REQUIRE(stars.GetStar(noon + minute * 60.0));
}

TEST_CASE("where the windows name days, a baby's star sign goes by its birthday in any year")
{
    Game game;
    // SetConfig is used directly because these cells contain spaces, which GiveTable would take
    // for the end of a cell. Sign 10 runs over the turn of the year and therefore needs two
    // windows, one up to 12-31 and one from 1-1. Both ways of writing a day, with dashes and with
    // slashes, have to be read.
    ConfigAssetItem::Singleton().SetConfig("t_baby_star", "header\n"
                                                          "10\t\t12-22 0:00:00\t12-31 23:59:59\t1-1\t1-19 23:59:59\t\t\n"
                                                          "12\t\t2/19\t2/29 23:59:59\t3/1\t3/20 23:59:59\t\t\n");
    // The years differ from case to case because only month and day decide. The table's 2/29 must
    // be usable for a birth in a year without that day too, such as 2025. January 20 lies behind
    // sign 10 and belongs to no row here.
    const std::pair<const char*, u32> cases[] = {{"2023-12-22 0:00:00", 10}, {"2026-1-19 23:59:59", 10}, {"2026-1-20 0:00:00", 0},
        {"2024-2-29 12:00:00", 12}, {"2025-3-1 0:00:00", 12}};
    for (const auto& [birth, sign] : cases) {
        CAPTURE(birth);
        const Row<Item_t_baby_star> star = Config_t_baby_star::Singleton().GetStar(DateTime::ParseStrict(birth));
        // GetStar gives an empty row when no window fits, so it is tested before its id is read.
        CHECK((star ? star->f_StarID : 0) == sign);
    }
}

TEST_CASE("what babies wear and say")
{
    Game game;
    Item_t_baby_initial baby;
    // For a baby's first clothes each place counts: empty and unreadable parts become 0, also the
    // one behind the last bar, which makes five entries.
    baby.f_BabyFashion = "101||x|102|";
    CHECK(baby.BabyFashion() == List{101, 0, 0, 102, 0});
    Item_t_baby_friend guest;
    // A guest's list drops the same kinds of parts instead of holding their places.
    guest.f_BabyFashion = "101||x|102";
    CHECK(guest.BabyFashion() == List{101, 102});
    GiveTable("t_baby_language", "f_ID", {"1", "2", "3", "2"});
    // Four rows with three different ids give 2, so count() must not be used as the number of rows
    // or of ids.
    CHECK(Config_t_baby_language::Singleton().count() == 2);
}

TEST_CASE("the fish of a scene, a festival's first")
{
    Game game;
    GiveTable("t_fishing_catch", "f_SceneID f_Catch_Normal f_Extra_Catch_Activity", {"40001 1|2 9"});
    const Config_t_fishing_catch& table = Config_t_fishing_catch::Singleton();
    // The flag asks for the activity's catch as well, which goes to the front of the normal one.
    CHECK(table.GetFishingCatchBySceneID(40001, true) == List{9, 1, 2});
    CHECK(table.GetFishingCatchBySceneID(40001, false) == List{1, 2});
    CHECK(table.GetFishingCatchBySceneID(40002, true).empty());

    Item_t_aquarium_capacity place;
    // GetExtendMess reads f_Consume anew on each call, which lets one row serve for all checks. An
    // empty cell means no cost and gives an empty item.
    CHECK(place.GetExtendMess() == TableText::RewardItem{});
    place.f_Consume = "28201,5,99999999999";
    // The third number is larger than 32 bits can hold and must come through whole.
    CHECK(place.GetExtendMess() == TableText::RewardItem{28201, 5, 99999999999});
    place.f_Consume = "28201,5";
    // Unlike an empty cell, one with too few numbers is an error.
    CHECK_THROWS(place.GetExtendMess());
}

TEST_CASE("of the texts for one way to share the last one counts")
{
    Game game;
    using Share = Config_t_share;
    // Rows 1 and 3 share platform 0 and way 2, and the later row 3 replaces row 1. Row 4 names a
    // mobile platform for which nothing is kept, so asking for 2 finds no row although the table
    // has one.
    GiveTable("t_share", "f_ID f_mobile_platform f_share_platform", {"1 0 2", "2 1 2", "3 0 2", "4 2 2"});
    const Share& shares = Share::Singleton();
    CHECK(shares.GetConfig(Share::eMobilePlatform::Android, Share::eSharePlatform::QQ)->f_ID == 3);
    CHECK(shares.GetConfig(Share::eMobilePlatform::iOS, Share::eSharePlatform::QQ)->f_ID == 2);
    CHECK_FALSE(shares.GetConfig(Share::eMobilePlatform::iOS, Share::eSharePlatform::WeChat));
    CHECK_FALSE(shares.GetConfig(static_cast<Share::eMobilePlatform>(2), Share::eSharePlatform::QQ));
}

TEST_CASE("quests by kind and by level")
{
    Game game;
    // Quest 1 comes twice, and its second row replaces the first: it counts with level 8, not 5.
    // f_Story tells the kinds apart, and the branch quests are those with 1.
    GiveTable("t_quest", "f_TaskId f_Story f_TaskLevel", {"1 1 5", "2 0 4", "3 1 8", "4 3 6", "1 1 8", "5 1 5", "6 2 3"});
    const Config_t_quest& quests = Config_t_quest::Singleton();
    CHECK(Ids(quests.BranchList(), &Item_t_quest::f_TaskId) == List{1, 3, 5});
    // The lists by level hold branch quests alone. Quest 4 has level 6 but another kind, so level
    // 6 is empty and LevelDic knows the two levels 5 and 8.
    CHECK(Ids(quests.GetLevelConfigListByLevel(8), &Item_t_quest::f_TaskId) == List{1, 3});
    // Takes the level from the quest with this id and gives the list of that level. Quest 5 stands
    // alone at level 5 since quest 1 moved to 8.
    CHECK(Ids(quests.GetLevelConfigListById(5), &Item_t_quest::f_TaskId) == List{5});
    CHECK(quests.GetLevelConfigListByLevel(6).empty());
    CHECK(quests.GetLevelConfigListById(99).empty());
    CHECK(quests.LevelDic().size() == 2);
    // Each kind has its own lowest level: kind 0 gives 4, kind 1 gives 5, kind 3 gives 6 and kind
    // 2 gives 3.
    CHECK(quests.MainQuestMinLevel() == 4);
    CHECK(quests.BranchQuestMinLevel() == 5);
    CHECK(quests.ActiveQuestMinLevel() == 6);
    CHECK(quests.RandQuestMinLevel() == 3);
    CHECK(quests.FishingList().empty());

    GiveTable("t_quest", "f_TaskId", {});
    // Without a quest of the kind the lowest level is 9999 rather than 0, so that a comparison
    // with a player's level does not pass.
    CHECK(Config_t_quest().RandQuestMinLevel() == 9999);
}

TEST_CASE("the next reward for achievements")
{
    Game game;
    GiveTable("t_achievement_reward", "f_Points", {"10", "30", "45"});
    // The reward must lie above the points, so exactly 10 points lead to 30. Behind the last
    // reward the answer is 0.
    const std::pair<u32, u32> cases[] = {{0, 10}, {10, 30}, {44, 45}, {45, 0}};
    for (const auto& [points, next] : cases)
        CHECK(Config_t_achievement_reward::Singleton().GetNextRewardPoints(points) == next);
}

TEST_CASE("the pages of the handbook, and the entries for the player's sex whoever logs in")
{
    Game game;
    // The types are spread so that each page draws on known ones: clothes on 0 and 2, children's
    // on 1 and 17, accessories on 6 and 13. Entries 2 and 8 name a following entry; the
    // constellation and spirit pages show just the ends of such chains, 3 and 9. Entries 10 to 12
    // have pieces for one sex, for the other, and for both.
    GiveTable("t_Illustratedhandbook", "f_IllustratedHandbookID f_Type f_Next f_MaleComposeID f_FemaleComposeID",
        {"1 0 0 1 1", "2 2 3 1 1", "3 2 0 1 1", "4 1 0 1 1", "5 17 0 1 1", "6 6 0 1 1", "7 13 0 1 1", "8 3 9 1 1", "9 3 0 1 1",
            "10 4 0 0 1", "11 4 0 1 0", "12 4 0 1 1"});
    const Config_t_Illustratedhandbook& book = Config_t_Illustratedhandbook::Singleton();
    const auto ids = [](const Rows<Item_t_Illustratedhandbook>& rows) {
        return Ids(rows, &Item_t_Illustratedhandbook::f_IllustratedHandbookID);
    };
    CHECK(ids(book.GetPlayerClothList()) == List{1, 2, 3});
    CHECK(ids(book.GetConstellationClothList()) == List{3});
    CHECK(ids(book.GetChildClothList()) == List{4, 5});
    CHECK(ids(book.AccessoryClothList()) == List{6, 7});
    CHECK(ids(book.GetSpilitList()) == List{9});

    ClientPlayer& player = ClientPlayer::Singleton();
    // The lists by type depend on the player's sex, so the role has to exist before the first of
    // them is asked for.
    player.m_RoleInfo = MakeShared<RoleInfoData>();
    player.m_RoleInfo->m_Sex = 0;
    const Rows<Item_t_Illustratedhandbook>& ofBoys = book.GetClothConfigsByType(HandBookType::Wing);
    // Sex 0 needs male pieces and 1 female ones, 2 gets all entries and 3 none. The sex changes
    // between calls to show that the lists follow the player of the moment. 0 comes last, so that
    // the final check asks for the same list as ofBoys.
    const std::pair<u8, List> wings[] = {{u8{1}, {10, 12}}, {u8{2}, {10, 11, 12}}, {u8{3}, {}}, {u8{0}, {11, 12}}};
    for (const auto& [sex, entries] : wings) {
        player.m_RoleInfo->m_Sex = sex;
        CHECK(ids(book.GetClothConfigsByType(HandBookType::Wing)) == entries);
    }
    CHECK(book.GetClothConfigsByType(HandBookType::Hand).empty());
    // Compares addresses, not contents: the list for one sex must neither move nor be rebuilt when
    // others are asked for in between.
    CHECK(&book.GetClothConfigsByType(HandBookType::Wing) == &ofBoys); // a page may hold on to its list
}

TEST_CASE("the pieces and the reward of a handbook entry")
{
    Game game;
    DemoContent::LoadTables();
    Item_t_Illustratedhandbook entry;
    // 0 and an item that the demo tables lack are both left out of the pieces, which leaves two of
    // four.
    entry.f_MaleComposeID = "12001,0,999999999,13001";
    entry.f_FemaleComposeID = "0";
    entry.f_RewardMale = "25, 300";
    entry.f_SpiritClassification = "1,,3";
    CHECK(entry.MaleComposeIDList() == List{12001, 13001});
    CHECK(entry.FeMaleComposeList().empty());
    // The count is taken from the bag at each call, so it rises as soon as a piece is put in.
    CHECK(entry.MaleCollectCount() == 0);
    PutInBag({{1, 13001, 2}});
    CHECK(entry.MaleCollectCount() == 1);
    CHECK(entry.MaleReward() == "300");
    // Here an empty part keeps its place as 0, and an entirely empty cell gives a list with one 0,
    // not an empty list.
    CHECK(entry.SpilitClassFicationList() == std::vector<i32>{1, 0, 3});
    CHECK(entry.OperationAttrList() == std::vector<i32>{0});
}

TEST_CASE("the handbook's shop offers clothes for the player's sex, and everything else to all")
{
    Game game;
    DemoContent::LoadTables(); // 12001 and 20001 are worn, 301 is not
    // Goods 1 and 2 sell the same garment, one row for each sex. Row 4 has gender 0, yet girls get
    // it too, since the item is not worn. Row 5 names an item that does not exist and is not
    // offered, although it is recommended and fits both sexes.
    GiveTable("t_Illustratedhandbook_Mall", "f_ExchangeID f_ItemID f_Type f_Gender f_Recommend",
        {"1 12001,1 0 0 1", "2 12001,1 0 1 0", "3 20001,1 1 2 1", "4 301,5 1 0 0", "5 999999,1 1 2 1"});
    const struct {
        IllMallObjType m_page;
        Sex_Type m_sex;
        List m_goods;
    } cases[] = {{IllMallObjType::All, kBoy, {1, 3, 4}}, {IllMallObjType::All, kGirl, {2, 3, 4}},
        {IllMallObjType::Recommond, kGirl, {3}}, {IllMallObjType::Cloth, kBoy, {1}}, {IllMallObjType::Accessory, kGirl, {3, 4}},
        {IllMallObjType::Props, kBoy, {}}};
    for (const auto& [page, sex, goods] : cases) {
        CAPTURE(page);
        const auto offered = Config_t_Illustratedhandbook_Mall::Singleton().GetConfigListByType(page, sex);
        CHECK(Ids(offered, &Item_t_Illustratedhandbook_Mall::f_ExchangeID) == goods);
    }
}

TEST_CASE("what a collecting activity wants, without entries that there are not")
{
    Game game;
    // The activity's list leads to rows of this table, so it has to be handed in as well.
    GiveTable("t_Illustratedhandbook", "f_IllustratedHandbookID", {"1", "2"});
    GiveTable("t_Illustratedhandbook_activity", "f_ID f_ComposeHandBookID", {"7 -", "8 2|9|1"});
    const Config_t_Illustratedhandbook_activity& activities = Config_t_Illustratedhandbook_activity::Singleton();
    CHECK(activities.GetConfig(8)->Index == 1);
    // The entries keep the order of the cell, 2 before 1, and the missing 9 leaves no empty row
    // behind. Index is the row's place counted from 0.
    CHECK(Ids(activities.GetConfig(8)->ComposeList(), &Item_t_Illustratedhandbook::f_IllustratedHandbookID) == List{2, 1});
    CHECK(activities.GetConfig(7)->ComposeList().empty());
}

TEST_CASE("activities and weekly quests are open from their first to their last second")
{
    Game game;
    using OpenType = Item_t_activity_Activeweeklytask::OpenType;
    // Both limits belong to the open time: the end itself is still open, and one second later is
    // overdue. The last case lies past 2038, where seconds since 1970 no longer fit a signed
    // 32-bit number.
    const struct {
        const char* m_end;
        const char* m_now;
        OpenType m_type;
    } cases[] = {
        {"2026-06-08 0:00:00", "2026-05-31 23:59:59", OpenType::Lock},
        {"2026-06-08 0:00:00", "2026-06-01 0:00:00", OpenType::UnLock},
        {"2026-06-08 0:00:00", "2026-06-08 0:00:00", OpenType::UnLock},
        {"2026-06-08 0:00:00", "2026-06-08 0:00:01", OpenType::Overdue},
        {"2099-12-31 23:59:59", "2050-01-01 0:00:00", OpenType::UnLock},
    };
    for (const auto& [end, time, type] : cases) {
        CAPTURE(time);
        const DateTime now = DateTime::ParseStrict(time);
        Item_t_activity_Activeweeklytask quest;
        quest.f_StartTime = "2026-06-01 0:00:00";
        quest.f_EndTime = end;
        CHECK(quest.IsOpen(static_cast<i64>(CommonFunc::ConvertDateTimeInt(now))) == type);

        Item_t_activity activity;
        activity.f_BeginDate = quest.f_StartTime;
        activity.f_EndDate = end;
        // The activity takes a DateTime and knows only open or not, while the quest takes seconds
        // and has three states. Both must agree on the limits.
        CHECK(activity.IsOpen(now) == (type == OpenType::UnLock));
    }
}

TEST_CASE("exchanges and quests belong to their activity")
{
    Game game;
    // An exchange is known by activity and id together: id 1 exists for 51 and for 54. The last
    // row repeats the pair 51 and 1 and wins the lookup with limit 4, but the list of activity 51
    // still holds all three of its rows.
    GiveTable("t_activity_exchange", "f_ID f_Type f_LimitNum", {"1 51 1", "1 54 2", "2 51 3", "1 51 4"});
    const Config_t_activity_exchange& exchanges = Config_t_activity_exchange::Singleton();
    CHECK(exchanges.GetItemsByActivityType(51).size() == 3);
    CHECK(exchanges.GetExchargeItemByID(51, 1)->f_LimitNum == 4);
    CHECK(exchanges.GetExchargeItemByID(54, 1)->f_LimitNum == 2);
    CHECK_FALSE(exchanges.GetExchargeItemByID(54, 2));

    // GetStarLightConfig finds the quest of activity 45 and passes over that of 44, although its
    // id exists.
    GiveTable("t_activity_Activetask", "f_TaskId f_ActivityId", {"1 44", "2 45"});
    const Config_t_activity_Activetask& quests = Config_t_activity_Activetask::Singleton();
    CHECK(quests.GetStarLightConfig(2));
    CHECK_FALSE(quests.GetStarLightConfig(1));
}

TEST_CASE("blind boxes are sold and coupons are valid between their dates")
{
    Game game;
    // Here both limits are excluded, unlike those of the activities. An empty end means on sale
    // without limit, even before the beginning. A beginning that cannot be read holds nothing
    // back, whereas an end that cannot be read closes the sale.
    const struct {
        const char* m_begin;
        const char* m_end;
        const char* m_now;
        bool m_isOpen;
    } cases[] = {
        {"2030-1-1", "", "2026-06-01 0:00:00", true},
        {"2026-6-1", "2026-6-8", "2026-06-01 0:00:00", false},
        {"2026-6-1", "2026-6-8", "2026-06-01 0:00:01", true},
        {"2026-6-1", "2026-6-8", "2026-06-08 0:00:00", false},
        {"soon", "2026-6-8", "2026-06-01 0:00:00", true},
        {"2026-6-1", "later", "2026-06-02 0:00:00", false},
    };
    for (const auto& [begin, end, now, isOpen] : cases) {
        CAPTURE(begin);
        CAPTURE(now);
        Item_t_blindbox_series series;
        series.f_BeginDate = begin;
        series.f_EndDate = end;
        CHECK(Config_t_blindbox_series::IsOpen(&series, DateTime::ParseStrict(now)) == isOpen);
    }
    GiveTable("t_blindbox_coupon", "f_CouponID f_Currency f_BeginDate f_EndDate", {"9 1 2026-6-1 2026-6-8"});
    const Config_t_blindbox_coupon& coupons = Config_t_blindbox_coupon::Singleton();
    const DateTime now(2026, 6, 2);
    // Date, currency and coupon id must all fit; each of the following checks spoils one of them.
    CHECK(coupons.CanUse(now, static_cast<MallCurrencyType>(1), 9));
    CHECK_FALSE(coupons.CanUse(now, static_cast<MallCurrencyType>(2), 9));
    CHECK_FALSE(coupons.CanUse(now, static_cast<MallCurrencyType>(1), 8));
    CHECK_FALSE(coupons.CanUse(DateTime(2026, 6, 9), static_cast<MallCurrencyType>(1), 9));
}

TEST_CASE("open wishing pools of a kind, the last of those to show first at the front")
{
    Game game;
    // Pool 3 is closed. Of the open ones of kind 0, 1 and 4 have f_DefaultTheme set, and each of
    // these goes before what is already listed: {1}, {1, 2}, then {4, 1, 2}. Pool 6 is of a third
    // kind and appears in neither list.
    GiveTable("t_wish_pool", "f_WishPoolID f_IsOpen f_DefaultTheme f_WishPoolType",
        {"1 1 1 0", "2 1 0 0", "3 0 0 0", "4 1 1 0", "5 1 0 1", "6 1 0 2"});
    CHECK(Ids(Config_t_wish_pool::Singleton().AngelData(), &Item_t_wish_pool::f_WishPoolID) == List{4, 1, 2});
    CHECK(Ids(Config_t_wish_pool::Singleton().SpriteData(), &Item_t_wish_pool::f_WishPoolID) == List{5});
}

TEST_CASE("news is shown at its last moment only where that is included")
{
    Game game;
    Item_t_newsflash news;
    news.f_UpTime = "2026-6-1 0:00:00";
    news.f_DownTime = "2026-6-8 0:00:00";
    const DateTime end(2026, 6, 8);
    // The caller decides whether f_DownTime itself still counts. One second later the news is gone
    // in any case.
    CHECK(news.IsShown(end, LastMoment::Included));
    CHECK_FALSE(news.IsShown(end, LastMoment::Excluded));
    CHECK_FALSE(news.IsShown(end + 1, LastMoment::Included));
}

TEST_CASE("the styles of a blind box's series, with and without the hidden ones")
{
    Game game;
    // A style with an f_HideProbability other than 0 is a hidden one; GetCurrItem leaves it out,
    // GetListCurrSeriesItem keeps it.
    GiveTable("t_blindbox", "f_BlindBoxStyleID f_SeriesID f_HideProbability", {"1 7 0", "2 8 0", "3 7 1", "4 7 0"});
    const Config_t_blindbox& styles = Config_t_blindbox::Singleton();
    CHECK(Ids(styles.GetListCurrSeriesItem(7), &Item_t_blindbox::f_BlindBoxStyleID) == List{1, 3, 4});
    CHECK(Ids(styles.GetCurrItem(7), &Item_t_blindbox::f_BlindBoxStyleID) == List{1, 4});
}

TEST_CASE("the steps of a tour")
{
    Game game;
    // Step 1 of module 1 comes twice for system 7. The lists keep both rows in the order of the
    // file, while the lookup of the single step gives the later one, "e".
    GiveTable("t_novice_guide_premium", "f_SystemID f_ModuleID f_StepID f_TargetUI",
        {"7 1 1 a", "8 1 1 b", "7 1 2 c", "7 2 1 d", "7 1 1 e"});
    const Config_t_novice_guide_premium& tours = Config_t_novice_guide_premium::Singleton();
    const auto targets = [](const auto& rows) { return Ids(rows, &Item_t_novice_guide_premium::f_TargetUI); };
    CHECK(targets(tours.GetConfig(7)) == std::vector<Cell>{"a", "c", "d", "e"});
    CHECK(targets(tours.GetConfig(7, 1)) == std::vector<Cell>{"a", "c", "e"});
    CHECK(tours.GetConfig(7, 3).empty());
    CHECK(tours.GetConfig(9, 1).empty());
    CHECK(tours.GetConfig(7, 1, 1)->f_TargetUI == "e");
    // A known system without the module gives a blank row whose f_SystemID is 0, but an unknown
    // system gives no row at all. Callers have to deal with both.
    CHECK(tours.GetConfig(7, 3, 1)->f_SystemID == 0);
    CHECK_FALSE(tours.GetConfig(9, 1, 1));
}

TEST_CASE("players are told once of what their new levels open")
{
    Game game;
    // Functions 1, 3 and 4 open at 6, 5 and 5, but 4 has f_ShowEffect 0 and is never announced.
    GiveTable("t_levellock", "f_FuncID f_UnlockLevel f_ShowEffect", {"1 6 1", "2 4 1", "3 5 1", "4 5 0"});
    const Config_t_levellock& locks = Config_t_levellock::Singleton();
    Rows<Item_t_levellock> news;
    // The same level or a fall opens nothing. The old level itself is excluded, so function 2 of
    // level 4 is no news when coming from 4.
    CHECK_FALSE(locks.IsOpenNewFunc(4, 4, news));
    CHECK_FALSE(locks.IsOpenNewFunc(6, 4, news));
    CHECK(locks.IsOpenNewFunc(4, 6, news));
    // The list is added to, not cleared: function 3 is in it from the call before and is not
    // entered again, though the answer is still true. The news follows the levels, so 3 of level 5
    // stands before 1 of level 6.
    CHECK(locks.IsOpenNewFunc(4, 5, news));
    CHECK(Ids(news, &Item_t_levellock::f_FuncID) == List{3, 1});
    // The widest possible range must work too. It adds just function 2, at the end, as the others
    // are already listed.
    CHECK(locks.IsOpenNewFunc(0, std::numeric_limits<u32>::max(), news));
    CHECK(Ids(news, &Item_t_levellock::f_FuncID) == List{3, 1, 2});
}

TEST_CASE("the function to aim for, and those whose reward can be fetched")
{
    Game game;
    GiveTable("t_growth_line", "f_FuncID f_UnlockLevel f_OutputPreviewM f_OutputPreviewF",
        {"5 20 1 2", "3 15 - -", "9 10 - -", "4 12 - -"});
    const Config_t_growth_line& line = Config_t_growth_line::Singleton();
    // The set names functions to leave out. At level 12 the first aim is 3, which opens at 15;
    // without it comes 4, which opens at 12 itself, and then 5.
    CHECK(line.GetCurGrowthLineByLevel(12, {})->f_FuncID == 3);
    CHECK(line.GetCurGrowthLineByLevel(12, {3})->f_FuncID == 4);
    CHECK(line.GetCurGrowthLineByLevel(12, {3, 4})->f_FuncID == 5);
    // At level 20 nothing is left to open, so there is no aim even with an empty set.
    CHECK_FALSE(line.GetCurGrowthLineByLevel(20, {}));
    // Functions 9 and 4 are reached at level 12, and 9 is in the set of those already fetched.
    // GetUnGetRewardLineList ignores the level and keeps the order of the file.
    CHECK(line.CanRewardFuncIds(12, {9}) == List{4});
    CHECK(line.GetUnGetRewardLineList({9, 3}) == List{5, 4});
    CHECK(line.HasNextLock(19));
    CHECK_FALSE(line.HasNextLock(20));
    CHECK(line.GetPreViews(5, kBoy) == List{1});
    // Sex 2 reads the F column, as a girl would.
    CHECK(line.GetPreViews(5, static_cast<Sex_Type>(2)) == List{2});
    CHECK(line.GetRewardItems(99, kBoy).empty());
}

TEST_CASE("the tags of the growth guide come in runs")
{
    Game game;
    // A tag begins where the type differs from that of the row before, so type 2 gives two tags
    // with 5 between them. Row 4 is not to be shown, and row 1 with type 0 and no name makes no
    // tag either.
    GiveTable("t_guidance_of_growth", "f_TypeID f_TypeEnum f_ShowInGuidance f_TypeName_old",
        {"1 0 1 -", "2 2 1 two", "3 2 1 two", "4 9 0 nine", "5 5 1 five", "6 2 1 two"});
    const Config_t_guidance_of_growth& guide = Config_t_guidance_of_growth::Singleton();
    List tags;
    for (const auto& tag : guide.tagDataList())
        tags.push_back(tag.typeEnum);
    CHECK(tags == List{2, 5, 2});
    CHECK(guide.tagDataList().back().typeName == "two");
    CHECK(guide.minTagType() == 2);
    // The list by type gathers the rows of all runs, so both tags of type 2 lead to the same three
    // rows.
    CHECK(Ids(guide.GetConfigListByType(2), &Item_t_guidance_of_growth::f_TypeID) == List{2, 3, 6});
}

TEST_CASE("no clothes belong to a negative star sign")
{
    Game game;
    // 4294967295 is what -1 becomes as an unsigned 32-bit number. A negative sign must be turned
    // away before it is converted, or it would find row 2.
    GiveTable("t_star_synthetise", "f_IdentificationID f_StarTypeID", {"1 3", "2 4294967295"});
    CHECK(Config_t_star_synthetise::Singleton().GetByStarSign(3).size() == 1);
    CHECK(Config_t_star_synthetise::Singleton().GetByStarSign(-1).empty());
}
