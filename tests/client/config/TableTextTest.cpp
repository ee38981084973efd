/*
 * Turns table text into number lists, reward records, vectors and an ordered map, and checks what
 * becomes of bad input. A field that does not parse usually becomes 0 and keeps its place, so the
 * fields after it do not shift. The parsers differ in how they split text: for some a bar starts a
 * new record, for others it is just part of a field. The cases pin these differences, so changing
 * one shared split rule can break several of them.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/config/TableText.h"
#include "client/protocol/SharedRecords.h"

TEST_CASE("number lists read alike whatever separates them, and a bad field counts as 0")
{
    Game game;
    using Numbers = std::vector<i32>;
    const std::pair<const char*, Numbers> cases[] = {
        {"", {}},
        {"|,[]", {}},
        {"1,2|3", {1, 2, 3}},
        {"[1,2][3]", {1, 2, 3}},
        {" 3 |-4,[5]", {3, -4, 5}},
        {"1,x,3", {1, 0, 3}},
        {"1,2147483648", {1, 0}},
        {"1.5", {0}},
    };
    for (const auto& [text, numbers] : cases) {
        CAPTURE(text);
        CHECK(TableText::ParseIntArray(text) == numbers);
    }
    game.TakeLog();
    // Every bad field logs the whole text once: -4 and x make two entries here, while 32768 below
    // makes one.
    CHECK(TableText::ParseUIntArray("-4,7,x") == std::vector<u32>{0, 7, 0});
    CHECK(game.LogCount("Parse to uint failed, config: -4,7,x") == 2);
    CHECK(TableText::ParseShortArray("-32768,32768") == std::vector<i16>{-32768, 0});
    CHECK(game.LogCount("Parse to ushort failed, config: -32768,32768") == 1);
    CHECK(TableText::ParseUShortArray("65535|65536") == std::vector<u16>{65535, 0});
    CHECK(TableText::ParseFloatArray("[1.5,-2]") == std::vector<float>{1.5f, -2});
}

TEST_CASE("each group becomes one record, missing and bad fields are 0")
{
    Game game;
    using Reward = TableText::RewardItem;
    CHECK(TableText::ParseRewards("101,2,3600|102,1") == std::vector<Reward>{{101, 2, 3600}, {102, 1, 0}});
    // An empty field is dropped rather than read as 0, so 5 moves up to second place. The empty
    // group between the bars makes no record, a fourth field is ignored, and 9000000000 needs more
    // than 32 bits.
    CHECK(TableText::ParseRewards("101,,5||x,y,9000000000,7") == std::vector<Reward>{{101, 5, 0}, {0, 0, 9000000000}});
    CHECK(TableText::ParseRewards("").empty());
    CHECK(TableText::ParseReward("7,8|9") == Reward{7, 8, 0});
    // Without a single group there is no record to return, so this throws where the list version
    // returns an empty list.
    CHECK_THROWS_AS(TableText::ParseReward(""), std::out_of_range);

    std::vector<RewardItemElem> rewards = TableText::ParseRewardItems("5,1,-1");
    // This overload appends, so the record parsed before stays at index 0.
    TableText::ParseRewardItems("6,2", rewards);
    REQUIRE(rewards.size() == 2);
    CHECK(rewards[0].m_nMatune == -1);
    CHECK(rewards[1].m_nItemID == 6);
    CHECK(TableText::ParseRewardItem("5,3|9").m_nCount == 0); // one group: the bar does not end a field

    CHECK(TableText::ParseCurrencyItem("3,100|1,5") ==
          std::vector<CurrencyItem>{{MallCurrencyType(3), 100}, {MallCurrencyType(1), 5}});
    // The later 1,9 replaces 1,2, and a group whose key or value is bad or absent adds no entry.
    CHECK(TableText::ParseDic("1,2|3,x|1,9|,5|4") == OrderedMap<u32, u32>{{1, 9}});
}

TEST_CASE("vectors come from one stream of numbers")
{
    Game game;
    const std::vector<Vec4> two{{1, 2, 3, 4}, {5, 6, 7, 8}};
    CHECK(TableText::ParseVector4Array("[1,2,3,4],[5,6,7,8]") == two);
    CHECK(TableText::ParseVector4Array("1,2,3,4,5,6,7,8,9") == two);
    // Here a bar does not separate: 2|3 is one bad field, so the stream is 1, 0, 4, 5.
    CHECK(TableText::ParseVector2Array("1,2|3,4,5") == std::vector<Vec2>{{1, 0}, {4, 5}});
    CHECK(TableText::ParseVector3Array("[1,2,3]|[4,x,6]|7") == std::vector<Vec3>{{1, 2, 3}, {4, 0, 6}});
    CHECK(TableText::ParseVector3("[1.5,2]") == Vec3(1.5f, 2, 0));
    CHECK(TableText::ParseVector2("") == Vec2(0));

    std::vector<Vec3> positions{{9, 9, 9}};
    // Unlike ParseVector3Array, which drops a trailing 7, this keeps the short group 4 and fills
    // it with zeros, and it appends to what the list holds.
    TableText::Parse3DPos("1,2,3|4", positions);
    CHECK(positions == std::vector<Vec3>{{9, 9, 9}, {1, 2, 3}, {4, 0, 0}});
}
