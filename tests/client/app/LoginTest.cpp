/*
 * Tests the way from choosing a server to being logged in: links, repeated attempts, saved
 * accounts, platform logins, heartbeats and the registration of client data. Two game servers live
 * in the test's own process and are stepped by the client's loop, so they answer only while frames
 * run. A fixture collects what the bus tells as one growing string, in which "+0!+0" reads as a
 * link, a login, a loss, and then a new link with a new login. Most tests start something, wait
 * for such a string and then check that nothing more is added to it.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/app/ClientDataManager.h"
#include "client/app/login/ClientConnent.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/login/ClientServer.h"
#include "client/app/login/LoginAttempt.h"
#include "client/app/login/LoginEvents.h"
#include "client/app/login/ServerData.h"
#include "client/core/app/AppInterface.h"
#include "client/net/CGameClient.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/MessageEvents.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "tests/client/config/TableFixture.h"
#include "world/net/GameServer.h"

namespace {

/// A client before its login, a server, and what the bus tells: + and - for links, ! for a loss, numbers for logins.
struct LoginWorld : Owner {
    // Declared before the servers, so the new game exists before them and is destroyed after them.
    Game m_game;
    World::GameServer m_server, m_other;
    std::string m_events;
    // Counts the waiting masks that are up. An immediate hide sets it to zero however many there
    // were, so 0 means that the player can act.
    int m_masks = 0;
    // The code with which the server answers every login; 0 lets the player in.
    u32 m_answer = 0;
    std::string m_sent; // account and first byte of the password's digest
    GameMsg_C2S_Login m_last;

    LoginWorld()
    {
        Single<Loop>().Join(Phase::Input, {&m_server, &World::GameServer::Step});
        Single<Loop>().Join(Phase::Input, {&m_other, &World::GameServer::Step});
        Messenger::AddListener(ClientConnent::Str_OnConnectRes,
            m_life([this](const GameMsg_Connect& msg) { m_events += msg.m_bSucceed ? '+' : '-'; }));
        Messenger::AddListener(ClientConnent::Str_OnDisconnect, m_life([this] { m_events += '!'; }));
        Messenger::AddListener(ClientLogin::Str_OnLoginResHandle, m_life([this](u32 code) { m_events += std::to_string(code); }));
        Messenger::AddListener(MessengerEventDef::ShowMsgWait, m_life([this](bool isUp) { m_masks += isUp ? 1 : -1; }));
        Messenger::AddListener(MessengerEventDef::HideMsgWaitImmediate, m_life([this] { m_masks = 0; }));
        // Only the first server answers logins. The second one just accepts links.
        m_server.On<GameMsg_C2S_Login>(m_life([this](World::Session& session, const GameMsg_C2S_Login& msg) {
            m_sent += msg.m_strAccountName + Hex(msg.m_arPwd.Reveal().data(), 1) + " ";
            m_last = msg;
            GameMsg_S2C_LoginResult result;
            result.m_nMsgCode = m_answer;
            session.Send(result);
        }));
        Choose(m_server);
    }

    void Choose(const World::GameServer& server)
    {
        const Shared<ServerData> data = MakeShared<ServerData>();
        data->ip = "127.0.0.1";
        data->port = server.Port();
        ClientServer::Singleton().OnServerSelect(data);
    }
    // Takes the whole history since the test began, not just what is new. It waits for the length
    // and compares afterwards, so a wrong event fails at once instead of after the time limit.
    bool Until(std::string_view events)
    {
        return m_game.Until([&] { return m_events.size() >= events.size(); }) && m_events == events;
    }
};

void SendAnn() { ClientLogin::Singleton().VoskLogin("ann", std::string("secret")); }

/// The order of the modules does not name it.
class NewModule : public CSingleton<NewModule>, public ClientData::IClentDataProcesser {
public:
    void RegisterMessage() override { ++m_registrations; }
    int m_registrations = 0;
};
CLIENT_DATA(NewModule)

} // namespace

TEST_CASE("a link to the same server is used again, one to another server is not")
{
    LoginWorld world;
    ClientConnent& connent = ClientConnent::Singleton();
    connent.Connect("127.0.0.1", world.m_server.Port());
    CHECK(world.m_masks == 1);
    REQUIRE(world.Until("+"));
    CHECK(world.m_masks == 0);
    // Nothing but a link exists here: no attempt is running and no login was sent.
    CHECK(ClientLogin::Singleton().IsDirectEnterGame());

    connent.Connect("127.0.0.1", world.m_server.Port());
    // No frame has run since the call, so the existing link was reported from within it.
    CHECK(world.m_events == "++"); // inside the call
    connent.Connect("127.0.0.1", world.m_other.Port());
    // For the other server nothing is reported yet: a new link needs frames.
    CHECK(world.m_events == "++");
    REQUIRE(world.Until("+++")); // and the first link's end is no loss
    CHECK(world.m_game.Until([&] { return world.m_server.Sessions().empty() && world.m_other.Sessions().size() == 1; }));

    connent.DisConnent();
    REQUIRE(world.Until("+++!"));
    // The second call finds no link to end, so three more frames add no second "!".
    connent.DisConnent();
    world.m_game.Frames(3);
    CHECK(world.m_events == "+++!");
}

TEST_CASE("another server chosen during an attempt is the one that is reached")
{
    LoginWorld world;
    ClientConnent::Singleton().Connect("127.0.0.1", world.m_server.Port());
    ClientConnent::Singleton().Connect("127.0.0.1", world.m_other.Port());
    // The second call takes over the mask of the first instead of raising another. One "+" and an
    // empty count at the end show that the first link was dropped silently.
    CHECK(world.m_masks == 1);
    REQUIRE(world.Until("+"));
    CHECK(world.m_game.Until([&] { return world.m_other.Sessions().size() == 1; }));
    CHECK(world.m_masks == 0);
}

TEST_CASE("an attempt connects, logs in and saves the account that got in")
{
    LoginWorld world;
    LoginAttempt attempt(LoginAttempt::kPatient);
    std::string results;
    attempt.m_onLink.Set(&SendAnn);
    attempt.m_onResult.Set(world.GetLife()([&](u32 code) { results += std::to_string(code) + " "; }));
    // Any code but 0 serves as a refusal here. The attempt ends with it, and the account is not
    // saved.
    world.m_answer = 1034;
    attempt.Start();
    REQUIRE(world.Until("+1034"));
    CHECK(world.m_sent == "ann5e "); // MD5 of "secret"
    CHECK_FALSE(attempt.IsRunning());
    CHECK(world.m_masks == 0);
    CHECK_FALSE(ClientLogin::Singleton().GetSavedAccount());
    // Ten frames of 0.3 seconds make 3 seconds, longer than this rule's first pause of 1 second,
    // so a repeated login would show.
    for (int i = 0; i < 10; ++i)
        world.m_game.Frame(0.3);
    CHECK(world.m_sent == "ann5e "); // a refused login is not sent again

    world.m_answer = 0;
    // An attempt can be started again after it has ended. The history then holds both rounds:
    // "+1034" and "+0".
    attempt.Start();
    REQUIRE(world.Until("+1034+0"));
    CHECK(results == "1034 0 ");
    CHECK(ClientLogin::Singleton().GetSavedAccount()->name == "ann");
    CHECK(attempt.IsRunning()); // until the role's data is there
    Messenger::Broadcast(ClientPlayer::Str_OnCreateRoleSucHandle);
    CHECK_FALSE(attempt.IsRunning());
}

TEST_CASE("failed links are tried for again by the rule, with growing pauses")
{
    struct Case {
        RetryRule m_rule;
        std::vector<int> m_seconds; // when each try comes
        bool m_isGivenUp;
    };
    // The patient rule's pauses are 1, 2, 4, 8, 16, 30 and 30 seconds: they double up to a limit
    // of 30. The next try would come at 121, after the test's end. The reconnect rule waits 1
    // second each time and gives up after its fourth try.
    for (const Case& c : {Case{LoginAttempt::kReconnect, {0, 1, 2, 3}, true}, Case{LoginAttempt::kOnce, {0}, true},
             Case{LoginAttempt::kPatient, {0, 1, 3, 7, 15, 31, 61, 91}, false}}) {
        // A new game for each case, so the clock starts at zero and the attempts of the last case
        // are forgotten.
        Game game;
        const Shared<ServerData> nowhere = MakeShared<ServerData>();
        nowhere->ip = "no address"; // fails in the next frame
        ClientServer::Singleton().OnServerSelect(nowhere);
        LoginAttempt attempt(c.m_rule);
        bool isGivenUp = false;
        std::vector<int> seconds;
        // Declared after the variables that its callbacks capture, so it is destroyed first and no
        // callback can reach one that is gone.
        auto hearer = New<Owner>();
        attempt.m_onFailed.Set(hearer->GetLife()([&](bool isTriedAgain) { isGivenUp = !isTriedAgain; }));
        // The cast cuts off the part of a second that the failure takes to arrive: a try that
        // fails at 1.125 counts as 1.
        Messenger::AddListener(ClientConnent::Str_OnConnectRes,
            hearer->GetLife()([&] { seconds.push_back(static_cast<int>(Clock::Time() + 0.01)); }));
        attempt.Start();
        // 800 frames of an eighth of a second are 100 seconds of game time, without waiting for
        // them in reality.
        for (int i = 0; i < 100 * 8; ++i)
            game.Frame(0.125);
        CHECK(seconds == c.m_seconds);
        CHECK(isGivenUp == c.m_isGivenUp);
        CHECK(attempt.IsRunning() != c.m_isGivenUp);
    }
}

TEST_CASE("a link lost in the middle of the login counts as a failed try; a second attempt replaces the first")
{
    LoginWorld world;
    LoginAttempt first(LoginAttempt::kPatient), second(LoginAttempt::kReconnect);
    first.m_onLink.Set(&SendAnn);
    second.m_onLink.Set(&SendAnn);
    first.Start();
    // Replaces the first attempt before it has a link. Both would send the same login, so the
    // single "ann5e " below shows that just one of them did.
    second.Start();
    CHECK(LoginAttempt::Running() == &second);
    REQUIRE(world.Until("+0"));
    CHECK(world.m_sent == "ann5e ");
    // The login was accepted, but the role's data has not come, so the attempt is still running
    // and treats the loss as a failed try.
    world.m_server.Sessions().front()->Close();
    REQUIRE(world.Until("+0!+0"));
    // After the stop a loss is still told as "!", but no new link follows, although 3 seconds pass
    // and the rule's pause is 1.
    second.Stop();
    world.m_server.Sessions().front()->Close();
    REQUIRE(world.Until("+0!+0!"));
    for (int i = 0; i < 10; ++i)
        world.m_game.Frame(0.3);
    CHECK(world.m_events == "+0!+0!");
}

TEST_CASE("without servers the player is told, and nothing is tried")
{
    LoginWorld world;
    // Takes back the server that the fixture has chosen.
    ClientServer::Singleton().ClearData();
    std::string box;
    Messenger::AddListener(
        MessengerEventDef::ShowMsgBox, world.GetLife()([&](MsgBoxType, const std::string&, const std::string& text,
                                                           const Callback<>&, const Callback<>&, SceneObject*) { box = text; }));
    LoginAttempt attempt(LoginAttempt::kPatient);
    attempt.Start();
    // The box says that the server is under maintenance and asks the player to try again later.
    CHECK(box == "服务器维护中,请稍后再试!");
    CHECK_FALSE(attempt.IsRunning());
    CHECK(world.m_masks == 0);
}

TEST_CASE("saved accounts: the last one first, passwords in the protected store only")
{
    Game game;
    ClientLogin& login = ClientLogin::Singleton();
    CHECK_FALSE(login.GetSavedAccount());
    // A list with a readable password, and two names that differ only in case. They remain two
    // accounts.
    Preferences::SetString("Accounts", R"([{"name": "old", "password": "clear"}, {"name": "Old"}])");
    // Saving puts the account first and empties every password in the preferences. The one that
    // stood there readable is still known afterwards, as the check of "clear" shows.
    login.SaveAccount("b", std::string("2")); // although nothing has read the list yet
    CHECK(Preferences::GetString("Accounts") ==
          R"([{"name":"b","password":""},{"name":"old","password":""},{"name":"Old","password":""}])");
    REQUIRE(login.GetSavedAccountList().size() == 3);
    CHECK(login.GetSavedAccountList()[1].password.Reveal() == "clear");

    // A known name moves to the front with its new password. It is not added again, so there are
    // still three.
    login.SaveAccount("old", std::string("new"));
    CHECK(login.GetSavedAccount()->name == "old");
    CHECK(login.GetSavedAccount()->password.Reveal() == "new");
    CHECK(login.GetSavedAccountList().size() == 3);

    // The list is changed behind the client's back, and the next read must notice it. That read
    // also empties the password in the text, so the last check can only succeed from the protected
    // store.
    Preferences::SetString("Accounts", R"([{"name": "c", "password": "clear"}])");
    CHECK(login.GetSavedAccount()->password.Reveal() == "clear");
    CHECK(Preferences::GetString("Accounts") == R"([{"name":"c","password":""}])");
    CHECK(login.GetSavedAccount()->password.Reveal() == "clear");

    // An empty list, a value of the wrong kind and broken text all count as no accounts, and none
    // of them may throw.
    for (const char* text : {"[]", "{}", "[{"}) {
        Preferences::SetString("Accounts", text);
        CHECK_FALSE(login.GetSavedAccount());
        CHECK(login.GetSavedAccountList().empty());
    }
    CHECK(ClientLogin::GetUserAgreement());
    ClientLogin::SetUserAgreement(false);
    CHECK_FALSE(ClientLogin::GetUserAgreement());
}

TEST_CASE("a login through the platform saves no account")
{
    LoginWorld world;
    ClientLogin& login = ClientLogin::Singleton();
    login.VoskSDKLogin();
    CHECK(world.m_masks == 0); // nobody is signed in
    CHECK(login.UserIDCardState() == IDCardState::Above_Eighteen);

    LoginAttempt attempt(LoginAttempt::kOnce);
    attempt.m_onLink.Set(&SendAnn);
    // The refused login leaves the name "ann" behind. The later success of the platform login must
    // not save it.
    world.m_answer = 7;
    attempt.Start();
    REQUIRE(world.Until("+7"));

    // The values differ so that the check of the sent message can tell them apart: "12" arrives as
    // m_nPID and "9" as m_nPUID.
    login.SaveSDKInfo(VoskSDKLoginRes{"9", "pat", "12", std::string("token"), "pat@home", "ad-id", "5"});
    CHECK(login.UserIDCardState() == IDCardState::NO_Identity);
    login.ChangeUserAdultState("3");
    CHECK(login.CurrVoskSDKInfo()->IsAdult());
    world.m_answer = 0;
    // Replaces the callback that sends ann's login, so the same attempt now logs in through the
    // platform.
    attempt.m_onLink.Set(world.GetLife()([&] { login.VoskSDKLogin(); }));
    attempt.Start();
    REQUIRE(world.Until("+7+0"));
    const GameMsg_C2S_Login& sent = world.m_last;
    CHECK(Format("{0} {1} {2} {3} {4} {5}", sent.m_nPID, sent.m_nPUID, sent.m_strAccountName, sent.m_strToken.Reveal(),
              sent.m_email, sent.m_idfa) == "12 9 pat token pat@home ad-id");
    CHECK(sent.m_strDeviceId.size() == 32); // the platform has named none: this device's own
    CHECK_FALSE(login.GetSavedAccount()); // not the refused one from before, and none without a name

    login.SaveSDKInfo(VoskSDKLoginRes{.channelid = "70000"});
    // With this channelid no mask goes up, and the log names the value.
    login.VoskSDKLogin();
    CHECK(world.m_masks == 0);
    CHECK(world.m_game.Logged("70000"));
}

TEST_CASE("heartbeats are answered and set the clock; lines come sorted")
{
    LoginWorld world;
    // Lets the modules register for their messages; without it nobody would handle the heartbeat.
    ClientDataManager::Singleton().Init();
    int beats = 0;
    world.m_server.On<GameMsg_HeartBeatResponse>(world.GetLife()([&] { ++beats; }));
    world.m_server.On<GameMsg_Account_C2S_GetGameServersInfo>(world.GetLife()([&](World::Session& session, const auto&) {
        GameMsg_Account_S2C_GetGameServersInfoRes answer;
        answer.m_currentLine = 1;
        answer.m_listGameServersInfo = {{2, 5, 9}, {0, 6, 9}, {1, 7, 9}};
        session.Send(answer);
    }));
    ClientConnent::Singleton().Connect("127.0.0.1", world.m_server.Port());
    REQUIRE(world.Until("+"));
    // The client may know of the link before the server has listed its session, and front() needs
    // one.
    REQUIRE(world.m_game.Until([&] { return !world.m_server.Sessions().empty(); }));
    GameMsg_HeartBeatRequest beat;
    beat.m_nServerTime = 1'800'000'000;
    ClientPlayer& player = ClientPlayer::Singleton();
    world.m_server.Sessions().front()->Send(beat);
    REQUIRE(world.m_game.Until([&] { return beats == 1; }));
    // The beat was answered, but without role data it does not set the clock. The second beat,
    // after the role exists, does.
    CHECK(ServerClock::SavedServerTime() == 0); // there is no role yet
    player.m_RoleInfo = MakeShared<RoleInfoData>();
    world.m_server.Sessions().front()->Send(beat);
    REQUIRE(world.m_game.Until([&] { return beats == 2; }));
    CHECK(ServerClock::SavedServerTime() - 1'800'000'000 <= 1);

    std::string order;
    Messenger::AddListener(MessengerEventDef::OnGetServerLineInfo, world.GetLife()([&] { order += "event "; }));
    ClientLogin& login = ClientLogin::Singleton();
    login.GetServerLinesInfo(world.GetLife()([&] { order += "answer"; }));
    // The order is part of the check: the event goes out on the bus before the caller's own
    // callback runs.
    REQUIRE(world.m_game.Until([&] { return order == "event answer"; }));
    CHECK(login.CurrentLine() == 1);
    REQUIRE(login.ServerLines().size() == 3);
    CHECK(login.ServerLines()[0].m_nOnlinePlayersNum == 6);
    CHECK(login.ServerLines()[2].m_nLine == 2);

    world.m_server.On<GameMsg_C2S_SwitchLine>(world.GetLife()([&](World::Session& session, const GameMsg_C2S_SwitchLine& msg) {
        GameMsg_S2C_SwitchLineRes answer;
        answer.m_enumResult = SwitchLineResult::ServerFull;
        answer.m_dstLine = msg.m_line;
        session.Send(answer);
    }));
    std::optional<SwitchLineResult> result;
    login.SwitchLine(2, world.GetLife()([&](SwitchLineResult answer) { result = answer; }));
    REQUIRE(world.m_game.Until([&] { return result.has_value(); }));
    CHECK(result == SwitchLineResult::ServerFull);
    CHECK(login.CurrentLine() == 2);
}

TEST_CASE("client data is registered once, and hears nothing after it was cleared")
{
    LoginWorld world;
    GiveTable("t_perform_album", "f_AlbumID", {"1"}); // The theatre asks for its albums after the role data.
    int requests = 0;
    bool isMarked = false;
    world.m_server.On<GameMsg_Account_C2S_GetGameServersInfo>(world.GetLife()([&] { ++requests; }));
    world.m_server.On<GameMsg_HeartBeatResponse>(world.GetLife()([&] { isMarked = true; }));
    ClientConnent::Singleton().Connect("127.0.0.1", world.m_server.Port());
    REQUIRE(world.Until("+"));
    // That no request comes cannot be waited for. A marker is therefore sent last over the same
    // link: when the server has seen it, whatever was asked before has been counted. Both
    // variables are reset first, or the marker of the previous call would end the wait too early.
    const auto requestsAfterRoleData = [&] {
        requests = 0;
        isMarked = false;
        Messenger::Broadcast(ClientPlayer::Str_OnCreateRoleSucHandle);
        world.m_game.Frames(2);
        CGameClient::Singleton().Send(GameMsg_HeartBeatResponse()); // It arrives after all that was asked.
        REQUIRE(world.m_game.Until([&] { return isMarked; }));
        return requests;
    };
    ClientDataManager& manager = ClientDataManager::Singleton();
    // Before Init nobody listens to the broadcast, so nothing is asked.
    CHECK(requestsAfterRoleData() == 0);
    // The second round shows that clearing undoes the registration: a listener left over from the
    // first would make two requests instead of one. The module's own counter survives the clearing
    // and goes from 1 to 2.
    for (int i = 0; i < 2; ++i) {
        manager.Init();
        CHECK(ClientLogin::Singleton().IsLogined());
        CHECK(requestsAfterRoleData() == 1);
        CHECK(NewModule::Singleton().m_registrations == i + 1);
        manager.ClearAllData();
        CHECK_FALSE(ClientLogin::Singleton().IsLogined());
        CHECK(requestsAfterRoleData() == 0);
    }
}
