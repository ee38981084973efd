#pragma once
#include "client/config/ConfigTable.h"
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/progress/CheckInMessages.h"

struct Item_t_check;
struct Item_t_cumulative_check_days;

namespace ClientData {

enum class CheckInItemState : i32 { AlreadyCheckIn, CheckIn, FillCheckIn, Common };

/// These bring every answer of the server, refusals too. The counts are not in them: they come with a push of their own, before
/// or after.
struct CheckInCommonDef {
    static constexpr Event<GameMsg_S2C_CheckIn> Str_OnCheckInRes{"OnCheckInRes"};
    static constexpr Event<GameMsg_S2C_FillCheckIn> Str_OnFillCheckInRes{"OnFillCheckInRes"};
    static constexpr Event<GameMsg_S2C_CheckIn_Reward> Str_OnGetCumulativeReward{"OnGetCumulativeReward"};
    static constexpr Event<> Str_OnCheckInInfo{"OnCheckInInfo"}; // The counts have changed.
};

/// A reward for so many days of a month.
struct CheckInCumulativeReward {
    Row<Item_t_cumulative_check_days> m_Config; // It is null when the tables have no such reward.
    u32 m_DaysCount = 0;
    bool IsGet = true;
};

/// The monthly check-in. The server counts the days; the calendar and the rewards are tables.
class ClientCheckIn : public CSingleton<ClientCheckIn>, public IClentDataProcesser {
public:
    void RegisterMessage() override;
    void ClearData() override { m_info = {}; }

    bool IsCheckIn() const { return m_info.m_bCheckIn; } // Today is done.
    u32 TotalCheckInCount() const { return m_info.m_nCheckInCount; } // The days of this month, with those filled in.
    u32 CanFillCheckInCount() const { return m_info.m_nCanRenewCount; } // The days after them that can be reached, with today.
    u32 TotalFillCheckInCount() const { return m_info.m_nRenewCount; }

    static u32 CurrentMonth(); // 1 to 12. A month begins at 05:00 on its first day.
    static Rows<Item_t_check> GetCurrentMonthCheckInInfo(); // As many days as the month has, in order.
    static Rows<Item_t_cumulative_check_days> GetCurrentCumulativeRewardList();
    CheckInCumulativeReward GetCurrentCumulativeRewardProgress() const; // The first unclaimed one, or the last.

    CheckInItemState GetStateByDay(u32 day) const;
    static bool HasFillCheckInPrices();
    u32 CalculateFillCheckInPrices(i32 days) const;
    bool ShowRedPoint() const;

    // These hold the wait mask until the answer.
    void CheckIn();
    void FillCheckIn(u32 days);
    void GetCumulativeReward();

private:
    GameMsg_S2C_GetCheckInInfo m_info;
};

} // namespace ClientData
