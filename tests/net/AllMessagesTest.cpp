/*
 * Sends each message type that the client's map can create through writing, reading and dispatch.
 * Filler visits the fields of a message and gives them values; the frame made from it is decoded
 * and written again, which must give the same bytes, and then goes to the client as if it had been
 * received.
 */
#include <doctest/doctest.h>

#include <set>

#include "tests/Game.h"
#include "tests/net/TraceLines.h"

#include "client/net/CGameClient.h"
#include "client/net/MsgMap.h"
#include "client/net/NetReadBuffer.h"
#include "engine/base/Random.h"

namespace {

/// Gives every field of a record some value.
class Filler final : public Archive {
public:
    Filler() : Archive(Mode::Visiting) {}

    void Number(void* value, NumberKind kind) override
    {
        // Sizes in bytes, in the order of NumberKind; a new kind needs its size at the same place.
        static constexpr std::size_t kSizes[] = {1, 1, 1, 2, 2, 4, 4, 8, 8, 4, 8};
        // A bool may hold only 0 or 1, other bytes would be undefined behaviour.
        const u64 number = kind == NumberKind::Bool ? m_count % 2 : m_count;
        std::memcpy(value, &number, kSizes[static_cast<int>(kind)]);   // a fraction takes what the bits mean to it
        // Neighbouring fields get different values, 7, 91, 179, so swapped fields show up.
        m_count = m_count * 13 % 251;
    }
    void Text(std::string& value) override { value = Format("text {0}", m_count++); }
    void Raw(u8* bytes, std::size_t count) override { std::fill_n(bytes, count, static_cast<u8>(m_count++)); }
    // One to three entries, never none, so the fields inside lists are visited too.
    std::size_t EnterList(std::size_t) override { return 1 + m_count++ % 3; }
    void Repeated() override {}

private:
    u64 m_count = 7;
};

} // namespace

TEST_CASE("a message full of values is read as it was written, and dispatched, whichever it is")
{
    Game game;
    CGameClient& client = CGameClient::Singleton();
    std::set<int> families;
    for (const EnumTable::Entry& entry : TableOf<GameMsgType>().Entries()) {
        const std::unique_ptr<GameMsgBase> msg = client.GetMsgMap().Create(static_cast<u16>(entry.m_value));
        if (!msg)
            continue;
        CAPTURE(entry.m_name);
        Filler filler;
        msg->Fields(filler);
        const Bytes frame = msg->ToFrame();
        NetReadBuffer in = NetReadBuffer::Filled(frame);
        std::unique_ptr<GameMsgBase> received;
        CHECK(client.GetMsgMap().deCodeMsg(in, received));
        REQUIRE(received);
        // These two drop the level that a player hides.
        const bool hidesVip = msg->Type() == GameMsgType::MSG_S2C_GetActivityTreasureRankRes ||
                              msg->Type() == GameMsgType::MSG_S2C_Activity_StarAvenueRankRes;
        // The two sides must differ: the same bytes for an ordinary message, different ones for
        // these two.
        CHECK((received->ToFrame() == frame) != hidesVip);
        client.Receive(frame);
        client.Update();
        CHECK(TraceTroubles().empty());
        // The high byte of the id is the family.
        families.insert(msg->MsgId() >> 8);
    }
    CHECK(families.size() == 32);                              // all but that of the connection itself
}
