/*
 * Holds the check-in counts that the server pushes, and combines them with the tables to give each
 * day's state, the next cumulative reward, the price of filling in days and the red dot. The
 * requests only broadcast their replies and leave the counts alone. Those change when a push
 * replaces m_info as a whole, so a listener to a reply may still read the old ones.
 */
#include "client/progress/checkin/ClientCheckIn.h"

#include "client/config/items/ItemTables.h"
#include "client/config/progress/CalendarTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/net/requests/progress/CheckInRequests.h"
#include "client/protocol/progress/CheckInMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientCheckIn)
RED_DOT_CONDITION(CheckIn, ClientCheckIn, ShowRedPoint)

namespace {

CheckInRequests CheckInServer() { return AppInterface::Requests<CheckInRequests>(); }

/// Returns the rows of a month by day. A month without any has those of the other one.
template <class Item>
Rows<Item> OfMonth(const std::vector<Item>& table, u32 month, u32 otherwise)
{
    Rows<Item> rows;
    // The months are tried in turn and never mixed. If month 3 has no rows, the calendar gets
    // those of month 12 and the cumulative rewards those of month 0.
    for (const u32 wanted : {month, otherwise}) {
        for (const Item& row : table)
            if (row.f_Month == wanted)
                rows.push_back(Row<Item>(&row));
        if (!rows.empty())
            break;
    }
    std::ranges::stable_sort(rows, {}, [](const Row<Item>& row) { return row->f_Days; });
    return rows;
}

/// Returns the gems for the first day that is filled in this month, the second and so on. The last price repeats.
std::vector<u32> FillCheckInPrices()
{
    const Row<Item_t_sundry> row = CommonFunc::GetSundryConfigByType(SundryType::FillCheckInPrice);
    // A missing row gives an empty list, which HasFillCheckInPrices reports as false.
    return row ? TableText::ParseUIntArray(row->f_Value) : std::vector<u32>();
}

/// Broadcasts every reply to a request of the check-in.
template <class Msg>
auto Pass(Lifetime& life, const Event<Msg>& event)
{
    // The event is captured by value, because the reply comes after this call has returned and the
    // parameter is only a reference.
    return Modules::UI::Masked(life, [event](const Msg& reply) { Messenger::Broadcast(event, reply); });
}

} // namespace

void ClientCheckIn::RegisterMessage()
{
    CheckInServer().RegPushMsgCheckInInfo(m_life([this](const GameMsg_S2C_GetCheckInInfo& msg) {
        // The counts are stored before the broadcast, so that listeners read the new ones.
        m_info = msg;
        Messenger::Broadcast(CheckInCommonDef::Str_OnCheckInInfo);
    }));
}

/* static */ u32 ClientCheckIn::CurrentMonth() { return static_cast<u32>(MonthBegin(ServerClock::CurDtServerTime()).Month()); }

/* static */ Rows<Item_t_check> ClientCheckIn::GetCurrentMonthCheckInInfo()
{
    Rows<Item_t_check> days = OfMonth(Config_t_check::Singleton().Array, CurrentMonth(), 12);
    const DateTime begin = MonthBegin(ServerClock::CurDtServerTime());
    // A month has at most 31 days, so 31 days after its begin lies in the next month, whose begin
    // gives the length. In April this reaches 2 May, goes back to 1 May and yields 30 days, so a
    // row for day 31 is dropped below.
    const double length = MonthBegin(begin + 31 * kDay) - begin;
    std::erase_if(days, [length](const Row<Item_t_check>& day) { return day->f_Days * kDay > length; });
    return days;
}

/* static */ Rows<Item_t_cumulative_check_days> ClientCheckIn::GetCurrentCumulativeRewardList()
{
    return OfMonth(Config_t_cumulative_check_days::Singleton().Array, CurrentMonth(), 0);
}

CheckInCumulativeReward ClientCheckIn::GetCurrentCumulativeRewardProgress() const
{
    const Rows<Item_t_cumulative_check_days> rewards = GetCurrentCumulativeRewardList();
    if (rewards.empty())
        return {};
    const std::size_t claimed = m_info.m_nTargetCount; // They are claimed in their order.
    // The number claimed is the index of the next reward. Of 4 rewards with 2 claimed, this takes
    // index 2. With all 4 claimed it stays at index 3, and IsGet becomes true.
    const Row<Item_t_cumulative_check_days>& next = rewards[std::min(claimed, rewards.size() - 1)];
    return {next, next->f_Days, claimed >= rewards.size()};
}

CheckInItemState ClientCheckIn::GetStateByDay(u32 day) const
{
    // With 5 days counted, 3 more within reach and today not done, days 1 to 5 are AlreadyCheckIn,
    // 6 is CheckIn, 7 and 8 are FillCheckIn, and 9 onwards are Common. Once today is done, the
    // next day within reach is FillCheckIn too.
    if (day > TotalCheckInCount() + CanFillCheckInCount())
        return CheckInItemState::Common;
    if (day <= TotalCheckInCount())
        return CheckInItemState::AlreadyCheckIn;
    return day == TotalCheckInCount() + 1 && !IsCheckIn() ? CheckInItemState::CheckIn : CheckInItemState::FillCheckIn;
}

/* static */ bool ClientCheckIn::HasFillCheckInPrices() { return !FillCheckInPrices().empty(); }

u32 ClientCheckIn::CalculateFillCheckInPrices(i32 days) const
{
    const std::vector<u32> prices = FillCheckInPrices();
    u32 sum = 0;
    // Prices go on from the days already filled in. With prices 10, 20, 30 and one day filled in,
    // three more cost 20 + 30 + 30 = 80. An empty list must not reach size() - 1, which would wrap
    // around. Zero or negative days cost 0.
    for (std::size_t i = 0; !prices.empty() && std::cmp_less(i, days); ++i)
        sum += prices[std::min(TotalFillCheckInCount() + i, prices.size() - 1)];
    return sum;
}

bool ClientCheckIn::ShowRedPoint() const
{
    const CheckInCumulativeReward next = GetCurrentCumulativeRewardProgress();
    // Without any reward the progress has 0 days, which the count always reaches. Its IsGet is
    // true by default, and that alone keeps the dot from showing for it.
    return !IsCheckIn() || (!next.IsGet && TotalCheckInCount() >= next.m_DaysCount);
}

void ClientCheckIn::CheckIn() { CheckInServer().SendMsgCheckIn({}, Pass(m_life, CheckInCommonDef::Str_OnCheckInRes)); }

void ClientCheckIn::FillCheckIn(u32 days)
{
    GameMsg_C2S_FillCheckIn request;
    request.m_nCount = static_cast<u16>(days);
    CheckInServer().SendMsgFillCheckIn(request, Pass(m_life, CheckInCommonDef::Str_OnFillCheckInRes));
}

void ClientCheckIn::GetCumulativeReward()
{
    CheckInServer().SendMsgGetCumulativeCheckInReward({}, Pass(m_life, CheckInCommonDef::Str_OnGetCumulativeReward));
}

} // namespace ClientData
