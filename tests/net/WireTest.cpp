/*
 * Compares the two ways of writing the wire form: records that list their fields with FIELDS, and
 * single calls on NetWriteBuffer. Everything holds the kinds of field to be compared; it is
 * written both ways, read back, and finally read from data that ends too early.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/net/CTrace.h"
#include "client/net/MsgMap.h"
#include "client/net/NetReadBuffer.h"
#include "client/net/NetWriteBuffer.h"
#include "client/net/WireArchive.h"
#include "client/protocol/ConnectionMessages.h"

namespace {

Bytes Written(const NetWriteBuffer& buffer) { return {buffer.getOrgBuffer(), buffer.getOrgBuffer() + buffer.getPostion()}; }

struct Part {
    u8 m_place{};
    std::string m_name;
    FIELDS(m_place, m_name)
    bool operator==(const Part&) const = default;
};

/// One field of every kind.
struct Everything {
    bool m_flag{};
    i16 m_short{};
    u32 m_wide{};                                              // one byte on the wire
    i64 m_long{};
    float m_float{};
    std::string m_text;
    std::array<u8, 3> m_raw{};
    Bytes m_blob;
    std::vector<Part> m_parts;
    std::vector<bool> m_flags;
    OrderedMap<u16, std::string> m_map;
    OrderedMap<u8, u32, OnRepeat::Reject> m_strict;
    FIELDS(m_flag, m_short, As<u8>(m_wide), m_long, m_float, m_text, m_raw, m_blob, m_parts, m_flags, m_map, m_strict)
    bool operator==(const Everything&) const = default;
};

} // namespace

TEST_CASE("records have the same form as the buffers' own fields")
{
    Game game;
    // 258 does not fit the one byte of m_wide: 258 - 256 leaves 2, which is what the buffer gets
    // below and what comes back.
    const Everything sent{true, -2, 258, -3, 1.5f, "héé", {1, 2, 3}, {9, 8}, {{7, "x"}, {0, ""}}, {true, false},
                          {{513, "b"}, {1, ""}}, {{5, 6}}};
    NetWriteBuffer out(100);
    out.PutBool(true);
    out.PutShort(-2);
    out.PutByte(2);
    out.PutInt64(-3);
    out.PutFloat(1.5f);
    out.PutString("héé");
    // An array of fixed size has no count in front, while the blob, the lists and the maps start
    // with a 16-bit one.
    out.PutBytes(Bytes{1, 2, 3});
    out.PutUShort(2), out.PutBytes(Bytes{9, 8});
    out.PutUShort(2), out.PutByte(7), out.PutString("x"), out.PutByte(0), out.PutString("");
    out.PutUShort(2), out.PutBool(true), out.PutBool(false);
    // The entries keep the order in which they were put in, 513 before 1, and are not sorted by
    // key.
    out.PutUShort(2), out.PutUShort(513), out.PutString("b"), out.PutUShort(1), out.PutString("");
    out.PutUShort(1), out.PutByte(5), out.PutUInt(6);
    CHECK(ToBytes(sent) == Written(out));
    // Byte 0 is the flag; -2 is 0xFFFE, and its low byte comes first.
    CHECK(Written(out)[1] == 0xFE);                            // little-endian

    Everything expected = sent;
    expected.m_wide = 2;
    Everything received;
    CHECK(FromBytes(ToBytes(sent), received));
    CHECK(received == expected);

    const Bytes whole = Written(out);
    // Wherever the data ends, even before the first byte, reading has to report failure.
    for (std::size_t size = 0; size < whole.size(); ++size) {
        Everything cut;
        CHECK_FALSE(FromBytes({whole.data(), size}, cut));
    }
}
