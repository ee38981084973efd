#pragma once
#include <tuple>

#include "client/config/ConfigTable.h"
#include "client/config/TableText.h"
#include "client/core/time/DateTime.h"

// What many rows are made of. A part reads its cells on first use.

/// Of a pair of columns the one for boys, or the one for girls.
template <class S, class T>
const T& BySex(S sex, const T& male, const T& female)
{
    return static_cast<int>(sex) == 0 ? male : female;
}

using Rewards = std::vector<TableText::RewardItem>;

/// The rewards of a cell: 1001,2|1002,1,86400.
class RewardCell {
public:
    const Rewards& Of(Cell cell) const;

    /// Only the first entry counts. A cell without entries is logged and yields an empty value.
    const TableText::RewardItem& FirstOf(Cell cell, std::string_view table, u32 key) const;

private:
    Cached<Rewards> m_rewards;
};

/// Numbers between bars: 101|102. A bad one is an error.
std::vector<u32> BarNumbers(Cell cell);

/// Numbers whose places count: an empty one is read like any other, also when it is the whole cell.
template <class T>
std::vector<T> PlacedNumbers(Cell cell, std::string_view separator, T (*parse)(std::string_view))
{
    std::vector<T> numbers;
    for (std::string_view text : Split(cell, separator))
        numbers.push_back(parse(text));
    return numbers;
}

/// Numbers between commas that must all be there; a missing or bad one is an error. Further ones do not count.
///   const auto [seconds, currency, price] = StrictFields<u32, u8, u32>("86400,1,100");
template <class... T>
std::tuple<T...> StrictFields(Cell cell)
{
    FieldReader fields(cell);
    const auto next = [&] {
        std::string_view field;
        if (!fields.NextText(field))
            throw std::invalid_argument(Format("{0} numbers were wanted, found \"{1}\"", sizeof...(T), cell));
        return field;
    };
    return std::tuple<T...>{ParseStrict<T>(next())...};
}

/// The ids of a cell between bars, commas or brackets. A bad one is reported and counts as 0.
class IdCell {
public:
    const std::vector<u32>& Of(Cell cell) const;

private:
    Cached<std::vector<u32>> m_ids;
};

/// The rows of a table with these keys, in their order; keys without a row are left out.
template <class Table>
Rows<typename Table::ItemType> RowsOf(const std::vector<u32>& keys)
{
    Rows<typename Table::ItemType> rows;
    for (u32 key : keys)
        if (const auto row = Table::Singleton().GetConfig(key))
            rows.push_back(row);
    return rows;
}

/// Whether the very moment of an end still belongs to what ends.
enum class LastMoment { Excluded, Included };

/// Whether something is shown that has dates for its begin and its end. Either may be empty; without a begin it is
/// shown whatever its end says.
bool IsShownAt(const DateTime& time, Cell begin, Cell end, LastMoment last = LastMoment::Excluded);

/// A time of day, "20:00" or "20:00:00", in seconds; "24:00" is the day's end. Anything else is an error.
i32 ParseTimeOfDay(Cell cell);

/// A part of every day, from its begin until its end.
struct DayTimes {
    i32 m_begin = 0;
    i32 m_end = 0;

    DayTimes() = default;
    DayTimes(Cell begin, Cell end) : m_begin(ParseTimeOfDay(begin)), m_end(ParseTimeOfDay(end)) {}
    bool Contains(const DateTime& time) const { return m_begin <= time.TimeOfDay() && time.TimeOfDay() < m_end; }
};

/// When the odds are raised: at some times of day, on some weekdays or between two dates.
class RaisedOdds {
public:
    enum class Schedule : u16 { None, Weekdays, Dates };

    RaisedOdds() = default;
    RaisedOdds(u16 schedule, Cell days, Cell times);
    bool Contains(i64 time) const; // in seconds since 1970
    bool Contains(const DateTime& serverTime) const;

private:
    bool HasDay(const DateTime& serverTime) const;

    Schedule m_schedule = Schedule::None;
    std::vector<i32> m_weekdays; // from 0, Sunday
    std::vector<DateTime> m_dates; // the first until the second
    std::vector<DayTimes> m_times;
};

/// Base of rows with these columns: f_OpenTimePeriod (begin,end|begin,end), f_CoverageType (a RaisedOdds::Schedule),
/// f_CoverageDate (weekdays or dates: 0|6), f_FirstDisplayMaleID and f_FirstDisplayFemaleID (items shown first: 101|102).
template <class Item>
class RaisedOddsRow {
public:
    /// The time in seconds since 1970, or as the server's date.
    bool IsInUpProbabilityTime(const auto& nowTime) const { return InitUpProbabilityTimeData().Contains(nowTime); }

    const RaisedOdds& InitUpProbabilityTimeData() const
    {
        const Item& row = AsRow();
        return m_odds.Get([&row] { return RaisedOdds(row.f_CoverageType, row.f_CoverageDate, row.f_OpenTimePeriod); });
    }

    const std::vector<u32>& FirstDisplayMaleList() const
    {
        return m_firstDisplay[0].Get([this] { return BarNumbers(AsRow().f_FirstDisplayMaleID); });
    }
    const std::vector<u32>& FirstDisplayFemaleList() const
    {
        return m_firstDisplay[1].Get([this] { return BarNumbers(AsRow().f_FirstDisplayFemaleID); });
    }

    /// Those of the list that are shown first, in the order of the list.
    std::vector<u32> GetSameFirstDisplayList(u8 sex, std::vector<u32> list) const
    {
        const std::vector<u32>& first = sex == 0 ? FirstDisplayMaleList() : FirstDisplayFemaleList();
        std::erase_if(list, [&](u32 id) { return std::ranges::find(first, id) == first.end(); });
        return list;
    }

private:
    const Item& AsRow() const { return static_cast<const Item&>(*this); }

    Cached<RaisedOdds> m_odds;
    std::array<Cached<std::vector<u32>>, 2> m_firstDisplay;
};
