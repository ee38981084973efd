/*
 * Reads the cell parts that many rows share: rewards, ids, display periods, times of day and
 * raised odds. The cached parts keep the result of a parse and not the cell it came from, so each
 * such object must serve a single column. RaisedOdds parses everything in its constructor, after
 * which a moment must match both its days and its times of day.
 */
#include "client/config/RowParts.h"

#include "client/core/helpers/CommonFunc.h"

const Rewards& RewardCell::Of(Cell cell) const
{
    return m_rewards.Get([cell] { return TableText::ParseRewards(cell); });
}

const TableText::RewardItem& RewardCell::FirstOf(Cell cell, std::string_view table, u32 key) const
{
    return m_rewards
        .Get([&] {
            Rewards rewards = TableText::ParseRewards(cell);
            if (rewards.empty()) {
                Log::Error("the table {0} names no reward where row {1} needs one", table, key);
                rewards.emplace_back();
            }
            return rewards;
        })
        .front();
}

std::vector<u32> BarNumbers(Cell cell) { return ReadNumbers<u32>(cell, "|", &ParseStrict<u32>); }

const std::vector<u32>& IdCell::Of(Cell cell) const
{
    return m_ids.Get([cell] { return TableText::ParseUIntArray(cell); });
}

bool IsShownAt(const DateTime& time, Cell begin, Cell end, LastMoment last)
{
    if (begin.empty())
        return true;
    // The begin itself is already shown. The end is parsed only once the begin has been reached,
    // so a bad end raises no error before that.
    if (time < DateTime::ParseStrict(begin))
        return false;
    if (end.empty())
        return true;
    const DateTime until = DateTime::ParseStrict(end);
    return last == LastMoment::Included ? time <= until : time < until;
}

i32 ParseTimeOfDay(Cell cell)
{
    const std::vector<std::string_view> parts = Split(cell, ":");
    if (parts.size() == 2 || parts.size() == 3) {
        const std::optional<u8> hour = Parse<u8>(parts[0]), minute = Parse<u8>(parts[1]);
        const std::optional<u8> second = parts.size() == 3 ? Parse<u8>(parts[2]) : u8{0};
        // Hours have no limit of their own; the total sets it. "24:00" gives 86400 and passes,
        // while "24:00:01" gives 86401 and is an error.
        if (hour && minute && second && *minute < 60 && *second < 60)
            if (const i32 seconds = *hour * 3600 + *minute * 60 + *second; seconds <= 24 * 3600)
                return seconds;
    }
    throw std::invalid_argument(Format("a time of day was wanted, found \"{0}\"", cell));
}

/// Times that cannot be read are logged, and then the odds are never raised.
RaisedOdds::RaisedOdds(u16 schedule, Cell days, Cell times) : m_schedule(static_cast<Schedule>(schedule))
{
    try {
        if (m_schedule == Schedule::Weekdays)
            m_weekdays = ReadNumbers<i32>(days, "|", &ParseStrict<i32>);
        else if (m_schedule == Schedule::Dates)
            m_dates = ReadNumbers<DateTime>(days, "|", &DateTime::ParseStrict);
        else
            return;
        for (std::string_view time : Split(times, "|", Empty::Drop)) {
            const std::vector<std::string_view> ends = Split(time, ",", Empty::Drop);
            // Entries without exactly two ends are skipped. A period past midnight such as
            // "22:00,02:00" contains no time, so it has to be written as
            // "22:00,24:00|00:00,02:00".
            if (ends.size() == 2)
                m_times.emplace_back(ends[0], ends[1]);
        }
    } catch (const std::exception& error) {
        Log::Error("times of raised odds cannot be read: {0}", error.what());
        // Periods read before the error are dropped too. With no times left, Contains is false on
        // any day.
        m_times.clear();
    }
}

bool RaisedOdds::HasDay(const DateTime& serverTime) const
{
    // The second date is excluded. With fewer than two dates no day matches, and further ones are
    // ignored.
    if (m_schedule == Schedule::Dates)
        return m_dates.size() >= 2 && m_dates[0] <= serverTime && serverTime < m_dates[1];
    // Without a schedule the list of weekdays is empty, so no day matches.
    return std::ranges::find(m_weekdays, serverTime.DayOfWeek()) != m_weekdays.end();
}

bool RaisedOdds::Contains(i64 time) const { return Contains(CommonFunc::ConvertIntDateTime(static_cast<double>(time))); }

bool RaisedOdds::Contains(const DateTime& serverTime) const
{
    const auto isNow = [&](const DayTimes& times) { return times.Contains(serverTime); };
    return HasDay(serverTime) && std::ranges::any_of(m_times, isNow);
}
