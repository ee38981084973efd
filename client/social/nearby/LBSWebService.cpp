/*
 * Asks the map provider over HTTP and turns its JSON answers into plain result structs. Each
 * request passes through Send, which checks the address, adds the access key and waits for the
 * answer's text. Parsed, ResultOf and the small readers then take the fields out of it and put an
 * empty value or 0 where something is missing or of another kind. A failure therefore reaches the
 * caller as a status of 0: Send gives an empty text, Parsed makes a null value of it, and
 * Succeed() is false.
 */
#include "client/social/nearby/LBSWebService.h"

#include <nlohmann/json.hpp>

#include "client/app/login/ClientServer.h"
#include "client/app/login/ServerData.h"
#include "client/config/TableText.h"
#include "engine/base/Json.h"

namespace {

/// About a hundred metres: enough for a map of the neighbourhood, and nobody learns where a player lives.
constexpr std::string_view kPositionText = "{0:F3},{1:F3}";

// Longitude comes first, so 120.12345 and 30.5 are sent as "120.123,30.500".
std::string TextOf(const Vec2& lnglat) { return Format(kPositionText, lnglat.x, lnglat.y); }

const ServerData& Server()
{
    // It is static because a reference to it is returned when no server is chosen.
    static const ServerData none;
    const Shared<ServerData> server = ClientServer::Singleton().GetSelectServer();
    return server ? *server : none;
}

// A member that is missing or of another kind reads as empty.

const Json& Member(const Json& object, const char* name)
{
    // The result refers either to this static value or into the given object, so callers must keep
    // the parsed answer alive while they read from it.
    static const Json none;
    const auto found = object.is_object() ? object.find(name) : object.end();
    return object.is_object() && found != object.end() ? *found : none;
}

std::string Text(const Json& object, const char* name)
{
    const Json& value = Member(object, name);
    return value.is_string() ? value.get<std::string>() : std::string();
}

/// A number or its text. What is no usable number counts as 0.
double AnyNumber(const Json& value)
{
    const double number = value.is_number()   ? value.get<double>()
                          : value.is_string() ? ParseOrZero<double>(value.get_ref<const std::string&>())
                                              : 0;
    // A NaN would pass through std::clamp unchanged, and casting it to an integer is undefined.
    return std::isfinite(number) ? number : 0;
}

// The value is limited before the cast, because a double outside the range of T cannot be
// converted: 3000000000 read as i32 gives 2147483647. The lower bound is lowest() and not min(),
// which for float is the smallest positive number.
template <class T>
T Number(const Json& object, const char* name)
{
    return static_cast<T>(
        std::clamp<double>(AnyNumber(Member(object, name)), std::numeric_limits<T>::lowest(), std::numeric_limits<T>::max()));
}

// Reads the same "longitude,latitude" text that TextOf writes. A text without a comma gives 0,0,
// and each part goes through AnyNumber as a JSON string, so that an unreadable one counts as 0.
Vec2 Position(const Json& object, const char* name)
{
    const std::string text = Text(object, name);
    const std::vector<std::string_view> parts = Split(text, ",");
    const auto degrees = [](std::string_view part) {
        return static_cast<float>(std::clamp(AnyNumber(std::string(part)), -180.0, 180.0));
    };
    return parts.size() < 2 ? Vec2(0) : Vec2(degrees(parts[0]), degrees(parts[1]));
}

// Fills the part that all results share. The caller adds the fields of its own type afterwards.
template <class Result>
Result ResultOf(const Json& answer)
{
    Result result;
    result.Status = Number<i32>(answer, "status");
    result.Info = Text(answer, "info");
    result.InfoCode = Text(answer, "infocode");
    return result;
}

Json Parsed(const std::string& text)
{
    try {
        // An empty text is what Send returns after a failure, and it becomes null without being
        // parsed.
        return text.empty() ? Json() : ParseJson(text);
    } catch (const std::exception& error) {
        Log::Warning("the map provider's answer cannot be read: {0}", error.what());
        return {};
    }
}

/// The requests carry the provider's key and where the player is. Only a server on this machine may do without encryption.
bool IsPrivate(std::string_view url)
{
    constexpr std::string_view kPlain = "http://";
    if (url.starts_with("https://"))
        return true;
    if (!url.starts_with(kPlain))
        return false;
    url.remove_prefix(kPlain.size());
    // For "localhost:8080/v3" the address is "localhost:8080" and the host "localhost". The whole
    // host is compared, so a longer name that merely begins with "localhost" is refused.
    const std::string_view address = url.substr(0, url.find_first_of("/?#"));
    const std::string_view host = address.substr(0, address.find(':'));
    // In "localhost:1@other" the cut at the colon would yield "localhost", although the request
    // would go to "other".
    const bool hasUser = address.find('@') != std::string_view::npos; // Then the host comes after it.
    return !hasUser && (host == "127.0.0.1" || host == "localhost");
}

// Player names may hold bytes that are not valid UTF-8. With this handler dump replaces them,
// where the default one would throw.
std::string RowText(const Json& row) { return row.dump(-1, ' ', false, Json::error_handler_t::replace); }

} // namespace

Task<std::string> LBSWebService::Send(Method method, std::string url, std::vector<HttpField> fields)
{
    // The check comes before the key is added and anything is sent.
    if (!IsPrivate(url)) {
        Log::Warning("the map provider is not asked, because its address is not https: {0}", Http::ForLog(url));
        co_return std::string();
    }
    // The callback and this coroutine share the answer, so a late result still has a place to go
    // if the coroutine has ended.
    const auto answer = std::make_shared<std::optional<HttpResult>>();
    fields.insert(fields.begin(), HttpField("key", Server().lbsWebServiceKey));
    const Http::Done done = m_life([answer](const HttpResult& result) { *answer = result; });
    if (method == Method::Post) {
        Http::PostForm(url, fields, done);
    } else {
        std::string query;
        // The key is the first field, so it follows the "?" and the others follow an "&". Escaping
        // keeps such signs inside a value from splitting it.
        for (const HttpField& field : fields)
            query += Format("{0}{1}={2}", query.empty() ? "?" : "&", field.m_name, Http::Escape(field.m_value));
        Http::Get(url + query, done);
    }
    const auto hasCome = [answer] { return answer->has_value(); };
    co_await Until(hasCome);
    // The log names url, which does not contain the query, so neither key nor position is written
    // there.
    if (!(*answer)->Ok())
        Log::Warning("no answer from {0}: {1}", url, (*answer)->m_error);
    co_return (*answer)->Ok() ? std::move((*answer)->m_body) : std::string();
}

Task<LBSWebService::InsertDataResult> LBSWebService::InsertData(std::string name, Vec2 lnglat)
{
    // A list of pairs that each begin with a string becomes a JSON object, which is sent as text
    // in the single field "data".
    const std::string row = RowText({{"_name", name}, {"_location", TextOf(lnglat)}});
    std::vector<HttpField> fields{{"tableid", Server().lbsTableID}, {"data", row}};
    const std::string text = co_await Send(Method::Post, Server().lbsTableUrl + "/datamanage/data/create", std::move(fields));
    const Json answer = Parsed(text);
    InsertDataResult result = ResultOf<InsertDataResult>(answer);
    // A missing id reads as 0, and LBSMap::KeepCloudRow uses a stored row only when it is above 0.
    result.ID = Number<i32>(answer, "_id");
    co_return result;
}

Task<LBSWebService::UpdateDataResult> LBSWebService::UpdateData(i32 id, std::string name, Vec2 lnglat)
{
    // The members are called "name" and "location" here, without the underscore that InsertData
    // puts before them. The id is sent as text.
    const std::string row = RowText({{"_id", ToText(id)}, {"name", name}, {"location", TextOf(lnglat)}});
    std::vector<HttpField> fields{{"tableid", Server().lbsTableID}, {"data", row}};
    const std::string text = co_await Send(Method::Post, Server().lbsTableUrl + "/datamanage/data/update", std::move(fields));
    co_return ResultOf<UpdateDataResult>(Parsed(text));
}

Task<LBSWebService::DeleteDataResult> LBSWebService::DeleteData(i32 id)
{
    std::vector<HttpField> fields{{"tableid", Server().lbsTableID}, {"ids", id}};
    const std::string text = co_await Send(Method::Post, Server().lbsTableUrl + "/datamanage/data/delete", std::move(fields));
    const Json answer = Parsed(text);
    DeleteDataResult result = ResultOf<DeleteDataResult>(answer);
    // The counts are read apart from the status, and a missing one is 0.
    result.SucceedCount = Number<i32>(answer, "success");
    result.FailCount = Number<i32>(answer, "fail");
    co_return result;
}

Task<LBSWebService::SearchNearbyResult> LBSWebService::SearchNearby(Vec2 lnglat, i32 radius)
{
    std::vector<HttpField> fields{{"tableid", Server().lbsTableID}, {"center", TextOf(lnglat)}, {"radius", radius}};
    const std::string text = co_await Send(Method::Get, Server().lbsTableUrl + "/datasearch/around", std::move(fields));
    const Json answer = Parsed(text);
    SearchNearbyResult result = ResultOf<SearchNearbyResult>(answer);
    result.Count = Number<i32>(answer, "count");
    // Looping over a null value makes no rounds, so an answer without "datas" gives an empty list.
    for (const Json& row : Member(answer, "datas")) {
        SearchNearbyItem& item = result.Items.emplace_back();
        item.ID = Number<i32>(row, "_id");
        item.Name = Text(row, "_name");
        item.Location = Position(row, "_location");
        item.Address = Text(row, "_address");
        item.Distance = Number<float>(row, "_distance");
        item.Province = Text(row, "_province");
        item.City = Text(row, "_city");
        item.District = Text(row, "_district");
    }
    co_return result;
}

Task<LBSWebService::SearchDistrictResult> LBSWebService::SearchDistrict(std::string keywords)
{
    std::vector<HttpField> fields{{"keywords", keywords}, {"subdistrict", 1}};
    const std::string text = co_await Send(Method::Get, Server().lbsMapUrl + "/v3/config/district", std::move(fields));
    const Json answer = Parsed(text);
    SearchDistrictResult result = ResultOf<SearchDistrictResult>(answer);
    result.Count = Number<i32>(answer, "count");
    const Json& found = Member(answer, "districts");
    // The outer "districts" holds the areas that match the keywords, and the areas inside the
    // first match are the ones returned. The check is needed because front() on an empty array is
    // undefined.
    if (found.is_array() && !found.empty())
        for (const Json& district : Member(found.front(), "districts"))
            result.Districts.push_back({Text(district, "name"), Position(district, "center"), Text(district, "citycode")});
    co_return result;
}

Task<LBSWebService::SearchDistrictByLnglatResult> LBSWebService::SearchDistrict(Vec2 lnglat)
{
    std::vector<HttpField> fields{{"location", TextOf(lnglat)}, {"radius", 0}};
    const std::string text = co_await Send(Method::Get, Server().lbsMapUrl + "/v3/geocode/regeo", std::move(fields));
    const Json answer = Parsed(text);
    // If either level is missing, Member passes the null value on, and the three names read as
    // empty.
    const Json& place = Member(Member(answer, "regeocode"), "addressComponent");
    SearchDistrictByLnglatResult result = ResultOf<SearchDistrictByLnglatResult>(answer);
    result.Province = Text(place, "province");
    result.CityCode = Text(place, "citycode");
    result.District = Text(place, "district");
    co_return result;
}
