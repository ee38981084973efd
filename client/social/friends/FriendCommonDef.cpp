/*
 * Turns raw fields of a player record into display texts and orders friend lists. The text helpers
 * keep no state; the time and age ones measure against the server's clock.
 */
#include "client/social/friends/FriendCommonDef.h"

#include "client/core/time/GameTime.h"
#include "client/core/time/Spans.h"
#include "client/role/clock/ServerClock.h"
#include "client/social/chat/ChatCommonDef.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace ClientData {

std::string FriendCommonDef::ColoredName(Sex_Type sex, std::string_view name)
{
    static constexpr std::string_view kColors[] = {"[0071e4]", "[ff28c5]"};
    return ChatCommonDef::ColoredName(kColors, sex, name);
}

std::string FriendCommonDef::GetPlayerLeftTime(u32 LoginTime)
{
    // An unset time counts as one day away. The result is raised to at least an hour, so ten
    // minutes reads as an hour, and more than 30 days gets a fixed text.
    const i64 away = LoginTime < 1 ? kDay : ServerClock::SavedServerTime() - LoginTime;
    if (away > 30 * kDay)
        return Localization::Get("Friend_Left30Days");
    return Common::RoughDuration(std::max(away, kHour));
}

std::string FriendCommonDef::AgeText(std::string_view birthday)
{
    // Only the leading four characters count: "1998-05-01" gives 26 throughout 2024, whatever the
    // month.
    const std::optional<u16> year = birthday.size() >= 4 ? Parse<u16>(birthday.substr(0, 4)) : std::nullopt;
    return year ? Format(Localization::Get("All_PlayerAge"), ServerClock::CurDtServerTime().Year() - *year) : "XXX";
}

std::string FriendCommonDef::GroupText(const std::string& groupName)
{
    return groupName.empty() ? Localization::Get("All_NoGroup") : PlainText(groupName);
}

std::string FriendCommonDef::ConstellationText(u8 sign)
{
    return sign >= 1 && sign <= 12 ? Localization::Get(Format("{0}{1}", ConstellationName, sign)) : "";
}

void FriendCommonDef::Sort(FriendList& list)
{
    // Tuples compare field by field, and true is greater than false. Equal players keep their
    // former order.
    std::ranges::stable_sort(list, std::greater(),
        [](const Shared<FriendInfo>& info) { return std::tuple(info->m_IsOnline, info->m_VIPLevel, info->m_Level); });
}

} // namespace ClientData
