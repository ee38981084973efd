/*
 * Counts, family by family, the server messages that the client accepts, by offering its dispatch
 * map zero-filled frames of rising size for each id. The map decides both whether an id is known
 * and whether the body can be read.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/net/CGameClient.h"
#include "client/net/dispatch/MsgMap.h"
#include "client/protocol/wire/CTrace.h"
#include "client/protocol/wire/NetReadBuffer.h"

namespace {

/// How many messages of a family the client lets in. Each must read some number of zeros to the last one.
int CountMessages(u8 family)
{
    constexpr u16 kLongest = 128;
    const MsgMap& map = CGameClient::Singleton().GetMsgMap();
    int count = 0;
    for (int id = family << 8; id < (family + 1) << 8; ++id)
        for (u16 size = kFrameHeader; size < kLongest; ++size) {
            // Byte 3 is written even at the smallest size, so kFrameHeader must be at least 4. One
            // byte holds the size because it stays below 128.
            Bytes frame(size);
            frame[0] = static_cast<u8>(size);
            frame[2] = static_cast<u8>(id);
            frame[3] = family;
            NetReadBuffer buffer = NetReadBuffer::Filled(std::move(frame));
            std::unique_ptr<GameMsgBase> msg;
            map.deCodeMsg(buffer, msg);
            if (msg) {
                CHECK(msg->MsgId() == id);
                ++count;
                // Each id counts once, at the first size that fits.
                break;
            }
        }
    return count;
}

} // namespace

TEST_CASE("every message that the server may send is let in and can be read")
{
    Game game;
    CTrace::Singleton().SetLevel(ETracerLevel::MAX);
    // Family, then the number of accepted ids; a message added to or taken from the map changes
    // its number.
    for (const auto& [family, count] :
        std::initializer_list<std::pair<u8, int>>{{3, 6}, {5, 40}, {6, 9}, {7, 21}, {9, 25}, {18, 6}, {19, 3}, {20, 87}, {21, 43},
            {22, 2}, {24, 4}, {25, 4}, {26, 89}, {27, 62}, {28, 5}, {29, 19}, {31, 12}, {36, 29}, {37, 47}, {43, 22}, {45, 4},
            {46, 8}, {47, 5}, {49, 30}, {50, 10}, {51, 1}, {52, 11}, {53, 16}, {54, 2}, {55, 3}, {223, 3}}) {
        CAPTURE(family);
        CHECK(CountMessages(family) == count);
    }
}
