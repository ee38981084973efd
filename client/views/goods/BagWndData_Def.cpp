/*
 * Turns the times and currencies of items into what the bag shows. A time below 1 stands for an
 * item that lasts forever.
 */
#include "client/views/goods/BagWndData_Def.h"

#include "client/core/time/GameTime.h"
#include "client/core/time/Spans.h"
#include "client/role/clock/ServerClock.h"
#include "engine/ui/Localization.h"

std::string BagWndData_Def::GetStringOfLeftTime(i64 matureTimestamp, bool& overdue)
{
    overdue = false;
    if (matureTimestamp < 1)
        return Localization::Get("ItemBag_Forever");
    const i64 left = matureTimestamp - ServerClock::SavedServerTime();
    // The very second of the timestamp already counts as expired.
    if (left <= 0) {
        overdue = true;
        return Localization::Get("ItemBag_HaveExpired");
    }
    return RoughDuration(left);
}

std::string BagWndData_Def::GetStrValidTime(i32 validTime)
{
    if (validTime < 1)
        return Localization::Get("ItemBag_Forever");
    // 1800 seconds are passed on as one minute, 7200 as they are.
    return RoughDuration(validTime < kHour ? kMinute : validTime);
}

std::string_view BagWndData_Def::GetUICurrencySpriteName(u32 currencyType)
{
    // Type 3 gives gold; 4 lies past the end and falls back to entry 1.
    return SpriteName_CurrencyIcon[currencyType < std::size(SpriteName_CurrencyIcon) ? currencyType : 1];
}
