/*
 * Checks the two byte buffers and the record archive on top of them, along with the MD5 helpers. A
 * record with a field of each kind is compared with the same data put by hand, which ties the
 * archive's format to that of the buffers. The other tests go to the edges: a buffer that is full,
 * counts that claim too much, positions out of range, broken UTF-8 and reads behind a limit. Much
 * of this must end in an empty or zero value, not an exception, so the tests tell the two apart.
 */
#include <doctest/doctest.h>

#include <fstream>

#include "tests/Game.h"
#include "tests/client/protocol/wire/TraceLines.h"

#include "client/app/unused/WYMD5.h"
#include "client/protocol/wire/NetReadBuffer.h"
#include "client/protocol/wire/NetWriteBuffer.h"
#include "client/protocol/wire/WireArchive.h"

namespace {

// Copies what lies between the start and the current position; bytes behind the position are not
// part of the result.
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
    u32 m_wide{}; // one byte on the wire
    i64 m_long{};
    float m_float{};
    std::string m_text;
    std::array<u8, 3> m_raw{};
    Bytes m_blob;
    std::vector<Part> m_parts;
    std::vector<bool> m_flags;
    OrderedMap<u16, std::string> m_map;
    OrderedMap<u8, u32, OnRepeat::Reject> m_strict;
    // The order in this list is the order on the wire. As<u8> narrows m_wide, so a value above 255
    // does not survive the trip.
    FIELDS(m_flag, m_short, As<u8>(m_wide), m_long, m_float, m_text, m_raw, m_blob, m_parts, m_flags, m_map, m_strict)
    bool operator==(const Everything&) const = default;
};

} // namespace

TEST_CASE("records have the same form as the buffers' own fields")
{
    Game game;
    const Everything sent{
        true, -2, 258, -3, 1.5f, "héé", {1, 2, 3}, {9, 8}, {{7, "x"}, {0, ""}}, {true, false}, {{513, "b"}, {1, ""}}, {{5, 6}}};
    NetWriteBuffer out(100);
    out.PutBool(true);
    out.PutShort(-2);
    out.PutByte(2);
    out.PutInt64(-3);
    out.PutFloat(1.5f);
    out.PutString("héé");
    // The array has a fixed size and so goes without a count; the blob after it, of any length,
    // needs the count 2 in front.
    out.PutBytes(Bytes{1, 2, 3});
    out.PutUShort(2), out.PutBytes(Bytes{9, 8});
    out.PutUShort(2), out.PutByte(7), out.PutString("x"), out.PutByte(0), out.PutString("");
    out.PutUShort(2), out.PutBool(true), out.PutBool(false);
    // Key 513 is put before 1: the map is written in the order of its entries, not sorted.
    out.PutUShort(2), out.PutUShort(513), out.PutString("b"), out.PutUShort(1), out.PutString("");
    out.PutUShort(1), out.PutByte(5), out.PutUInt(6);
    const Bytes whole = Written(out);
    CHECK(ToBytes(sent) == whole);
    CHECK(whole[1] == 0xFE); // little-endian

    Everything expected = sent;
    // 258 was sent as one byte, 258 - 256 = 2, so that is what comes back.
    expected.m_wide = 2;
    Everything received;
    CHECK(FromBytes(whole, received));
    CHECK(received == expected);

    // Every shorter beginning, down to no bytes at all, must be reported as incomplete, wherever
    // in a field the cut falls.
    for (std::size_t size = 0; size < whole.size(); ++size) {
        Everything cut;
        CHECK_FALSE(FromBytes({whole.data(), size}, cut));
    }
    // The count 20000 fits into its two bytes, but the numbers take 80000 bytes, which is too
    // much.
    CHECK_THROWS_AS(ToBytes(std::vector<u32>(20000)), std::length_error);
}

TEST_CASE("a full write buffer refuses whole fields but not single bytes")
{
    Game game;
    NetWriteBuffer out(4);
    out.PutByte(1);
    // Four bytes are asked for and three are free: nothing is written, and the overflow mark is
    // set.
    out.PutInt(-1);
    CHECK(out.IsOverFlow());
    out.PutByte(2);
    // Two bytes would still fit here, but after an overflow a whole field is refused all the same.
    // The single byte before it was let in.
    out.PutUShort(3);
    CHECK(Written(out) == Bytes{1, 2});
    // Clear resets the overflow mark along with the position, or the next text would be refused
    // too.
    out.Clear();
    out.PutString("");
    CHECK(Written(out) == Bytes{0, 0});
    out.PutBytes(Bytes{1, 2}, 1, 2); // asks for more than is given
    CHECK_FALSE(out.IsOverFlow());
    CHECK(Written(out).size() == 2);
    CHECK(TraceTroubles().size() == 1);
    out.setPostion(99);
    out.AddCurPos(-100);
    // The position stops at 0 and does not become negative.
    CHECK(out.getPostion() == 0);
    // Each letter becomes two bytes, low one first, and a zero pair ends the text.
    CHECK(NetWriteBuffer::ConverString2Byte("ab") == Bytes{0x61, 0, 0x62, 0, 0, 0});
}

TEST_CASE("the read buffer keeps its positions and gives nothing past its bytes")
{
    Game game;
    NetReadBuffer in(Bytes{2, 0, 'h', 'i', 9, 0, 0, 7});
    CHECK_FALSE(in.hasRemaining()); // nothing was filled in, yet it can be read
    CHECK(in.GetUTF8String() == "hi");
    CHECK(in.GetUTF8String().empty()); // claims nine bytes; its count is used up
    // The failed text moved the position past its count only, so the last two bytes, 0 and 7, are
    // read here as 0x0700.
    CHECK(in.GetUShort() == 0x0700);
    CHECK(in.GetUShort() == 0);
    // At the end of the bytes a single byte throws, whereas GetUShort logs the failure and gives
    // 0.
    CHECK_THROWS_AS(in.GetByte(), std::out_of_range);
    CHECK(in.FixLenString(-1).empty());
    const std::vector<std::string> log = TraceTroubles();
    REQUIRE(log.size() == 3);
    CHECK(log[0].starts_with("ERROR NetReadBuffer GetUTF8String exception = "));
    CHECK(log[1].starts_with("ERROR NetReadBuffer GetUShort exception = "));

    in.setMaxDataPostion(99);
    CHECK(in.getMaxDataPostion() == 8);
    in.setPostion(-5);
    CHECK(in.getPostion() == 0);
    in.setPostion(99);
    CHECK(in.getPostion() == 8);
    in.setPostion(5);
    // Keeps the unread bytes 5 to 7, that is 0, 0 and 7, and starts reading again from the front.
    in.Settle(); // the last three go to the front
    CHECK(in.getMaxDataPostion() == 3);
    CHECK(in.GetUShort() == 0);
    CHECK(in.GetFixLenBytes().empty()); // one byte is no count, and stays
    CHECK(in.GetByte() == 7);
    in.Settle();
    CHECK(in.getMaxDataPostion() == 0);
    // With nothing unread the whole storage is wiped, not just the mark moved back.
    CHECK(std::count(in.getOrgBuffer(), in.getOrgBuffer() + 8, 0) == 8);
}

TEST_CASE("broken texts are mended, never refused")
{
    Game game;
    // Good text of one-, three- and four-byte characters stands on both sides, to show that
    // mending touches nothing around the break.
    const std::string text = "twelve bytes, 十二, \xF0\x9F\x92\x83";
    // A character cut short costs one replacement sign, not one for each byte, and the "!" that
    // follows it is kept.
    const std::pair<const char*, const char*> cases[] = {
        {"\xFF", "\uFFFD"}, {"\xE5\x8D", "\uFFFD"}, {"\xE5\x8D!", "\uFFFD!"}, {"\uFFFD", "\uFFFD"}};
    for (const auto& [broken, mended] : cases) {
        NetWriteBuffer out(100);
        out.PutString(text + broken + text);
        CHECK(NetReadBuffer(Written(out)).GetPerfixString() == text + mended + text);
    }
}

TEST_CASE("behind a limit there is nothing, whatever the counts say")
{
    Game game;
    NetReadBuffer in = NetReadBuffer::Filled({5, 6, 1, 2, 3, 4});
    in.Limit(3);
    CHECK(in.GetUShort() == 0x0605);
    // Only one byte is left before the limit, so a four-byte number gives 0 and marks the buffer
    // as past the limit.
    CHECK(in.GetInt() == 0);
    CHECK(in.IsPastLimit());
    CHECK(in.GetByte() == 0); // though a byte would have been there
    CHECK(TraceTroubles().empty());
    in.EndLimit();
    // Reading goes on right at the limit, index 3. The unread byte 1 in front of it is skipped.
    CHECK(in.GetByte() == 2);
}

TEST_CASE("digests in the two forms that peers expect")
{
    Game game;
    CHECK(WYMD5::getMd5Hash("abc")[0] == 0x90);
    CHECK(WYMD5::GetByteMd5String({'a', 'b', 'c'}) == "900150983cd24fb0d6963f7d28e17f72");
    CHECK(WYMD5::GetByteMd5String({}) == "d41d8cd98f00b204e9800998ecf8427e");
    const std::string path = game.Folder() + "/million";
    // The stream is a temporary, closed at the end of this statement, so the file is complete
    // before it is read.
    std::ofstream(path) << std::string(1'000'000, 'a');
    CHECK(WYMD5::GetFileMd5String(path) == "7707d6ae4e027c70eea2a935c2296f21");
    CHECK(WYMD5::GetFileMd5String("/nowhere/at all").empty());
    // A missing file gives an empty text, but a directory throws.
    CHECK_THROWS(WYMD5::GetFileMd5String("/"));
}
