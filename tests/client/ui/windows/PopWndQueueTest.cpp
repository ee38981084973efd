/*
 * Checks when PopWndQueue brings up the windows that are registered with it: one after another,
 * and not while something else has the player's attention. The cases register windows, let frames
 * pass, and ask UIManager what is showing or loading. The first ones use the light DemoInterface;
 * those that need the city, a dance or the question about the link run an InGame. Checks that a
 * window stays away come after some frames, so that a wrong one has time to appear.
 */
#include <doctest/doctest.h>

#include "client/app/restart/Director_BackToLogin.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DanceParameter.h"
#include "client/net/GameLink.h"
#include "client/pets/catching/CatchingEvents.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/PopWndQueue.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "tests/client/ui/DemoInterface.h"
#include "world/tour/dance/Lessons.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/SpiritCity.h"

using namespace Modules::UI;

TEST_CASE("windows that come by themselves wait for one another, also while one still loads")
{
    DemoInterface game;
    // ui_help is registered twice on purpose: the queue must keep the duplicate and show it again
    // after ui_function_help.
    for (const UIFlag id : {UIFlag::ui_help, UIFlag::ui_function_help, UIFlag::ui_help})
        PopWndQueue::Singleton().Register(id, UIFlag::none, {}, UIFlag::none);
    std::string order;
    for (int i = 0; i < 3; ++i) {
        REQUIRE(game.Until([] { return !UIManager::GetAllShowingUI().empty(); }));
        // Five frames give a second window the chance to come up too early, which the size of 1
        // then rules out.
        game.Frames(5);
        REQUIRE(UIManager::GetAllShowingUI().size() == 1);
        const UIFlag shown = UIManager::GetAllShowingUI()[0];
        order += ToText(shown) + " ";
        UIManager::HideUIWnd(shown);
    }
    CHECK(order == "ui_help ui_function_help ui_help ");
    game.Frames(5);
    CHECK(UIManager::GetAllShowingUI().empty());
}

TEST_CASE("a window that a full-screen one hides frees the queue")
{
    DemoInterface game;
    for (const UIFlag id : {UIFlag::ui_help, UIFlag::ui_function_help})
        PopWndQueue::Singleton().Register(id, UIFlag::none, {}, UIFlag::none);
    const auto help = [] { return UIManager::GetUIWnd(UIFlag::ui_help); };
    REQUIRE(game.Until([&] { return help() && help()->Object().IsActive(); }));
    game.Frames(5);
    REQUIRE(!UIManager::IsUIShowing(UIFlag::ui_function_help));
    // The window is made inactive but not closed, as when a page covers it. The queue must go on
    // although nobody has called HideUIWnd.
    help()->Object().SetActive(false);
    CHECK(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_function_help); }));
}

TEST_CASE("a window that cannot be loaded frees the queue")
{
    DemoInterface game;
    PopWndQueue::Singleton().Register(UIFlag::ui_fix_mood, UIFlag::none, {}, UIFlag::none); // It lies in another package.
    PopWndQueue::Singleton().Register(UIFlag::ui_help, UIFlag::none, {}, UIFlag::none);
    CHECK(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_help); }));
    CHECK(game.Logged("prepare ui failed: ui_fix_mood"));
}

TEST_CASE("a window that was still on its way when another scene began comes up there")
{
    DemoInterface game;
    PopWndQueue::Singleton().Register(UIFlag::ui_help, UIFlag::none, {}, UIFlag::none);
    // Both ways below interrupt the load at this point; doctest runs the case from its start for
    // each of them.
    REQUIRE(game.Until([] { return UIManager::IsUICaching(UIFlag::ui_help); }));
    SUBCASE("a room") { UIManager::CleanAllWnd(); }
    SUBCASE("the way back after a lost link, which first ends all that loads")
    {
        Quovella::Director_BackToLogin::ClearGame();
        GameLink::Set(GameLink::State::There);
    }
    CHECK(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_help); }));
}

TEST_CASE("a window that has come up by itself comes no second time because the player opens it as she leaves")
{
    DemoInterface game;
    PopWndQueue::Singleton().Register(UIFlag::ui_help, UIFlag::none, {}, UIFlag::none);
    REQUIRE(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_help); }));
    game.Frames(5);
    UIManager::DestroyWnd(UIFlag::ui_help);
    game.Frames(2);
    UIManager::Open(UIFlag::ui_help, {});
    // The load that is cut off next is the player's own. If the queue took it for its unfinished
    // window, it would bring ui_help up again after the cleaning.
    REQUIRE(game.Until([] { return UIManager::IsUICaching(UIFlag::ui_help); }));
    UIManager::CleanAllWnd();
    // These frames leave time for a wrong second showing.
    game.Frames(20);
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_help));
}

TEST_CASE("a window that has come up below the question whether to connect again comes up once more in the city")
{
    InGame game("rich");
    PopWndQueue::Singleton().Register(UIFlag::ui_help, UIFlag::none, {}, UIFlag::none);
    // The question must come while the window is still loading, so that the window then appears
    // beneath the box.
    game.Until("its load", [] { return UIManager::IsUICaching(UIFlag::ui_help); });
    GUIModule::BackToLogin({});
    game.UntilShown(UIFlag::ui_help);
    game.Wait(1);
    game.Touch("UI_MessageBox/m_BtnOK");
    // Waiting for it to go first makes sure that the next line sees a new showing and not the old
    // window.
    game.UntilGone("ui_help");
    game.UntilShown(UIFlag::ui_help);
}

TEST_CASE("what comes by itself waits while the player is asked whether to connect again, and no longer")
{
    InGame game("rich");
    GUIModule::BackToLogin({}); // An answer has not come, though the link is up.
    PopWndQueue::Singleton().Register(UIFlag::ui_help, UIFlag::none, {}, UIFlag::none);
    game.Frames(10);
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_help));
    // This box is not the question any more, so the queue has nothing left to wait for, though the
    // player has not touched anything.
    SUBCASE("another box takes the place of that question") { UIMessageMgr::ShowMessageBoxOnlyOK("Refused"); }
    SUBCASE("she does, and comes to the city again")
    {
        game.Touch("UI_MessageBox/m_BtnOK");
        // The old city must be gone before the new one is awaited, or the next line would be met
        // at once by the old one.
        game.UntilGone("ui_world");
        game.UntilShown(UIFlag::ui_world);
    }
    game.UntilShown(UIFlag::ui_help);
}

TEST_CASE("what comes by itself waits for the end of whatever the player plays, also if she leaves it")
{
    // The subcase picked for this run fills in both functions before the game starts below. They
    // are plain pointers, so the lambdas given to them may capture nothing and get the game as an
    // argument.
    void (*begin)(InGame&) = nullptr;
    void (*leave)(InGame&) = nullptr;
    const auto loseLink = [](InGame& game) { game.Reconnect(); };
    SUBCASE("a lesson")
    {
        begin = [](InGame& game) { World::StartLesson(game, eDanceGameMode::BubbleGuide); };
        leave = [](InGame& game) { World::LeaveLesson(game); };
    }
    SUBCASE("the witch's duel")
    {
        begin = [](InGame& game) {
            World::VisitSpiritCity(game);
            AppInterface::GetRoomModule().QuitRoom();
            AppInterface::GetDanceModule().StartDance(eDanceGameMode::SpiritChallengeWith, {});
            game.Until(
                "the witch", [] { return InGame::Sees("ui_spirit_challenge_witch/warningRoot"); }, 60);
        };
        // The two inner subcases share the same beginning, so doctest plays the duel twice with
        // different ends.
        SUBCASE("lost")
        {
            leave = [](InGame&) { Messenger::Broadcast(MessengerEventDef::OnChallengeWitchResult, false); };
        }
        SUBCASE("without a link") { leave = loseLink; }
    }
    SUBCASE("the drums")
    {
        begin = [](InGame& game) {
            World::VisitSpiritCity(game);
            World::TakeDancePosition(game, 2);
            game.Touch("ui_japan_dancesetting/btnOK");
            game.Find("ui_dance_taiko/btnClose");
        };
        leave = [](InGame& game) {
            game.Touch("ui_dance_taiko/btnClose");
            game.Touch("UI_MessageBox/m_BtnOK");
        };
    }
    SUBCASE("a throw at a spirit")
    {
        begin = [](InGame& game) {
            game.Open(UIFlag::ui_qv_qte_shoot_spirit, {.data = Config_t_spirit::Singleton().Array.at(0).f_SpiritID});
        };
        leave = [](InGame&) { UIManager::HideUIWnd(UIFlag::ui_qv_qte_shoot_spirit); };
    }
    SUBCASE("a jump")
    {
        begin = [](InGame& game) {
            World::VisitBeach(game);
            World::BeginJump(game);
        };
        leave = loseLink;
    }
    InGame game("rich");
    begin(game);
    PopWndQueue::Singleton().Register(UIFlag::ui_help, UIFlag::none, {}, UIFlag::none);
    // The window had a while to come up during the play; it must have stayed away until the
    // leaving.
    game.Wait(1);
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_help));
    leave(game);
    game.UntilShown(UIFlag::ui_help);
}

TEST_CASE(
    "a greeting lets all others go first, also those that come while it is open, and nothing comes up below a loading screen")
{
    InGame game("rich");
    PopWndQueue& queue = PopWndQueue::Singleton();
    UIMessageMgr::ShowLoadingWnd(10, true);
    // The greeting is registered first and still has to come last, so the order of registration
    // does not decide here.
    queue.RegisterGreeting(UIFlag::ui_help, UIFlag::none);
    queue.Register(UIFlag::ui_function_help, UIFlag::none, {}, UIFlag::none);
    game.Frames(10);
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_function_help));
    UIMessageMgr::HideLoadingWnd();
    game.UntilShown(UIFlag::ui_function_help);
    game.Frames(5);
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_help));
    // The bag opens before the other window closes, so there is no moment in which the city lies
    // free and the greeting could slip in.
    game.Open(UIFlag::ui_bag);
    UIManager::HideUIWnd(UIFlag::ui_function_help);
    game.Frames(5);
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_help)); // She is not in the city yet.
    UIManager::HideUIWnd(UIFlag::ui_bag);
    game.UntilShown(UIFlag::ui_help);
    // With the greeting already open, a newcomer does not wait for it to close: both end up
    // showing.
    queue.Register(UIFlag::ui_function_help, UIFlag::none, {}, UIFlag::none);
    game.UntilShown(UIFlag::ui_function_help);
    CHECK(UIManager::IsUIShowing(UIFlag::ui_help));
}
