/*
 * Checks how messages are framed: two bytes of total length, two bytes of id, then the body. Small
 * message types defined here are registered in a MsgMap and fed with damaged frames, each followed
 * by a good one, to prove that the reader finds its place again. A repeated key is the exception
 * and is thrown. The rest covers where a stream is cut into frames and when a message is too large
 * to be written.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/client/protocol/wire/TraceLines.h"

#include "client/net/dispatch/MsgMap.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/wire/NetReadBuffer.h"
#include "client/protocol/wire/NetWriteBuffer.h"

namespace {

struct Numbers : ServerMsg<ChatMsgType::MSG_GM_Quest> {
    std::vector<u16> m_numbers;
    FIELDS(m_numbers)
};

// Fails before it reads a byte, so the frame's body plays no part in the outcome.
struct Refused : ServerMsg<ChatMsgType::MSG_GM_GetQuest> {
    void Fields(Archive& archive) override { archive.Fail(); }
};

struct Keys : ServerMsg<ChatMsgType::MSG_S2C_SysChat> {
    OrderedMap<u8, u8, OnRepeat::Reject> m_keys;
    FIELDS(m_keys)
};

// Registers under each type's own id a function that makes an empty message, which decoding then
// fills.
template <class... Msg>
MsgMap MapOf()
{
    MsgMap map;
    (map.AddMsgConstructer(Msg::kType, [] { return std::make_unique<Msg>(); }), ...);
    return map;
}

Bytes operator+(Bytes a, const Bytes& b)
{
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

} // namespace

TEST_CASE("a frame that cannot be used costs itself and one line")
{
    Game game;
    const MsgMap map = MapOf<Numbers, Refused, Keys, GameMsg_Connect>();
    // A null log means that no line is expected. In the cut map the second entry repeats the key 0
    // but its value is missing, so it counts as a short frame and does not throw as a repeated key
    // would.
    struct {
        const char* m_what;
        Bytes m_frame;
        const char* m_log;
    } const cases[] = {
        {"an unknown id", {8, 0, 0xFF, 0xFF, 1, 2, 3, 4}, "ERROR Parse message type failed, Message Type = 65535"},
        {"an id of our own", {8, 0, 1, 0, 1, 0, 0, 0}, "ERROR Parse message type failed, Message Type = 1"},
        {"a decoder that refuses", {5, 0, 3, 3, 9}, "ERROR Decode message failed, Message Type = 771, size = 5"},
        {"a lying count", {6, 0, 2, 3, 0xFF, 0xFF},
            "ERROR handleWYMsg position error, pos = 6, read pos = 0, size = 6, id = 770"},
        {"a short body", {5, 0, 2, 3, 0}, "ERROR handleWYMsg position error, pos = 5, read pos = 0, size = 5, id = 770"},
        {"a long body", {7, 0, 2, 3, 0, 0, 1}, "ERROR handleWYMsg position error, pos = 6, read pos = 0, size = 7, id = 770"},
        {"a map cut within its second entry", {9, 0, 5, 3, 3, 0, 0, 1, 0},
            "ERROR handleWYMsg position error, pos = 9, read pos = 0, size = 9, id = 773"},
        {"a length below the header's", {3, 0}, nullptr},
    };
    Numbers good;
    good.m_numbers = {7, 8};
    for (const auto& test : cases) {
        CAPTURE(test.m_what);
        NetReadBuffer in = NetReadBuffer::Filled(test.m_frame + good.ToFrame());
        std::unique_ptr<GameMsgBase> msg;
        // True with no message means that a frame was used up but gave nothing; false, at the end
        // of the loop, means that no frame is left.
        CHECK(map.deCodeMsg(in, msg));
        CHECK_FALSE(msg);
        // The reader must stand exactly behind the bad frame. For the length 3 that is after its
        // two bytes, as no header follows.
        CHECK(in.getPostion() == static_cast<i32>(test.m_frame.size()));
        CHECK(TraceTroubles() == (test.m_log ? std::vector<std::string>{test.m_log} : std::vector<std::string>()));
        REQUIRE(map.deCodeMsg(in, msg));
        REQUIRE(msg);
        CHECK(dynamic_cast<Numbers&>(*msg).m_numbers == good.m_numbers);
        // The size is that of the body alone: two bytes of count and two numbers of two bytes
        // each.
        CHECK(msg->Size() == 6);
        CHECK_FALSE(map.deCodeMsg(in, msg));
    }
}

TEST_CASE("a key that comes twice where it must not is an error of the link")
{
    Game game;
    const MsgMap map = MapOf<Keys>();
    // The frame is sound in length and count; only the key 1 comes twice, with the values 1 and 2.
    NetReadBuffer in = NetReadBuffer::Filled({10, 0, 5, 3, 2, 0, 1, 1, 1, 2});
    std::unique_ptr<GameMsgBase> msg;
    CHECK_THROWS(map.deCodeMsg(in, msg));
}

TEST_CASE("frames are cut where the reader ends them")
{
    Game game;
    const Bytes frames = Bytes{4, 0, 6, 1} + Bytes{0, 0} + Bytes{3, 0} + Bytes{6, 0, 6, 1, 1, 2} + Bytes{5, 0, 6, 1};
    // For each number of bytes received, where the last whole frame ends. Lengths 0 and 3 are
    // below the four of a header and count as pieces of two bytes, which gives the ends 6 and 8.
    // The last frame claims five bytes and has four, so the end stays at 14.
    const std::size_t ends[] = {0, 0, 0, 0, 4, 4, 6, 6, 8, 8, 8, 8, 8, 8, 14, 14, 14, 14, 14};
    for (std::size_t size = 0; size <= frames.size(); ++size) {
        CAPTURE(size);
        CHECK(WholeFrames({frames.data(), size}) == ends[size]);
    }
}

TEST_CASE("messages are written whole or not at all")
{
    Game game;
    NetWriteBuffer out(10);
    GameMsg_HeartBeatResponse beat;
    CHECK(beat.encodeMessage(out));
    CHECK(Bytes(out.getOrgBuffer(), out.getOrgBuffer() + 4) == Bytes{4, 0, 6, 1});
    GameMsg_S2C_LoginResult result;
    // Six bytes are free, too few for this message, and the position goes back to 4 so that no
    // part of it stays behind.
    CHECK_FALSE(result.encodeMessage(out));
    CHECK(out.getPostion() == 4);

    GameMsg_C2S_Login login;
    CHECK(login.ToFrame().size() == 4 + 36);

    Numbers numbers;
    // 32764 numbers take 65528 bytes; the count adds 2 and the header 4.
    numbers.m_numbers.resize(32764); // 65534 bytes
    CHECK(numbers.ToFrame().size() == 65534);
    numbers.m_numbers.resize(32765); // 65536: as long as the buffer, too long for its own length
    NetWriteBuffer large(65536);
    CHECK_FALSE(numbers.encodeMessage(large));
}
