// The couple's diary on the photo server.

#include <nlohmann/json.hpp>

#include "client/core/helpers/CommonFunc.h"
#include "client/platform/web/JsonAnswer.h"
#include "client/platform/web/WebServer.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/couples/ClientCouple.h"
#include "client/ui/requests/Masks.h"
#include "engine/base/Letters.h"

namespace ClientData {

namespace {

constexpr int kPageSize = 10;
constexpr std::size_t kLongestEntry = 2000; // Longer texts do not come from this window.

// Reads what it can from an answer: without a list, or with something else under that name, the
// result is empty, and items that are not objects are skipped.
std::vector<LoverDiaryContent> ReadEntries(const Json& page)
{
    std::vector<LoverDiaryContent> entries;
    const auto list = page.find("list");
    if (list == page.end() || !list->is_array())
        return entries;
    // Numbers are clamped while still doubles, because casting a double that does not fit the
    // integer type is undefined. An author of -5 becomes 0, and a createdAt of 1e12 becomes 4e9,
    // which still fits 32 bits.
    for (const Json& entry : *list)
        if (entry.is_object())
            entries.push_back({CommonFunc::ConvertIntDateTime(std::clamp(JsonNumber(entry, "createdAt"), 0.0, 4e9)),
                std::string(Beginning(JsonText(entry, "content"), kLongestEntry)),
                static_cast<u32>(std::clamp(JsonNumber(entry, "author"), 0.0, 4294967295.0))});
    return entries;
}

} // namespace

// Without a couple nothing is sent and onReturn does not run. Otherwise it receives an empty text
// on success or the error.
void ClientCouple::PostOneLoverDiary(const std::string& content, Callback<const std::string&> onReturn)
{
    if (!CoupleInfo())
        return;
    const ClientPlayer& player = ClientPlayer::Singleton();
    const WebServer::Form form = {{"serverid", CommonPlayerInfo::SereverID()}, {"coupleid", CoupleInfo()->m_nDBIndexID},
        {"author", player.RoleID()}, {"content", content}, {"writetime", ServerClock::SavedServerTime()}};
    // The handler owns the mask, so the mask lasts as long as the request is pending. It ends
    // before onReturn, which may open a message box or close the window.
    const auto answered = [onReturn, mask = Modules::UI::Hold<Modules::UI::WaitMask>(m_life)](const HttpResult& result) {
        mask->End();
        Json answer;
        onReturn(ReadJsonAnswer(result, answer));
    };
    WebServer::instance().Post(WebServer::AddressPhotoUrl() + "/api/v1/diary", form, m_life(answered));
}

// Takes the couple's id from the caller, so it serves other couples' diaries as well as the
// player's own. The windows count pages from 1 and hold their own mask if they want one.
void ClientCouple::GetLoverDiaryContent(u32 coupledid, i32 page, DiaryPage onReturn)
{
    const std::string url = WebServer::AddressPhotoUrl() + Format("/api/v1/diary/{0}/{1}?page={2}&size={3}",
                                                               CommonPlayerInfo::SereverID(), coupledid, page, kPageSize);
    WebServer::instance().GetDataByUrl(url, m_life([onReturn](const HttpResult& result) {
        Json answer;
        const std::string error = ReadJsonAnswer(result, answer);
        // After an error the caller gets 0 pages and no entries. The upper bound keeps the cast
        // within an i32: 3e9 pages would be told as 1000000.
        const double pages = error.empty() ? JsonNumber(answer, "totalPages") : 0;
        onReturn(error, error.empty() ? ReadEntries(answer) : std::vector<LoverDiaryContent>(),
            static_cast<i32>(std::clamp(pages, 0.0, 1e6)));
    }));
}

} // namespace ClientData
