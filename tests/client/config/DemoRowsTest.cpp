/*
 * Checks what the demo tables say: that the helpers of their rows can read the cells, and that a
 * claim in one table holds in the others, such as an item said to be sold, a reward promised or a
 * song asked for. Each case makes a Game, puts the tables into the client's loader and then reads
 * them through their Singletons, so the loading has to come first. Some cases also empty the log
 * after loading and expect nothing new in it. A failed check does not end its case, so one run can
 * name several bad rows.
 */
#include <doctest/doctest.h>

#include <filesystem>
#include <set>

#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/app/GameConfigTables.h"
#include "client/config/app/HelpTables.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/dance/StarlightTables.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/config/player/LevelTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/config/progress/CalendarTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/config/progress/WishTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/config/room/SceneTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/idol/groups/IdolTables.h"
#include "client/progress/handbook/HandbookEntries.h"
#include "client/protocol/SharedRecords.h"
#include "client/protocol/player/PlayerFeatureRecords.h"
#include "client/role/bag/ClientItemData.h"
#include "engine/io/Files.h"

namespace {

/// Runs these helpers on each row of the table.
template <class Table>
void Use(const auto&... helpers)
{
    CAPTURE(Table::kName);
    // The helpers run in turn inside one check, so when one throws, those after it are not tried
    // on that row. Their results are dropped; what counts is that they return and, by the caller's
    // look at the log, that they do so without complaint.
    for (const auto& row : Table::Singleton().Array)
        CHECK_NOTHROW((static_cast<void>(std::invoke(helpers, row)), ...));
}

bool Contains(const std::vector<u32>& ids, u32 id) { return std::ranges::find(ids, id) != ids.end(); }

// Gives the items that the mall has on sale. The two columns are matched by row, which works
// because Column returns one cell for each row. An empty f_Unlisted reads as 0 and so counts as
// listed. An item with several goods is sold as soon as one of them is listed.
std::set<u32> SoldInMall()
{
    std::set<u32> sold;
    const DemoContent::Sheet goods = DemoContent::Read("t_mall_goods");
    const std::vector<std::string> items = goods.Column("f_ItemID"), unlisted = goods.Column("f_Unlisted");
    for (std::size_t row = 0; row < items.size(); ++row)
        if (ParseOrZero<u32>(unlisted[row]) == 0)
            sold.insert(ParseOrZero<u32>(items[row]));
    return sold;
}

} // namespace

TEST_CASE("no cell of the demo tables makes a helper fail or complain")
{
    Game game;
    DemoContent::LoadTables();
    // Takes out what the loading may have logged, so that the check at the end sees the helpers'
    // complaints and not older lines.
    game.TakeLog();
    // These lambdas take any row type that has the members they use, so several tables share them.
    // The answers of the first three are not looked at: the time 0 and the year 2200 are just
    // values to call them with, and the point is that the cells can be read.
    const auto isRaised = [](const auto& row) { return row.IsInUpProbabilityTime(0); };
    const auto firstDisplay = [](const auto& row) { return std::tie(row.FirstDisplayMaleList(), row.FirstDisplayFemaleList()); };
    const auto isShown = [](const auto& row) { return IsShownAt(DateTime(2200, 1, 1), row.f_UpTime, row.f_DownTime); };
    // An empty end passes without a look at the begin. Otherwise both dates must be readable and
    // the begin must be earlier; a span that ends on the moment it begins fails.
    const auto dates = [](const auto& row) {
        CHECK((row.f_EndDate.empty() || DateTime::ParseStrict(row.f_BeginDate) < DateTime::ParseStrict(row.f_EndDate)));
    };

    // From here on each line names a table and the helpers to run on its rows. A helper that is
    // not named is not tried by this case, so a new one that takes a cell apart needs its place
    // here.
    Use<Config_t_noteskin>(&Item_t_noteskin::GetNoteCost);
    Use<Config_t_perform_theme>(&Item_t_perform_theme::AlbumIds);
    Use<Config_t_idolroad_chapter>(&Item_t_idolroad_chapter::LastLevelAndEvent,
        &Item_t_idolroad_chapter::MaleGetRewardConditionList, &Item_t_idolroad_chapter::FemaleGetRewardConditionList);
    Use<Config_t_idolroad_event>(&Item_t_idolroad_event::OpenTime, &Item_t_idolroad_event::EndTime);
    Use<Config_t_star_sign_skill>(&Item_t_star_sign_skill::KuShouJudgeRangeBB, &Item_t_star_sign_skill::KuShouJudgeRangeAu,
        &Item_t_star_sign_skill::KuShouJudgeRangeDynamic);
    Use<Config_t_gift>(&Item_t_gift::DropMaleIds, &Item_t_gift::DropFemaleId, isRaised, firstDisplay);
    Use<Config_t_wish_pool>(isRaised, firstDisplay);
    Use<Config_t_star_sign>(isRaised, firstDisplay);
    Use<Config_t_sundry>(&Item_t_sundry::PriceList);
    Use<Config_t_discolor>(&Item_t_discolor::ParseData);
    Use<Config_t_Transformation>(&Item_t_Transformation::ListUnlockClothCellRate);
    Use<Config_t_mall_billboard>(isShown);
    Use<Config_t_blindbox_billboard>(isShown);
    Use<Config_t_newsflash>(isShown);
    Use<Config_t_activity>(dates);
    Use<Config_t_blindbox_series>(dates);
    Use<Config_t_blindbox_coupon>(dates);
    Use<Config_t_activity_Activeweeklytask>(
        &Item_t_activity_Activeweeklytask::BeginTime, &Item_t_activity_Activeweeklytask::EndTime);
    Use<Config_t_world_exchange>(&Item_t_world_exchange::ExchangeItem, &Item_t_world_exchange::MaterialItem);
    Use<Config_t_wish_pool_exchange>(&Item_t_wish_pool_exchange::ExchangeItem, &Item_t_wish_pool_exchange::MaterialItem);
    Use<Config_t_world_firework_refresh>(&Item_t_world_firework_refresh::Times);
    Use<Config_t_world_npc>(&Item_t_world_npc::Functions);
    Use<Config_t_partyroom>(&Item_t_partyroom::ListRoomRate, &Item_t_partyroom::GetGameReward);
    Use<Config_t_dance_company_tree>(&Item_t_dance_company_tree::DivinationItem);
    Use<Config_t_spirit>(&Item_t_spirit::ClothArrayM, &Item_t_spirit::ClothArrayF);
    Use<Config_t_spirit_level>(&Item_t_spirit_level::PresendItem);
    Use<Config_t_spirit_hatch>(&Item_t_spirit_hatch::ProduceItem_M, &Item_t_spirit_hatch::ProduceItem_F);
    Use<Config_t_spirit_magic>(&Item_t_spirit_magic::ProduceItem_M, &Item_t_spirit_magic::ProduceItem_F);
    Use<Config_t_aquarium_capacity>(&Item_t_aquarium_capacity::GetExtendMess);
    Use<Config_t_aquarium_exchange>(&Item_t_aquarium_exchange::GetExchangeItem, &Item_t_aquarium_exchange::GetMaterialItem);
    Use<Config_t_aquarium_recycle>(&Item_t_aquarium_recycle::GetRecycleItem);
    Use<Config_t_Illustratedhandbook_activity>(
        &Item_t_Illustratedhandbook_activity::ComposeList, &Item_t_Illustratedhandbook_activity::ClothConfigs);
    // The lines are joined and compared as one text, so that a failure prints the complaints
    // themselves and not just their number.
    CHECK(Join(game.TakeLog(), "\n") == "");
}

TEST_CASE("the handbook tells what each spirit can do in its final form")
{
    Game game;
    DemoContent::LoadTables();
    const Config_t_spirit& spirits = Config_t_spirit::Singleton();
    for (const Item_t_Illustratedhandbook& entry : Config_t_Illustratedhandbook::Singleton().Array) {
        if (entry.f_Type != HandBookType::Spirit)
            continue;
        CAPTURE(entry.f_IllustratedHandbookID);
        std::vector<i32> skills;
        // The last spirit of the group is taken as the final form, so the group must come in the
        // order of its forms. Its skills are numbers between bars: 3|7 gives 3 and 7. The entry
        // must list the same numbers in the same order, as the vectors are compared whole.
        for (const std::string_view skill :
            Split(spirits.GetSameGroupSpiritDataById(Collection::SpiritOf(entry)).back()->f_SkillType, "|"))
            skills.push_back(ParseOrZero<i32>(skill));
        CHECK(entry.SpilitClassFicationList() == skills);
    }
}

TEST_CASE("the demo world has every setting that has a name")
{
    Game game;
    DemoContent::LoadTables();
    game.TakeLog();
    const Config_t_system_config& c = Config_t_system_config::Singleton();
    // Calls each setting and compares the result with the default value of its type, so a 0 or an
    // empty list counts as not set. A setting whose right value is 0 can therefore not be listed
    // here. The check tells that one of its group is unset but not which, hence the separate
    // checks for each mode.
    const auto areSet = [](const auto&... settings) { return ((settings() != std::decay_t<decltype(settings())>{}) && ...); };
    CHECK(areSet(c.BubbleJudgeRange, c.BubbleComboRank, c.SingleNotePoint, c.DoubleNotePoint, c.LongNotePoint, c.SlideNotePoint,
        c.SlideNoteLimitTime, c.BubblePerfectRatio, c.BUbbleGreateRatio, c.BubbleCoolRatio, c.BubbleBadRatio,
        c.BubbleCritNoteScore, c.BubbleCritNoteRatio, c.BubbleCritRoundRatio, c.CoupleBubbleComboLvl, c.BubbleLoveTrough));
    CHECK(areSet(c.AuLevelScoreBasic, c.AuPerfectRatio, c.AuCreateRatio, c.AuCoolRatio, c.AuBadRatio, c.AuShowTimeRatio,
        c.AuPerfectComboRank, c.AuJudgeRange, c.AuditionLoveTrough));
    CHECK(areSet(c.BurstAuPerfectComboRank, c.BurstAuPerfectRatio, c.BurstAuCreateRatio, c.BurstAuCoolRatio, c.BurstAuBadRatio,
        c.BurstAuShowTimeRatio, c.BurstAuNormalScore, c.BurstAuReverseScore, c.BurstAuDoubleScore, c.BurstAuJudgeRange,
        c.BurstAuLoveTrough));
    CHECK(areSet(c.DynJudgeRange, c.DynJudgeLevelRange, c.DynPerfectRatio, c.DynCreateRatio, c.DynCoolRatio, c.DynBadRatio,
        c.DynCrazyScoreRatio, c.DynCrazyBaseValue, c.DynJudgeLevelCrazyRatio, c.DynMaxCrazyValue, c.DynamicLoveTrough));
    CHECK(areSet(c.TrackJudgeRange, c.TrackComboRank, c.TaikoComboRank, c.TrackSingleScore, c.TrackDoubleScore, c.TrackLongScore,
        c.TrackLongDoubleScore, c.TrackSliderScore, c.TrackPerfectRatio, c.TrackGreatRatio, c.TrackCoolRatio, c.TrackBadRatio,
        c.TrackCritNoteScore, c.TrackCritNoteRatio, c.TrackCritRoundRatio, c.CoupleTrackComboLvl, c.TrackLoveTrough));
    CHECK(areSet(c.VOSJudgeRange, c.VOSComboRank, c.VOSSingleNotePoint, c.VOSDoubleNotePoint, c.VOSLongNotePoint,
        c.VOSSlideNotePoint, c.VOSSlideNoteLimitTime, c.VOSPerfectRatio, c.VOSGreateRatio, c.VOSCoolRatio, c.VOSBadRatio,
        c.VOSCritNoteScore, c.VOSCritNoteRatio, c.VOSCritRoundRatio, c.CoupleVOSComboLvl, c.VOSLoveTrough));
    CHECK(areSet(c.AngelWishSendNum, c.SpriteWishSendNum, c.IdolNoticeDayRefreshCount, c.VipLevelAntiKick, c.ComeAcrossTotalTimes,
        c.ComeAcrossAutoStopInterval, c.ComeAcrossCanDropInterval, c.ComeAcrossKeepTime, c.ComeAcrossCDTime));
    // Reading the settings must not have logged anything either, which catches a cell that gives a
    // value but also a complaint.
    CHECK(Join(game.TakeLog(), "\n") == "");
}

TEST_CASE("what is said to come from the mall is sold there")
{
    constexpr u32 kMall = 101; // A row of t_guidance_of_growth.
    Game game;
    DemoContent::LoadTables();
    const std::set<u32> sold = SoldInMall();
    // The ways to get an item are numbers between bars, so a cell such as 7|101 names the mall as
    // one of them. Items that do not name it are let through, sold or not.
    for (const Item_t_item& item : Config_t_item::Singleton().Array)
        CHECK_MESSAGE((!Contains(BarNumbers(item.f_GainPath), kMall) || sold.contains(item.f_ItemID)), item.f_ItemID);
    // For an entry whose text begins with the mall, each piece must be on sale, for both sexes: a
    // costume with one piece missing from the mall could not be completed there.
    for (const Item_t_Illustratedhandbook& entry : Config_t_Illustratedhandbook::Singleton().Array)
        if (entry.f_ProvenanceDescription.starts_with("Mall|"))
            for (const Sex_Type sex : {Sex_Type::Boy, Sex_Type::Girl})
                for (const u32 piece : Collection::PiecesOf(entry, sex))
                    CHECK_MESSAGE(sold.contains(piece), piece);
}

TEST_CASE("the page of a function promises what the function gives")
{
    constexpr u32 kWell = 1, kTheatre = 5, kWeddings = 7;
    Game game;
    DemoContent::LoadTables();
    for (const Sex_Type sex : {Sex_Type::Boy, Sex_Type::Girl}) {
        // Collects, for each function, the items that it can give. The map is made anew for each
        // sex, so that a reward for boys cannot make good a promise to girls.
        std::map<u32, std::set<u32>> gives;
        const auto note = [&](u32 function, Cell rewards) {
            for (const RewardItemElem& reward : TableText::ParseRewardItems(rewards))
                gives[function].insert(reward.m_nItemID);
        };
        // The way goes from the theme over its list of drops to the rewards of each drop. A drop
        // that is named here must have its row in t_drop.
        for (const Item_t_wish_pool& theme : Config_t_wish_pool::Singleton().Array)
            for (const u32 drop : BarNumbers(BySex(sex, theme.f_RoutineDropMaleID, theme.f_RoutineDropFemaleID)))
                note(kWell, Config_t_drop::Singleton().GetConfig(drop)->f_ItemId);
        for (const Item_t_perform_album& album : Config_t_perform_album::Singleton().Array)
            note(kTheatre, BySex(sex, album.f_RewardMale, album.f_RewardFemale));
        // A tree has one drop for both sexes, so its items are noted in both passes.
        for (const Item_t_marry_tree& tree : Config_t_marry_tree::Singleton().Array)
            note(kWeddings, Config_t_drop::Singleton().GetConfig(tree.f_DropID)->f_ItemId);
        // The check goes one way: what the page promises must be among the gifts, but a function
        // may give more than its page shows.
        for (const auto& [function, items] : gives)
            for (const u32 promised : Config_t_growth_line::Singleton().GetPreViews(function, sex))
                CHECK_MESSAGE(items.contains(promised), function << " promises " << promised);
    }
}

TEST_CASE("every pack and card can be got")
{
    Game game;
    DemoContent::LoadTables();
    const std::set<u32> sold = SoldInMall();
    // All the tables in one text, so that a reward is found in whichever table gives it, without a
    // list of the columns that hold rewards.
    std::string tables;
    for (const auto& file : std::filesystem::directory_iterator(DemoContent::Folder() + "/config"))
        if (file.path().extension() == ".txt")
            tables += engine::Files::Read(file.path()).value();
    // A reward begins with its item and a comma, at the start of a cell or after a bar: the cell
    // 205,1|310,1 has 205 and 310. The signs on both sides are needed, as a search for the bare
    // 205 would also find 1205 and 2051.
    const auto isReward = [&](u32 item) {
        return tables.find(Format("\t{0},", item)) != tables.npos || tables.find(Format("|{0},", item)) != tables.npos;
    };
    // An item is looked at when it has a link or when its gene adds a card. It may come from a
    // reward or from the mall; one of the two is enough.
    for (const Item_t_item& item : Config_t_item::Singleton().Array)
        if (!item.f_Link.empty() || GeneData::Parse(item.f_Gene).geneId == static_cast<i32>(EGeneID::AddBeautify))
            CHECK_MESSAGE((isReward(item.f_ItemID) || sold.contains(item.f_ItemID)), item.f_ItemID);
}

TEST_CASE("the profile shows and offers every backdrop that the mall sells")
{
    constexpr u32 kBackdrop = 2;
    Game game;
    DemoContent::LoadTables();
    const std::set<u32> sold = SoldInMall();
    // Comparing the two truths checks both ways at once: a row whose item is sold must be a
    // backdrop with f_Unlock 1, and such a backdrop must be sold. A sold row of another type fails
    // as well as a backdrop that the mall lacks.
    for (const Item_t_Dressup& row : Config_t_Dressup::Singleton().Array)
        CHECK_MESSAGE(sold.contains(row.f_ItemID) == (row.f_Type == kBackdrop && row.f_Unlock == 1), row.f_ItemID);
}

TEST_CASE("what a name card unlocks can be seen, and all parts of a merged card can be got")
{
    Game game;
    DemoContent::LoadTables();
    const Config_t_beautify_card& cards = Config_t_beautify_card::Singleton();
    const auto isWhole = [](Row<Item_t_beautify_card> card) {
        return Config_t_beautify_card::GetType(card) == static_cast<u8>(EBeautifySetting::CardMerge);
    };
    // The first loop goes from items to cards and notes the cards that some item unlocks. The
    // second goes the other way and needs that set complete, so the two cannot be merged.
    std::set<u32> unlocked;
    for (const Item_t_item& item : Config_t_item::Singleton().Array)
        if (const GeneData gene = GeneData::Parse(item.f_Gene); gene.geneId == static_cast<i32>(EGeneID::AddBeautify)) {
            // The gene's second number is the key of the card. The lookup may find none, so the
            // check asks for the card before it reads a cell of it.
            const Row<Item_t_beautify_card> card = cards.GetConfig(static_cast<u32>(gene.gene2rdType));
            CHECK_MESSAGE((card && (isWhole(card) || card->f_Exchange != 0)), item.f_ItemID);
            unlocked.insert(static_cast<u32>(gene.gene2rdType));
        }
    // A card with f_Exchange that is not itself a merged one must be unlocked by some item, or the
    // merged card could not be completed. Merged cards are passed over, since no item has to give
    // them.
    for (const Row<Item_t_beautify_card> card : cards.AllRows())
        if (card->f_Exchange != 0 && !isWhole(card))
            CHECK_MESSAGE(unlocked.contains(card->f_Index), card->f_Index);
}

TEST_CASE("what the demo tables ask of the player can be done")
{
    Game game;
    DemoContent::LoadTables();
    DemoContent::LoadTexts();
    // A song can be danced when its list of modes has the mode and it has stars at that level.
    // With the modes 1|3, a task in mode 2 fails whatever the level, and 0 stars fail in any mode.
    // The song itself must have its row in t_music.
    const auto canBeDanced = [](u32 musicId, u32 mode, u32 level) {
        const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(musicId);
        return Contains(BarNumbers(song->f_ModeLimit), mode) &&
               Config_t_music::GetMusicStar(static_cast<int>(mode), static_cast<u8>(level), song) > 0;
    };
    for (const Item_t_help& help : Config_t_help::Singleton().Array) // Each page has its text, and no text is lost.
        CHECK_MESSAGE(std::cmp_equal(help.TextArray().size(), help.PageCount()), help.f_Name);
    for (const Item_t_perform_music& song : Config_t_perform_music::Singleton().Array)
        CHECK_MESSAGE(canBeDanced(song.f_MusicID, song.f_MusicMode, song.f_MusicStar), song.f_MusicID);
    for (const Item_t_notice& notice : Config_t_notice::Singleton().Array)
        CHECK_MESSAGE(canBeDanced(notice.f_MusicID, notice.f_Pattern, notice.f_Difficulty), notice.f_NoticeId);
    // Events of other types are passed over, and their song cells are not looked at.
    for (const Item_t_idolroad_event& event : Config_t_idolroad_event::Singleton().Array)
        if (event.f_Event_Type == 0)
            CHECK_MESSAGE(canBeDanced(event.f_MusicID, event.f_Pattern, event.f_Difficulty), event.f_EventID);

    // The highest condition is compared with the number of songs in the album: conditions of 2, 4
    // and 6 need at least six songs. An album must have at least one condition, as an empty list
    // has no maximum.
    for (const Item_t_perform_album& album : Config_t_perform_album::Singleton().Array) {
        const std::size_t songs = Config_t_perform_music::Singleton().GetMusicsByAlbum(album.f_AlbumID).size();
        CHECK_MESSAGE(std::cmp_less_equal(std::ranges::max(album.RewardConditions()), songs), album.f_AlbumID);
    }
    // The cap is used as a key, so the level at which a god stops must have a row of its own.
    for (const Item_t_god& god : Config_t_god::Singleton().Array)
        CHECK_MESSAGE(Config_t_god_level::Singleton().GetConfig(god.f_LevelCap), god.f_GodID);

    // These settings are keys of rows in other tables. One that is left at 0 or points to a row
    // since removed finds nothing and fails here, before a guide asks for it.
    const Config_t_game_config& guide = Config_t_game_config::Singleton();
    CHECK(Config_t_spirit::Singleton().GetConfig(guide.SpiritCityGuide_SpiritID));
    CHECK(Config_t_music::Singleton().GetConfig(guide.DanceGuide_MusicID));
    CHECK(Config_t_scene::Singleton().GetConfig(guide.DanceGuide_SceneID));
    CHECK(Config_t_scene::Singleton().GetConfig(guide.StarlightFirstSongSceneID));
    CHECK(Config_t_equip::Singleton().GetConfig(guide.RidingDanceDefaultVehicleID));
}
