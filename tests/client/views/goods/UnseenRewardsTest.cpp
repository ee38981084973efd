/*
 * Checks that rewards and new levels reach the player exactly as often as they should when the
 * link breaks, the player logs out, or more rewards arrive. The cases cause a reward, interrupt
 * the show that delays its window, and then look for the window. Rewards wait in a queue on the
 * client, so they must survive a new connection but not a return to the login. Most cases end by
 * taking the items and making sure that nothing is shown again.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/GameApp.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/sevendays/ClientSevenDays.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/protocol/SharedRecords.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemRewardQueue.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "tests/InGame.h"
#include "world/net/GameServer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/SpiritGames.h"
#include "world/tour/windows/BagSteps.h"

TEST_CASE("what has been won is shown once, even if the link drops during the show")
{
    InGame game("rich", [](World::Player& me) { me.Give(eConsumeItemType::GemStar, 1); });
    // Breaks the link while the show still holds the reward back. The requirement proves that
    // moment: if the window were already up, the case would test nothing. After the reconnection
    // the items must come once, and a further wait must bring no second window.
    const auto loseLink = [&] {
        game.Wait(1);
        REQUIRE_FALSE(InGame::Sees("ui_item_reward"));
        game.Reconnect();
        World::TakeReceivedItems(game);
        game.Wait(1);
        CHECK_FALSE(InGame::Sees("ui_item_reward"));
    };
    game.Open(UIFlag::ui_seven_days_of_battle);
    // The event is sent on the client itself, so this reward needs no battle to be won.
    Messenger::Broadcast(ClientSevenDays::clientSevenDaysFightRewardRes, 0u, std::vector<RewardItemElem>{{4, 2, 0}});
    loseLink();

    game.Open(UIFlag::ui_constellation);
    game.Touch("ui_constellation/Tab1");
    // This draw is what the one GemStar given at the start pays for.
    game.Touch("ui_constellation/m_btnOnce");
    loseLink();

    game.Open(UIFlag::ui_spirit_magic_array);
    game.Touch("ui_spirit_magic_array/txModel");
    game.Touch("ui_spirit_magic_array/spiritCellRoot/#1/btnPut");
    game.Touch("ui_spirit_magic_array/btnLaunch");
    loseLink();

    World::VisitBeach(game);
    World::TouchBox(game, 7);
    loseLink();
}

TEST_CASE("a present of the spirit city is seen, even if the link drops while a firework or an ordeal lasts")
{
    InGame game("rich");
    // Unlike its namesake above, this one stops once the items are taken, because the subcases
    // differ in what follows.
    const auto loseLink = [&] {
        game.Wait(1);
        REQUIRE_FALSE(InGame::Sees("ui_item_reward"));
        game.Reconnect();
        World::TakeReceivedItems(game);
    };
    // Each subcase runs the whole test body anew, so each starts with its own game.
    SUBCASE("A firework")
    {
        World::VisitSpiritCity(game);
        const u16 point = ClientWorld::Singleton().FireworkPosList().at(3);
        Messenger::Broadcast(ClientWorld::Str_LightFireworkRes, point, u8{1});
        loseLink();
    }
    SUBCASE("An ordeal")
    {
        World::VisitSpiritCity(game);
        World::CatchSpirit(game, eSpiritCatchType::Test);
        World::DanceUntil(game, 5);
        Messenger::Broadcast(MessengerEventDef::PushSpiritOrdealReward, std::vector<RewardItemElem>{{4, 2, 0}});
        loseLink();
    }
    SUBCASE("An ordeal that is danced to its end")
    {
        World::VisitSpiritCity(game);
        World::CatchSpirit(game, eSpiritCatchType::Test);
        World::DanceUntilSeen(game, "ui_spirit_ordeal_reward", 1);
        Modules::UI::ItemRewardQueue::Show({{4, 2, 0}}); // Another reward comes while the player chooses a box.
        // The reward that came in between is taken first, while the choice of a box is still open.
        World::TakeReceivedItems(game);
        game.Wait(1);
        game.Touch("ui_spirit_ordeal_reward/cellTrans0");
        // The chosen box brings a reward of its own, and only after that is the player back in the
        // city.
        World::TakeReceivedItems(game);
        World::TheSpiritCity(game);
    }
    SUBCASE("An ordeal that is lost")
    {
        World::VisitSpiritCity(game);
        World::CatchSpirit(game, eSpiritCatchType::Test);
        Modules::UI::ItemRewardQueue::Show({{4, 2, 0}});
        // Nobody dances here, so the ordeal runs out by itself; the larger limit leaves time for
        // that.
        game.Until(
            "the reward", [] { return InGame::Sees("ui_item_reward"); }, 200);
        game.Wait(4);
        // The offer to dance again must wait until the reward has been taken, or the two would
        // cover each other.
        CHECK_FALSE(InGame::Sees("UI_MessageBox/m_BtnCancel"));
        World::TakeReceivedItems(game);
        game.Touch("UI_MessageBox/m_BtnCancel"); // The offer to dance again.
        World::TheSpiritCity(game);
    }
    SUBCASE("An ordeal whose boxes are closed by a script")
    {
        World::VisitSpiritCity(game);
        World::CatchSpirit(game, eSpiritCatchType::Test);
        World::DanceUntilSeen(game, "ui_spirit_ordeal_reward", 1);
        // The boxes go without a choice, yet the items must still come and the way back to the
        // city must open.
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_spirit_ordeal_reward);
        World::TakeReceivedItems(game);
        World::TheSpiritCity(game);
    }
}

TEST_CASE("rewards and a new level that wait for their windows outlast a lost link, but not the logout")
{
    InGame game;
    // Queues two rewards, with counts 2 and 3, and returns when the first is on the screen; the
    // second is then the one that waits.
    const auto win = [&] {
        for (const u32 count : {2, 3})
            Modules::UI::ItemRewardQueue::Show({{4, count, 0}});
        game.UntilShown(UIFlag::ui_item_reward);
    };
    win();
    GameMsg_S2C_RefreshAttrChange change;
    change.level = 2;
    game.Push(change);
    game.Reconnect();
    // Finding the 3 shows that the waiting reward outlived the reconnection.
    game.Until("the second reward", [] { return InGame::TextOf("ui_item_reward").find('3') != std::string::npos; });
    World::TakeReceivedItems(game);
    // The new level was pushed while rewards were queued, so its window opens only after they are
    // taken.
    game.Touch("ui_level_up/m_fullScreenClick");
    game.Wait(1);
    CHECK_FALSE(InGame::Sees("ui_item_reward"));
    CHECK_FALSE(InGame::Sees("ui_level_up"));

    win();
    // Breaks the sessions from the world's side, so the client has to notice the loss itself and
    // ask the player.
    const auto cutLink = [&] {
        for (const Own<World::Session>& session : game.GetWorld().Game().Sessions())
            session->Break();
    };
    change.level = 3;
    game.Push(change);
    cutLink();
    game.Touch("UI_MessageBox/m_BtnOK");
    // The role must have arrived again before the second cut, so that the cut falls into the
    // loading of the city and not into the login.
    game.Until("the role", [] { return ClientPlayer::Singleton().RoleInfo() != nullptr; });
    game.Frames(1);
    cutLink(); // The city is loading, and goes on with that.
    game.Wait(4);
    // While the message box waits for an answer, the queued rewards must hold back.
    CHECK_FALSE(InGame::Sees("ui_item_reward"));
    game.Touch("UI_MessageBox/m_BtnOK");
    World::TakeReceivedItems(game);
    game.Touch("ui_level_up/m_fullScreenClick");
    game.Wait(1);
    CHECK_FALSE(InGame::Sees("ui_level_up")); // Each city has announced it.

    win();
    // Logging out drops the queue, as these rewards belong to the player who has left.
    Quovella::GameApp::Singleton().BackToLogin();
    game.Wait(3);
    CHECK_FALSE(InGame::Sees("ui_item_reward"));
}

TEST_CASE("a reward counts as seen when it has been closed, although an empty one has come while it was loading")
{
    InGame game;
    Lifetime listening;
    bool isSeen = false;
    Modules::UI::UI_ItemRewardWnd::Create({{4, 21, 0}}, listening([&] { isSeen = true; }));
    // The window must still be loading when the empty call comes, since that is when it could
    // replace the waiting items or their callback.
    game.Until("its load", [] { return Modules::UI::UIManager::IsUICaching(UIFlag::ui_item_reward); });
    Modules::UI::UI_ItemRewardWnd::Create({});
    game.Read("21");
    // Being shown is not enough; the callback may run only when the reward is closed.
    CHECK_FALSE(isSeen);
    game.Touch("ui_item_reward/m_btnFroGuide");
    CHECK(isSeen);
}

TEST_CASE("rewards that come while others are shown follow them")
{
    InGame game;
    // The second opening finds the window in use, and its data must wait instead of replacing the
    // first.
    for (const u32 count : {21, 32})
        game.Open(UIFlag::ui_item_reward, {.data = std::vector<RewardItemElem>{{4, count, 0}}});
    for (const std::string count : {"21", "32"}) {
        // Reading each count before the touch proves the order, 21 and then 32.
        game.Read(count);
        game.Touch("ui_item_reward/m_btnFroGuide");
    }
    game.UntilGone("ui_item_reward");
}
