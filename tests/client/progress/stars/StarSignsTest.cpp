/*
 * Covers the star signs: pouring sand into stars, opening and switching signs, drawing charts, a
 * sign's suits and a boss's taunts. Whether a sign is open follows from the stars of the sign
 * before it, so some cases push star lists or pour directly and ask ClientStarSign. Others touch
 * the constellation window and compare messages sent, player's counts and labels. OpenSigns comes
 * before touches on the chart. Sent gives the messages of the whole session, so later counts
 * include earlier ones.
 */
#include <doctest/doctest.h>

#include "client/app/script/ScriptManager.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/progress/stars/StarSignWidgets.h"
#include "client/protocol/progress/StarSignMessages.h"
#include "client/ui/windows/UIManager.h"
#include "engine/script/Script.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

namespace {

// The signs are numbered in the order in which they open. Stars 101 and 102 follow each other on
// the way through Leo: the second takes sand once the first is full.
constexpr u32 kLeo = 1, kVirgo = 2, kLibra = 3, kRegulus = 101, kEta = 102;

// Builds the list a server would send when each star of the sign holds its full amount. The stars
// come from the client's own data, so the list follows the tables; ids and amounts have to fit
// into 16 bits.
GameMsg_S2C_StarSign_SyncInfo AllLitIn(u32 sign)
{
    GameMsg_S2C_StarSign_SyncInfo info;
    info.m_nCurrStarSign = 1;
    for (const Shared<ClientStarData>& star : ClientStarSign::Singleton().GetStarSignData(sign)->ListStar())
        info.m_mapStarSignInfo.push_back({static_cast<u16>(star->ID()), static_cast<u16>(star->Config().f_StarSandNum), true});
    return info;
}

// The sign must exist in the tables, because the result is used without a check for null.
bool IsOpen(u32 sign) { return ClientStarSign::Singleton().GetStarSignData(sign)->IsOpen; }

void OpenSigns(InGame& game)
{
    game.Open(UIFlag::ui_constellation);
    game.UntilPreviews();
}

} // namespace

TEST_CASE("a sign opens when the one before it is lit, and a new list of stars decides anew")
{
    InGame game;
    CHECK(IsOpen(kLeo));
    CHECK_FALSE(IsOpen(kVirgo));
    GameMsg_S2C_StarSign_SyncInfo info = AllLitIn(kLeo);
    info.m_mapStarSignInfo.push_back({9999, 1, true}); // No table knows this star.
    game.Push(info);
    CHECK(IsOpen(kVirgo));
    // Virgo is open now, but none of its own stars is lit, so the chain stops there.
    CHECK_FALSE(IsOpen(kLibra));
    // The front entry is a star of Leo, as the unknown one was added at the end. Putting out one
    // star is enough to close Virgo again: an open sign is not remembered from the list before.
    info.m_mapStarSignInfo.front().bFinished = false;
    game.Push(info);
    CHECK_FALSE(IsOpen(kVirgo));
}

TEST_CASE("a tap pours one grain, a hold pours what the star still takes, and its reward leads back to the chart")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::GoldStar, 12); });
    OpenSigns(game);
    game.Touch("ui_constellation/m_starRoot/0");
    game.Touch("ui_constellation_inject_sand/m_btnInject");
    game.Frames(5);
    CHECK(ClientStarSign::Singleton().GetStarData(kRegulus)->CurrentCount() == 1);
    game.Drag("ui_constellation_inject_sand/m_btnInject", {0, 150}, 3); // The finger slides off the button.
    // A hold sends its whole amount in one message, limited by the room in the star and not by the
    // stock: 5 - 1 = 4, although 11 grains are left.
    game.Hold("ui_constellation_inject_sand/m_btnInject", 3);
    World::TakeReceivedItems(game);
    game.UntilGone("ui_constellation_inject_sand");
    // Two messages mean the tap and the hold; the press that slid off sent none. Together they
    // pour 1 + 4 = 5 grains, which leaves 7 of 12.
    const auto poured = game.Sent<GameMsg_C2S_StarSign_InjectSand>();
    REQUIRE(poured.size() == 2);
    CHECK(poured[1].m_nSandCount == 4); // Regulus takes five grains.
    CHECK(game.Me().Count(eConsumeItemType::GoldStar) == 7);
    CHECK(ClientStarSign::Singleton().GetStarData(kEta)->TakesSand());

    // A star whose way is still dark opens, but takes nothing.
    game.Touch("ui_constellation/m_starRoot/3");
    game.Touch("ui_constellation_inject_sand/m_btnInject");
    game.Frames(5);
    // Still the two messages from before, so the client itself held this one back.
    CHECK(game.Sent<GameMsg_C2S_StarSign_InjectSand>().size() == 2);
}

TEST_CASE("a script that writes the labels of the sand in its own way can pour as much as before")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::GoldStar, 12); });
    // The script replaces the label method with an empty one before the window opens. Pouring must
    // therefore not depend on anything that RefreshLabel works out on the side.
    ScriptManager::Singleton().LuaEnv()->Run(
        "hotfix('Modules.UI.UI_ConstellationInjectSandWnd.RefreshLabel', function(self) end)", "test");
    OpenSigns(game);
    game.Touch("ui_constellation/m_starRoot/0");
    game.Touch("ui_constellation_inject_sand/m_btnInject");
    game.Frames(5);
    CHECK(ClientStarSign::Singleton().GetStarData(kRegulus)->CurrentCount() == 1);
}

TEST_CASE("without star sand nothing is poured")
{
    InGame game;
    OpenSigns(game);
    game.Touch("ui_constellation/m_starRoot/0");
    game.Touch("ui_constellation_inject_sand/m_btnInject");
    game.ReadKey("EStarSignError_ResourceNotEnough");
    // The client refuses on its own, without asking the server.
    CHECK(game.Sent<GameMsg_C2S_StarSign_InjectSand>().empty());
}

TEST_CASE("the last star of a sign opens the next one")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::GoldStar, 900); });
    // The stars are filled in the order of the list, since a star takes nothing while the way to
    // it is dark. Checking Virgo before each pour shows that no star but the last one opens it.
    for (const Shared<ClientStarData>& star : ClientStarSign::Singleton().GetStarSignData(kLeo)->ListStar()) {
        CHECK_FALSE(IsOpen(kVirgo));
        ClientStarSign::Singleton().InjectStarSand(star->ID(), star->Config().f_StarSandNum);
        game.Frames(3);
    }
    CHECK(IsOpen(kVirgo));
}

TEST_CASE("a locked sign says what it waits for, and a refused one leaves the current one")
{
    InGame game("rich");
    OpenSigns(game);
    game.Touch("ui_constellation/m_signGrid/3");
    game.Read("Libra first");
    // Position 3 in the grid, counted from 0, is the sign after Libra. It is refused on the spot
    // and no request goes out.
    CHECK(game.Sent<GameMsg_C2S_StarSign_Switch>().empty());
    // Just the next request is refused. The current sign must stay Libra until the server agrees,
    // so the client may not switch ahead of the reply; the same touch succeeds afterwards.
    game.RefuseNext<GameMsg_C2S_StarSign_Switch>(1);
    game.Touch("ui_constellation/m_signGrid/1");
    game.TouchText("OK");
    CHECK(ClientStarSign::Singleton().CurrStarSignID() == kLibra);
    game.Touch("ui_constellation/m_signGrid/1");
    game.Frames(5);
    CHECK(ClientStarSign::Singleton().CurrStarSignID() == kVirgo);
}

TEST_CASE("the signs lie on an arc, which a layout can mirror")
{
    InGame game;
    OpenSigns(game);
    const auto signs = game.Find("ui_constellation/m_signGrid").AllBelow<Modules::UI::UI_ConstellationStarSignWidget>();
    REQUIRE(signs.size() > 2);
    const auto shift = [&](std::size_t sign) { return signs[sign]->Object().FindBelow("m_arcRoot")->LocalPosition().x; };
    const float first = shift(0), third = shift(2);
    CHECK(first < third); // The middle of the list stands out to the right.
    for (Modules::UI::UI_ConstellationStarSignWidget* sign : signs)
        sign->isLeft = false;
    // The widgets place themselves anew in the next frame. Mirroring changes nothing but the sign
    // of the shift, so the values can be compared exactly.
    game.Frames(1);
    CHECK(shift(0) == -first);
    CHECK(shift(2) == -third);
}

TEST_CASE("ten draws need ten star charts, and the shop offers those that are missing")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::GemStar, 4); });
    OpenSigns(game);
    game.Touch("ui_constellation/Tab1");
    game.Touch("ui_constellation/m_btnSkip");
    game.Touch("ui_constellation/m_btnTen");
    game.Touch("m_BtnOK");
    game.UntilShown(UIFlag::ui_quick_buy);
    // Ten charts are needed and 4 are there, so the shop starts with 6.
    CHECK(game.TextOf("ui_quick_buy/m_InputCount") == "6");
    game.Touch("ui_quick_buy/m_BtnClose");
    game.UntilGone("ui_quick_buy");
    game.Touch("ui_constellation/m_btnOnce");
    World::TakeReceivedItems(game);
    // One of the four charts is spent. The check is a lower bound, as the draw itself may bring
    // new ones.
    CHECK(game.Me().Count(eConsumeItemType::GemStar) >= 3);
    CHECK(game.Sent<GameMsg_C2S_StarSign_OpenChart>().size() == 1);
}

TEST_CASE("of two taps on a sign's suits while the workshop loads the later one chooses what it shows")
{
    InGame game("rich");
    const std::string cards = "ui_constellation/m_cardGrid/";
    const struct {
        UIFlag m_window;
        std::string m_first, m_next;
    } cases[] = {{UIFlag::ui_magic_shop, cards + "#1", cards + "#2"},
        {UIFlag::ui_synthesis, cards + "#1/m_partGrid/#1", cards + "#1/m_partGrid/#2"}};
    for (const auto& [window, first, next] : cases) {
        CAPTURE(first);
        // The clicks are raised directly, one right after the other without a frame between them,
        // so the second arrives while the window for the first is still loading. Find waits for
        // the cards beforehand, and both windows are hidden at the end so that the next run starts
        // afresh.
        const auto chosenBy = [&, window = window](std::initializer_list<std::string> taps) {
            game.Open(UIFlag::ui_constellation);
            game.Touch("ui_constellation/Tab2");
            game.Find(first);
            for (const std::string& path : taps)
                UIEventListener::Get(*game.Seek(path)).OnClick();
            game.UntilShown(window);
            const std::string chosen = game.TextOf(Format("{0}/m_LabCurrSynthesisName", window));
            for (const UIFlag open : {window, UIFlag::ui_constellation})
                Modules::UI::UIManager::HideUIWnd(open);
            return chosen;
        };
        const std::string wanted = chosenBy({next});
        // If both taps led to the same name, the last check could not tell which of them had won.
        CHECK(chosenBy({first}) != wanted);
        CHECK(chosenBy({first, next}) == wanted);
    }
}

TEST_CASE("a boss never says the same twice in a row, unless it knows nothing else")
{
    InGame game;
    Item_t_star_sign_boss boss;
    std::string taunt = "One";
    // The closing separator leaves an empty piece, which must not be chosen. With \"One\" just
    // said, \"Two\" is the sole choice, so the result is certain in spite of the random draw.
    boss.f_BossLanguage = "One|Two|";
    ClientStarSign::RandBossLanguage(&boss, taunt);
    CHECK(taunt == "Two");
    // Both pieces equal the last taunt. The choice must still end and repeat it, not search on for
    // another.
    boss.f_BossLanguage = "Two|Two";
    ClientStarSign::RandBossLanguage(&boss, taunt);
    CHECK(taunt == "Two");
}
