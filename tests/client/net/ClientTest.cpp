/*
 * Drives the client without a socket: frames made with ToFrame go straight into CGameClient
 * through Receive, wait there, and reach the handlers when Update runs. The first cases check
 * which handler hears an answer and what a failing or resetting handler does to the messages
 * behind it. The last ones check the network log, which TraceLines empties as it reads, so a line
 * shows up in one reading only.
 */
#include <doctest/doctest.h>

#include <set>
#include <thread>

#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/wire/TraceLines.h"

#include "client/net/CGameClient.h"
#include "client/net/TCPConnect.h"
#include "client/net/dispatch/MsgMap.h"
#include "client/net/requests/app/LoginRequests.h"
#include "client/protocol/app/ConnectionMessages.h"

namespace {

Bytes Result(std::string tag)
{
    GameMsg_S2C_LoginResult result;
    result.m_strRecTag = std::move(tag);
    return result.ToFrame();
}

struct Unrouted : ServerMsg<GameMsgType{1024}> {
    NO_FIELDS
};

} // namespace

TEST_CASE("an answer reaches the latest callback, again and again, until its owner ends")
{
    Game game;
    Lifetime first, second;
    std::string heard;
    ClientOf<LoginRequests> client;
    CGameClient& core = CGameClient::Singleton();
    client.SendMsgLoginSystemReqLogin({}, first([&] { heard += 'a'; }));
    // Asking again replaces the first callback, so no 'a' may show up and both answers go to this
    // one.
    client.SendMsgLoginSystemReqLogin({}, second([&](const GameMsg_S2C_LoginResult& msg) { heard += msg.m_strRecTag; }));
    core.Receive(Result("b"));
    core.Receive(Result("c"));
    client.RemoveAllLoginRegisterMsg(); // takes away what the server sends by itself only
    client.Update();
    CHECK(heard == "bc");
    // Ending the Lifetime unhooks the callback although the client still exists, so "d" must go
    // unheard.
    second.End();
    core.Receive(Result("d"));
    client.Update();
    CHECK(heard == "bc");
}

TEST_CASE("a handler that fails costs nobody else; one that starts the client anew ends the old queue")
{
    Game game;
    Lifetime life;
    std::string heard;
    ClientOf<LoginRequests> client;
    CGameClient& core = CGameClient::Singleton();
    client.SendMsgLoginSystemReqLogin({}, life([&](const GameMsg_S2C_LoginResult& msg) {
        heard += msg.m_strRecTag;
        if (msg.m_strRecTag == "a")
            throw std::runtime_error("no window");
        if (msg.m_strRecTag == "b")
            client.Init();
    }));
    // All three are queued before the one Update: "a" throws and is logged, "b" still runs and
    // calls Init, which drops "c" and the callback.
    for (const char* tag : {"a", "b", "c"})
        core.Receive(Result(tag));
    client.Update();
    CHECK(heard == "ab");
    CHECK(game.LogCount("MSG_ACCOUNT_LoginResult (258) failed: no window") == 1);
    core.Receive(Result("d")); // the slots are empty now
    client.Update();
    CHECK(heard == "ab");
}

TEST_CASE("messages that nobody takes are told in the network log")
{
    Game game;
    CGameClient& core = CGameClient::Singleton();
    core.GetMsgMap().AddMsgConstructer(Unrouted::kType, [] { return std::make_unique<Unrouted>(); });
    core.Receive(Unrouted().ToFrame());
    struct Logout : ServerMsg<LoginMsgType::MSG_ACCOUNT_ServerState> {
        NO_FIELDS
    };
    core.GetMsgMap().AddMsgConstructer(Logout::kType, [] { return std::make_unique<Logout>(); });
    core.Receive(Logout().ToFrame());
    core.Receive(Result("")); // known, but nobody asked
    core.Update();
    // Three messages give two lines: the login result that nobody asked for is passed over without
    // one.
    CHECK(TraceTroubles() == std::vector<std::string>{"WARN can't find msg processer. msg type = 1024, msg id = 1024",
                                 "WARN LoginMsgProcesser ingore msg, msg type = MSG_ACCOUNT_ServerState, msg id = 264"});
}

TEST_CASE("the network log keeps lines from its level on and gives them out once")
{
    Game game;
    CTrace& log = CTrace::Singleton();
    log.SetLevel(ETracerLevel::ERROR);
    log.warn("left out");
    log.error("{0} of {1}", GameMsg_C2S_Login::kType, std::string("text"));
    // Without arguments the braces are not treated as placeholders.
    log.fatal("as it {stands}");
    CHECK(TraceLines() == std::vector<std::string>{"ERROR MSG_ACCOUNT_Login of text", "FATAL as it {stands}"});
    CHECK(TraceLines().empty());
}

TEST_CASE("lines that other threads log while the log is emptied come out once each")
{
    Game game;
    constexpr int kEach = 1000;
    std::multiset<std::string> lines;
    const auto take = [&] {
        for (std::string& line : TraceLines())
            lines.insert(std::move(line));
    };
    {
        const auto write = [](int first) {
            for (int i = first; i < first + kEach; ++i)
                CTrace::Singleton().infor("{0}", i);
        };
        // The threads write 0 to 999 and 1000 to 1999, so a number repeats only if a line comes
        // out twice. Reading stops at 1000 lines, while more may still be written, and leaving the
        // block joins both threads.
        const std::jthread one(write, 0), other(write, kEach);
        while (lines.size() < kEach)
            take();
    }
    // Nobody writes any more, so this reading collects all that is left.
    take();
    CHECK(lines.size() == 2 * kEach);
    CHECK(std::ranges::adjacent_find(lines) == lines.end());
}
