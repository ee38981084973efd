/*
 * Tests the wire format of the baby messages and what the client derives from a baby's fields.
 * CheckBytes compares a filled message with hex text, Read builds a message from such text, and
 * Push lets registered handlers hear one. The player, the server's clock and the config tables are
 * singletons, so a case sets them before it asks a baby anything that depends on them.
 */
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"
#include "tests/client/protocol/Pushes.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/items/ItemTables.h"
#include "client/net/requests/pets/BabyRequests.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/draw/TextLayout.h"

namespace {

using enum EBabyAbilityType;

/// The local player, at this time on the server's clock.
void LogIn(u32 roleId, i64 serverTime)
{
    ClientPlayer& player = ClientPlayer::Singleton();
    player.m_RoleInfo = MakeShared<RoleInfoData>();
    player.m_RoleInfo->m_RoleID = roleId;
    ServerClock::SetSavedServerTime(serverTime);
}

} // namespace

TEST_CASE("babies travel as these bytes")
{
    Game game;
    // Numbers stand lowest byte first, and texts, lists and maps begin with a two-byte count, so
    // the name B is 0100 42.
    CheckBytes<GameMsg_S2C_UpdateBabyRes>(
        [](auto& msg) {
            BabyInfo& baby = msg.m_baby;
            baby.m_nID = 1;
            baby.m_nTime = 0xffffffff;
            baby.m_nForgetTime = 2;
            baby.m_nCarrierID = 3;
            baby.m_nValue = 4;
            baby.m_nStage = 1;
            baby.m_nSex = 60;
            baby.m_strName = "B";
            baby.m_mapIntimacy = {{5, 6}};
            baby.m_listClothes = {-7};
            baby.m_listClothTypes = {8};
            baby.m_mapAbility = {{EBabyAbilityType_Motion, {9, 10, 0x80000000}}};
        },
        "01000000 ffffffff 02000000 03000000 0400 01 3c 0100 42 0100 05000000 06000000 0100 f9ffffffffffffff"
        "0100 08000000 0100 02 09 0a000000 00000080");
    CheckBytes<GameMsg_C2S_BabyCarry>([](auto& msg) { msg = GameMsg_C2S_BabyCarry(7, true); }, "01 07000000");
    CheckBytes<GameMsg_C2S_BabyForget>([](auto& msg) { msg = GameMsg_C2S_BabyForget(7, true); }, "07000000 01");
    CheckBytes<GameMsg_C2S_BabyFeed>([](auto& msg) { msg = GameMsg_C2S_BabyFeed(7, 8, 257); }, "07000000 08000000 01");
    CheckBytes<GameMsg_S2C_BabyStudyRes>(
        [](auto& msg) {
            msg.m_nValue = -1;
            msg.m_nType = EBabyAbilityType_DIY;
        },
        "00000000 00000000 00000000 ffff 03");
    // 70000 is 0x11170 and only its low two bytes travel, 70 11, which read back as 4464.
    CheckBytes<GameMsg_C2S_BabySynthesize>([](auto& msg) { msg = GameMsg_C2S_BabySynthesize(1, 70000); }, "01000000 7011");
    CheckBytes<GameMsg_C2S_BabyDecompose>(
        [](auto& msg) {
            msg = GameMsg_C2S_BabyDecompose({{-2, 3}}, std::string("code"));
        },
        "0100 feffffffffffffff 03 0400 636f6465");
    // The 20 is written before the 2, against the order of the arguments.
    CheckBytes<GameMsg_C2S_GetBabyRank>(
        [](auto& msg) { msg = GameMsg_C2S_GetBabyRank(EBabyAbilityType_Language, 2, 20); }, "01 14 02");
    CheckBytes<GameMsg_S2C_GetBabyRankRes>(
        [](auto& msg) {
            msg.myRank = 1;
            msg.page = 2;
            msg.allCount = 3;
            // The rank 9 is absent from the bytes: after the key 4 comes the value 5 at once.
            msg.rankDic = {{4, {.rank = 9, .value = 5}}};
        },
        "00000000 01 02 03 0100 04 05000000 0000 0000");
    CheckBytes<GameMsg_S2C_UpdateBabyBag>(
        [](auto& msg) {
            msg.m_setDelete = {-1};
            msg.m_setUpdate = {{2, 3, 4, 5, 6, 7}};
        },
        "0100 ffffffffffffffff 0100 0200000000000000 03000000 04000000 05000000 06000000 07000000");
}

TEST_CASE("the list of babies marks those who travel")
{
    Game game;
    const std::string rest = "00000000 00000000 00000000 0000 00 00 0000 0000 0000 0000 0000";
    // Each entry holds its key and then the baby, which begins with its own id, hence the doubled
    // 1 and 2.
    const auto msg = Read<GameMsg_S2C_GetBabyRes>(
        "0200 01000000 01000000" + rest + "02000000 02000000" + rest + "03000000 04000000 05 0200 02000000 09000000");
    CHECK_FALSE(msg.m_listBaby.At(1u).isTravel);
    // The travelling ids come after the babies, so the marks depend on both lists. Id 9 has no
    // baby here and still stays in travelingBabyIdList.
    CHECK(msg.m_listBaby.At(2u).isTravel);
    CHECK(msg.m_nShareTime == 3);
    CHECK(msg.travelingBabyIdList == std::vector<u32>{2, 9});
}

TEST_CASE("a baby's model goes by stage and sex, and unlikely values are told of")
{
    Game game;
    struct Case {
        u8 m_stage, m_sex;
        u32 m_model;
        std::string_view m_log;
    };
    // Stage 1 gives models 1 and 2 by sex, stage 2 gives 3 and 4. An unknown stage counts like 2
    // and an unknown sex like 0, so 5 with 1 yields 4 and 0 with 60 yields 3, each with a warning.
    for (const Case& c : std::initializer_list<Case>{{0, 0, 3, ""}, {1, 0, 1, ""}, {1, 1, 2, ""}, {2, 0, 3, ""}, {2, 1, 4, ""},
             {5, 1, 4, "Unexpected stage: 5"}, {0, 60, 3, "Unexpected sex type: 60"}}) {
        CAPTURE(c.m_stage);
        CAPTURE(c.m_sex);
        BabyInfo baby;
        baby.m_nStage = c.m_stage;
        baby.m_nSex = c.m_sex;
        CHECK(baby.modelId() == c.m_model);
        CHECK(game.Logged(c.m_log) == !c.m_log.empty());
        game.TakeLog();
    }
}

TEST_CASE("a baby's name has the colour of its sex and no markup of its own")
{
    Game game;
    BabyInfo baby;
    baby.m_strName = "Bo";
    CHECK(baby.ColoredName() == "[3ba5ff]Bo[-]");
    baby.m_nSex = 1;
    CHECK(baby.ColoredName() == "[ff458b]Bo[-]");
    baby.m_strName = "[b]Bo";
    // The b] is still there after stripping, so the name's own tag was kept as text and not taken
    // for markup.
    CHECK(StripMarkup(baby.ColoredName()).ends_with("b]Bo"));
}

TEST_CASE("a baby studies until the server's clock reaches the end, also after 2038")
{
    Game game;
    BabyInfo baby;
    baby.m_nCarrierID = 7;
    CHECK_FALSE(baby.CarriedBySelf());
    LogIn(7, 1000);
    CHECK(baby.CarriedBySelf());

    // Motion ends at 1000, exactly now, which already counts as finished.
    baby.m_mapAbility = {{EBabyAbilityType_Language, {}}, {EBabyAbilityType_Motion, {1, 0, 1000}}};
    CHECK_FALSE(baby.isStudy());
    CHECK(baby.studyingType() == EBabyAbilityType_Default);
    CHECK(baby.StudyRemainTime() == 0);

    // Motion is over, while DIY and Language both still run; DIY is the one reported. Its end lies
    // above 2147483647, the last second of a signed 32-bit clock, and 4000000000 - 1000 leaves
    // 3999999000.
    baby.m_mapAbility = {{EBabyAbilityType_Motion, {1, 0, 900}}, {EBabyAbilityType_DIY, {1, 0, 4'000'000'000}},
        {EBabyAbilityType_Language, {1, 0, 2000}}};
    CHECK(baby.isStudy());
    CHECK(baby.studyingType() == EBabyAbilityType_DIY);
    CHECK(baby.StudyRemainTime() == 3'999'999'000);
}

TEST_CASE("what a baby has learnt stands in the tables, and a poor table costs no more than its own")
{
    Game game;
    const auto give = [](const char* table, std::string_view rows) {
        ConfigAssetItem::Singleton().SetConfig(table, "header\n" + std::string(rows));
    };
    // The first cell of a row is the level, and a baby without the ability uses level 0. The x in
    // row 1 is no number; it is skipped and logged.
    give("t_baby_study1", "0\t0\t1\t\t\t0\n1\t9\t1|x|2\t\t\t0\n");
    give("t_baby_study2", "0\t0\t1|2\t\t\t0\n1\t9\t1|2|3|4\t\t\t0\n");
    // Two columns of ids, one for each sex: sex 0 gets 5 at level 0, sex 1 gets 6 and 8 at level
    // 1.
    give("t_baby_study3", "0\t0\t5\t6\t\t\t\t0\n1\t9\t5|7\t6|8\t\t\t\t0\n");
    using Ids = std::vector<u32>;
    BabyInfo baby;
    CHECK(baby.languageList() == Ids{1});
    // Locked are the ids of the table that the baby's own level lacks: 1 to 4 without 1 and 2.
    CHECK(baby.lockedActionList() == Ids{3, 4});
    CHECK(baby.unlockClothList() == Ids{5});
    CHECK(game.TakeLog().empty());

    baby.m_nSex = 1;
    baby.m_mapAbility = {{EBabyAbilityType_Language, {1}}, {EBabyAbilityType_Motion, {1}}, {EBabyAbilityType_DIY, {1}}};
    CHECK(baby.languageList() == Ids{1}); // kept
    // The lists are built once and kept, so a change of sex or ability shows only after these
    // calls.
    baby.RefreshLanguage();
    baby.RefreshLockedAction();
    baby.RefreshUnlockCloth();
    CHECK(baby.languageList() == Ids{1, 2});
    // Asking again must not parse the row again, or x would be logged twice.
    CHECK(baby.languageList() == Ids{1, 2});
    CHECK(game.LogCount("\"x\"") == 1);
    CHECK(baby.lockedActionList().empty());
    CHECK(baby.unlockClothList() == Ids{6, 8});

    baby.m_mapAbility = {{EBabyAbilityType_Language, {7}}};
    baby.RefreshLanguage();
    CHECK(baby.languageList().empty());
    CHECK(game.Logged("no row for level 7"));
}

TEST_CASE("a thing in the baby bag is made into an item once")
{
    Game game;
    DemoContent::LoadTables();
    DBBabyItem thing;
    thing.m_nType = Config_t_item::Singleton().Array.front().f_ItemID;
    thing.m_nID = 5'000'000'000;
    thing.m_nCount = 3;
    thing.m_nExpiredTime = 4;
    thing.m_nEquipBabyID = 7;
    const Shared<ClientItemData> item = thing.ItemData();
    REQUIRE(item);
    CHECK(item->m_nItemID == thing.m_nType);
    CHECK(item->m_nCount == 3);
    CHECK(item->m_nSingleID == 5'000'000'000);
    CHECK(item->m_nExpiredTime == 4);
    CHECK(item->m_bEquiped);
    CHECK(item->m_ConfigData);
    CHECK(thing.ItemData() == item);
    CHECK(DBBabyItem{.m_itemData = item}.ItemData() == item);
}

TEST_CASE("a thing in the baby bag that the item table lacks is an item all the same")
{
    Game game;
    DemoContent::LoadTables();
    // No table row has this type, so m_ConfigData stays null and users of the item must test it.
    const Shared<ClientItemData> item = DBBabyItem{.m_nID = 1, .m_nType = 0xFFFFFFFF}.ItemData();
    REQUIRE(item);
    CHECK(item->m_nSingleID == 1);
    CHECK(!item->m_bEquiped);
    CHECK(!item->m_ConfigData);
}

TEST_CASE("a shared album's rewards are told in the log")
{
    Game game;
    // The result is dropped since reading alone writes the log lines; e9030000 is item 1001.
    Read<GameMsg_S2C_ShareBabyTravelPhotoRes>("00000000 00000000 0100 e9030000 01000000 00000000");
    CHECK(game.Logged("len1"));
    CHECK(game.Logged("m_nItemID1001"));
}

TEST_CASE("a pushed list of babies finds the module again when the window that asked is gone")
{
    Game game;
    ClientOf<BabyRequests> client;
    Lifetime module, window;
    std::string heard;
    client.RegMsg_GetBabiesInfo(module([&] { heard += "module "; }));
    // The window's handler goes before the module's for as long as window lives; End removes it,
    // and the third push reaches the module again.
    client.SendMsg_GetBaby(window([&] { heard += "window "; }));
    Push<GameMsg_S2C_GetBabyRes, GameMsg_S2C_GetBabyRes>();
    window.End();
    Push<GameMsg_S2C_GetBabyRes>();
    CHECK(heard == "window window module ");
}
