/*
 * Sends the MD5 of the kept copy with the request and delivers either that copy or the new body,
 * which then replaces it on disk.
 */
#include "client/platform/web/CachedPage.h"

#include "engine/io/Digest.h"
#include "engine/io/Files.h"

void CachedPage::Fetch(
    std::string copy, std::string_view page, std::string_view method, WebServer::Form form, Fits fits, Callback<PageAnswer> done)
{
    const std::string path = Files::InData(copy);
    const std::optional<std::string> kept = Files::Read(path);
    // Without a copy the digest is "0", which no MD5 text can equal.
    form.emplace_back("md5", kept ? Md5Hex(*kept) : "0");
    WebServer& web = WebServer::instance();
    web.Post(page, method, form, web.GetLife()([path, fits, done = std::move(done)](const HttpResult& result) {
        if (!result.Ok())
            return done({});
        const bool isSame = result.m_body == "same";
        // The copy is read again when the answer arrives, and it has to pass fits as well.
        const std::string body = isSame ? Files::Read(path).value_or("") : result.m_body;
        if (body == "none" || !fits(body))
            return done({true, {}});
        if (!isSame)
            Files::Write(path, body);
        done({true, body});
    }),
        kPictureLimit);
}
