#pragma once
#include <string>
#include <vector>

#include "engine/base/Life.h"

namespace engine {

struct HttpResult {
    long m_status = 0;                                         // 0 when no answer came
    std::string m_error;                                       // empty when all is well
    std::string m_body;

    bool Ok() const { return m_error.empty(); }
};

struct HttpField {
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
    static void PostForm(std::string url, std::vector<HttpField> fields, Done done);
    static void PostMultipart(std::string url, std::vector<HttpField> fields, std::vector<HttpFile> files, Done done);

    /// The few callers that wait for their answer.
    static HttpResult GetNow(const std::string& url);
    static HttpResult PostNow(const std::string& url, const std::vector<HttpField>& fields);

    static std::string Escape(std::string_view text);          // for a part of an address
};

} // namespace engine
