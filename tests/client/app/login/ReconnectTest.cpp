/*
 * These tests cut the link between a client and a faked game server and follow the way back.
 * Either the player answers the box and the ReStartGame director leads through a new login to the
 * city, or a script calls ReLogicGame(0) and the client connects where it stands. Refused links,
 * silent servers, refused logins and a second device turn these ways aside to a box, the login
 * screen or the end of the game. The last tests cover going back to the login and what scripts
 * notice of it.
 */
#include "tests/client/app/login/LoginScreen.h"

#include <doctest/doctest.h>

#include "client/app/login/ClientConnent.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/restart/ReStartGame.h"
#include "client/app/script/ScriptManager.h"
#include "client/config/app/StartupTables.h"
#include "client/core/app/GameApp.h"
#include "client/net/GameLink.h"
#include "client/net/TCPConnect.h"
#include "client/net/dispatch/MsgQueue.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/io/Digest.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "tests/InGame.h"
#include "world/tour/places/WaitingRoom.h"

using namespace engine;
using namespace Modules::UI;
using Quovella::GameApp;

namespace {

constexpr std::string_view kLost = "The connection to the server was lost. Reconnect?\nError:network bad";
constexpr std::string_view kUnreachable = "The server can't be reached. Please try again later.";
constexpr std::string_view kBackOnline = "The connection was lost for a moment. You're back online.";

/// A player in the city.
struct CityScreen : LoginScreen {
    CityScreen() { CreatePlayer("midnight", "secret1"); }

    // The log is emptied after the question has come, so that Logged and LogCount tell the tests
    // only of what follows the loss.
    void LoseLink()
    {
        CutLink();
        REQUIRE(AsksInBox(kLost));
        TakeLog();
    }
    void OnLogin(std::function<void(World::Session&)> answer)
    {
        m_world.Game().On<GameMsg_C2S_Login>(
            m_life([answer](World::Session& session, const GameMsg_C2S_Login&) { answer(session); }));
    }
};

} // namespace

TEST_CASE("a link lost in the game is mended on the player's word, and he is back in the city")
{
    CityScreen screen;
    screen.LoseLink();
    screen.Answer("m_BtnOK");
    CHECK(screen.Director() == "ReStartGame");
    CHECK(screen.m_tip != kBackOnline); // not before it is true
    CHECK(screen.ComesTo("MainCityOffline"));
    CHECK(screen.m_tip == kBackOnline);
    CHECK(ClientPlayer::Singleton().m_RoleInfo->m_strRoleName == "midnight");
    CHECK_FALSE(screen.IsSeen("UI_MessageBox/m_Root"));
    CHECK_FALSE(screen.Find("Camera").FindBelow("ui_before_login"));
    // The log was emptied at the loss, so this shows that the way back did not lead through the
    // login screen.
    CHECK_FALSE(screen.Logged("Director_Login"));

    screen.LoseLink(); // the next loss is told as well
    screen.Wait(1.1);
    screen.Answer("m_BtnCancel");
    CHECK(Single<Loop>().IsQuitting());
}

TEST_CASE("two devices that play on one account put each other out only until one of them has been told why")
{
    CityScreen screen;
    struct OtherDevice {
        // This is a bare connection without a client around it. It logs in with the account of
        // CityScreen and then just holds the session, which is enough to put the player out.
        explicit OtherDevice(CityScreen& screen)
        {
            m_link.Connect("127.0.0.1", screen.m_world.Game().Port());
            REQUIRE(screen.Until([&] { return m_link.IsConnected(); }));
            auto login = std::make_unique<GameMsg_C2S_Login>();
            login->m_nPID = 1;
            login->m_strAccountName = "midnight";
            login->m_arPwd = Md5("secret1");
            m_link.SendMessage(std::move(login));
            m_link.TrySendMsg();
        }
        // The queue has to stand before m_link, which is built on it: members are made in the
        // order of their declaration.
        Network::MsgQueue m_arrivals;
        Network::TCPConnect m_link{m_arrivals};
    };
    const OtherDevice first(screen);
    // The first loss is worded like any other. Reconnecting puts the first device out in turn, and
    // it takes a second loss so soon after the return to bring the text about another device.
    REQUIRE(screen.AsksInBox(kLost));
    screen.Answer("m_BtnOK");
    REQUIRE(screen.ComesTo("MainCityOffline"));
    CHECK(screen.Until([&] { return !first.m_link.IsConnected(); }));

    const OtherDevice second(screen);
    REQUIRE(screen.AsksInBox("Your account may be in use on another device"));
    screen.Answer("m_BtnOnlyOK"); // before she can have read it
    REQUIRE(screen.AsksInBox("Your account may be in use on another device"));
    screen.Wait(1.1);
    Config_t_qv_game_config::Singleton().IsOpenVoskSDK = true; // Such a platform signs her in again by itself if it is asked.
    screen.m_platform = std::make_unique<RecordingPlatform>();
    screen.Answer("m_BtnOnlyOK");
    CHECK(screen.ComesTo("Login"));
    screen.ShowLogin();
    // A sign-in that nobody asked for would have time to happen here, and would put the second
    // device out. Its link still being up, and no login( among the calls, show that the client
    // waits for button_Begin.
    screen.Wait(5);
    CHECK(second.m_link.IsConnected());
    CHECK(screen.m_platform->TakeCalls().find("login(") == std::string::npos);
    screen.Press("button_Begin");
    CHECK(screen.Until([&] { return screen.m_platform->TakeCalls().find("login(") != std::string::npos; }));
}

TEST_CASE("whoever was put out by another device and has come back is asked about the next loss as before")
{
    InGame game("new");
    game.GetWorld().Game().Sessions().front()->Close();
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Until("the city", InGame::IsInCity);
    // A close so soon after the return is taken for another device, hence the other text from here
    // on.
    game.GetWorld().Game().Sessions().front()->Close();
    game.ReadKey("Login_PutOut");
    UIManager::Open(UIFlag::ui_change_line); // A slow load ends only now, and the window asks the server in vain.
    game.Wait(50);
    game.ReadKey("Login_PutOut");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.EnterGame("new");
    GUIModule::BackToLogin({}); // An answer has not come.
    game.Touch("UI_MessageBox/m_BtnCancel"); // where a note was when the box came
    game.ReadKey("Custom.35");
}

TEST_CASE("whoever has fallen silent, on a dead network or behind another app, may connect again each time")
{
    InGame game("new");
    bool isNetworkDead = false, hearsNews = false;
    SUBCASE("The network is dead") { isNetworkDead = true; }
    SUBCASE("The game stands still") {}
    SUBCASE("What has piled up meanwhile comes in before the end does") { hearsNews = true; }
    // The second round matters most: in the test above a second loss soon after the return brings
    // Login_PutOut. Here silence came before the end, so the common question has to come both
    // times. The session is fetched anew in each round because a reconnect makes another one.
    for (int i = 0; i < 2; ++i) {
        World::Session& session = *game.GetWorld().Game().Sessions().front();
        if (isNetworkDead) {
            session.Die(); // The server hears nothing and gives her up.
        } else {
            Single<Clock>().Advance(40);
            if (hearsNews) {
                // The client now hears from the server just before the close. That must not make
                // it forget the forty seconds of silence before.
                session.Send(GameMsg_HeartBeatRequest());
                game.Wait(1); // The client answers.
            }
            session.Close();
        }
        game.ReadKey("Custom.35");
        game.Touch("UI_MessageBox/m_BtnOK");
        game.Until("the city", InGame::IsInCity);
    }
}

TEST_CASE("a link lost for good leads back to the login, after four tries and one box")
{
    CityScreen screen;
    screen.m_world.Game().Refuse(true);
    screen.LoseLink();
    screen.Answer("m_BtnOK");
    REQUIRE(screen.AsksInBox(kUnreachable));
    CHECK(screen.LogCount("Server Connent Succeed: False") == 4);
    screen.Answer("m_BtnOnlyOK");
    REQUIRE(screen.ComesTo("Login"));
    screen.ShowLogin();

    screen.Press("m_BtnLogin"); // here it is tried on and on
    CHECK(screen.Tells(kUnreachable));
    // Nobody presses m_BtnLogin again: the attempt begun above has to get through by itself once
    // the server lets it.
    screen.m_world.Game().Refuse(false);
    CHECK(screen.ComesTo("MainCityOffline"));
}

TEST_CASE("a server that takes the link but drops it or says nothing is given up like one that is not there")
{
    for (const bool isSilent : {false, true}) {
        CAPTURE(isSilent);
        CityScreen screen;
        int logins = 0;
        screen.OnLogin([&](World::Session& session) {
            ++logins;
            if (!isSilent)
                session.Close();
        });
        screen.LoseLink();
        screen.Answer("m_BtnOK");
        for (int tried = 1; tried <= 4; ++tried) {
            REQUIRE(screen.Until([&] { return logins == tried; }));
            // With a silent server 100 frames of 0.3 make thirty seconds for each try; with one
            // that drops the link the condition fails at once and no frame runs here. If the
            // client tried twice in that time, logins would jump past the next value of tried and
            // the wait for it would fail.
            for (int i = 0; isSilent && i < 100; ++i) // half a minute
                screen.Frame(0.3);
        }
        CHECK(screen.AsksInBox(kUnreachable));
        CHECK(logins == 4);
    }
}

TEST_CASE("a login refused after a lost link leads to the login screen, with the reason")
{
    CityScreen screen;
    // The code 102 reaches the player as "There's no such account." and 101, in a later test, as
    // "Wrong password."; 0 lets logins through again.
    screen.m_world.RefuseLogins(102);
    screen.LoseLink();
    screen.Answer("m_BtnOK");
    screen.ShowLogin();
    REQUIRE(screen.AsksInBox("There's no such account."));
    screen.Answer("m_BtnOnlyOK");
    CHECK_FALSE(screen.IsSeen("UI_MessageBox/m_Root")); // closing the link ourselves is no loss
    screen.m_world.RefuseLogins(0);
    screen.Press("m_BtnLogin");
    CHECK(screen.ComesTo("MainCityOffline"));
}

TEST_CASE("a server that knows no role after a lost link is answered with role creation")
{
    CityScreen screen;
    screen.OnLogin([](World::Session& session) {
        session.Send(GameMsg_S2C_LoginResult());
        session.Send(GameMsg_S2C_RequireCreateRole());
    });
    screen.LoseLink();
    SUBCASE("The player connects again") {}
    SUBCASE("A script has tried before, in place")
    {
        // An attempt in place does not lead to role creation but ends with the question again. The
        // full reconnect behind m_BtnOK then gets there. The attempt has to be over and the button
        // in sight before it is pressed.
        UIMessageMgr::HideMessageBoxImmediate();
        ReStartGame::Singleton().ReLogicGame(0);
        REQUIRE(screen.AsksInBox("Reconnect?"));
        REQUIRE(screen.Until([] { return !ReStartGame::Singleton().IsConnecting(); }));
        REQUIRE(screen.Until([&] { return screen.IsSeen("UI_MessageBox/m_BtnOK"); }, 5));
    }
    screen.Answer("m_BtnOK");
    CHECK(screen.ComesTo("CreateRole"));
}

TEST_CASE("going back to the login in the first frame of a reconnect leaves nothing of it")
{
    CityScreen screen;
    const u32 requests = ClientLogin::Singleton().RequestCount();
    // The test lets no frame pass between these two calls, so the reconnect has only just begun.
    // The count taken before shows at the end that no login request went out.
    GameApp::Singleton().ReStartGame();
    screen.BackToLogin();
    screen.Wait(2);
    CHECK_FALSE(screen.Find("Camera").FindBelow("ui_before_login"));
    CHECK_FALSE(ClientConnent::Singleton().IsConnented());
    CHECK(ClientLogin::Singleton().RequestCount() == requests);
}

TEST_CASE("on the way back to the login the server is told, and windows, data and link go")
{
    CityScreen screen;
    int farewells = 0;
    // The farewell has to reach the server before the link is closed; a count of one shows that it
    // did, and that it was not sent twice.
    screen.m_world.Game().On<GameMsg_C2S_QuitHalfway>(screen.GetLife()([&] { ++farewells; }));
    UIManager::Open(UIFlag::ui_service);
    REQUIRE(screen.Until([] { return UIManager::IsUIShowing(UIFlag::ui_service); }));
    screen.BackToLogin();
    CHECK(screen.Until([&] { return screen.m_world.Game().Sessions().empty(); }));
    CHECK(farewells == 1);
    CHECK(UIManager::GetAllShowingUI() == std::vector{UIFlag::ui_login});
    CHECK_FALSE(ClientPlayer::Singleton().m_RoleInfo);
    CHECK_FALSE(screen.IsSeen("UI_MessageBox/m_Root"));
}

TEST_CASE("a script connects again in place: the player stays where he is")
{
    CityScreen screen;
    ReStartGame& restart = ReStartGame::Singleton();
    // The script acts in the player's stead, so the box is taken away first. IsConnecting has to
    // be true as soon as the call returns, or the wait after it would end at once and prove
    // nothing.
    const auto reconnect = [&] {
        screen.LoseLink();
        CHECK(GameLink::IsLost());
        UIMessageMgr::HideMessageBoxImmediate();
        ScriptManager::Singleton().LuaEnv()->Run("ReStartGame.ReLogicGame(0)", "test");
        CHECK(restart.IsConnecting());
        REQUIRE(screen.Until([&] { return !restart.IsConnecting(); }));
    };
    reconnect();
    CHECK(screen.Tells(kBackOnline));
    CHECK_FALSE(screen.IsSeen("UI_MessageBox/m_Root"));
    CHECK(screen.Director() == "MainCityOffline");

    screen.m_world.RefuseLogins(101);
    reconnect();
    CHECK(screen.AsksInBox("Wrong password."));
}

TEST_CASE("a script has connected again when the role has come, and not before")
{
    CityScreen screen;
    screen.m_world.Answer<GameMsg_C2S_Login>(GameMsg_S2C_LoginResult()); // All is well, but no role follows.
    ReStartGame::Singleton().ReLogicGame(0);
    screen.Frames(30);
    CHECK(ReStartGame::Singleton().IsConnecting());
    CHECK_FALSE(screen.Tells(kBackOnline));
    GameApp::Singleton().ReStartGame(); // The player has been asked meanwhile, and this attempt takes the place of the other.
    // Taking the place of the first attempt must not be told as its success.
    CHECK_FALSE(screen.Tells(kBackOnline));
    CHECK(screen.Director() == "ReStartGame");
}

TEST_CASE("a script connects again in a room: the player comes to the city")
{
    InGame game("new");
    World::HostRoom(game);
    for (const Own<World::Session>& session : game.GetWorld().Game().Sessions())
        session->Close();
    game.ReadKey("Custom.35");
    UIMessageMgr::HideMessageBoxImmediate();
    SUBCASE("The server answers at once") {}
    SUBCASE("It takes a while") { game.SlowDown({7, 7}); }
    ReStartGame::Singleton().ReLogicGame(0);
    game.UntilShown(UIFlag::ui_world);
    CHECK_FALSE(game.Logged("neither the room nor a round is open")); // Else two would lead her to the city.
    // The city has to answer as well as be shown: the press leads on to the choice of rooms,
    // though the player was in a room when the link went.
    game.Touch("ui_world/m_btnDancingHall");
    game.UntilShown(UIFlag::ui_select_room);
}

TEST_CASE("connecting in place asks twice whether to go on, and ends the game after the third failure")
{
    CityScreen screen;
    screen.m_world.Game().Refuse(true);
    screen.LoseLink();
    // The first two failures ask kLost, and the third says kUnreachable. Its one button ends the
    // game, whereas after a full reconnect the same words lead back to the login.
    for (const std::string_view words : {kLost, kLost, kUnreachable}) {
        UIMessageMgr::HideMessageBoxImmediate();
        ReStartGame::Singleton().ReLogicGame(0);
        REQUIRE(screen.Until([] { return !ReStartGame::Singleton().IsConnecting(); }));
        REQUIRE(screen.AsksInBox(words));
        if (words == kLost) { // Another box takes its place.
            // A box that covers the question must not swallow it: once the other is answered, the
            // question has to come back.
            UIMessageMgr::ShowMessageBoxOnlyOK("Something else");
            screen.Answer("m_BtnOnlyOK");
            REQUIRE(screen.AsksInBox(words));
        }
    }
    screen.Answer("m_BtnOnlyOK");
    CHECK(Single<Loop>().IsQuitting());
}

TEST_CASE("a script that sees to a lost link by itself hears of each loss and each failure once, and may connect again at once")
{
    CityScreen screen;
    Script& scripts = *ScriptManager::Singleton().LuaEnv();
    // At first connects is nil, so the function put in place of BackToLogin just counts. The usual
    // question does not come then, which is why the test uses CutLink and not LoseLink, which
    // would wait for the box.
    scripts.Run("heard = 0 hotfix('Modules.UI.GUIModule.BackToLogin', function()"
                " heard = heard + 1 if connects then ReStartGame.ReLogicGame(0) end end)",
        "test");
    screen.m_world.Game().Refuse(true);
    screen.CutLink();
    screen.Frames(30);
    CHECK(scripts.Global("heard").As<i32>() == 1);
    scripts.Run("connects = true ReStartGame.ReLogicGame(0)", "test");
    CHECK(screen.AsksInBox(kUnreachable));
    // The cut link counts one. The first and the second failed attempt count one each, and both
    // connect again from within the call. The third failure brings the box instead, so the sum
    // stays at 1 + 2 = 3.
    CHECK(scripts.Global("heard").As<i32>() == 3);
}

TEST_CASE("a script takes the game down in place, and hears when that is done")
{
    CityScreen screen;
    Script& scripts = *ScriptManager::Singleton().LuaEnv();
    scripts.Run("Messenger.AddListener('RestartGame', function() heard = true end) ReStartGame.GoBackLogic()", "test");
    // No frame runs after the script, so RestartGame has to be sent, and the role dropped, before
    // GoBackLogic returns.
    CHECK(scripts.Global("heard"));
    CHECK_FALSE(ClientPlayer::Singleton().m_RoleInfo);
    CHECK(screen.Until([&] { return screen.m_world.Game().Sessions().empty(); }));
    screen.Frames(3);
    CHECK_FALSE(screen.IsSeen("UI_MessageBox/m_Root"));
}

TEST_CASE("scripts start once, and define their messages anew after a return to the login")
{
    InstalledClient client;
    // The patch has to be there before Launch to see the scripts load. It notes the name and then
    // runs the original through call, so loading goes on as usual.
    client.m_world.Site().SetPatch("starts = '' hotfix('ScriptManager.LoadLuaTable', function(self, name)"
                                   " starts = starts .. name .. ' ' call('ScriptManager.LoadLuaTable', self, name) end)");
    client.Launch();
    client.ShowLogin();
    REQUIRE(client.Until([&] { return !client.Global("starts").empty(); }));
    const std::string starts = client.Global("starts");
    // This is defined after the start, so registered can be set only by a later call, the one on
    // the way back to the login.
    client.Run("function ScriptMsgProgresser.RegMsgConstruct() registered = 'again' end");
    client.BackToLogin();
    CHECK_FALSE(client.Logged("lowering the masks")); // though no loading screen was ever shown
    CHECK(client.Global("starts") == starts);
    CHECK(client.Global("registered") == "again");
}
