/*
 * Puts raw TCP connections that never answer by themselves against the data server and the game
 * server. Silent owns these sockets and can send framed messages, but it reads nothing, so
 * heartbeats stay unanswered. The first tests use up descriptors and connections. The others let a
 * silent player log in and watch when the world drops him, and what becomes of the things he was
 * told. Worlds and sockets live in the same process, so the tests must step the world before they
 * can expect an effect.
 */
#include <arpa/inet.h>
#include <doctest/doctest.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/social/chat/ChatRecords.h"
#include "engine/io/Digest.h"
#include "engine/io/Http.h"
#include "tests/InGame.h"
#include "tests/client/config/DemoContent.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/data/DataServer.h"
#include "world/net/GameServer.h"
#include "world/net/Limits.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

using namespace engine;

namespace {

/// Connections that say nothing.
struct Silent {
    // Oldest first. Say writes to the last one, and the tests look at the first one to see whether
    // the server has made room.
    std::vector<int> m_sockets;

    ~Silent() { Leave(); }
    void Leave()
    {
        // The list is emptied before the sockets are closed. A second call, such as the destructor
        // after an explicit Leave, then cannot close a number that has meanwhile been given to
        // something else.
        for (const int socket : std::exchange(m_sockets, {}))
            close(socket);
    }
    void Come(u16 port, int count)
    {
        const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
        for (int i = 0; i < count; ++i) {
            const int one = socket(AF_INET, SOCK_STREAM, 0);
            // Without free descriptors the crowd stays smaller than asked. The test with the tight
            // limit counts on this being no error.
            if (one < 0)
                return;
            m_sockets.push_back(one);
            connect(one, reinterpret_cast<const sockaddr*>(&address), sizeof address);
        }
    }
    /// One connection logs in. It is all that it ever says by itself.
    void LogIn(u16 port, const std::string& account, std::string_view password)
    {
        Come(port, 1);
        GameMsg_C2S_Login login;
        login.m_strAccountName = account;
        login.m_arPwd = Md5(password);
        Say(login);
    }
    template <class Msg>
    void Say(Msg msg)
    {
        const Bytes frame = World::FrameOf(msg);
        // The whole frame must go out in one call, because nothing here would send the rest of it.
        REQUIRE(send(m_sockets.back(), frame.data(), frame.size(), 0) == std::ssize(frame));
    }
};

} // namespace

TEST_CASE("the data server answers again after more connections than it can take")
{
    Game game;
    World::DataServer server;
    server.On("/greeting", [](const World::WebRequest&) { return World::WebAnswer{"hello"}; });
    Silent crowd;

    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    rlimit tight = usual;
    // dup gives the lowest free descriptor. If that is 20, the limit becomes 80 and the numbers 20
    // to 79 remain, which the clients' ends of the crowd can use up before the server gets one for
    // its own end.
    const int next = dup(0);
    close(next);
    tight.rlim_cur = static_cast<rlim_t>(next) + 60; // Both ends lie in this process.
    setrlimit(RLIMIT_NOFILE, &tight);
    crowd.Come(server.Port(), 60);
    CHECK(game.Until([&] { return game.Logged("the data server cannot take a connection"); }));
    crowd.Leave();
    // The 220 connections below would not fit into the 60 descriptors that the tight limit leaves.
    setrlimit(RLIMIT_NOFILE, &usual);
    CHECK(Http::GetNow(server.Url() + "/greeting").m_body == "hello");

    crowd.Come(server.Port(), 220); // The first of them make room.
    char byte = 0;
    // recv waits here and returns 0 once the other side has closed the connection, so the oldest
    // one has gone.
    CHECK(recv(crowd.m_sockets.front(), &byte, 1, 0) == 0);
    CHECK(Http::GetNow(server.Url() + "/greeting").m_body == "hello");
}

TEST_CASE("however many connections say nothing, players stay in the game and newcomers are let in")
{
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // Raises the soft limit to the hard one and keeps the old pair for the end. 600 connections
    // with both ends in this process can take 1200 descriptors, more than the 1024 that are a
    // common soft limit.
    const rlimit usual = std::exchange(files, {files.rlim_max, files.rlim_max});
    setrlimit(RLIMIT_NOFILE, &files);
    {
        // The inner block ends the world and closes the crowd before the old limit returns.
        InGame game;
        Silent crowd;
        // A frame after each 50 lets the world take them in before the next ones queue up.
        for (int i = 0; i < 12; ++i) {
            crowd.Come(game.GetWorld().Game().Port(), 50);
            game.Frames(1);
        }
        char byte = 0;
        CHECK(recv(crowd.m_sockets.back(), &byte, 1, MSG_DONTWAIT) == -1); // Nobody has closed it.
        // Without waiting, 0 means closed by the server, while -1 above means open with nothing to
        // read.
        CHECK(recv(crowd.m_sockets.front(), &byte, 1, MSG_DONTWAIT) == 0);
        CHECK(game.Me().IsOnline());
    }
    setrlimit(RLIMIT_NOFILE, &usual);
}

TEST_CASE("whoever falls silent on the way to the stage leaves the game, and the others dance without him")
{
    InGame game("rich");
    World::Player& he = game.GetWorld().Prepare("richboy", "secret1");
    World::GameRoom& room = World::HostRoom(game, 0);
    Silent link;
    link.LogIn(game.GetWorld().Game().Port(), "richboy", "secret1");
    game.Until("him", [&] { return he.IsOnline(); });
    // 29 seconds of silence must still be forgiven; the checks further down show that the patience
    // ends at some point after that.
    game.Wait(29);
    REQUIRE(he.IsOnline()); // His machine may have stalled for 20 seconds, just before it had to answer a heartbeat.
    GameMsg_C2S_EnterRoom entry;
    entry.m_nRoomID = room.m_id;
    // The request is put to the player in the world directly, so the link stays silent although he
    // enters the room.
    REQUIRE(he.Ask(entry));
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.SetState(room, *room.Find(he.Id()), ERoomRoleState::ERoomRoleState_Ready);
    World::StartRound(game, eDanceGameMode::Audition);
    game.Until(
        "the stage", [&] { return World::RoundOf(game).m_phase == World::DanceRound::Phase::Dancing; }, 30);
    CHECK_FALSE(he.IsOnline());
    game.Wait(30);
    CHECK(game.Me().IsOnline()); // Her client answers while she does nothing.
}

TEST_CASE("what a silent client has not confirmed is not lost when the world ends")
{
    Game game;
    Lifetime life;
    Silent link;
    // Both worlds use the same state file, and it is the way by which mails and unconfirmed
    // messages get from the first to the second.
    const World::DemoWorld::Options options{
        .m_content = DemoContent::Folder(), .m_state = game.Folder() + "/accounts.json", .m_time = InGame::kStartTime};
    const auto logIn = [&](World::DemoWorld& world, const World::Player& player) {
        link.LogIn(world.Game().Port(), player.Account(), "secret1");
        REQUIRE(game.Until([&] {
            world.Step();
            return player.IsOnline();
        }));
    };
    const std::string line = "Are you there?";
    std::string sent;
    std::size_t mails = 0;
    {
        World::DemoWorld world(options);
        World::Player &she = world.Prepare("rich", "secret1"), &he = world.Prepare("richboy", "secret1");
        GameMsg_C2S_Chat whisper;
        whisper.m_nChannel = static_cast<u8>(eChatChannel::Private);
        whisper.m_nReceiverRoleID = he.Id();
        whisper.m_strText = line;
        REQUIRE(she.Ask(whisper)); // It waits for his login.
        logIn(world, he);
        // He is online now, so the news goes to a link that never confirms it. The mail count is
        // taken right afterwards, and the one mail more must come from the end of this world.
        REQUIRE(she.Ask(GameMsg_C2S_ApplyForDivorce()));
        mails = he.State<World::Mailbox>().m_mails.size();
    }
    World::DemoWorld world(options);
    World::Player& he = *world.FindAccount("richboy");
    CHECK(he.State<World::Mailbox>().m_mails.size() == mails + 1);
    // The listener has to be there before the login, because the whisper is sent again in the
    // course of it.
    world.Game().OnSent.Add(life([&](const Bytes& bytes) { sent.append(bytes.begin(), bytes.end()); }));
    logIn(world, he);
    CHECK(sent.find(line) != sent.npos);
}

TEST_CASE("whoever never answers a heartbeat leaves the game, however busy he is, and finds in a mail what he was told")
{
    InGame game("rich");
    World::Player& he = game.GetWorld().Prepare("richboy", "secret1");
    Silent link;
    link.LogIn(game.GetWorld().Game().Port(), "richboy", "secret1");
    game.Until("him", [&] { return he.IsOnline(); });
    const std::size_t mails = he.State<World::Mailbox>().m_mails.size();
    REQUIRE(game.Me().Ask(GameMsg_C2S_ApplyForDivorce()));
    for (int i = 0; i < 65; ++i) {
        // The clock is set to the time that it already has, so hardly any time passes while 65
        // heartbeats go out. He must leave because of their number, not because of long silence.
        game.GetWorld().SetTime(game.GetWorld().Now()); // It sends a heartbeat.
        game.Frames(1);
    }
    game.Wait(1);
    CHECK_FALSE(he.IsOnline());
    CHECK(he.State<World::Mailbox>().m_mails.size() == mails + 1);
    CHECK(game.Me().IsOnline()); // Her client has answered as many.
}

TEST_CASE("whoever is left in the moment of her login learns first who her partner was")
{
    const Game game;
    World::DemoWorld world({.m_content = DemoContent::Folder(), .m_time = InGame::kStartTime});
    World::Player &she = world.Prepare("rich", "secret1"), &he = world.Prepare("richboy", "secret1");
    std::vector<u16> sent;
    Lifetime life;
    // The third and fourth byte of a frame hold the message type, low byte first: 0x34 and 0x12
    // give 0x1234.
    world.Game().OnSent.Add(life([&](const Bytes& frame) { sent.push_back(static_cast<u16>(frame[2] | frame[3] << 8)); }));
    // The heartbeat answer from her link serves as a trigger. While the server receives it, his
    // request for a divorce runs, right behind her login.
    world.Game().OnReceived.Add(life([&](u16 id, std::span<const u8>) {
        if (id == static_cast<u16>(GameMsg_HeartBeatResponse::kType))
            he.Ask(GameMsg_C2S_ApplyForDivorce());
    }));
    Silent link;
    link.LogIn(world.Game().Port(), "rich", "secret1");
    link.Say(GameMsg_HeartBeatResponse()); // It arrives in the same step.
    world.Step();
    REQUIRE(she.IsOnline());
    const auto placeOf = [&](auto type) { return std::ranges::find(sent, static_cast<u16>(type)); };
    // find gives end() for a type that was not sent. Without this line a missing divorce message
    // would pass the comparison below, as end() lies behind everything.
    REQUIRE(placeOf(GameMsg_S2C_NotifyDivorced::kType) != sent.end());
    CHECK(placeOf(GameMSG_S2C_PushCoupleInfo::kType) < placeOf(GameMsg_S2C_NotifyDivorced::kType));
}

TEST_CASE("whoever falls silent before he has a role does not keep his connection")
{
    InGame game("new");
    GameMsg_C2S_CreateAccount account;
    account.m_strAccount = "nobody";
    account.m_arPwd = Md5("secret1");
    Silent link;
    link.Come(game.GetWorld().Game().Port(), 1);
    // The account is made over the link itself and gets no role, so the login below stops halfway.
    link.Say(account);
    game.Frames(2);
    link.LogIn(game.GetWorld().Game().Port(), "nobody", "secret1");
    game.Frames(2);
    const std::size_t before = game.GetWorld().Game().Sessions().size();
    game.Wait(40);
    // Just one session has gone: the silent one. The session of the game's own client outlasts the
    // 40 seconds.
    CHECK(game.GetWorld().Game().Sessions().size() == before - 1);
}
