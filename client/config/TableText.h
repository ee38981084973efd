#pragma once
#include "client/core/Core.h"
#include "engine/base/Text.h"

// Design tables and some server texts keep lists in one text: "101,2,3600|102,1", "[1,2][3]". Groups end at a bar,
// their fields at a comma; empty pieces do not count, and a field that is no number reads as 0.

enum class MallCurrencyType : int;

namespace GMClient {
struct RewardItemElem;
}

namespace ClientData {

/// A price or a reward in one currency.
struct CurrencyItem {
    MallCurrencyType currencyType{};
    u32 count{};
    bool operator==(const CurrencyItem&) const = default;
};

} // namespace ClientData

namespace Common {

/// The fields of one group, read one after the other. A missing one reads as 0.
class FieldReader {
public:
    explicit FieldReader(std::string_view group, std::string_view separators = ",") : m_rest(group), m_separators(separators) {}

    bool NextText(std::string_view& field); // false at the end
    template <class T>
    T Next()
    {
        std::string_view field;
        return NextText(field) ? ParseOrZero<T>(field) : T{};
    }

private:
    std::string_view m_rest;
    std::string_view m_separators;
};

/// One record for each group of the text, in order. The reader makes it from the group's fields:
///   ReadGroups(text, [](FieldReader& fields) { return Step{fields.Next<u32>(), fields.Next<float>()}; });
template <class Read>
auto ReadGroups(std::string_view text, const Read& read)
{
    std::vector<std::invoke_result_t<const Read&, FieldReader&>> records;
    FieldReader groups(text, "|");
    for (std::string_view group; groups.NextText(group);) {
        FieldReader fields(group);
        records.push_back(read(fields));
    }
    return records;
}

/// All fields of the text as numbers. ParseStrict<T> in place of the lenient reading raises an error on a bad one.
template <class T>
std::vector<T> ReadNumbers(std::string_view text, std::string_view separators, T (*parse)(std::string_view) = &ParseOrZero<T>)
{
    std::vector<T> numbers;
    FieldReader fields(text, separators);
    for (std::string_view field; fields.NextText(field);)
        numbers.push_back(parse(field));
    return numbers;
}

/// The parsers that the whole data set shares. Callers know them as GameHelper's and QVGameHelper's.
class TableText {
public:
    struct RewardItem {
        u32 ItemID{};
        i32 ItemCount{};
        i64 HoldTime{}; // seconds; less than 1: without limit
        bool operator==(const RewardItem&) const = default;
    };

    // Numbers between bars, commas and square brackets: "1,2|3" and "[1,2][3]" alike. A bad one is logged.
    static std::vector<u32> ParseUIntArray(std::string_view arrayString);
    static std::vector<i32> ParseIntArray(std::string_view arrayString);
    static std::vector<u16> ParseUShortArray(std::string_view arrayString);
    static std::vector<i16> ParseShortArray(std::string_view arrayString);
    static std::vector<float> ParseFloatArray(std::string_view arrayString);

    // Groups of item, count and time.
    static std::vector<RewardItem> ParseRewards(std::string_view arrayString);
    static RewardItem ParseReward(std::string_view arrayString); // the first; an error when there is none
    static std::vector<RewardItemElem> ParseRewardItems(std::string_view arrayString);
    static void ParseRewardItems(std::string_view arrayString, std::vector<RewardItemElem>& rewards); // adds to them
    static RewardItemElem ParseRewardItem(std::string_view str); // the text is one group

    static std::vector<CurrencyItem> ParseCurrencyItem(std::string_view str);
    static OrderedMap<u32, u32> ParseDic(std::string_view str); // pairs that are not two numbers are left out

    // Positions: groups of x, y and z, or the text as one of them.
    static void Parse3DPos(std::string_view arrayString, std::vector<Vec3>& posList);
    static void Parse3DPos(std::string_view arrayString, Vec3& vec3);

    // Vectors from one stream of numbers, whatever the brackets around them; an incomplete last one is dropped.
    static std::vector<Vec2> ParseVector2Array(std::string_view str);
    static std::vector<Vec3> ParseVector3Array(std::string_view str); // here bars separate too
    static std::vector<Vec4> ParseVector4Array(std::string_view str);
    static Vec2 ParseVector2(std::string_view strV2);
    static Vec3 ParseVector3(std::string_view strV3);
};

} // namespace Common
