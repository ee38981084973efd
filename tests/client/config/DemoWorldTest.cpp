/*
 * Tests that the config tables of the demo world are complete and agree with the client and with
 * each other. The sheets that DemoWorld::Read returns serve as the raw view: the first test
 * compares them with the client's own table readers, the third looks up their text keys in two
 * languages, and the last follows ids from one sheet to another. The second test instead sends the
 * tables through an asset catalog and waits for the client to pick them up. Each test makes its
 * own Game first and keeps it until the test ends. The rules for ids between tables are data in
 * kReferences, so a new link needs an entry there and no new code.
 */
#include <doctest/doctest.h>

#include <filesystem>

#include "tests/Game.h"
#include "tests/client/config/DemoWorld.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/TableRows.h"
#include "client/config/app/GameConfigTables.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"
#include "world/data/ContentCatalog.h"

// Compares two readings of the same table: the row count from the client's reader and its column
// names against the raw sheet. A table added to KnownTable::All() is covered without a change
// here, but the demo world must then hold a sheet with at least one row for it.
TEST_CASE("every table of the demo world has its columns in order and rows")
{
    Game game;
    DemoWorld::LoadTables();
    // With an empty list the loop below would run no checks and the test would still pass, so this
    // stops it first.
    REQUIRE_FALSE(config::KnownTable::All().empty());
    for (const config::KnownTable& table : config::KnownTable::All()) {
        // The checks in the loop don't mention the table, so the captured name is what tells which
        // one failed.
        CAPTURE(table.m_name);
        const DemoWorld::Sheet sheet = DemoWorld::Read(table.m_name);
        // Needed beside the comparison below, because an empty sheet read as zero rows would
        // satisfy 0 == 0. The reader runs again on the next line and must give the full count that
        // time too, not just the rows added since the first call.
        CHECK(table.m_read() > 0);
        CHECK(table.m_read() == sheet.m_rows.size());
        // Order and length both count: columns A, B against B, A fail, and so does a sheet with
        // one column more or less than the client's list.
        CHECK(std::ranges::equal(table.m_columns().Names(), sheet.m_columns));
    }
    // Row counts and names don't show that a value arrived in its typed field, so one field of the
    // game config is sampled as well. Zero is what a field left unfilled would typically hold, so
    // the demo data must give this one another value.
    CHECK(Config_t_game_config::Singleton().StarlightFirstSongSceneID != 0);
}

// Goes the whole way from files on disk to the config objects: link the tables into the game
// folder, write a catalog for that folder, load it, then wait until the tables are there. The
// steps build on each other, so the waits use REQUIRE and end the test on failure, while the
// lookups at the end use CHECK and can report several missing tables in one run.
TEST_CASE("the demo world's catalog delivers every table under the name that the client asks for")
{
    Game game;
    // The link comes before the catalog is built from the game folder, so that the tables are
    // already in place under config there. This overload throws on failure, for example when the
    // folder already has an entry named config, and that ends the test.
    std::filesystem::create_directory_symlink(DemoWorld::Folder() + "/config", game.Folder() + "/config");
    Files::Write(game.Folder() + "/catalog.json", World::ContentCatalog(game.Folder()));
    const auto catalog = Assets::LoadCatalog(game.Folder() + "/catalog.json");
    // Loading finishes while Until runs, not inside LoadCatalog, so the catalog can't be used
    // before this wait succeeds.
    REQUIRE(game.Until([&] { return catalog->IsDone(); }));
    // Started only once the catalog is done, since what it loads has to be found through that
    // catalog.
    Config_t_Slots::Init();
    // Waits for two separate things: the shared config asset and the slots table, which has its
    // own Init and singleton. The second half also protects the last check of this test, which
    // dereferences that singleton.
    REQUIRE(game.Until([] { return ConfigAssetItem::Singleton().IsLoadComplete() && Config_t_Slots::Singleton(); }));
    // Looks up by the same m_name that the client's table list carries, so a table delivered under
    // a different spelling shows up as missing, with the expected name as the message.
    for (const config::KnownTable& table : config::KnownTable::All())
        CHECK_MESSAGE(ConfigAssetItem::Singleton().GetConfig(table.m_name), table.m_name);
    // A singleton that exists may still hold no rows, so the array is checked on its own.
    CHECK_FALSE(Config_t_Slots::Singleton()->Array.empty());
}

// Picks the text columns by name, then asks for each key of those columns in English and in
// Chinese. A new text column is covered by itself if its name ends in _old; one with another name
// has to be added to the condition in the loop.
TEST_CASE("every text key of the demo tables has its text in both languages")
{
    Game game;
    // Only the texts are loaded. The tables come straight from DemoWorld::Read as sheets, so
    // LoadTables isn't needed here.
    DemoWorld::LoadTexts();
    // The slots table is put in by hand, because it is loaded through its own class. Should the
    // list below contain it as well, its keys would merely be checked twice.
    std::vector<std::string_view> tables = {Config_t_Slots::kName};
    for (const config::KnownTable& table : config::KnownTable::All())
        tables.push_back(table.m_name);
    for (std::string_view table : tables) {
        const DemoWorld::Sheet sheet = DemoWorld::Read(table);
        for (const std::string& column : sheet.m_columns) {
            // Skips a column unless it holds text keys. A column f_X_old passes in every table,
            // while f_Singer counts only in t_bgm: a column of that name in another table is
            // skipped.
            if (!column.ends_with("_old") && !(table == "t_bgm" && column == "f_Singer"))
                continue;
            for (const std::string& key : sheet.Column(column)) {
                // Has takes just the key, so the language must be set before each lookup. The
                // setting outlives the loop and stays at Chinese, the last one tried.
                for (const char* language : {"English", "Chinese"}) {
                    Localization::SetLanguage(language);
                    // An empty cell means no text and passes. The inner parentheses are required:
                    // doctest takes the expression apart at its operators and refuses a bare ||,
                    // so it must receive one finished bool.
                    CHECK_MESSAGE((key.empty() || Localization::Has(key)),
                        Format("{0} {1}: \"{2}\" has no text in {3}", table, column, key, language));
                }
            }
        }
    }
}

namespace {

// The choice decides which values are treated as ids. With a cell "101,5|102,1", Rewards looks up
// 101 and 102, while Numbers would look up 5 and 1 too. The other way round, a plain list "3,5"
// read as Rewards would check 3 and silently pass over 5.
enum class Form { Numbers, Rewards }; // all numbers of the cell, or the first of each group

// One rule: the ids in these columns of m_table must be rows of m_target. All columns of an entry
// share target and form, so a table whose columns differ in either gets several entries, as t_gift
// does. The target may be the table itself, as with f_FrontTask in t_quest. The form defaults to
// Numbers, so only reward columns state it.
struct Reference {
    const char* m_table;
    std::vector<const char*> m_columns;
    const char* m_target;
    Form m_form = Form::Numbers;
};

/// Where cells name rows of other tables by the first column there.
const Reference kReferences[] = {
    {"t_music", {"f_Dance"}, "t_dance_classification"},
    {"t_dance_partner", {"f_Fashion"}, "t_item"},
    {"t_anim_emotion", {"f_frame_id"}, "t_anim_emotion_frame"},
    {"t_perform_theme", {"f_AlbumList"}, "t_perform_album"},
    {"t_perform_album", {"f_FrontAlbum"}, "t_perform_album"},
    {"t_perform_album", {"f_RewardMale", "f_RewardFemale"}, "t_item", Form::Rewards},
    {"t_perform_music", {"f_AlbumID"}, "t_perform_album"},
    {"t_perform_music", {"f_MusicID"}, "t_music"},
    {"t_perform_music", {"f_FirstAward", "f_Award"}, "t_item", Form::Rewards},
    {"t_idollevel", {"f_IdolEnergy_BuyPrice"}, "t_item", Form::Rewards},
    {"t_idolroad_chapter", {"f_LevelID_List"}, "t_idolroad_level"},
    {"t_idolroad_chapter", {"f_Rewards_M", "f_Costs_M", "f_Rewards_W", "f_Costs_W"}, "t_item", Form::Rewards},
    {"t_idolroad_level", {"f_EventID_List"}, "t_idolroad_event"},
    {"t_idolroad_event", {"f_MusicID"}, "t_music"},
    {"t_idolroad_event", {"f_SpecialDrop"}, "t_drop"},
    {"t_idolroad_event", {"f_Rewards_First", "f_Rewards"}, "t_item", Form::Rewards},
    {"t_idolshop", {"f_ItemID", "f_MaterialItem"}, "t_item", Form::Rewards},
    {"t_notice", {"f_MusicID"}, "t_music"},
    {"t_notice", {"f_MaleReward", "f_FemaleReward"}, "t_item", Form::Rewards},
    {"t_activity_idolroad_recycle", {"f_ItemID"}, "t_item"},
    {"t_activity_idolroad_recycle", {"f_Recovery_Reward"}, "t_item", Form::Rewards},
    {"t_teambattle_music", {"f_MusicID"}, "t_music"},
    {"t_item", {"f_DecomposeMaterial", "f_DecomposeProductID"}, "t_item", Form::Rewards},
    {"t_gift", {"f_ItemId", "f_PreviewIDM", "f_PreviewIDF", "f_FirstDisplayMaleID", "f_FirstDisplayFemaleID"}, "t_item"},
    {"t_gift", {"f_DropMaleId", "f_DropFemaleId"}, "t_drop"},
    {"t_gift", {"f_RewardMaleItem", "f_RewardFemaleItem"}, "t_item", Form::Rewards},
    {"t_drop", {"f_ItemId"}, "t_item", Form::Rewards},
    {"t_consume", {"f_ItemID"}, "t_item"},
    {"t_synthetise", {"f_SynthetiseItem", "f_MaterialItem"}, "t_item", Form::Rewards},
    {"t_present", {"f_ItemID"}, "t_item"},
    {"t_equip", {"f_ItemID"}, "t_item"},
    {"t_default_fashion", {"f_Hair", "f_Clothes", "f_Trousers", "f_Shoes", "f_skin", "f_face", "f_Hands"}, "t_equip"},
    {"t_discolor", {"f_ID"}, "t_equip"},
    {"t_discolor", {"f_DyeingConsume"}, "t_item", Form::Rewards},
    {"t_qv_equip_default_pinchface", {"f_ItemID", "f_Cosmetics"}, "t_equip"},
    {"t_america_create_role_clothes",
        {"f_Hair", "f_All", "f_Clothes", "f_Trousers", "f_Shoes", "f_skin", "f_face", "f_Hands", "f_accessories"}, "t_equip"},
    {"t_america_tattoo", {"f_ItemID", "f_userface"}, "t_equip"},
    {"t_activateflying", {"f_ItemID"}, "t_equip"},
    {"t_activateflying", {"f_Consume"}, "t_item"},
    {"t_Dressup", {"f_ItemID"}, "t_item"},
    {"t_Headframe", {"f_HeadframeID"}, "t_item"},
    {"t_animation_card", {"f_item"}, "t_item"},
    {"t_RechargeFirst", {"f_MaleRewardItem", "f_FeMaleRewardItem"}, "t_item", Form::Rewards},
    {"t_qv_first_recharge", {"f_MaleRewardItem", "f_FemaleRewardItem"}, "t_item", Form::Rewards},
    {"t_vip", {"f_RoomAction", "f_ShowAction", "f_ShowEffect"}, "t_vip_animation"},
    {"t_vip", {"f_Beautify_Card"}, "t_beautify_card"},
    {"t_vip", {"f_Beautify_Bubble"}, "t_beautify_bubble"},
    {"t_mall_billboard", {"f_ChooseID"}, "t_item"},
    {"t_shop_mystic", {"f_MaleReward", "f_FemaleReward"}, "t_item", Form::Rewards},
    {"t_purchase_channel", {"f_GiveItemID", "f_BuyItemID"}, "t_item"},
    {"t_world_exchange", {"f_ItemID", "f_MaterialItem"}, "t_item", Form::Rewards},
    {"t_world_firework", {"f_Reward"}, "t_item", Form::Rewards},
    {"t_world_jigsaw_piece", {"f_RelationJigsawID"}, "t_world_jigsaw"},
    {"t_world_jigsaw_piece", {"f_RelationItemID"}, "t_item"},
    {"t_world_npc", {"f_NpcFunction"}, "t_world_npc_function"},
    {"t_world_npc", {"f_SceneID"}, "t_scene"},
    {"t_scene_pay", {"f_SceneID"}, "t_scene"},
    {"t_scene_pay", {"f_AdmissionTickets", "f_InvitationTickets"}, "t_item", Form::Rewards},
    {"t_scene_interaction", {"f_SceneID"}, "t_scene"},
    {"t_home_fertilizer", {"f_ItemID"}, "t_item"},
    {"t_home_furniture", {"f_ItemID"}, "t_item"},
    {"t_home_seed", {"f_ItemID"}, "t_item"},
    {"t_item", {"f_GainPath"}, "t_guidance_of_growth"},
    {"t_lovers_intimacy", {"f_ItemID_ActivationCondition", "f_ItemID_Male", "f_ItemID_Female"}, "t_equip"},
    {"t_lovers_intimacy", {"f_CardID"}, "t_animation_card"},
    {"t_marry_ring", {"f_RingID"}, "t_equip"},
    {"t_marry_ring", {"f_RequirementsForActivation"}, "t_marry_ring"},
    {"t_marry_ring", {"f_MaterialOfEnhance"}, "t_item", Form::Rewards},
    {"t_marry_npc", {"f_Model"}, "t_default_fashion"},
    {"t_marry_npc", {"f_Fashion"}, "t_equip"},
    {"t_marry_tree", {"f_DropID"}, "t_drop"},
    {"t_family_exchange", {"f_ItemID", "f_MaterialItem"}, "t_item", Form::Rewards},
    {"t_family_head_frame", {"f_Head_Frame"}, "t_Headframe"},
    {"t_quest_encounter", {"f_MaleReward", "f_FemaleReward"}, "t_item", Form::Rewards},
    {"t_god", {"f_SacrificeStageID"}, "t_god_sacrifice"},
    {"t_god", {"f_SacrificeRankIndex"}, "t_god_rank_reward"},
    {"t_god",
        {"f_Materials", "f_BlessingReward1", "f_BlessingReward2", "f_BlessingReward3", "f_BlessingReward4", "f_BlessingReward5"},
        "t_item", Form::Rewards},
    {"t_god_level", {"f_ItemRewards"}, "t_item", Form::Rewards},
    {"t_god_pray", {"f_DropID"}, "t_drop"},
    {"t_god_rank_reward", {"f_RankRewards"}, "t_item", Form::Rewards},
    {"t_god_sacrifice", {"f_StageFinishRewards", "f_EveryReward_D", "f_EveryReward_S"}, "t_item", Form::Rewards},
    {"t_dance_company_tree", {"f_DivinationItem"}, "t_item", Form::Rewards},
    {"t_dance_company_tree", {"f_DivinationDropM", "f_DivinationDropF"}, "t_drop"},
    {"t_dance_company_facilities", {"f_BuildingReward", "f_CleanReward", "f_CultureReward"}, "t_item", Form::Rewards},
    {"t_dance_company_soap", {"f_SoapReward"}, "t_item", Form::Rewards},
    {"t_spirit", {"f_NextStarID"}, "t_spirit"},
    {"t_spirit", {"f_SpiritChipID", "f_RideItemID"}, "t_item"},
    {"t_spirit", {"f_SpiritCatchID"}, "t_spirit_catch"},
    {"t_spirit", {"f_SpiritCatchDropID"}, "t_spirit_catch_drop"},
    {"t_spirit", {"f_GainPath"}, "t_guidance_of_growth"},
    {"t_spirit_level", {"f_Present"}, "t_item", Form::Rewards},
    {"t_spirit_exchange", {"f_ExchangeItem"}, "t_item", Form::Rewards},
    {"t_spirit_refresh", {"f_RefreshSpirit"}, "t_spirit"},
    {"t_baby_constant", {"f_Preview_Game"}, "t_item"},
    {"t_baby_initial", {"f_BabyFashion"}, "t_equip"},
    {"t_baby_friend", {"f_BabyID"}, "t_baby_initial"},
    {"t_baby_friend", {"f_BabyFashion"}, "t_equip"},
    {"t_baby_study1", {"f_LanguageID"}, "t_baby_language"},
    {"t_baby_study2", {"f_AnimCardID"}, "t_animation_card"},
    {"t_baby_study3", {"f_FormulaID_M", "f_FormulaID_F"}, "t_synthetise"},
    {"t_baby_travel_handbook", {"f_ItemID"}, "t_item"},
    {"t_baby_travel_handbook", {"f_RewardOfLight"}, "t_item", Form::Rewards},
    {"t_baby_travel_item", {"f_ItemID"}, "t_item"},
    {"t_baby_travel_item", {"f_PhotoID"}, "t_baby_travel_photo"},
    {"t_aquarium_capacity", {"f_Consume"}, "t_item", Form::Rewards},
    {"t_aquarium_exchange", {"f_ItemID", "f_MaterialItem"}, "t_item", Form::Rewards},
    {"t_aquarium_recycle", {"f_FishID"}, "t_fishing_handbook"},
    {"t_aquarium_recycle", {"f_Reward"}, "t_item", Form::Rewards},
    {"t_fishing_bait", {"f_BaitID"}, "t_item"},
    {"t_fishing_catch", {"f_SceneID"}, "t_scene"},
    {"t_fishing_catch", {"f_Catch_Normal", "f_Extra_Catch_Activity"}, "t_fishing_handbook"},
    {"t_fishing_handbook", {"f_FishID"}, "t_item"},
    {"t_fishing_handbook", {"f_Reward"}, "t_item", Form::Rewards},
    {"t_facebook", {"f_RewardID"}, "t_item", Form::Rewards},
    {"t_quest", {"f_FrontTask"}, "t_quest"},
    {"t_quest", {"f_ItemID"}, "t_fishing_handbook"},
    {"t_quest", {"f_MaleReward", "f_FemaleReward"}, "t_item", Form::Rewards},
    {"t_quest_cp_random", {"f_TaskID"}, "t_quest"},
    {"t_achievement", {"f_TitleID"}, "t_title"},
    {"t_achievement_reward", {"f_MaleReward", "f_FemaleReward"}, "t_item", Form::Rewards},
    {"t_active", {"f_RewardMale", "f_RewardFemale"}, "t_item", Form::Rewards},
    {"t_Illustratedhandbook", {"f_Pre", "f_Next"}, "t_Illustratedhandbook"},
    {"t_Illustratedhandbook", {"f_Constellation"}, "t_star_sign"},
    {"t_Illustratedhandbook", {"f_RewardMale", "f_RewardFemale", "f_ConstellationBadge"}, "t_item", Form::Rewards},
    {"t_Illustratedhandbook_Mall", {"f_ItemID", "f_MaterialItem"}, "t_item", Form::Rewards},
    {"t_Illustratedhandbook_activity", {"f_ComposeHandBookID", "f_ShowHandBookID"}, "t_Illustratedhandbook"},
    {"t_Illustratedhandbook_activity", {"f_MaleActivityReward", "f_FemaleActivityReward"}, "t_item", Form::Rewards},
    {"t_pokedex", {"f_MaleEquipList", "f_FemaleEquipList"}, "t_equip"},
    {"t_activity_7day_fight", {"f_QuestID"}, "t_quest"},
    {"t_activity_7day_fight_reward", {"f_Activate", "f_FinalRewardMale", "f_FinalRewardFemale"}, "t_item", Form::Rewards},
    {"t_activity_Activetask", {"f_TaskId"}, "t_quest"},
    {"t_activity_Activetask", {"f_ActivityId"}, "t_activity"},
    {"t_activity_Activeweeklytask", {"f_TaskId"}, "t_activity_Activetask"},
    {"t_activity_exchange", {"f_Type"}, "t_activity"},
    {"t_activity_exchange", {"f_MaterialNeed", "f_RewardMale", "f_RewardFemale"}, "t_item", Form::Rewards},
    {"t_activity_recharge_shopping", {"f_RechargeID"}, "t_Recharge"},
    {"t_activity_recharge_shopping", {"f_RewardM", "f_RewardF"}, "t_item", Form::Rewards},
    {"t_activity_recharge_shopping1", {"f_RechargeID"}, "t_Recharge"},
    {"t_activity_recharge_shopping1", {"f_RewardM", "f_RewardF"}, "t_item", Form::Rewards},
    {"t_activity_Limitedtimepurchase", {"f_RewardMale", "f_RewardFemale"}, "t_item", Form::Rewards},
    {"t_activity_card", {"f_RechargeID"}, "t_Recharge"},
    {"t_activity_card", {"f_CardID"}, "t_activity_card_reward"},
    {"t_activity_card_reward", {"f_DailyRewardM", "f_DailyRewardF"}, "t_item", Form::Rewards},
    {"t_activity_redpacket", {"f_RechargeID"}, "t_Recharge"},
    {"t_activity_starlight_level", {"f_OrdinaryRewardM", "f_OrdinaryRewardF", "f_StarlightRewardM", "f_StarlightRewardF"},
        "t_item", Form::Rewards},
    {"t_activity_starlight_recharge", {"f_RechargeID"}, "t_Recharge"},
    {"t_blindbox", {"f_SeriesID"}, "t_blindbox_series"},
    {"t_blindbox", {"f_ContainItemID"}, "t_item", Form::Rewards},
    {"t_blindbox_coupon", {"f_CouponID"}, "t_item"},
    {"t_blindbox_billboard", {"f_Link"}, "t_blindbox_series"},
    {"t_wish_pool", {"f_RoutineDropMaleID", "f_FreeDropMaleID", "f_RoutineDropFemaleID", "f_FreeDropFemaleID"}, "t_drop"},
    {"t_wish_pool", {"f_SpecialDisplayMaleID", "f_SpecialDisplayFemaleID", "f_FirstDisplayMaleID", "f_FirstDisplayFemaleID"},
        "t_item"},
    {"t_wish_pool_exchange", {"f_ItemID", "f_MaterialItem"}, "t_item", Form::Rewards},
    {"t_qv_slot_machine", {"f_DropMaleId", "f_DropFemaleId"}, "t_drop"},
    {"t_check", {"f_RewardMale", "f_RewardFemale"}, "t_item", Form::Rewards},
    {"t_cumulative_check_days", {"f_RewardMale", "f_RewardFemale"}, "t_item", Form::Rewards},
    {"t_newsflash", {"f_ActivityID"}, "t_activity"},
    {"t_growth_line", {"f_OutputPreviewM", "f_OutputPreviewF"}, "t_item"},
    {"t_growth_line", {"f_RewardsM", "f_RewardsF"}, "t_item", Form::Rewards},
    {"t_star_sign", {"f_BossID"}, "t_star_sign_boss"},
    {"t_star_sign", {"f_ActivationID", "f_FrontID"}, "t_star_sign"},
    {"t_star_sign", {"f_StarsID"}, "t_light_star"},
    {"t_star_sign", {"f_ChartDropIDM", "f_ChartDropIDF"}, "t_drop"},
    {"t_star_sign", {"f_FirstDisplayMaleID", "f_FirstDisplayFemaleID"}, "t_item"},
    {"t_light_star", {"f_FrontStarID", "f_PostStarID"}, "t_light_star"},
    {"t_light_star", {"f_LightRewardM", "f_LightRewardF"}, "t_item", Form::Rewards},
    {"t_star_sign_boss", {"f_BossEquipM", "f_f_BossEquipF"}, "t_equip"},
    {"t_star_sign_boss", {"f_SkillID"}, "t_star_sign_skill"},
    {"t_star_sign_boss", {"f_Fight_Boss_DropID_M", "f_Fight_Boss_DropID_F"}, "t_drop"},
    {"t_star_synthetise", {"f_StarTypeID"}, "t_star_sign"},
    {"t_star_synthetise", {"f_SynthetiseID"}, "t_synthetise"},
    {"t_quest_hint", {"f_TaskID"}, "t_quest"},
    {"t_Slots", {"f_DropMaleId", "f_DropFemaleId"}, "t_drop"},
    {"t_world_jigsaw", {"f_RelationDropID"}, "t_drop"},
    {"t_world_firework_refresh", {"f_RefreshFirework"}, "t_world_firework"},
    {"t_home_furniture_suit", {"f_FurnitureList"}, "t_home_furniture"},
    {"t_fishing_bait", {"f_SceneList"}, "t_scene"},
    {"t_spirit_catch_drop",
        {"f_AngelDropM", "f_AngelDropF", "f_DemonDropM", "f_DemonDropF", "f_TestDropM", "f_TestDropF", "f_ShootSpiritDropWinM",
            "f_ShootSpiritDropWinF", "f_ShootSpiritDropLoseM", "f_ShootSpiritDropLoseF"},
        "t_drop"},
};

// Returns the ids in a cell as views into its text, so the string behind the cell must outlive the
// result. An empty cell gives an empty list, and the caller then has nothing to check.
std::vector<std::string_view> Named(std::string_view cell, Form form)
{
    // Each of the four characters separates on its own, so flat and bracketed lists work alike:
    // "[12,34]|[56]" gives 12, 34 and 56. Dropping empty parts removes the gaps that neighbours
    // such as "]|[" would otherwise leave as ids.
    if (form == Form::Numbers)
        return Split(cell, "|,[]", Empty::Drop);
    std::vector<std::string_view> ids;
    // Empty groups are dropped, so a trailing or doubled bar, as in "101,5||102,1|", still gives
    // just 101 and 102, and front() below always works on a group that has text.
    for (std::string_view group : Split(cell, "|", Empty::Drop))
        ids.push_back(Split(group, ",").front());
    return ids;
}

} // namespace

// Walks through kReferences and looks up each id in the target's first column. For example, a
// t_quest row with 12 in f_FrontTask needs a t_quest row whose first column is 12. Ids are
// compared as text, not as numbers, so "012" would not match "12".
TEST_CASE("what the demo tables name in each other is there")
{
    Game game;
    for (const Reference& reference : kReferences) {
        const DemoWorld::Sheet target = DemoWorld::Read(reference.m_target);
        // The id column is found by position, not by name, so a target sheet must keep its ids in
        // the first column. Moving another column to the front would make its references fail.
        const std::vector<std::string> known = target.Column(target.m_columns.front());
        // Read separately from the target even when both are the same table, which keeps the loop
        // free of a special case.
        const DemoWorld::Sheet sheet = DemoWorld::Read(reference.m_table);
        // An id of "0" stands for no reference and passes without a row. Any other id must be
        // known, and a miss is reported with table, column, id and target while the remaining
        // cells are still checked. The column's strings live as long as the loop over them, which
        // keeps the views from Named valid.
        for (const char* column : reference.m_columns)
            for (const std::string& cell : sheet.Column(column))
                for (std::string_view id : Named(cell, reference.m_form))
                    CHECK_MESSAGE((id == "0" || std::ranges::find(known, id) != known.end()),
                        Format("{0} {1}: {2} is not in {3}", reference.m_table, column, id, reference.m_target));
    }
}
