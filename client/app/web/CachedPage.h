#pragma once
#include "client/app/web/WebServer.h"

/// What the photo server says to a page that changes seldom.
struct PageAnswer {
    bool m_isAnswered = false; // false: the server could not be asked
    std::string m_body; // empty: there is none
};

/// Notices and their pictures. The server is told the digest of the copy in the data folder and answers "same", "none"
/// or the new body. A body that is not fit counts as none, and the copy stays.
class CachedPage {
public:
    using Fits = bool (*)(const std::string& body);

    static void Fetch(std::string copy, std::string_view page, std::string_view method, WebServer::Form form, Fits fits,
                      Callback<PageAnswer> done);
};
