/*
 * Runs the client against a server in the same process over real sockets and checks what survives
 * connecting, cutting and overloading the link. NotingLink records the heartbeats the client hears
 * and the numbers of the parcels the server gets, and the cases compare these lists, in order,
 * with what was sent. Connection news gathers in a string: '+' for a link made, '-' for a failed
 * attempt, '!' for a link that ended.
 */
#include <doctest/doctest.h>

#include <thread>

#include <asio.hpp>

#include "tests/client/net/ServerLink.h"
#include "tests/client/protocol/wire/TraceLines.h"

#include "client/net/TCPConnect.h"
#include "client/protocol/social/ChatMessages.h"

namespace {

/// Something of any length, both ways.
struct Parcel : ClientMsg<ChatMsgType::MSG_GM_Quest> {
    u16 m_number{};
    Bytes m_content;
    FIELDS(m_number, m_content)
};
// Two equal keys make decoding fail, since the map is declared with OnRepeat::Reject; the case
// about broken rules sends just that.
struct Strict : ServerMsg<LoginMsgType::MSG_ACCOUNT_ServerState> {
    OrderedMap<u8, u8, OnRepeat::Reject> m_keys;
    FIELDS(m_keys)
};

Parcel MakeParcel(int number, std::size_t size)
{
    Parcel parcel;
    parcel.m_number = static_cast<u16>(number);
    parcel.m_content.resize(size, static_cast<u8>(number));
    return parcel;
}

Bytes Beat(u32 time)
{
    GameMsg_HeartBeatRequest beat;
    beat.m_nServerTime = time;
    return beat.ToFrame();
}

/// A link that notes the heartbeats it hears and the parcels that reach the server.
struct NotingLink : ServerLink {
    std::vector<u32> m_beats;
    std::vector<int> m_parcels;

    NotingLink()
    {
        m_client.RegPushMsgLoginHeartBeatRequest(
            m_life([this](const GameMsg_HeartBeatRequest& msg) { m_beats.push_back(msg.m_nServerTime); }));
        m_server.On<Parcel>(m_life([this](World::Session&, const Parcel& parcel) { m_parcels.push_back(parcel.m_number); }));
    }
    void Send(int number, std::size_t size) { CGameClient::Singleton().Send(MakeParcel(number, size)); }
    // Waits for the count and then compares everything, so a wrong value, a wrong order or a
    // surplus already received fails; what would come later is not waited for.
    bool Hears(std::vector<u32> beats)
    {
        return m_game.Until([&] { return m_beats.size() >= beats.size(); }) && m_beats == beats;
    }
    bool ServerGets(std::vector<int> parcels)
    {
        return m_game.Until([&] { return m_parcels.size() >= parcels.size(); }) && m_parcels == parcels;
    }
};

} // namespace

TEST_CASE("what was said last arrives, although the link is closed and all is built anew at once")
{
    NotingLink link;
    link.Connected();
    link.Send(1, 1000);
    // Starts the sending now; DisConnect and Init follow with no Update between, and the parcel
    // must outlive both.
    CGameClient::Singleton().Net().TrySendMsg();
    link.m_client.DisConnect();
    link.m_client.Init();
    CHECK(link.ServerGets({1}));
}

TEST_CASE("a flooding server is held back: one pass takes a bounded share, and nothing is lost")
{
    NotingLink link;
    link.Connected();
    constexpr u32 kBeats = 1'000'000;
    const Bytes beat = Beat(1);
    Bytes flood;
    for (u32 i = 0; i < kBeats; ++i)
        flood.insert(flood.end(), beat.begin(), beat.end());
    link.Session().SendBytes(std::move(flood));
    for (int i = 0; i < 100; ++i) { // The client's main thread stalls while the server sends.
        link.m_server.Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    link.m_client.Update();
    // The shift binds tighter than the comparison, so the bound is 3,145,728 bytes for the one
    // Update. A million beats carry four bytes of time each, 4,000,000 in all, so a pass that took
    // everything would fail here.
    CHECK(link.m_beats.size() * beat.size() < 3 << 20);
    CHECK(link.m_game.Until([&] { return link.m_beats.size() == kBeats; }, 120));
}

TEST_CASE("login, heartbeat and requests over a real link")
{
    ServerLink link;
    Lifetime& life = link.GetLife();
    link.Connected();
    link.m_server.On<GameMsg_C2S_Login>(life([](World::Session& session, const GameMsg_C2S_Login& msg) {
        GameMsg_S2C_LoginResult result;
        // The byte at index 15 is 7 below, so the answer reads "ann7" and shows that both name and
        // password came across.
        result.m_strRecTag = msg.m_strAccountName + std::to_string(msg.m_arPwd.Reveal()[15]);
        session.Send(result);
        session.SendBytes(Beat(3000000000));
    }));
    link.m_server.On<GameMsg_C2S_CheckCharge>(life([](World::Session& session, const GameMsg_C2S_CheckCharge& msg) {
        GameMsg_S2C_CheckChargeRes result;
        result.m_nChargeID = msg.m_nChargeID;
        session.Send(result);
    }));
    std::string tag;
    u32 time = 0, charge = 0;
    bool isAlive = false;
    link.m_server.On<GameMsg_HeartBeatResponse>(life([&] { isAlive = true; }));
    link.m_client.RegPushMsgLoginHeartBeatRequest(life([&](const GameMsg_HeartBeatRequest& msg) {
        time = msg.m_nServerTime;
        link.m_client.SendMsgLoginHeartBeatResponse({});
    }));
    GameMsg_C2S_Login login;
    login.m_strAccountName = "ann";
    login.m_arPwd = std::array<u8, 16>{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 7};
    link.m_client.SendMsgLoginSystemReqLogin(login, life([&](const GameMsg_S2C_LoginResult& msg) { tag = msg.m_strRecTag; }));
    link.m_client.SendMsgCheckCharge(
        5, "phone", false, life([&](const GameMsg_S2C_CheckChargeRes& msg) { charge = msg.m_nChargeID; }));
    // The login result is sent before the heartbeat, so once the heartbeat's response is back, the
    // tag has been set too. The charge is waited for apart, with 0 meaning no answer yet.
    CHECK(link.m_game.Until([&] { return isAlive && charge; }));
    CHECK(tag == "ann7");
    CHECK(time == 3000000000);
    CHECK(charge == 5);
}

TEST_CASE("frames may come in pieces and in heaps")
{
    NotingLink link;
    link.Connected();
    const Bytes beat = Beat(1);
    for (const u8 byte : beat) {
        // Checked before each byte goes out: up to the last one, no beat may be reported from an
        // incomplete frame.
        CHECK(link.m_beats.empty());
        link.Session().SendBytes({byte});
        link.m_game.Frame(0);
    }
    CHECK(link.Hears({1}));
    Bytes heap;
    std::vector<u32> beats{1};
    for (u32 i = 0; i < 20000; ++i) { // more than twice the read buffer
        const Bytes frame = Beat(i);
        heap.insert(heap.end(), frame.begin(), frame.end());
        beats.push_back(i);
    }
    link.Session().SendBytes(heap);
    CHECK(link.Hears(beats));
    CHECK(TraceTroubles().empty());
}

TEST_CASE("a link cut within a frame is lost once, and the next one begins afresh")
{
    NotingLink link;
    link.Connected();
    Bytes half = Beat(1);
    half.resize(5);
    link.Session().SendBytes(Beat(7));
    link.Session().SendBytes(half);
    link.Session().Close();
    // The whole frame before the cut is still delivered, the five bytes of the next are not, and
    // the loss is told once.
    CHECK(link.Until("+!"));
    CHECK(link.m_beats == std::vector<u32>{7});
    CHECK_FALSE(link.m_client.IsConnected());

    link.m_client.Net().ReConnect();
    CHECK(link.Until("+!+"));
    // The client can know of the link before the server has a session for it, and the next line
    // uses that session.
    CHECK(link.m_game.Until([&] { return !link.m_server.Sessions().empty(); }));
    link.Session().SendBytes(Beat(2));
    // Had the five old bytes stayed in the read buffer, they would be taken as the start of this
    // frame and 2 would not be heard.
    CHECK(link.Hears({7, 2}));
    CHECK(TraceTroubles().empty());
}

TEST_CASE("every attempt to connect gets one answer")
{
    NotingLink link;
    link.m_client.Net().ReConnect(); // to nowhere yet; nobody listens for the answer
    link.m_game.Frame(0);
    std::string noName(64, 'a'); // longer than any name can be
    noName += ".com";
    std::string events;
    for (const std::string& server : {std::string("::1"), std::string("localhost"), std::string(), noName}) {
        CAPTURE(server);
        link.Connect(server);
        // The expected history grows by one sign per attempt: in the end it is seven times '-' and
        // then "++", and the exact comparison in the last line allows a single '!' more.
        CHECK(link.Until(events += '-'));
    }
    for (const std::string& server : {noName, std::string()}) { // One fails at some time, the other at once.
        link.Connect(server);
        link.Connect(); // ignored: an attempt runs until a frame has told its end
        // Were the second Connect obeyed, it would reach the running server and add a '+'.
        CHECK(link.Until(events += '-'));
        CHECK_FALSE(link.m_client.Net().IsConnecting());
        CHECK_FALSE(link.m_client.IsConnected());
    }
    link.m_server.Refuse(true);
    link.Connect();
    CHECK(link.Until(events += '-'));
    link.m_server.Refuse(false);
    link.m_client.Net().ReConnect();
    CHECK(link.Until(events += '+'));
    link.Connect(); // the old link ends without a word
    CHECK(link.Until(events += '+'));
    CHECK(link.m_game.Until([&] { return link.m_server.Sessions().size() == 1; }));
    CHECK(link.Session().Number() == 2);
    link.m_client.DisConnect();
    link.m_client.DisConnect();
    // Gives a second '!' time to appear: two calls of DisConnect may report one end only.
    link.m_game.Frames(5);
    CHECK(link.m_events == events + '!');
}

TEST_CASE("what is sent without a link waits in order; what is too long for a frame stops nobody")
{
    NotingLink link;
    link.Send(1, 70000);
    link.Send(2, 10);
    // These passes run with no link to send over and must leave the waiting parcels in the queue.
    link.m_game.Frames(2);
    link.Send(3, 65529); // one byte too many
    for (int i = 4; i < 8; ++i)
        link.Send(i, 30000);
    link.m_game.Frames(2);
    link.Connected();
    CHECK(link.ServerGets({2, 4, 5, 6, 7}));
}

TEST_CASE("a link lost while sending leaves the next one able to send")
{
    NotingLink link;
    link.Connected();
    for (int i = 0; i < 200; ++i) // more than the system keeps for a server that does not read
        link.Send(1, 60000);
    // Each round has the server send one beat and updates the client until it is heard, without
    // letting the server read. Five rounds in a row with no "Send Message" line mean that a write
    // has stalled with the system's buffers full; any such line starts the count again.
    for (std::size_t quiet = 0, beats = 1; quiet < 5; ++beats) { // The link still receives, and no further one has been written.
        link.Session().SendBytes(Beat(1));
        link.m_server.Flush();
        while (link.m_beats.size() < beats) {
            link.m_client.Update();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // TraceLines also empties the log, so what TraceTroubles finds below was logged after the
        // last of these readings.
        const bool isSending =
            std::ranges::any_of(TraceLines(), [](const std::string& line) { return line.starts_with("DEBUG Send Message"); });
        quiet = isSending ? 0 : quiet + 1;
    }
    link.m_client.DisConnect();
    link.m_client.Net().ReConnect();
    CHECK(link.Until("+!+"));
    const std::vector<std::string> log = TraceTroubles();
    REQUIRE_FALSE(log.empty()); // so there was a send under way
    CHECK(log[0].starts_with("ERROR Send Callback failed. exception = "));
    link.Send(2, 0);
    // Some parcels numbered 1 may have got through before, so only the last number counts.
    CHECK(link.m_game.Until([&] { return !link.m_parcels.empty() && link.m_parcels.back() == 2; }));
}

TEST_CASE("a link that breaks while the client sends has not been ended by the server")
{
    NotingLink link;
    link.Connected();
    for (int i = 0; i < 200; ++i) // more than the system keeps for a server that does not read
        link.Send(1, 60000);
    for (int i = 0; i < 200; ++i) {
        link.m_client.Update();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // Break is told apart from Close, which the next case uses: after a Break, IsEndedByServer
    // must stay false.
    link.Session().Break();
    CHECK(link.Until("+!"));
    CHECK_FALSE(link.m_client.Net().IsEndedByServer());
}

TEST_CASE("a link that the server closes has been ended by it, although the client keeps talking")
{
    for (int i = 0; i < 30; ++i) { // Either end may be the first to notice.
        NotingLink link;
        link.Connected();
        const auto talk = [&] {
            link.Send(1, 0);
            CGameClient::Singleton().Net().TrySendMsg();
        };
        talk();
        std::this_thread::sleep_for(std::chrono::milliseconds(1)); // The server does not read any more.
        link.Session().Close();
        link.m_server.Step();
        // Talking on in every check lets the end be noticed by a failing write as well as by a
        // read; IsEndedByServer must be true either way.
        REQUIRE(link.m_game.Until([&] {
            talk();
            return !link.m_client.IsConnected();
        }));
        CHECK(link.Until("+!"));
        CHECK(link.m_client.Net().IsEndedByServer());
    }
}

TEST_CASE("a message that breaks the rules ends its link, in its place")
{
    NotingLink link;
    link.Connected();
    CGameClient::Singleton().GetMsgMap().AddMsgConstructer(Strict::kType, [] { return std::make_unique<Strict>(); });
    Bytes frames = Beat(1);
    // Size 10 and id 264 (8 + 1 * 256), low byte first, then two entries: key 1 with value 1, and
    // key 1 again with value 2.
    const Bytes repeated = {10, 0, 8, 1, 2, 0, 1, 1, 1, 2};
    frames.insert(frames.end(), repeated.begin(), repeated.end());
    const Bytes after = Beat(2);
    frames.insert(frames.end(), after.begin(), after.end());
    link.Session().SendBytes(frames);
    CHECK(link.Until("+!"));
    CHECK(link.m_beats == std::vector<u32>{1});
    link.m_client.Net().ReConnect();
    CHECK(link.Until("+!+"));
    CHECK(link.m_game.Until([&] { return link.m_server.Sessions().size() == 1; }));
    link.Session().SendBytes(Beat(3));
    CHECK(link.Hears({1, 3}));
}

TEST_CASE("the answer of a running attempt goes to who asked last; a handler that disconnects hears of it in the same frame")
{
    NotingLink link;
    bool isFirstTold = false;
    link.m_client.Connect("127.0.0.1", link.m_server.Port(), link.GetLife()([&] { isFirstTold = true; }), {});
    // Connected asks again while the first attempt still runs and takes over its answer, so the
    // first callback stays unheard.
    link.Connected();
    CHECK_FALSE(isFirstTold);

    link.m_client.RegPushMsgLoginHeartBeatRequest(link.GetLife()([&] { link.m_client.DisConnect(); }));
    REQUIRE(link.m_game.Until([&] { return link.m_client.IsConnected(); }));
    // Puts the frame in without the server, so that the single Update below both runs the handler
    // and has to report the end it caused.
    CGameClient::Singleton().Receive(Beat(1));
    link.m_client.Update();
    CHECK(link.m_events.ends_with("+!"));
}

TEST_CASE("an attempt ends soon where nobody answers, neither yes nor no")
{
    asio::io_context context;
    asio::ip::tcp::acceptor deaf(context, {asio::ip::make_address("127.0.0.1"), 0}); // It never accepts.
    deaf.listen(0);
    asio::ip::tcp::socket first(context);
    first.connect(deaf.local_endpoint()); // Its queue has room for one.
    ServerLink link;
    // Empty until an answer comes, so silence and a failed attempt can be told apart.
    std::optional<bool> isLinked;
    link.m_client.Connect("127.0.0.1", deaf.local_endpoint().port(),
        link.GetLife()([&](const GameMsg_Connect& msg) { isLinked = msg.m_bSucceed; }), {});
    // The one place in the queue is taken, so the attempt is neither accepted nor refused and has
    // to be given up by the client itself.
    REQUIRE(link.m_game.Until([&] { return isLinked.has_value(); }, 20));
    CHECK_FALSE(*isLinked);
}
