/*
 * Takes apart table cells that hold lists, vectors, rewards or number pairs. Most functions rest
 * on FieldReader, which walks a text and hands out the pieces between separators. Bad input is
 * treated differently from one to the next: the number arrays log a bad field and put 0 in its
 * place, while ParseDic drops the pair without a word. Some functions return a new list and others
 * append to the caller's, so check which one is at hand before swapping them.
 */
#include "client/config/TableText.h"

#include "client/protocol/SharedRecords.h"

namespace Common {

namespace {

// Each character separates on its own, so with this set "[1,2|3]" reads as 1, 2 and 3.
constexpr std::string_view kListSeparators = "|[,]";
constexpr std::string_view kVectorSeparators = "[],";

template <class T>
std::vector<T> LoggedNumbers(std::string_view text, std::string_view complaint)
{
    std::vector<T> numbers;
    FieldReader fields(text, kListSeparators);
    for (std::string_view field; fields.NextText(field);) {
        const std::optional<T> number = Parse<T>(field);
        if (!number)
            Log::Error(complaint, text);
        // A bad field keeps its place, so the numbers after it keep their index: "5|x|7" gives 5,
        // 0, 7.
        numbers.push_back(number.value_or(T{}));
    }
    return numbers;
}

template <class V>
std::vector<V> Vectors(std::string_view text, std::string_view separators)
{
    const std::vector<float> numbers = ReadNumbers<float>(text, separators);
    constexpr std::size_t kSize = V::length();
    // Numbers are grouped by count alone, not by brackets. Seven numbers make two Vec3, and the
    // seventh is dropped.
    std::vector<V> vectors(numbers.size() / kSize);
    for (std::size_t i = 0; i < vectors.size() * kSize; ++i)
        vectors[i / kSize][static_cast<int>(i % kSize)] = numbers[i];
    return vectors;
}

// Takes the reader by value, so the caller's own position does not move. Fields beyond the
// vector's length are ignored.
template <class V>
V ReadVector(FieldReader fields)
{
    V vector;
    for (int i = 0; i < V::length(); ++i)
        vector[i] = fields.Next<float>();
    return vector;
}

// Takes the reader by reference and moves it past the three fields, which must come in this order.
RewardItemElem ReadRewardItem(FieldReader& fields)
{
    RewardItemElem reward;
    reward.m_nItemID = fields.Next<u32>();
    reward.m_nCount = fields.Next<u32>();
    reward.m_nMatune = fields.Next<i32>();
    return reward;
}

} // namespace

// Runs of separators count as one, so there are no empty fields: "[3,,4]" gives "3", then "4",
// then false. On false, field keeps its old value. The field is a view into the text, which must
// outlive it.
bool FieldReader::NextText(std::string_view& field)
{
    const std::size_t begin = m_rest.find_first_not_of(m_separators);
    if (begin == std::string_view::npos)
        return false;
    // The last field may have no separator after it; find_first_of then returns npos, and
    // remove_prefix must not get more than the text's size.
    const std::size_t end = std::min(m_rest.find_first_of(m_separators, begin), m_rest.size());
    field = m_rest.substr(begin, end - begin);
    m_rest.remove_prefix(end);
    return true;
}

std::vector<u32> TableText::ParseUIntArray(std::string_view arrayString)
{
    return LoggedNumbers<u32>(arrayString, "Parse to uint failed, config: {0}");
}

std::vector<i32> TableText::ParseIntArray(std::string_view arrayString)
{
    return LoggedNumbers<i32>(arrayString, "Parse to int failed, config: {0}");
}

std::vector<u16> TableText::ParseUShortArray(std::string_view arrayString)
{
    return LoggedNumbers<u16>(arrayString, "Parse to ushort failed, config: {0}");
}

std::vector<i16> TableText::ParseShortArray(std::string_view arrayString)
{
    return LoggedNumbers<i16>(arrayString, "Parse to ushort failed, config: {0}");
}

std::vector<float> TableText::ParseFloatArray(std::string_view arrayString)
{
    return LoggedNumbers<float>(arrayString, "Parse to uint failed, config: {0}");
}

std::vector<TableText::RewardItem> TableText::ParseRewards(std::string_view arrayString)
{
    return ReadGroups(arrayString, [](FieldReader& fields) {
        // The braces matter: they guarantee that the calls run from left to right. In a call with
        // parentheses the order would be open, and the fields could be swapped.
        return RewardItem{fields.Next<u32>(), fields.Next<i32>(), fields.Next<i64>()};
    });
}

TableText::RewardItem TableText::ParseReward(std::string_view arrayString)
{
    const std::vector<RewardItem> rewards = ParseRewards(arrayString);
    // front() on an empty list is undefined, hence the check. Of several rewards the first counts.
    if (rewards.empty())
        throw std::out_of_range(Format("a reward was wanted, the text \"{0}\" holds none", arrayString));
    return rewards.front();
}

std::vector<RewardItemElem> TableText::ParseRewardItems(std::string_view arrayString)
{
    return ReadGroups(arrayString, &ReadRewardItem);
}

// Appends, so rewards already in the list stay.
void TableText::ParseRewardItems(std::string_view arrayString, std::vector<RewardItemElem>& rewards)
{
    for (RewardItemElem& reward : ParseRewardItems(arrayString))
        rewards.push_back(std::move(reward));
}

RewardItemElem TableText::ParseRewardItem(std::string_view str)
{
    FieldReader fields(str);
    return ReadRewardItem(fields);
}

std::vector<CurrencyItem> TableText::ParseCurrencyItem(std::string_view str)
{
    return ReadGroups(str, [](FieldReader& fields) {
        return CurrencyItem{static_cast<MallCurrencyType>(fields.Next<u8>()), fields.Next<u32>()};
    });
}

OrderedMap<u32, u32> TableText::ParseDic(std::string_view str)
{
    OrderedMap<u32, u32> map;
    // Split is used because FieldReader would skip an empty key and take the value for it: ",5"
    // must be dropped, not read as key 5. "1,10|2|3,x|4,40" gives 1 to 10 and 4 to 40.
    for (std::string_view group : Split(str, "|")) {
        const std::vector<std::string_view> fields = Split(group, ","); // here an empty field is one
        if (fields.size() < 2)
            continue;
        const std::optional<u32> key = Parse<u32>(fields[0]), value = Parse<u32>(fields[1]);
        if (key && value)
            map.Set(*key, *value);
    }
    return map;
}

void TableText::Parse3DPos(std::string_view arrayString, std::vector<Vec3>& posList)
{
    for (const Vec3& position : ReadGroups(arrayString, &ReadVector<Vec3>))
        posList.push_back(position);
}

// Overwrites the vector with the first three fields of the whole text, whereas the overload above
// appends one position for each group.
void TableText::Parse3DPos(std::string_view arrayString, Vec3& vec3) { vec3 = ReadVector<Vec3>(FieldReader(arrayString)); }

// Here "|" does not separate, so "1,2|3,4" has "2|3" as its middle field; ParseVector3Array does
// split there.
std::vector<Vec2> TableText::ParseVector2Array(std::string_view str) { return Vectors<Vec2>(str, kVectorSeparators); }
std::vector<Vec3> TableText::ParseVector3Array(std::string_view str) { return Vectors<Vec3>(str, kListSeparators); }
std::vector<Vec4> TableText::ParseVector4Array(std::string_view str) { return Vectors<Vec4>(str, kVectorSeparators); }
Vec2 TableText::ParseVector2(std::string_view strV2) { return ReadVector<Vec2>(FieldReader(strV2, kVectorSeparators)); }
Vec3 TableText::ParseVector3(std::string_view strV3) { return ReadVector<Vec3>(FieldReader(strV3, kVectorSeparators)); }

} // namespace Common
