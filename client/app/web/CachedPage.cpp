/*
 * Asks the web server for a page by sending the digest of the stored copy, then settles in the
 * reply's callback which body the caller gets and whether the copy is rewritten.
 */
#include "client/app/web/CachedPage.h"

#include "engine/io/Digest.h"
#include "engine/io/Files.h"

namespace {

std::string DigestOf(const std::optional<std::string>& copy)
{
    // "0" can't match a real digest, which has 32 digits. An empty copy still gets a digest.
    if (!copy)
        return "0";
    const std::array<u8, 16> digest = Md5(*copy);
    return Hex(digest.data(), digest.size());
}

} // namespace

void CachedPage::Fetch(std::string copy, std::string_view page, std::string_view method, WebServer::Form form, Fits fits,
                       Callback<PageAnswer> done)
{
    const std::string path = Files::InData(copy);
    form.emplace_back("md5", DigestOf(Files::Read(path)));
    WebServer& web = WebServer::instance();
    web.Post(page, method, form, {web.GetLife(), [path, fits, done = std::move(done)](const HttpResult& result) {
                 if (!result.Ok())
                     return done({});
                 if (result.m_body == "none")
                     return done({true, {}});
                 // "same" is ruled out first, so fits() isn't asked about that marker.
                 const bool isNew = result.m_body != "same" && fits(result.m_body);
                 if (isNew)
                     Files::Write(path, result.m_body);
                 done({true, isNew ? result.m_body : Files::Read(path).value_or("")});
             }});
}
