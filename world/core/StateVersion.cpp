#include "world/core/StateVersion.h"

#include <nlohmann/json.hpp>

#include "client/core/time/Spans.h"

namespace World {

namespace {

constexpr std::string_view kVersion = "version";

/// Weeks and seasons were marked with the second in which they began, eight hours east of UTC. Now their first day marks them,
/// which is the same in every time zone.
void MarkWeeksByTheirFirstDay(Json& state)
{
    constexpr i64 kTimeZone = 8;
    static constexpr std::pair<const char*, const char*> kMarks[] = {{"DanceGroups::Book", "m_week"},
        {"IdolCareerArea::Worship", "m_week"}, {"IdolCareerArea::Worshipped", "m_week"}, {"RankArea::Standing", "m_week"},
        {"WeeklyGifts", "m_week"}, {"ChallengeRecord", "m_season"}};
    i64 lastDay = 0;
    const auto convert = [&](Json& records) {
        for (const auto& [record, field] : kMarks)
            if (const auto found = records.find(record); found != records.end())
                if (const auto time = static_cast<i64>(JsonNumber(*found, field)); time != 0)
                    (*found)[field] = (time + kTimeZone * kHour) / kDay;
        if (const auto found = records.find("LastSeen"); found != records.end())
            lastDay = std::max(lastDay, static_cast<i64>(JsonNumber(*found, "m_day")));
    };
    Json& world = state.at("world");
    convert(world);
    for (Json& account : state.at("accounts"))
        convert(account.at("records"));
    world["WallClock"] = {{"m_timeZone", kTimeZone}, {"m_seconds", (lastDay + 1) * kDay}};
    if (const auto election = world.find("ElectionBook"); election != world.end())
        (*election)["m_places"] = Json::array(); // They were drawn too early, and will be again when the weed-out has ended.
}

/// Friends and groups each kept the time of a player's last visit. Only its day was right if the world ended meanwhile.
void KeepOneLastVisit(Json& state)
{
    for (Json& account : state.at("accounts")) {
        const Json& records = account.at("records");
        const double day = JsonNumber(records.value("LastSeen", Json()), "m_day");
        account["lastSeen"] = std::max(JsonNumber(records.value("IdolCareer", Json()), "m_lastSeen"), day * kDay);
    }
}

/// Step n leads from version n to the next.
constexpr void (*kSteps[])(Json& state) = {&MarkWeeksByTheirFirstDay, &KeepOneLastVisit};

} // namespace

u32 StateVersion() { return std::size(kSteps); }

void Convert(Json& state)
{
    const auto version = static_cast<std::size_t>(JsonNumber(state, kVersion));
    if (version > std::size(kSteps))
        throw std::runtime_error("it comes from a later version of the game");
    for (std::size_t step = version; step < std::size(kSteps); ++step)
        kSteps[step](state);
    state[std::string(kVersion)] = StateVersion();
}

} // namespace World
