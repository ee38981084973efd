#pragma once
#include <atomic>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Format.h"
#include "engine/base/Life.h"

namespace engine {

struct HttpResult {
    long m_status = 0; // 0 when no answer came
    std::string m_error; // empty when all is well; statuses from 400 on are errors
    std::string m_body;

    bool Ok() const { return m_error.empty(); }
};

/// One field of a form: {"serverid", id}. Numbers are written in decimal.
struct HttpField {
    template <class T>
    HttpField(std::string name, const T& value) : m_name(std::move(name)), m_value(ToText(value))
    {}
    std::string m_name;
    std::string m_value;
};
struct HttpFile {
    std::string m_field;
    std::string m_fileName;
    std::string m_type;
    Bytes m_bytes;
};

/// Web requests. Each answer comes once, on the main thread, in a later frame; any number run side by side.
/// Certificates are checked, redirects lead to http and https only. A request that stalls (no connection in 30 s,
/// no byte for 60 s) ends with an error.
class Http {
public:
    using Done = Callback<HttpResult>;

    static void Get(std::string url, Done done);
    static void PostForm(std::string url, const std::vector<HttpField>& fields, Done done);
    static void PostMultipart(
        std::string url, const std::vector<HttpField>& fields, const std::vector<HttpFile>& files, Done done);

    /// A blocking request, for the few callers that need one. The form is already encoded: "a=1&b=2".
    static HttpResult GetNow(const std::string& url);
    static HttpResult PostNow(const std::string& url, const std::string& encodedForm);

    /// A request for other threads. The callback runs on the HTTP thread and must not block it; at the program's end it may not
    /// run at all.
    static void Fetch(std::string url, std::shared_ptr<std::atomic<float>> progress, std::function<void(HttpResult)> arrived);

    static std::string Escape(std::string_view text); // for a part of an address
    static std::string ForLog(std::string_view url); // without its query and user, which may hold keys
};

} // namespace engine
