/*
 * Fetches the notice page through CachedPage and turns its JSON into a NoticeText. The check
 * handed to CachedPage and the final callback both go through Read, so a page passes as a notice
 * exactly when its text can be reported.
 */
#include "client/app/notice/NoticeText.h"

#include <nlohmann/json.hpp>

#include "client/platform/web/CachedPage.h"
#include "engine/base/Json.h"

namespace ClientData {

namespace {

std::optional<NoticeText> Read(const std::string& body)
{
    try {
        // An array or a bare number is valid JSON too, but it has no named fields to take.
        if (const Json notice = ParseJson(body); notice.is_object())
            return NoticeText{JsonText(notice, "titleup"), JsonText(notice, "titlemiddle"), JsonText(notice, "titledown"),
                JsonText(notice, "content")};
    } catch (const std::exception&) { // some page that is not ours
    }
    return std::nullopt;
}

bool IsNotice(const std::string& body) { return Read(body).has_value(); }

} // namespace

void NoticeText::Fetch(Callback<bool, const std::optional<NoticeText>&> done)
{
    CachedPage::Fetch("notice/1/notice.txt", "notice", "getnoticecontent", {}, IsNotice,
        WebServer::instance().GetLife()(
            [done = std::move(done)](const PageAnswer& answer) { done(answer.m_isAnswered, Read(answer.m_body)); }));
}

} // namespace ClientData
