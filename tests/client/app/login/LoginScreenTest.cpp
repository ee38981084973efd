/*
 * Plays the login from the player's side: registering, logging in, picking a server or a line, and
 * what is told when one of these fails. Most cases work the windows through LoginScreen, with the
 * demo world or a server with prepared answers at the other end, and read the outcome from both
 * sides: windows and tips here, sessions and records there. A frequent start is CreatePlayer
 * followed by BackToLogin, which leaves a saved account and a filled login panel. Request counts
 * show what was sent without being asked for.
 */
#include "tests/client/app/login/LoginScreen.h"

#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "client/app/login/ClientLogin.h"
#include "client/app/login/ClientServer.h"
#include "client/app/login/Director_Login.h"
#include "client/app/login/LoginEvents.h"
#include "client/app/login/ServerData.h"
#include "client/app/login/VoskSDK.h"
#include "client/app/login/line/UI_ChangeLineWnd.h"
#include "client/app/restart/ReStartGame.h"
#include "client/app/start/UI_SystemMessageBoxWnd.h"
#include "client/core/app/AppInterface.h"
#include "client/core/app/GameApp.h"
#include "client/net/CGameClient.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/wire/WireArchive.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/chat/ClientChat.h"
#include "client/sound/VideManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UISprite.h"
#include "tests/client/config/DemoContent.h"
#include "tests/engine/assets/Content.h"

using namespace engine;
using namespace Modules::UI;
using Quovella::GameApp;

TEST_CASE("a new player finds a panel to type into, registers, and is asked for a role")
{
    LoginScreen screen;
    // Nothing has been saved in this folder yet, so the panel for new players comes instead of the
    // one with a saved account.
    CHECK(screen.IsShown("m_NoCountWnd"));
    CHECK(screen.TextOf("ui_login/m_labelName") == "Neon Plaza");
    screen.Register("midnight", "secret1");
    REQUIRE(screen.ComesTo("CreateRole"));
    CHECK(ClientLogin::Singleton().GetSavedAccount()->name == "midnight");
}

TEST_CASE("what cannot be an account or a password is told in words, and nothing is sent")
{
    LoginScreen screen;
    struct Case {
        const char *m_account, *m_password, *m_tip;
    };
    // Each case breaks one rule. "annésa" has six characters, enough for the length, so only its
    // letter is wrong; the last password is five digits and one Chinese character. "annesa" has
    // exactly the six that are needed.
    for (const Case& c : {Case{"", "secret1", "Please enter your account name."},
             Case{"ann", "secret1", "An account name needs at least six characters."},
             Case{"ann\xC3\xA9sa", "secret1", "An account name may contain only English letters and digits."},
             Case{"annesa", "", "Please enter your password."},
             Case{"annesa", "12345", "A password needs at least six characters."},
             Case{"annesa", "12345\xE5\xA4\x9C", "A password may contain only English letters and digits."}}) {
        CAPTURE(c.m_tip);
        screen.Type("m_InputCount", c.m_account);
        screen.Type("m_InputPassword", c.m_password);
        screen.Press("m_ButtonLogin");
        CHECK(screen.Tells(c.m_tip));
    }
    screen.Press("m_ButtonRegist");
    // This takes the tick away. Confirming then tells of the agreement, though no account has been
    // typed into this panel.
    screen.Press("m_CheckBoxReg");
    screen.Press("m_BtnRegConfirm");
    CHECK(screen.Tells("Please accept the user agreement first."));
    // Covers all the attempts above: each was stopped in the client.
    CHECK(ClientLogin::Singleton().RequestCount() == 0);
}

TEST_CASE("another server's login is offered no account of this one, nor this one what was saved there")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    // The client looks at the variable again on the way back to the login, so the change counts
    // without a restart.
    unsetenv("QUOVELLA_OWN_SERVER"); // as if the player had named the same address as somebody else's
    screen.BackToLogin();
    CHECK(screen.IsShown("m_NoCountWnd"));
    for (const char* field : {"m_InputCount", "m_InputPassword", "m_InputLoginAccount", "m_InputLoginPassword"})
        CHECK(screen.Value(field).empty());
    // The same name is saved while the server counts as somebody else's. This must not replace the
    // password saved for the own one, which is looked at below.
    ClientLogin::Singleton().SaveAccount("midnight", std::string("elsewhere"));
    setenv("QUOVELLA_OWN_SERVER", "1", 1);
    screen.BackToLogin();
    CHECK(screen.IsShown("m_LoginWnd"));
    CHECK(screen.Value("m_InputLoginPassword") == "secret1");
}

TEST_CASE("a refused login is told and not sent again; the right password leads into the city")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    screen.BackToLogin();
    CHECK(screen.IsShown("m_LoginWnd"));
    // Creating the player has already made requests, so only the difference counts.
    const u32 requests = ClientLogin::Singleton().RequestCount();
    screen.Type("m_InputLoginPassword", "secret2");
    screen.Press("m_BtnLogin");
    CHECK(screen.Tells("Wrong password."));
    // Six seconds of game time, in which a repeated attempt would show up in the count.
    for (int i = 0; i < 20; ++i)
        screen.Frame(0.3);
    CHECK(ClientLogin::Singleton().RequestCount() == requests + 1);
    // A password is not saved before the server has accepted it.
    CHECK(ClientLogin::Singleton().GetSavedAccount()->password.Reveal() == "secret1");
    CHECK(screen.IsShown("m_BtnLogin"));

    screen.Type("m_InputLoginPassword", "secret1");
    screen.Press("m_BtnLogin");
    CHECK(screen.ComesTo("MainCityOffline"));
    CHECK(ClientPlayer::Singleton().m_RoleInfo->m_strRoleName == "midnight");
}

TEST_CASE("a link that comes after several tries logs in who asked for it, whatever panel is shown by then")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    screen.BackToLogin();
    // With "morning" saved last, a client that took the saved account instead of the typed one
    // would log in the wrong player.
    screen.CreatePlayer("morning", "secret2"); // the account saved last
    screen.BackToLogin();
    screen.m_world.Game().Refuse(true);
    screen.Type("m_InputLoginAccount", "midnight");
    screen.Type("m_InputLoginPassword", "secret1");
    screen.Press("m_BtnLogin");
    REQUIRE(screen.Tells("The server can't be reached. Please try again later."));
    // Presses the back button in each round until the main panel is there. The comma passes on
    // only the result of IsShown.
    REQUIRE(screen.Until([&] { return screen.Press("m_BtnGoBackMain"), screen.IsShown("m_LoginMain"); }));
    // Nobody presses anything from here on: the client's own next try has to succeed, with the
    // account that was typed for it.
    screen.m_world.Game().Refuse(false);
    REQUIRE(screen.ComesTo("MainCityOffline"));
    CHECK(ClientPlayer::Singleton().m_RoleInfo->m_strRoleName == "midnight");
}

TEST_CASE("an account is not registered behind the player's back after a failed link, and a taken one is told")
{
    LoginScreen screen;
    screen.m_world.Game().Refuse(true);
    screen.Register("midnight", "secret1");
    CHECK(screen.Tells("The server can't be reached. Please try again later."));
    screen.m_world.Game().Refuse(false);
    // The server can be reached again, and three seconds would be enough for a try. A login is
    // repeated in the background, a registration is not.
    screen.Wait(3);
    CHECK(ClientLogin::Singleton().RequestCount() == 0);
    // The panel still holds what was typed, so one press is enough.
    screen.Press("m_BtnRegConfirm");
    REQUIRE(screen.ComesTo("CreateRole"));

    screen.BackToLogin();
    screen.Register("midnight", "secret2");
    CHECK(screen.Tells("This account name is already taken."));
    // The panel stays open, so that another name can be tried.
    CHECK(screen.IsShown("m_RegisterWnd"));
}

TEST_CASE("back at the login another account can come in")
{
    LoginScreen screen;
    // The brackets look like label markup. The name has to pass through the wheel and the login
    // unchanged.
    screen.CreatePlayer("mid[b]night", "secret1");
    screen.BackToLogin();
    screen.CreatePlayer("morning", "secret2");
    CHECK(ClientPlayer::Singleton().m_RoleInfo->m_strRoleName == "morning");
    screen.BackToLogin();

    screen.Press("m_ButtonAccount"); // the wheel of saved accounts
    screen.Touch(screen.Wnd("Account1"));
    REQUIRE(screen.Until([&] { return screen.Value("m_InputLoginAccount") == "mid[b]night"; }));
    screen.Frames(20);
    // The first touch chose the account; once the wheel has come to rest, a second touch on it
    // closes the wheel.
    screen.Touch(screen.Wnd("Account1"));
    CHECK_FALSE(screen.IsShown("m_NodeAccount"));
    // No password is typed: the one saved with the chosen account has to come along.
    screen.Press("m_BtnLogin");
    REQUIRE(screen.ComesTo("MainCityOffline"));
    CHECK(ClientPlayer::Singleton().m_RoleInfo->m_strRoleName == "mid[b]night");
}

TEST_CASE("a demo world that starts anew on its file knows account, password, role and items")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    AppInterface::Requests<ItemRequests>().SendMsg_GiveFirstLoginGift({10001, 7}, {}, {}); // The second item is no clothing.
    REQUIRE(screen.Until([&] { return screen.IsDressed("midnight"); }));
    screen.BackToLogin();
    // The world must have seen the player leave before its file is copied, so that the copy holds
    // her last state.
    REQUIRE(screen.Until([&] { return screen.m_world.Game().Sessions().empty(); }));

    World::DemoWorld::Options options = screen.WorldOptions();
    const std::string saved = Files::Read(options.m_state).value();
    options.m_state += ".next"; // The first world still holds its own.
    Files::Write(options.m_state, saved);
    World::DemoWorld next(options);
    Single<Loop>().Join(Phase::Input, {&next, &World::DemoWorld::Step});
    // Only the port changes. For the client it is still the same server, so the saved account and
    // password are used and the new world has to know both.
    ClientServer::Singleton().GetSelectServer()->port = next.Game().Port();
    screen.Press("m_BtnLogin");
    REQUIRE(screen.ComesTo("MainCityOffline"));
    CHECK(next.Game().Sessions().size() == 1);
    CHECK(ClientPlayer::Singleton().m_RoleInfo->m_strRoleName == "midnight");
    CHECK(next.FindAccount("midnight")->Worn().Contains(10001u));
    // The gift was asked for with two items, and the one that is no clothing was not given.
    CHECK(next.FindAccount("midnight")->Count(7) == 0);
}

TEST_CASE("whoever misses part of what was saved is told, or refused if it is needed, and the file keeps it")
{
    constexpr std::string_view kRefused = "Your saved game can't be read, so you can't log in. The file keeps it.";
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    screen.BackToLogin();
    REQUIRE(screen.Until([&] { return screen.m_world.Game().Sessions().empty(); }));
    World::DemoWorld::Options options = screen.WorldOptions();
    // Parsed once. Each round damages one record in a fresh copy, so the rounds do not add up.
    const Json saved = ParseJson(Files::Read(options.m_state).value());
    options.m_state += ".next"; // The first world still holds its own.
    int notices = 0;
    Messenger::AddListener(ClientChat::Str_OnMargueeInfo, screen.GetLife()([&] { ++notices; }));
    for (const char* record : {"Inventory", "Credentials", "LastSeen", "QuestLog"}) {
        CAPTURE(record);
        // Returns a reference into the given state, so it serves both to spoil the record and to
        // look at it afterwards.
        const auto recordIn = [&](Json& state) -> Json& { return state["accounts"]["midnight"]["records"][record]; };
        Json state = saved;
        recordIn(state) = "unreadable";
        Files::Write(options.m_state, state.dump());
        {
            World::DemoWorld next(options);
            Single<Loop>().Join(Phase::Input, {&next, &World::DemoWorld::Step});
            ClientServer::Singleton().GetSelectServer()->port = next.Game().Port();
            // Both are reset, because the refusal from the round before would otherwise pass for
            // this one's.
            notices = 0;
            screen.m_tip.clear();
            screen.Press("m_BtnLogin");
            // Only the quest log can be missed: the login goes on with one notice. The other three
            // lead to a refusal, which is told as a tip and without a notice.
            const bool isNeeded = record != std::string_view("QuestLog");
            CHECK(screen.Until([&] { return isNeeded ? screen.m_tip == kRefused : notices == 1; }));
            CHECK(screen.Logged(Format("the record {0} of the account 'midnight' cannot be read", record)));
            // Time for a second notice, or for one after a refusal, to appear.
            screen.Wait(3);
            CHECK(notices == (isNeeded ? 0 : 1));
        }
        state = ParseJson(Files::Read(options.m_state).value());
        // The record must not have been replaced by an empty one when the world saved its state.
        CHECK(recordIn(state) == "unreadable");
    }
}

TEST_CASE("the server that the player picks from the list is the one he reaches")
{
    LoginScreen screen;
    // A bare server without a world behind it. It answers no login, so the case ends when a
    // session has reached it.
    World::GameServer other;
    Single<Loop>().Join(Phase::Input, {&other, &World::GameServer::Step});
    ClientServer::Singleton().UpdateData(
        Format(R"([{"id": 1, "name": "Neon Plaza", "ip": "127.0.0.1", "port": {0}, "status": 0, "label": "推荐"},
                   {"id": 2, "name": "Moon Harbour", "ip": "127.0.0.1", "port": {1}, "status": 1, "label": "新服"}])",
            screen.m_world.Game().Port(), other.Port()));
    screen.Press("Server");
    REQUIRE(screen.IsShown("m_ChangServerWnd"));
    SceneObject& list = screen.Wnd("m_UIWrapContentHelper");
    REQUIRE(screen.Until([&] { return list.ChildCount() > 2 && list.ChildAt(1).IsActive(); }));
    // The list holds more rows than there are servers, and the spare ones are switched off.
    CHECK_FALSE(list.ChildAt(2).IsActive());
    CHECK(list.ChildAt(1).FindBelow("m_spriteLabel")->Get<UISprite>()->m_spriteName == "new/s_sprite_1");
    screen.Touch(*list.ChildAt(1).FindBelow("m_ButtonSelect"));
    CHECK(screen.IsShown("m_LoginMain"));
    CHECK(screen.TextOf("ui_login/label_ServerName") == "Moon Harbour");
    // The choice is saved by name, for the next time a server has to be chosen.
    CHECK(Preferences::GetString("SelectServerName") == "Moon Harbour");

    screen.Press("button_Begin"); // no account is saved yet
    REQUIRE(screen.IsShown("m_NoCountWnd"));
    screen.Type("m_InputCount", "midnight");
    screen.Type("m_InputPassword", "secret1");
    screen.Press("m_ButtonLogin");
    CHECK(screen.Until([&] { return other.Sessions().size() == 1; }));
}

TEST_CASE("the buttons of the server list follow a list that has come anew")
{
    LoginScreen screen;
    screen.Press("Server");
    const SceneObject& list = screen.Wnd("m_UIWrapContentHelper");
    REQUIRE(screen.Until([&] { return list.ChildCount() > 1; }));
    // One server in the list, so the second row is off. It has to come on when the new list has
    // two.
    CHECK_FALSE(list.ChildAt(1).IsActive());
    // Leaves the server list, so that the new data arrives while its rows are out of sight.
    Messenger::Broadcast(MessengerEventDef::Str_OnLoginStateChange, LoginWndState::Main);
    ClientServer::Singleton().UpdateData(R"([{"id": 1, "name": "Moved", "ip": "10.0.0.7", "port": 7, "status": 0},
                                             {"id": 2, "name": "New", "ip": "10.0.0.8", "port": 8, "status": 0}])");
    screen.Press("button_SelcetServer");
    screen.Frames(2);
    CHECK(list.ChildAt(1).IsActive());
    screen.Touch(*list.ChildAt(0).FindBelow("m_ButtonSelect"));
    CHECK(screen.TextOf("ui_login/label_ServerName") == "Moved");
    // Compares the objects and not the ids: both lists have an id 1, and a row still tied to the
    // old entry would choose that one.
    CHECK(ClientServer::Singleton().GetSelectServer() == ClientServer::Singleton().GetServerData().front());
}

TEST_CASE("the user agreement can be read before it is accepted")
{
    LoginScreen screen;
    screen.Press("m_ButtonRegist");
    screen.Press("PrivacyGo");
    REQUIRE(screen.Until([] { return UIManager::IsUIShowing(UIFlag::ui_user_agreement); }));
    screen.Frames(2);
    screen.Touch("ui_user_agreement/m_Close");
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_user_agreement));
    // The agreement lay over the registration, which is still there when it closes.
    CHECK(screen.IsShown("m_RegisterWnd"));
}

TEST_CASE("nonsense in the place of the login's answer costs the player one more click")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    screen.BackToLogin();
    World::GameServer broken;
    Single<Loop>().Join(Phase::Input, {&broken, &World::GameServer::Step});
    // Answers each login with messages that do not belong there, then 300 bytes that are no
    // message, and closes the link.
    broken.On<GameMsg_C2S_Login>(screen.GetLife()([](World::Session& session, const auto&) {
        session.Send(GameMsg_S2C_CreateRoleSuc()); // a role without data
        session.Send(GameMsg_S2C_SwitchLineRes()); // which nobody asked for
        session.SendBytes(Bytes(300, 0xFF));
        session.Close();
    }));
    const Shared<ServerData> server = ClientServer::Singleton().GetSelectServer();
    // The entry is shared with the client, so changing its port sends the next login to the broken
    // server. The old port is kept to put back later.
    const i32 port = std::exchange(server->port, broken.Port());
    screen.Press("m_BtnLogin");
    CHECK(screen.Tells("The server can't be reached. Please try again later."));
    CHECK(screen.Director() == "Login");
    // The loss is told as a tip: no box may be left that the player would have to close first.
    CHECK_FALSE(screen.IsSeen("UI_MessageBox/m_Root"));
    server->port = port;
    // One press after the port is right again, with nothing typed anew.
    screen.Press("m_BtnLogin");
    CHECK(screen.ComesTo("MainCityOffline"));
}

TEST_CASE("a role that comes after the player has tapped again leads into the game, and the next loss is told")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    screen.BackToLogin();
    bool isAccepted = false;
    // Accepts the login but holds back the role, so that the test can choose the moment when it
    // comes.
    screen.m_world.Game().On<GameMsg_C2S_Login>(screen.GetLife()([&](World::Session& session, const auto&) {
        session.Send(GameMsg_S2C_LoginResult());
        isAccepted = true;
    }));
    screen.Press("m_BtnLogin");
    REQUIRE(screen.Until([&] { return isAccepted; }));
    screen.Frames(3);
    // The second tap is refused in the client for want of a name, while the first login is still
    // waiting for its role.
    screen.Type("m_InputLoginAccount", "");
    screen.Press("m_BtnLogin");
    REQUIRE(screen.Tells("Please enter your account name."));
    RoleAttribute attribute;
    attribute.m_nModelIndex = 1;
    GameMsg_S2C_CreateRoleSuc role;
    role.m_RolePacketDatas[std::string(RoleAttribute::kPacket)] = ToBytes(attribute);
    // Hands the frame straight to the client, as if it had come over the link at this moment.
    CGameClient::Singleton().Receive(role.ToFrame());
    REQUIRE(screen.ComesTo("MainCityOffline"));
    // The refused tap must not leave the client believing that it is still logging in, or this
    // loss would not be told as one in the game.
    screen.CutLink();
    CHECK(screen.AsksInBox("The connection to the server was lost."));
}

TEST_CASE("a closed server is asked for once more before the player is turned away")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    screen.BackToLogin();
    screen.Press("m_BtnGoBackMain");
    // Clears the list first, so that no earlier choice is carried over. The entry is closed and
    // its port leads to no world, so getting in is possible only with a list fetched anew.
    const auto choose = [&](int id) {
        ClientServer::Singleton().ClearData();
        ClientServer::Singleton().UpdateData(
            Format(R"([{"id": {0}, "name": "closed", "ip": "127.0.0.1", "port": 1, "status": 10}])", id));
    };
    choose(3); // still closed
    screen.Press("button_Begin");
    REQUIRE(screen.Until([&] { return screen.IsSeen("UI_MessageBox/m_BtnOnlyOK"); }));
    CHECK(screen.TextOf("UI_MessageBox/m_Content").find("This server is under maintenance.") != std::string::npos);
    screen.Touch("UI_MessageBox/m_BtnOnlyOK");

    choose(1);
    // The list cannot be fetched now. The player is turned away as before, and the list that is
    // there must survive.
    screen.m_world.Data().Trouble("/update.json", {.m_status = 500});
    screen.Press("button_Begin");
    REQUIRE(screen.AsksInBox("This server is under maintenance."));
    screen.Answer("m_BtnOnlyOK");
    CHECK(ClientServer::Singleton().GetServerData().size() == 1);
    // Has to come before the next press, which needs the answer.
    screen.m_world.Data().Mend("/update.json");

    choose(1); // open by now
    screen.Press("button_Begin");
    CHECK(screen.ComesTo("MainCityOffline"));
}

TEST_CASE("the player changes the line of his server")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    UI_ChangeLineWnd::Create();
    REQUIRE(screen.Until([] { return UIManager::IsUIShowing(UIFlag::ui_change_line); }));
    const SceneObject& lines = screen.Find("ui_change_line/m_grid");
    REQUIRE(screen.Until([&] { return lines.ChildCount() == 3; }));
    screen.Frames(10);
    // The line that the player is on is the one marked at first.
    CHECK(lines.ChildAt(0).FindBelow("m_objSelected")->IsActive());
    // Confirming the current line asks for no change; it is told in a box and the window stays.
    screen.Touch("ui_change_line/m_btnConfirm");
    REQUIRE(screen.AsksInBox("You're already on this channel."));
    screen.Touch("UI_MessageBox/m_BtnOnlyOK");

    screen.Touch(lines.ChildAt(1));
    CHECK_FALSE(lines.ChildAt(0).FindBelow("m_objSelected")->IsActive());
    screen.Touch("ui_change_line/m_btnConfirm");
    CHECK(screen.Tells("You've changed channels!"));
    CHECK(screen.Until([] { return !UIManager::IsUIShowing(UIFlag::ui_change_line); }));
    CHECK(screen.Until([] { return ClientLogin::Singleton().CurrentLine() == 2; }));
}

TEST_CASE("lines show how full they are, and a refused change is told with its reason")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    World::GameServer& server = screen.m_world.Game();
    server.On<GameMsg_Account_C2S_GetGameServersInfo>(screen.GetLife()([](World::Session& session, const auto&) {
        GameMsg_Account_S2C_GetGameServersInfoRes lines;
        // Each entry is an id, the players on it and the room for them. The loads lie on the
        // borders: 24 of 100 is still quiet, 25 is lively, 50 busy and 75 full. The last has room
        // for nobody, which must count as full and not end in a division by zero.
        lines.m_listGameServersInfo = {{70, 24, 100}, {71, 25, 100}, {72, 50, 100}, {73, 75, 100}, {74, 0, 0}};
        session.Send(lines);
    }));
    // The handler refers to this object, so changing its result below changes the next answer.
    GameMsg_S2C_SwitchLineRes refusal;
    server.On<GameMsg_C2S_SwitchLine>(screen.GetLife()([&](World::Session& session, const auto&) { session.Send(refusal); }));
    UI_ChangeLineWnd::Create();
    REQUIRE(screen.Until([&] {
        return UIManager::IsUIShowing(UIFlag::ui_change_line) && screen.Find("ui_change_line/m_grid").ChildCount() == 5;
    }));
    screen.Frames(10);
    const SceneObject& lines = screen.Find("ui_change_line/m_grid");
    std::string states;
    for (const SceneObject* line : lines.Children())
        states += line->FindBelow("m_labelState")->Get<UILabel>()->Text() + " ";
    CHECK(states == "Quiet Lively Busy Full Full ");
    // The name shows the id plus one: 70 becomes 71.
    CHECK(lines.ChildAt(0).FindBelow("m_labelName")->Get<UILabel>()->Text() == "Channel 71");

    screen.Touch(lines.ChildAt(1));
    for (const auto& [result, words] : {std::pair(SwitchLineResult::ServerFull, "This channel is full."),
             std::pair(SwitchLineResult::ServerNotExists, "This channel is closed.")}) {
        refusal.m_enumResult = result;
        screen.Touch("ui_change_line/m_btnConfirm");
        REQUIRE(screen.AsksInBox(words));
        screen.Answer("m_BtnOnlyOK");
    }
    // Any words would not do here: this reason has none of its own, so a general tip comes instead
    // of a box.
    refusal.m_enumResult = SwitchLineResult::ServerNotMatchInstaller;
    screen.Touch("ui_change_line/m_btnConfirm");
    CHECK(screen.Tells("The channel couldn't be changed."));
    screen.Touch("ui_change_line/m_btnClose"); // no mask is left in the way
    CHECK(screen.Until([] { return !UIManager::IsUIShowing(UIFlag::ui_change_line); }));
}

TEST_CASE("a video lies on the login window's surface, and its player goes with the window unless the game restarts")
{
    for (const bool isRestarting : {false, true}) {
        LoginScreen screen;
        // The window has to close first, because the changed template counts only when it is
        // opened anew.
        UIManager::HideUIWnd(UIFlag::ui_login);
        const Ref<SceneObject> player(&SceneObject::Create("CGVideoPlayer"));
        const Shared<const Texture> video = player->Add<VideManager>().videoTexture = Texture::Target(16, 9);
        const std::string window = Files::Read(DemoContent::Folder() + "/ui_login/ui_login.xml").value();
        Content content(screen.Folder() + "/video");
        content.Add("ui_login@ui_login", AssetKind::Template, "ui_login.xml",
            Replace(window, "</window>", R"(<node id="bgMeshRender" class="MeshRenderer"/></window>)"));
        content.Load();
        UIManager::Open(UIFlag::ui_login);
        screen.ShowLogin();
        CHECK(screen.Wnd("bgMeshRender").Get<MeshRenderer>()->SharedMaterial()->GetTexture("_MainTex") == video);
        // Has to be set before the window closes, since closing decides what happens to the
        // player.
        ReStartGame::Singleton().RestartIng = isRestarting;
        UIManager::HideUIWnd(UIFlag::ui_login);
        // The reference turns false once the object is gone. During a restart the player has to
        // outlive the window.
        CHECK(static_cast<bool>(player) == isRestarting);
    }
}

TEST_CASE("the keyboard is enough to log in")
{
    LoginScreen screen;
    screen.CreatePlayer("midnight", "secret1");
    screen.BackToLogin();
    // Emptied, so that the keys below make up the whole password.
    screen.Type("m_InputLoginPassword", "");
    const auto press = [&](UIKey key) {
        UIKeyboard::Press(key);
        screen.Frames(1);
    };
    press(UIKey::Tab);
    CHECK(screen.Wnd("m_InputLoginAccount").Get<UIInput>()->IsSelected());
    // The first Tab chose the account field, which keeps its saved name. The second goes on to the
    // password, where the typed text has to land.
    press(UIKey::Tab);
    UIKeyboard::Type("secret1");
    press(UIKey::Enter);
    CHECK(screen.ComesTo("MainCityOffline"));
}

TEST_CASE("a platform that signs nobody in leaves a button to try again; whom it signs in goes straight on")
{
    LoginScreen screen(LoginScreen::Way::Platform);
    const auto asks = [&] {
        // TakeCalls hands over what was recorded since it was last asked, so each use waits for a
        // new sign-in and not for an old one.
        return screen.Until([&] { return screen.m_platform->TakeCalls().find("login('1')") != std::string::npos; });
    };
    CHECK(asks());
    REQUIRE(screen.IsShown("m_LoginMain"));
    // Answers in the platform's place, through the same component that would receive its callback.
    const auto answer = [](std::string_view text) { Single<Scene>().FindComponent<VoskSDK>()->Receive("LoginCallback", text); };
    answer("loginFailed");
    screen.Press("button_Begin");
    CHECK(asks());
    // As long as the platform has named nobody, there is nothing to send to the game server.
    CHECK(ClientLogin::Singleton().RequestCount() == 0);
    answer(R"({"cuid": "9", "cuname": "pat", "channelid": "12", "token": "t"})");
    // The platform knows this player but the world has no such account, so here it is the server
    // that refuses. The button has to stay for another try.
    CHECK(screen.Tells("There's no such account."));
    CHECK(screen.IsShown("button_Begin"));
}

TEST_CASE("whom the platform signs in for a closed server gets the notices, and no login is sent")
{
    LoginScreen screen(LoginScreen::Way::Platform);
    ClientServer::Singleton().UpdateData(R"([{"id": 1, "name": "closed", "ip": "127.0.0.1", "port": 1, "status": 10}])");
    Single<Scene>().FindComponent<VoskSDK>()->Receive("LoginCallback", R"({"cuname": "pat", "channelid": "12"})");
    // The request to the notice page shows that the sign-in was taken in and not merely ignored.
    CHECK(screen.Until([&] { return screen.m_world.Data().Requests("/notice/getnoticecontent").size() == 1; }));
    CHECK(screen.Until([&] { return screen.IsShown("button_Begin"); }));
    CHECK_FALSE(screen.Logged("serverid="));
}

TEST_CASE("without the design tables the player is asked to try again, and then the login comes")
{
    // A plain Game instead of a LoginScreen, because the demo content with its tables must be
    // missing at first.
    Game game;
    GameApp::Singleton().ForceToDir(New<Quovella::Director_Login>());
    const auto box = [] { return Quovella::QVUIRoot::Singleton().Object().FindBelow("UI_SystemMessageBox"); };
    REQUIRE(game.Until([&] { return box(); }));
    game.Frames(2);
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_login));
    Content content(game.Folder() + "/content");
    // One table with nothing but a header is enough here to pass for the design tables. The login
    // window has to be supplied as well.
    content.Add("config@t_song", AssetKind::Text, "config/t_song.txt", "header\n", {"config"});
    content.Add("ui_login@ui_login", AssetKind::Template, "ui_login.xml",
        Files::Read(DemoContent::Folder() + "/ui_login/ui_login.xml").value());
    content.Load();
    // Looked up again at the moment it is needed; the wait above made sure that there is a box.
    box()->GetBelow<UI_SystemMessageBoxWnd>()->OnClickConfirm();
    CHECK(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_login); }));
}
