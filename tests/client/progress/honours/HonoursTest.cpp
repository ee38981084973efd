/*
 * Tests achievements, titles and the suits shown on the honour pages. The world's HonourArea
 * counts what a player does or gives a title, and the news reaches ClientHonor and HonorTitles
 * some frames later. ClientHonor gathers completed achievements until a burst is over, then adds
 * their points, marks them as new and keeps them until TakeUncelebrated hands them out and empties
 * the list. Checks therefore have to wait for the burst and not just for the message. The suits
 * take their figures from ClientHandbook and the bag.
 */
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "client/core/UIFlag.h"
#include "client/progress/handbook/ClientHandbook.h"
#include "client/progress/honours/ClientHonor.h"
#include "client/progress/honours/HonorTitles.h"
#include "client/progress/honours/UI_MapRow.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Template.h"
#include "tests/InGame.h"
#include "world/areas/progress/honours/HonourArea.h"
#include "world/tour/windows/BagSteps.h"

namespace {

using enum EAchievementType;

ClientHonor& Honours() { return ClientHonor::Singleton(); }
HonorTitles& Titles() { return HonorTitles::Singleton(); }
// The world's side of the honours. Its Count adds to a player's tally without the action having to
// be played.
World::HonourArea& Area(InGame& game) { return game.GetWorld().Get<World::HonourArea>(); }

} // namespace

TEST_CASE("what a player does completes achievements, which bring points, a mark and a title")
{
    InGame game("new");
    const u32 score = Honours().totalScore;
    // The two counts make 12 + 8 = 20. The second one comes while the first burst is still open
    // and keeps it open, so the score hasn't moved 20 frames later.
    Area(game).Count(game.Me(), EAchievementType_DanceParty, 12);
    game.Frames(15);
    Area(game).Count(game.Me(), EAchievementType_DanceParty, 8);
    game.Frames(20);
    CHECK(Honours().totalScore == score); // The burst is not over yet.
    game.Wait(1);
    CHECK(Honours().totalScore == score + 15);
    // The 20 in the brackets is the type, the 20 compared with is the progress. The next goal of
    // the type, 100, is shown now, because the goal before it has been reached.
    CHECK(Honours().GetNeedShowAchItemInfoByType(20)->info.m_nProcess == 20);
    CHECK(Honours().GetNeedShowAchItemInfoByType(20)->config->f_Value == 100);
    CHECK(ClientSetting::Singleton().CheckIsNewAchievement(20));
    CHECK(Titles().GetTitleInfoById(4)->IsGot());
    CHECK(Titles().HadNewTitle());
}

TEST_CASE("a goal that has become lower counts for whoever had reached it before, and brings its title")
{
    constexpr u32 kFashionIcon = 13;
    // The tally is written straight into the player's state, past Count, so nothing has compared
    // it with the goal yet. The title can only come from a later look at the tally.
    InGame game("new",
        [](World::Player& me) { me.State<World::Honours>().m_counts[static_cast<u8>(EAchievementType_EquipClothes)] = 20; });
    CHECK(Titles().GetTitleInfoById(kFashionIcon)->IsGot());
}

TEST_CASE("an achievement that is completed behind the level-up banner is marked when the banner has gone")
{
    InGame game("new");
    // Set by hand, as if the banner were up. Each wait of 1.5 seconds lets one burst end, so two
    // separate bursts are held back and neither may replace the other.
    ClientPlayer::Singleton().IsShowingLevelUpTips = true;
    Area(game).Count(game.Me(), EAchievementType_Wish);
    game.Wait(1.5);
    Area(game).Count(game.Me(), EAchievementType_StarSign);
    game.Wait(1.5);
    CHECK(Honours().TakeUncelebrated().empty());
    ClientPlayer::Singleton().IsShowingLevelUpTips = false;
    // The flag was cleared by hand too, so the call that brings out what was held back has to be
    // made here.
    Honours().ShowNewAchievementInfo();
    const ClientHonor::AchievementList completed = Honours().TakeUncelebrated();
    // Required before front and back, which are undefined on an empty list.
    REQUIRE(completed.size() == 2);
    CHECK(completed.front()->config->f_AchieveID > completed.back()->config->f_AchieveID);
}

TEST_CASE("an achievement that is completed while the link is lost is marked afterwards, and waits for its celebration")
{
    InGame game("new");
    Area(game).Count(game.Me(), EAchievementType_Wish);
    game.Wait(1.5);
    Area(game).Count(game.Me(), EAchievementType_StarSign); // The burst is not over.
    // The link goes while the second achievement is still in its burst and the first one already
    // waits. The second reconnection must neither lose one of them nor add it twice.
    game.Reconnect();
    game.Reconnect();
    CHECK(ClientSetting::Singleton().CheckIsNewAchievement(static_cast<u32>(EAchievementType_StarSign)));
    CHECK(Honours().TakeUncelebrated().size() == 2);
    // The list was emptied by the check above. A new login must not bring back what has been
    // taken.
    game.Reconnect();
    CHECK(Honours().TakeUncelebrated().empty());
}

TEST_CASE("a worn title follows its series, leaves a title without a series alone, and is taken off when it expires")
{
    InGame game("new");
    // Title 4 has a successor in its series, 5. Title 7 has no series, and 15 expires.
    Area(game).GiveTitle(game.Me(), 4);
    Area(game).GiveTitle(game.Me(), 7);
    Area(game).GiveTitle(game.Me(), 15);
    game.Frames(2);
    Titles().SendMsgEquipTitle(4);
    game.Until("the title", [] { return Titles().CurrTitleId() == 4; });
    // Nobody asks for title 5 here: the achievement brings it, and it takes the place of the worn
    // 4 by itself.
    Area(game).Count(game.Me(), EAchievementType_DanceParty, 100);
    game.Until("the series' next title", [] { return Titles().CurrTitleId() == 5; });
    Titles().SendMsgEquipTitle(7);
    game.Until("the title", [] { return Titles().CurrTitleId() == 7; });
    // Completes an achievement while 7 is worn. The two seconds are there because a change that
    // should not happen can only be waited for, not looked for.
    Area(game).Count(game.Me(), EAchievementType_Wish);
    game.Wait(2);
    CHECK(Titles().CurrTitleId() == 7);

    Titles().SendMsgEquipTitle(15);
    game.Until("the title", [] { return Titles().CurrTitleId() == 15; });
    // Seven days are enough for title 15 to expire. It must then be neither worn nor owned.
    game.GetWorld().SetTime(game.GetWorld().Now() + 7 * 86'400);
    game.Until("no title", [] { return !Titles().IsEquipTitle(); });
    CHECK_FALSE(Titles().GetTitleInfoById(15)->IsGot());
}

TEST_CASE("a finger claims the points' reward and wears a title")
{
    InGame game("rich");
    game.Open(UIFlag::ui_honor);
    game.Touch("m_achievementEntry");
    // lastScore rises with a claim, so the value from before is needed for comparison.
    const u32 claimed = Honours().lastScore;
    game.Touch("sprGetReward");
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(Honours().lastScore > claimed);
    // The reward window has to be put away before the finger can reach the page behind it.
    World::TakeReceivedItems(game);
    game.Touch("m_chainGrid/0/itemBtn");
    game.UntilShown(UIFlag::ui_achievement_event);
    game.Touch("ui_achievement_event/closeBtn");
    game.Touch("ui_honor/closeBtn");
    game.Touch("m_titleEntry");
    const u32 worn = Titles().CurrTitleId();
    game.Touch("m_titleGrid/1/equipBtn");
    game.Until("another title", [&] { return Titles().CurrTitleId() != worn; });
    // The title was put on in row 1, but its button to take it off is looked for in row 0, where
    // the worn title is expected afterwards.
    game.Touch("m_titleGrid/0/unEquip");
    game.Until("no title", [] { return !Titles().IsEquipTitle(); });
}

TEST_CASE("a title that is tried on stays when the worn one changes by itself")
{
    InGame game("rich");
    game.Open(UIFlag::ui_honor);
    game.Touch("m_titleEntry");
    // A tap on the row only tries the title on. Wearing it would take the row's equipBtn.
    game.Touch("m_titleGrid/3");
    game.Frames(3);
    const std::string triedOn = InGame::TextOf("ui_honor/titleInfoCtrl");
    Titles().SendMsgEquipTitle(0); // As when it expires.
    game.Until("no title", [] { return !Titles().IsEquipTitle(); });
    // Gives the window time to react to the change. Without these frames the old text would still
    // be there, whatever the window did next.
    game.Frames(3);
    CHECK(InGame::TextOf("ui_honor/titleInfoCtrl") == triedOn);
}

TEST_CASE("a suit is complete when the bag holds its pieces, and done when the handbook has paid its reward")
{
    constexpr u32 kSuit = 101, kPieces[] = {50005, 52001, 53001, 54005};
    // All pieces but the first are given, so the suit stands at three of four and can't be claimed
    // yet.
    InGame game("new", [&](World::Player& me) {
        for (const u32 piece : kPieces)
            if (piece != kPieces[0])
                me.Give(piece);
    });
    ClientHandbook& handbook = ClientHandbook::Singleton();
    CHECK(handbook.GetSuitCountByID(kSuit) == 3);
    CHECK(handbook.GetPokedexClothCountById(kPieces[0], kSuit) == 0);
    CHECK(handbook.GetPokedexClothCountById(kPieces[1], kSuit) == 1);
    CHECK_FALSE(handbook.CheckIsCanPokedexRewardById(kSuit));
    game.Me().Give(kPieces[0]);
    game.Open(UIFlag::ui_honor);
    game.Touch("m_suitEntry");
    CHECK(InGame::TextOf("pokedexItemArray2/valLbl") == "100%");
    game.Touch("pokedexItemArray2");
    game.ReadKey("CanGetPokedexReward");
    handbook.GetFinishHandbookReward(kSuit);
    game.Until("the reward", [&] { return handbook.CheckIsGotPokedexRewardById(kSuit); });
    // This is false before the suit is complete and again after it has been paid. Only
    // CheckIsGotPokedexRewardById tells the two apart.
    CHECK_FALSE(handbook.CheckIsCanPokedexRewardById(kSuit));
}

TEST_CASE("a row of suits begins where it is told, and shows what the player has of them, whoever's list it is")
{
    InGame game("new", [](World::Player& me) {
        for (const u32 piece : {50005, 52001, 53001, 54005}) // The third group is complete with them.
            me.Give(piece);
    });
    // A row of its own with three cells, Page$i being the pattern for their names, so that no
    // window of the game is needed.
    const std::string layout = R"(<window><row class="UI_MapRow" at="center" w="900" h="200">
        <col name="Page$i" each="3" class="UI_CellMapItemCtrl" grow="1">
          <picture id="iconTex" size="64"/><label id="pokedexNameLbl" h="30"/><label id="valLbl" h="30"/>
        </col></row></window>)";
    SceneObject& window = AddChild(Quovella::QVUIRoot::Singleton().Object(), Template(ExpandLayout("pages", layout)));
    std::vector<PersonalShowPokedexItem> list;
    // One entry for each type, all with 50%. That figure appears in no expected text, so a cell
    // that took it from the list instead of from the player would be noticed.
    for (int type = 0; type < static_cast<int>(ePokedexType::Max); ++type)
        list.push_back({static_cast<ePokedexType>(type), "50%"});

    // The first number is the type at which the row begins. From 2 the three cells show types 2, 3
    // and 4. From 3 only two are left, and from 5, the number of types, or beyond it there are
    // none.
    constexpr std::pair<i32, std::string_view> kRows[] = {
        {0, "0% 33% 100% "}, {2, "100% 0% 0% "}, {3, "0% 0% "}, {5, ""}, {9, ""}};
    for (const auto& [first, expected] : kRows) {
        CAPTURE(first);
        window.GetBelow<Modules::UI::UI_MapRow>()->InitData(first, 0, list);
        std::string seen;
        // Cells without a type must be gone from the row, not just empty, since each cell found
        // here adds to the text.
        for (const Modules::UI::UI_CellMapItemCtrl* cell : window.AllBelow<Modules::UI::UI_CellMapItemCtrl>())
            seen += cell->Object().FindBelow("valLbl")->Get<UILabel>()->Text() + " ";
        CHECK(seen == expected);
    }
}
