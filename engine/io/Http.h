#pragma once
#include <atomic>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Format.h"
#include "engine/base/Life.h"

namespace engine {

/// What an answer may cost the client. A request whose answer becomes larger or slower ends with an error.
struct HttpLimit {
    std::size_t m_bytes = std::size_t(4) << 20; // as unpacked
    int m_seconds = 30; // from the connection to the last byte; 0: as long as the answer keeps up a least speed
    int m_slowSeconds = 30; // how long it may stay below that speed
};
inline constexpr HttpLimit kPictureLimit{std::size_t(8) << 20, 0};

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
/// Certificates are checked. Redirects lead to http and https only, and never from https to http, so whoever asked an https
/// address knows that the answer came from there.
class Http {
public:
    using Done = Callback<HttpResult>;

    static void Get(std::string url, Done done, const HttpLimit& limit = {});
    static void PostForm(std::string url, const std::vector<HttpField>& fields, Done done, const HttpLimit& limit = {});
    /// The files may take as long as they keep up the least speed.
    static void PostMultipart(
        std::string url, const std::vector<HttpField>& fields, const std::vector<HttpFile>& files, Done done);

    /// A blocking request, for the few callers that need one. The form is already encoded: "a=1&b=2".
    static HttpResult GetNow(const std::string& url);
    static HttpResult PostNow(const std::string& url, const std::string& encodedForm);

    /// A request for other threads. The callback runs on the HTTP thread and must not block it; at the program's end it may not
    /// run at all.
    static void Fetch(std::string url, const HttpLimit& limit, std::shared_ptr<std::atomic<float>> progress,
        std::function<void(HttpResult)> arrived);

    /// Tells the servers from now on in which language the player reads: "en". From any thread.
    static void SetLanguage(std::string_view tag);

    static bool IsSecure(std::string_view url); // https
    static std::string Escape(std::string_view text); // for a part of an address
    static std::string ForLog(std::string_view url); // without its query and user, which may hold keys
};

} // namespace engine
