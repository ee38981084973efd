/*
 * Turns expiry times and durations into localized text, and currency numbers into icon names.
 */
#include "client/items/bag/BagWndData_Def.h"

#include "client/player/clock/ServerClock.h"
#include "engine/ui/Localization.h"

std::string BagWndData_Def::GetStringOfLeftTime(i64 matureTimestamp, bool& overdue)
{
    overdue = false;
    // Values below 1 mean no expiry, so 0 must be caught before the subtraction would make it look
    // long expired.
    if (matureTimestamp < 1)
        return Localization::Get("ItemBag_Forever");
    const i64 left = matureTimestamp - ServerClock::SavedServerTime();
    if (left <= 0) {
        overdue = true;
        return Localization::Get("ItemBag_HaveExpired");
    }
    constexpr std::pair<i64, std::string_view> kUnits[] = {
        {86'400, "ItemBag_Day"}, {3600, "ItemBag_Hour"}, {60, "ItemBag_Minute"}};
    // The largest unit comes first and the division rounds down: 90,000 seconds left give 1 day,
    // 7,199 give 1 hour.
    for (const auto& [seconds, key] : kUnits)
        if (left >= seconds)
            return std::to_string(left / seconds) + Localization::Get(key);
    // The last seconds still read as 1 minute, never 0.
    return "1" + Localization::Get("ItemBag_Minute");
}

std::string BagWndData_Def::GetStrValidTime(i32 validTime)
{
    if (validTime < 1)
        return Localization::Get("ItemBag_Forever");
    if (validTime >= 86'400)
        return std::to_string(validTime / 86'400) + Localization::Get("ItemBag_Day");
    if (validTime >= 3600)
        return std::to_string(validTime / 3600) + Localization::Get("ItemBag_Hour");
    return "1" + Localization::Get("ItemBag_Minute");
}

std::string_view BagWndData_Def::GetUICurrencySpriteName(u32 currencyType)
{
    // A number beyond the table falls back to the icon at index 1.
    return SpriteName_CurrencyIcon[currencyType < std::size(SpriteName_CurrencyIcon) ? currencyType : 1];
}
