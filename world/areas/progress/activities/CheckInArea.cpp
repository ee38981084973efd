/*
 * Keeps a monthly calendar in which the nth check-in earns the nth reward, whatever the date. A
 * player checks in once a day, may then buy missed days with gems, and claims extra rewards for
 * the number of days reached. All of this works on one CheckInRecord, which must be fetched
 * through RecordOf, since that is where a new month clears it. Each change ends with SendDay,
 * which sends the client the new state.
 */
#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/CalendarTables.h"
#include "client/core/time/GameDay.h"
#include "client/protocol/progress/CheckInMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "world/areas/progress/activities/Schedule.h"

namespace World {

/// A player's check-ins in one month.
struct CheckInRecord {
    i32 m_month = 0; // Months since the year 0.
    u32 m_days = 0;
    // Days bought later. They are counted in m_days as well, and here only to find the price of
    // the next one.
    u32 m_filled = 0;
    u32 m_lastDay = 0; // The day of the month on which the player last checked in.
    u32 m_claimed = 0; // Cumulative rewards.
    FIELDS(m_month, m_days, m_filled, m_lastDay, m_claimed)
};

/// Keeps the monthly check-in.
class CheckInArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_CheckIn, GameMsg_C2S_FillCheckIn, GameMsg_C2S_CheckIn_Reward>(this); }

    /// A veteran has missed a few days, and has not yet checked in today.
    void Prepare(Player& player, Preset preset) override
    {
        if (preset != Preset::Rich)
            return;
        CheckInRecord& record = RecordOf(player);
        const u32 today = DayOfMonth();
        // On the 10th this gives 6 days, the last of them on the 6th, so today is still open. Up
        // to the 4th it gives none.
        record.m_days = today - std::min(today, 4u);
        record.m_lastDay = record.m_days;
        record.m_claimed = record.m_days >= 5 ? 1 : 0;
    }

    void SendDay(Player& player) override
    {
        const CheckInRecord& record = RecordOf(player);
        const u32 today = DayOfMonth();
        GameMsg_S2C_GetCheckInInfo info;
        info.m_nCheckInCount = static_cast<u8>(record.m_days);
        info.m_nRenewCount = static_cast<u8>(record.m_filled);
        // Until the player checks in, today is among these days: on the 10th with 6 days it is 4,
        // and after checking in it is 3.
        info.m_nCanRenewCount = static_cast<u8>(today - std::min(today, record.m_days));
        info.m_bCheckIn = record.m_lastDay == today;
        info.m_nTargetCount = static_cast<u8>(record.m_claimed);
        player.Send(info);
    }

    GameMsg_S2C_CheckIn On(Player& player, const GameMsg_C2S_CheckIn&)
    {
        CheckInRecord& record = RecordOf(player);
        const u32 today = DayOfMonth();
        Require(record.m_lastDay != today, kAlreadyDone);
        record.m_lastDay = today;
        GameMsg_S2C_CheckIn reply;
        reply.m_ItemReward = GiveDay(player, ++record.m_days);
        SendDay(player);
        return reply;
    }

    // Days can be bought only after today's check-in, and never more than the month has had so
    // far: on the 10th with 7 days, at most 3.
    GameMsg_S2C_FillCheckIn On(Player& player, const GameMsg_C2S_FillCheckIn& request)
    {
        CheckInRecord& record = RecordOf(player);
        const u32 today = DayOfMonth();
        Require(record.m_lastDay == today && request.m_nCount > 0 && record.m_days + request.m_nCount <= today);
        const auto prices = Table<Config_t_sundry>().GetConfig(SundryType::FillCheckInPrice);
        const std::vector<u32> list = TableText::ParseUIntArray(prices->f_Value);
        u64 price = 0;
        // Each further day has its own price, and the last one in the list holds for all days
        // beyond it. With three prices and 2 days bought already, two more days both cost the
        // third price. This must run before m_filled grows, since that is where the prices start.
        for (u32 i = 0; i < request.m_nCount; ++i)
            price += list[std::min<std::size_t>(record.m_filled + i, list.size() - 1)];
        player.Pay(eConsumeItemType::Gem, price);
        record.m_filled += request.m_nCount;
        GameMsg_S2C_FillCheckIn reply;
        for (u32 i = 0; i < request.m_nCount; ++i)
            reply.m_ItemReward.push_back(GiveDay(player, ++record.m_days));
        SendDay(player);
        return reply;
    }

    GameMsg_S2C_CheckIn_Reward On(Player& player, const GameMsg_C2S_CheckIn_Reward&)
    {
        CheckInRecord& record = RecordOf(player);
        const auto rewards = OfMonth<Config_t_cumulative_check_days>(0);
        Require(record.m_claimed < rewards.size(), kAlreadyDone);
        // The number of rewards claimed is also the index of the next one, so they are claimed one
        // at a time and in the order of their days.
        const auto& next = rewards[record.m_claimed];
        Require(record.m_days >= next->f_Days);
        ++record.m_claimed;
        GameMsg_S2C_CheckIn_Reward reply;
        reply.m_ItemReward = player.Give(BySex(player.Sex(), next->f_RewardMale, next->f_RewardFemale));
        SendDay(player);
        return reply;
    }

private:
    u32 DayOfMonth() const { return static_cast<u32>(DayBegin(GetWorld().DateNow()).Day()); }
    DateTime ThisMonth() const { return MonthBegin(GetWorld().DateNow()); }

    CheckInRecord& RecordOf(Player& player) const
    {
        // The year is part of the number, so the same month a year later counts as a new one:
        // month 3 of 2024 gives 24291, month 3 of 2025 gives 24303.
        const i32 month = ThisMonth().Year() * 12 + ThisMonth().Month();
        CheckInRecord& record = player.State<CheckInRecord>();
        // Nothing resets the record at the turn of the month. The first access in a new month does
        // it, and all other fields fall back to 0.
        if (record.m_month != month)
            record = {.m_month = month};
        return record;
    }

    /// Returns a table's rows of the present month in the order of their days, or those of the month that stands in for it.
    template <class Config>
    Rows<typename Config::ItemType> OfMonth(u32 otherwise) const
    {
        // The present month is tried first, then the substitute. The second pass returns its rows
        // even if there are none, so callers must expect an empty list.
        for (const u32 month : {static_cast<u32>(ThisMonth().Month()), otherwise}) {
            auto rows = Table<Config>().RowsWhere([month](const auto& row) { return row.f_Month == month; });
            std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->f_Days; });
            if (!rows.empty() || month == otherwise)
                return rows;
        }
        return Rows<typename Config::ItemType>();
    }

    // Here day is the number of the check-in, starting at 1, and not the date. Callers raise
    // m_days first and pass the result.
    RewardItemElem GiveDay(Player& player, u32 day)
    {
        const auto calendar = OfMonth<Config_t_check>(12);
        Require(day <= calendar.size());
        const Item_t_check& row = *calendar[day - 1];
        RewardItemElem reward = TableText::ParseRewardItems(BySex(player.Sex(), row.f_RewardMale, row.f_RewardFemale)).at(0);
        // A limit of 0 means that the day has no bonus for VIPs. Otherwise the level named in the
        // row is the first to get double.
        if (row.f_VIPLimit != 0 && player.State<CVIPUpdateInfo>().m_nLevel >= row.f_VIPLimit)
            reward.m_nCount *= 2;
        player.Give(std::vector{reward});
        return reward;
    }
};
AREA(CheckInArea)

} // namespace World
