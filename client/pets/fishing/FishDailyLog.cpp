// The aquarium's daily log on the photo server.

#include <nlohmann/json.hpp>

#include "client/pets/fishing/ClientFish.h"
#include "client/platform/web/JsonAnswer.h"
#include "client/platform/web/WebServer.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/base/Text.h"

namespace ClientData {

namespace {

// Both the post of a record and the query of the log use this path, and the query adds its
// parameters behind it.
constexpr std::string_view kPage = "/api/v1/fish";

/// The service writes numbers as numbers or as texts.
u32 Number(const Json& object, std::string_view key)
{
    const auto found = object.find(key);
    // A missing key counts as 0, so an entry with a gap still yields a line.
    if (found == object.end())
        return 0;
    if (found->is_string())
        return ParseOrZero<u32>(found->get<std::string>());
    // The clamp comes before the cast, because converting a double beyond the range of u32 is
    // undefined: -1 becomes 0 and 5000000000 becomes 4294967295.
    return static_cast<u32>(std::clamp(JsonNumber(object, key), 0.0, 4294967295.0));
}

// An answer without a "list" array gives an empty log, just like an aquarium in which nothing has
// happened.
std::vector<FishDayData> ReadDays(const Json& answer)
{
    std::vector<FishDayData> days;
    const auto list = answer.find("list");
    if (list == answer.end() || !list->is_array())
        return days;
    for (const Json& entry : *list) {
        // The entry's own end() serves as the mark for "no id" in both cases, so the next test
        // skips an entry that is not an object as well as one without the key.
        const auto id = entry.is_object() ? entry.find("_id") : entry.end();
        if (id == entry.end() || !id->is_object())
            continue;
        // Date, action, item and actor lie inside "_id", while the number lies beside it in the
        // entry. An action above 255 is held at 255, so 300 arrives as 255.
        days.push_back({Number(*id, "year"), Number(*id, "month"), Number(*id, "day"),
            static_cast<EFishDailyAction>(std::min<u32>(Number(*id, "action"), 255)), Number(*id, "itemid"),
            Number(*id, "oldroleid"), Number(entry, "itemnum")});
    }
    return days;
}

} // namespace

// The target of the record goes out as newroleid and the one who acted as oldroleid.
// GetFishDataInfo asks by newroleid, so the log that a player reads is the one of which he was the
// target.
void ClientFish::PostFishDataInfo(const GameMsg_S2C_Daily& record)
{
    const WebServer::Form form = {{"serverid", CommonPlayerInfo::SereverID()},
        {"newroleid", static_cast<u32>(record.m_nTargetID)}, {"oldroleid", static_cast<u32>(record.m_nRoleID)},
        {"itemid", record.m_nItemType}, {"itemnum", record.m_nItemNum}, {"action", static_cast<u32>(record.m_nAction)}};
    const auto onPosted = [](const HttpResult& result) {
        if (!result.Ok())
            return Log::Warning("PostError:{0}", result.m_error);
        Json answer;
        if (const std::string error = ReadJsonAnswer(result, answer); !error.empty())
            Log::Warning("the photo server has not kept what happened in an aquarium: {0}", error);
    };
    WebServer::instance().Post(WebServer::AddressPhotoUrl() + std::string(kPage), form, m_life(onPosted));
}

void ClientFish::GetFishDataInfo(DailyLog onReturn)
{
    const std::string url =
        WebServer::AddressPhotoUrl() + std::string(kPage) +
        Format("?serverid={0}&newroleid={1}", CommonPlayerInfo::SereverID(), ClientPlayer::Singleton().RoleID());
    // The callback keeps its own copy of onReturn, so it does not depend on the parameter of this
    // call. A failed request and an answer with an error both reach the caller as a text with an
    // empty list.
    const auto onAnswer = [onReturn](const HttpResult& result) {
        if (!result.Ok())
            return onReturn(result.m_error, {});
        Json answer;
        const std::string error = ReadJsonAnswer(result, answer);
        onReturn(error, error.empty() ? ReadDays(answer) : std::vector<FishDayData>());
    };
    WebServer::instance().GetDataByUrl(url, m_life(onAnswer));
}

} // namespace ClientData
