#pragma once
#include "client/platform/web/WebServer.h"

/// What the photo server says to a page that changes seldom.
struct PageAnswer {
    bool m_isAnswered = false; // false: the server could not be asked
    std::string m_body; // empty if the server has no such page
};

/// Caches notices and their pictures. The request carries the digest of the cached copy, and the server answers "same", "none" or
/// the new body. An invalid body counts as "none" and leaves the copy alone.
class CachedPage {
public:
    using Fits = bool (*)(const std::string& body);

    static void Fetch(std::string copy, std::string_view page, std::string_view method, WebServer::Form form, Fits fits,
        Callback<PageAnswer> done);
};
