/*
 * Checks the general helpers: time conversion, date parsing, short number texts, text width, item
 * durations, random picks and blend shape copying. Several results depend on state kept outside
 * the call: the server's time zone, the current language and the random generator. The order of
 * calls within a test therefore matters, as a setting changes what the same call returns
 * afterwards.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include <set>

#include "client/app/login/ServerData.h"
#include "client/core/helpers/CommonFunc.h"
#include "engine/base/Singleton.h"
#include "engine/draw/Mesh.h"
#include "engine/ui/Localization.h"

TEST_CASE("timestamps are shown on the server's wall clock")
{
    Game game;
    // Until a zone is set the clock runs at UTC+8, so second 0 shows as 08:00.
    CHECK(ToText(CommonFunc::ConvertIntDateTime(0)) == "1970-01-01 08:00:00");
    CHECK(CommonFunc::ConvertDateTimeInt(DateTime(1970, 1, 1, 8)) == 0);
    CommonFunc::SetServerTimeZone(-5);
    CHECK(ToText(CommonFunc::ConvertIntDateTime(0)) == "1969-12-31 19:00:00");
    // Midnight at UTC-5 is 05:00 UTC, 18,000 seconds later than midnight UTC. The result is beyond
    // a signed 32-bit integer.
    CHECK(CommonFunc::ConvertDateTimeInt(DateTime(2099, 12, 31)) == 4102376400);
    CHECK(CommonFunc::ConvertDateTimeInt(CommonFunc::ConvertIntDateTime(1.5)) == 1.5);
}

TEST_CASE("dates are read as the tables write them")
{
    Game game;
    const std::pair<const char*, const char*> cases[] = {
        {"1970-1-1 0:00:00", "1970-01-01 00:00:00"},
        {" 2024/2/29 ", "2024-02-29 00:00:00"},
        {"2026-12-26T08:30", "2026-12-26 08:30:00"},
        {"1900-1-1 23:59:59", "1900-01-01 23:59:59"},
    };
    for (const auto& [text, shown] : cases) {
        CAPTURE(text);
        REQUIRE(DateTime::Parse(text));
        CHECK(ToText(*DateTime::Parse(text)) == shown);
    }
    // Month 257 would become 1 if it were narrowed to 8 bits before the range check. Hour 24 and
    // an hour without minutes are refused as well.
    for (const char* text :
        {"", "x", "2023-2-29", "2023-13-1", "2023-257-1", "2023-1-1 24:00:00", "2023-1", "1-1-1-1", "2023-1-1 5"}) {
        CAPTURE(text);
        CHECK_FALSE(DateTime::Parse(text));
    }
    CHECK_THROWS(DateTime::ParseStrict("soon"));
    // A time without a date is accepted: 5 * 3600 + 10 = 18010.
    CHECK(DateTime::Parse("5:00:10")->TimeOfDay() == 18010);

    const DateTime time(2026, 12, 26, 8, 5, 1); // a Saturday
    CHECK(time.DayOfWeek() == 6);
    CHECK(time - time.Date() == 8 * 3600 + 301);
    // 23:00 on the last day of 1969 lies before second 0, so the day has to be rounded down, not
    // towards zero, or it would come out as 1970-01-01.
    CHECK(DateTime(1969, 12, 31, 23).Date() == DateTime(1969, 12, 31));
}

TEST_CASE("large numbers are written short and never rounded up")
{
    Game game;
    struct Case {
        u32 count;
        const char* english;
        const char* chinese;
    };
    // One decimal is kept, the rest is cut off and a decimal of 0 is left out: 99,999 is 99.9K,
    // not 100K, and 1,099,999 is 1M. Chinese steps at 10,000 (万), 10 million (千万) and 100 million
    // (亿), so 1,250 stays in full there. The last count fits only an unsigned 32-bit integer.
    const Case cases[] = {
        {999, "999", "999"},
        {1'250, "1.2K", "1250"},
        {9'999, "9.9K", "9999"},
        {10'000, "10K", "1万"},
        {99'999, "99.9K", "9.9万"},
        {1'000'000, "1M", "100万"},
        {1'099'999, "1M", "109.9万"},
        {12'345'678, "12.3M", "1.2千万"},
        {4'000'000'000, "4B", "40亿"},
    };
    for (const Case& c : cases) {
        CAPTURE(c.count);
        Localization::SetLanguage("English");
        CHECK(CommonFunc::GetCurrencyStrNumb(c.count) == c.english);
        Localization::SetLanguage("Chinese");
        CHECK(CommonFunc::GetCurrencyStrNumb(c.count) == c.chinese);
    }
}

TEST_CASE("texts are measured and cut by the width of whole characters")
{
    Game game;
    struct Case {
        const char* text;
        i32 length;
        const char* cut;
    };
    // Latin letters count 1 and Chinese characters 2, so a lone 中 does not fit into 1. An emoji is
    // wider still: after an a it does not fit into 3 but does into 5. A flag is two code points
    // that must stay together, so at 8 it is dropped whole instead of being cut in half.
    const Case cases[] = {
        {"ab中文", 5, "ab中"},
        {"abcdefg", 5, "abcde"},
        {"中", 1, ""},
        {"a", 1, "a"},
        {"a", 0, ""},
        {"a", -3, ""},
        {"é中", 3, "é中"},
        {"a😀", 3, "a"},
        {"a😀", 5, "a😀"},
        {"a🇩🇪", 8, "a"},
    };
    for (const Case& c : cases) {
        CAPTURE(c.text);
        CHECK(CommonFunc::GetStringByLength(c.text, c.length) == c.cut);
    }
    CHECK(CommonFunc::CalculateStringWidth("a中") == 35);
    CHECK(CommonFunc::InsetNewLineInString("a中😀") == "a\n中\n😀");
    // The é alone makes this true, so the answer covers more than Chinese characters.
    CHECK(CommonFunc::HasChinese("abcdé"));
    CHECK_FALSE(CommonFunc::HasChinese("abcd"));

    std::string result = "before";
    // Empty input leaves the result as it was instead of clearing it.
    CommonFunc::FilterEmoji("", result);
    CHECK(result == "before");
    // Digits carry Unicode's emoji property too, yet the 1 has to stay.
    CommonFunc::FilterEmoji("a😀✂1中", result);
    CHECK(result == "a1中");
}

TEST_CASE("how long an item lasts")
{
    Game game;
    // Only whole days count, and 86,399 seconds is one short of a day. Zero seconds is a case of
    // its own and means no expiry.
    CHECK(CommonFunc::GetMatureDaysStr(86'399) == "0ItemBag_Day");
    CHECK(CommonFunc::GetMatureDaysStr(0) == "ItemBag_Forever");
    CHECK(CommonFunc::GetItemDaysStr(2 * 86'400) == "2天");
}

TEST_CASE("random orders repeat from run to run, random picks are distinct")
{
    Game game;
    const std::vector<i32> first = CommonFunc::GetRandomSequence(50);
    const std::vector<i32> second = CommonFunc::GetRandomSequence(50);
    CHECK(first != second);
    CHECK(std::set<i32>(first.begin(), first.end()).size() == 50);
    CHECK(CommonFunc::GetRandomSequence(0).empty());
    // Ending the singletons drops the generator's progress, so the next call repeats the first
    // sequence, not the second.
    Singletons::EndAll();
    CHECK(CommonFunc::GetRandomSequence(50) == first);

    // The count comes first, then both bounds, each included: -2 to 3 has six values, so 99 is cut
    // to 6. The picks come in random order, hence the sort.
    std::vector<i32> all = CommonFunc::GetRandomArray(99, -2, 3); // more than there are
    std::ranges::sort(all);
    CHECK(all == std::vector<i32>{-2, -1, 0, 1, 2, 3});
    CHECK(CommonFunc::GetRandomArray(1, 5, 4) == std::vector<i32>{5});
    CHECK(CommonFunc::GetRandomArray(0, 1, 9).empty());
}

TEST_CASE("blend shapes are copied behind a mesh's own, with all their frames")
{
    Game game;
    Mesh face(std::vector<MeshVertex>(1), {}), other(std::vector<MeshVertex>(1), {}), larger(std::vector<MeshVertex>(2), {});
    face.AddBlendShape({"smile", {{40, {Vec3(1)}}, {100, {Vec3(2)}, {Vec3(3)}, {Vec3(4)}}}});
    other.AddBlendShape({"blink", {}});
    CommonFunc::CopyMeshBlendShape(face, other);
    REQUIRE(other.BlendShapes().size() == 2);
    CHECK(other.BlendShapes()[1].m_name == "smile");
    CHECK(other.BlendShapes()[1].m_frames.at(1).m_tangents.at(0) == Vec3(4));
    // Source and target are the same mesh, so the list grows while it is being read. The copy must
    // stop at the original two shapes and not hold references that the growth invalidates.
    CommonFunc::CopyMeshBlendShape(other, other);
    CHECK(other.BlendShapes().size() == 4);
    // Frames hold one delta per vertex, so meshes with one and two vertices cannot share them.
    CHECK_THROWS(CommonFunc::CopyMeshBlendShape(face, larger));
}
