#pragma once
#include "client/core/scene/GameBehaviour.h"
#include "engine/io/Http.h"

namespace Common {

/// Sends requests to the photo, data and statistics servers. Each callback runs once, on the main thread, also after a failure,
/// which Ok() reports and the log records. All requests end with this component.
///
///   WebServer::instance().Post("photo", "downloadjson", {{"serverid", server}, {"playerid", role}}, {this, &X::OnPhotos});
class WebServer : public GameBehaviour {
public:
    using Form = std::vector<HttpField>;

    static WebServer& instance();

    /// To the photo server's page; parts that are empty are left out.
    void Post(std::string_view page, std::string_view method, const Form& data, Http::Done result, const HttpLimit& limit = {},
        bool isTest = false);
    void PostFile(std::string_view page, std::string_view method, const Form& data, Bytes file, Http::Done result);
    void Post(const std::string& url, const Form& data, Http::Done result, const HttpLimit& limit = {});

    void GetData(std::string_view path, Http::Done result); // in this run's folder of the data server
    void GetDataByUrl(const std::string& url, Http::Done result);

    static const std::string& AddressPhotoUrl();
    static const std::string& AddressStatUrl();
    static std::string AddressDataUrl();

private:
    Http::Done Logged(std::string_view line, const std::string& url, Http::Done result);
};

/// The same as a task that returns the answer's text. A failure raises an error.
class HttpRequest {
public:
    static std::string SendPost(const std::string& url, const std::string& args); // an encoded form
    static std::string SendGet(const std::string& url, const std::string& args = {});
};

} // namespace Common
