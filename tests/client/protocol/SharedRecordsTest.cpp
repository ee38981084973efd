/*
 * Checks three shared records by themselves, without a connection: clothes compared regardless of
 * order, names cleaned of control characters, and dye values turned into fractions.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/protocol/SharedRecords.h"
#include "client/protocol/wire/WireArchive.h"

TEST_CASE("a carried baby has changed clothes only when other pieces are worn")
{
    Game game;
    RoomBaby baby;
    baby.m_listCothType = {30, 10, 20};
    std::vector<u32> same{20, 30, 10}, other{20, 30, 11}, fewer{10};
    CHECK_FALSE(baby.IsChangeCloth(same));
    CHECK(baby.IsChangeCloth(other));
    // 10 is among the worn pieces, but a smaller set counts as a change too.
    CHECK(baby.IsChangeCloth(fewer));
}

TEST_CASE("a name comes in without control characters, and all else as it was sent")
{
    Game game;
    BasePlayerInfo sent;
    // Besides the line feed and 01, this holds U+0085 and U+2028 in UTF-8. All four go, while the
    // space, the brackets and the last character stay.
    sent.m_strName = "Lu\nna \x01\xc2\x85\xe2\x80\xa8[b]星";
    sent.m_strDanceGroupName = "Night\r\nOwls";
    sent.m_strBirthDay = "1\n2";
    BasePlayerInfo read;
    REQUIRE(FromBytes(ToBytes(sent), read));
    CHECK(read.m_strName == "Luna [b]星");
    CHECK(read.m_strDanceGroupName == "NightOwls");
    CHECK(read.m_strBirthDay == "1\n2");
}

TEST_CASE("a dye record gives the three slider positions")
{
    Game game;
    // Values are parts of 10000, so 5000 gives 0.5; the 7 does not show in the result.
    CHECK(DiscolorData{5000, 10000, 0, 7}.ToRateValue() == Vec4(0.5f, 1, 0, 0));
}
