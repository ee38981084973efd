/*
 * Tests the collection handbook: the stages of a suit, whose sex an entry is collected for, when
 * coins and awards can be claimed, and what the exchange sells. Some checks call Collection on
 * table rows directly. The others start an InGame session, act through ClientHandbook or the
 * windows, and compare what the player holds in the world or what is on the screen. ClientHandbook
 * is a singleton whose fields are also written directly here, and a request needs some frames
 * before its result can be checked.
 */
#include <doctest/doctest.h>

#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/handbook/ClientHandbook.h"
#include "client/progress/handbook/HandbookEntries.h"
#include "client/progress/handbook/ModelCells.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/areas/pets/spirits/Spirits.h"
#include "world/tour/windows/BagSteps.h"

namespace {

// The first three are handbook ids, the stages of one suit from first to last. kHeartBadge is an
// item id that is given to the player.
constexpr u32 kCityLights = 106, kCityNights = 107, kCityLegend = 108, kHeartBadge = 20061;

// Callers dereference the row without a test, so the id has to be in the table.
Row<Collection::Entry> EntryOf(u32 id) { return Config_t_Illustratedhandbook::Singleton().GetConfig(id); }

} // namespace

TEST_CASE("a suit opens with all of its stages, and the coins of a later one make the earlier ones complete")
{
    InGame game;
    // Whichever stage is asked for, the list must be the same and m_given must tell the place of
    // the one asked for: 107 gives place 1 and the rows 106, 107, 108.
    const std::pair<u32, int> cases[] = {{kCityLights, 0}, {kCityNights, 1}, {kCityLegend, 2}};
    for (const auto& [id, place] : cases) {
        const Collection::Stages stages = Collection::StagesOf(EntryOf(id));
        CHECK(stages.m_given == place);
        for (std::size_t i = 0; i < stages.m_rows.size(); ++i)
            CHECK(stages.m_rows[i]->f_IllustratedHandbookID == cases[i].first);
    }
    // A function rather than a string, because the text has to be made again after the list of
    // paid entries has changed.
    const auto text = [] { return Collection::CollectedText(*EntryOf(kCityLights), Sex_Type::Girl); };
    CHECK(text() == "Collected [49FFC5FF]0/4[-]");
    // Only the last stage is listed as paid, and the player was given no pieces. The first stage
    // must still go from 0/4 to 4/4.
    ClientHandbook::Singleton().FinishHandBookList = {kCityLegend};
    CHECK(text() == "[F94545FF]4/4[-]");
}

TEST_CASE("an entry that has no pieces for the player's sex counts for an award, but pays no coins")
{
    constexpr u32 kGirlsLegwear = 34, kAward = 1;
    InGame game("richboy");
    // Narrows one award to entry 34 with a condition of one, so that this entry alone decides
    // whether the award can be claimed. GetConfig hands out read-only rows, hence the cast.
    const auto wantOnly = [&](const Config_t_Illustratedhandbook_activity& awards) {
        auto& award = const_cast<Item_t_Illustratedhandbook_activity&>(*awards.GetConfig(kAward));
        award.f_ComposeHandBookID = "34";
        award.f_Conditions = 1;
    };
    // The client and the world each read a table of their own. With only one changed, the button
    // and the answer to the claim would follow different conditions.
    wantOnly(Config_t_Illustratedhandbook_activity::Singleton());
    wantOnly(game.GetWorld().Table<Config_t_Illustratedhandbook_activity>());
    CHECK_FALSE(Collection::CanClaim(*EntryOf(kGirlsLegwear)));
    // Counted beforehand, so that the check needs only the difference of 100 and not what the
    // account starts with.
    const u64 coins = game.Me().Count(eConsumeItemType::IllustrationCion);
    game.Open(UIFlag::ui_illustration);
    game.Touch("ui_illustration/m_periodGrid/0");
    game.Touch("ui_illrewardprevious/BtnGet");
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(game.Me().Count(eConsumeItemType::IllustrationCion) == coins + 100);
}

TEST_CASE("what babies wear is collected for the sex of the first baby, unless it is for the other one only")
{
    using enum Sex_Type;
    Game game;
    // SexFor takes the entry, the player's sex and that of the first baby. An id of "0" stands for
    // no pieces for that sex, which makes boysCap a boys' entry. The suit keeps its default type,
    // so the baby's sex doesn't count for it.
    Collection::Entry suit, cap, boysCap;
    suit.f_MaleComposeID = cap.f_MaleComposeID = boysCap.f_MaleComposeID = "1";
    suit.f_FemaleComposeID = cap.f_FemaleComposeID = "2";
    boysCap.f_FemaleComposeID = "0";
    cap.f_Type = boysCap.f_Type = HandBookType::BabyHead;
    CHECK(Collection::SexFor(suit, Boy, Girl) == Boy);
    CHECK(Collection::SexFor(cap, Boy, Girl) == Girl);
    // Without a baby, the player's own sex decides.
    CHECK(Collection::SexFor(cap, Boy, {}) == Boy);
    CHECK(Collection::SexFor(boysCap, Girl, Girl) == Boy);
}

TEST_CASE("the red dot and the claim button know the same entries")
{
    constexpr u32 kSecondSpirit = 102, kFirstEntry = 20;
    InGame game("new", [](World::Player& me) { me.GetWorld().Get<World::Spirits>().Add(me, kSecondSpirit); });
    CHECK(Collection::CanClaim(*EntryOf(kFirstEntry))); // Who has the second stage has had the first.
    CHECK(ClientHandbook::Singleton().ShowSpilitRP());
    // Claims whatever CanClaim names, with two frames for each answer. If the dot knew an entry
    // that CanClaim doesn't, or the world refused a claim, the dot would still be lit at the end.
    for (const Row<Collection::Entry>& entry : Config_t_Illustratedhandbook::Singleton().AllRows())
        if (Collection::CanClaim(*entry)) {
            ClientHandbook::Singleton().GetFinishHandbookReward(entry->f_IllustratedHandbookID);
            game.Frames(2);
        }
    CHECK_FALSE(ClientHandbook::Singleton().ShowHandBookRP()); // The world has granted them all.
}

TEST_CASE("a collected handbook entry lights the dot until its reward is claimed")
{
    // Two pieces are there from the start. The last one, 54001, comes during play, so the dot has
    // to notice a change in the bag.
    InGame game("new", [](World::Player& me) { me.Give("52001,1|53001,1"); });
    ClientHandbook& handbook = ClientHandbook::Singleton();

    game.Me().Give(54001);
    game.Frames(1);
    // Required, since a dot that was dark from the beginning would make the check after the claim
    // pass for nothing.
    REQUIRE(handbook.ShowClothRP());
    handbook.GetFinishHandbookReward(1);
    game.Frames(2);
    CHECK_FALSE(handbook.ShowClothRP());

    // Two of offer 4, which sells five pieces at a time, make 10 of item 301.
    handbook.HandBookMallExchange(4, 2);
    game.Frames(2);
    CHECK(game.Me().Count(301) == 10);
}

TEST_CASE("a model that a script hides is back with the next look")
{
    const std::string cell = "ui_illcloth/m_modelGrid/0/", model = cell + "textureCtrl";
    InGame game;
    game.Open(UIFlag::ui_illcloth);
    game.UntilPreviews();
    // In spite of its false, this call hides the model, as the next check confirms. The switch of
    // sex then brings a new look, which has to show the model again.
    game.Find(cell + "m_playerCell").Get<Modules::UI::UI_Cell_ModelPlayer>()->HideRoleModel(false);
    CHECK_FALSE(game.Sees(model));
    game.Touch(cell + "BtnSex");
    CHECK(game.Sees(model));
}

TEST_CASE("an accessory pays its coins once, and only to who has it")
{
    InGame game("new", [](World::Player& me) { me.Give(kHeartBadge); });
    const u64 coins = game.Me().Count(eConsumeItemType::IllustrationCion);
    game.Open(UIFlag::ui_illaccessory);
    game.Touch("ui_illaccessory/Tab6");
    // Cell 2 holds the badge that the player was given, cell 1 an accessory that the player lacks.
    const std::string badge = "ui_illaccessory/m_itemGrid/2/", other = "ui_illaccessory/m_itemGrid/1/";
    CHECK(game.Sees(other + "UnGet"));
    CHECK_FALSE(game.Sees(badge + "UnGet"));
    game.Touch(badge + "BtnGet");
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(game.Me().Count(eConsumeItemType::IllustrationCion) == coins + 40);
    // The reward window is put away first, so that the cell behind it can be seen again.
    World::TakeReceivedItems(game);
    CHECK(game.Sees(badge + "HasGet"));
    CHECK_FALSE(game.Sees(badge + "BtnGet"));
}

TEST_CASE("the exchange takes from one to 999 of an offer, and at most what the player can pay when asked for the most")
{
    constexpr u32 kBiscuits = 4; // Five for 20 coins.
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::IllustrationCion, 70); });
    game.Open(UIFlag::ui_illbuy, {.data = Config_t_Illustratedhandbook_Mall::Singleton().GetConfig(kBiscuits)});
    // A typed count is held between 1 and 999 and then multiplied by 20: "0" counts as 1 and costs
    // 20, "1000" counts as 999 and costs 19980. The player's 70 coins don't limit what is typed.
    const std::pair<std::string, std::string> typed[] = {{"0", "20"}, {"1000", "19980"}, {"7", "140"}};
    for (const auto& [count, price] : typed) {
        game.Type("ui_illbuy/InputCount", count);
        CHECK(game.TextOf("ui_illbuy/TotalPrice") == price);
    }
    // 70 coins pay for three at 20 each, which is 60. That buys 3 * 5 = 15 pieces and leaves 10
    // coins.
    game.Touch("ui_illbuy/BtnMax");
    CHECK(game.TextOf("ui_illbuy/TotalPrice") == "60");
    game.Touch("ui_illbuy/BtnOK");
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(game.Me().Count(301) == 15);
    CHECK(game.Me().Count(eConsumeItemType::IllustrationCion) == 10);
}

TEST_CASE("each award can be claimed once until the handbook's time is over, and then anew")
{
    InGame game("rich");
    GameMsg_C2S_Item_GetHandBookActivityReward claim;
    claim.m_nHandBookActivityId = 1;
    CHECK(game.Me().Ask(claim));
    CHECK_FALSE(game.Me().Ask(claim));
    // The period is over at EndTime itself, not a second later. The client then has to forget its
    // claims, and the world has to accept the same award again.
    game.GetWorld().SetTime(ClientHandbook::Singleton().EndTime);
    game.Frames(3);
    CHECK(ClientHandbook::Singleton().ActivityIdRewardTimeDict.empty());
    CHECK(game.Me().Ask(claim));
}

TEST_CASE("the open handbook offers the awards of the next period as soon as it begins")
{
    InGame game("rich");
    game.Open(UIFlag::ui_illustration);
    game.Touch("ui_illustration/m_periodGrid/0");
    game.Touch("ui_illrewardprevious/BtnGet");
    World::TakeReceivedItems(game);
    // Required, so that the award offered below is known to be a new one and not the one from
    // before the claim.
    REQUIRE(InGame::Sees("ui_illustration/m_periodGrid/0/m_SpriteHave"));
    game.GetWorld().SetTime(ClientHandbook::Singleton().EndTime);
    game.Until("the next award", [] { return InGame::Sees("ui_illustration/m_periodGrid/0/m_SpriteCanGet"); });
    CHECK_FALSE(InGame::Reads("It's over."));
}

TEST_CASE("the time until the awards is told in its largest units")
{
    InGame game;
    // Each time has some seconds to spare, so that the text stays the same while the window opens:
    // 5 * 3600 + 630 seconds are 5 h 10 min and 30 seconds, and the 300 seconds beyond two days
    // aren't told.
    const std::pair<i64, std::string> cases[] = {{2 * 86'400 + 300, "2 d"}, {5 * 3600 + 630, "5 h 10 min"}, {0, "It's over."}};
    for (const auto& [seconds, text] : cases) {
        ClientHandbook::Singleton().EndTime = static_cast<u32>(ServerClock::SavedServerTime() + seconds);
        game.Open(UIFlag::ui_illustration);
        CHECK(game.TextOf("ui_illustration/Tip") == "The rewards end in:\n" + text);
        // Closed in each round, so that the next one opens the window with the new EndTime.
        game.Touch("ui_illustration/BtnBack");
        game.UntilGone("ui_illustration");
    }
}
