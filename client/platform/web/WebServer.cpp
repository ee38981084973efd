/*
 * Builds addresses from the package's configuration, passes requests to Http and wraps the
 * callbacks in Logged. The shorter calls lead to the fuller ones: a Post by page becomes a Post by
 * URL, and GetData becomes GetDataByUrl. Logged binds the callback to this component's life and
 * logs failures. HttpRequest takes no callback: it returns the body, or throws through BodyOf.
 */
#include "client/platform/web/WebServer.h"

#include "client/config/app/PackageConfig.h"
#include "client/core/app/AppComponent.h"
#include "engine/io/Files.h"

namespace Common {

namespace {

constexpr std::string_view kTestServer = "TestServer"; // a preference with the address of a server to try out

// With the server S, photo and downloadjson give S/photo/downloadjson; an empty method gives
// S/photo.
std::string PageUrl(std::string url, std::string_view page, std::string_view method)
{
    for (const std::string_view part : {page, method})
        if (!part.empty())
            url.append("/").append(part);
    return url;
}

std::string BodyOf(HttpResult result, const std::string& url)
{
    if (!result.Ok())
        throw std::runtime_error(Format("no answer from {0}: {1}", Http::ForLog(url), result.m_error));
    return std::move(result.m_body);
}

} // namespace

WebServer& WebServer::instance() { return AppComponent<WebServer>("WebServer"); }

const std::string& WebServer::AddressPhotoUrl() { return PackageConfig::Config().f_photoServer; }
const std::string& WebServer::AddressStatUrl() { return PackageConfig::Config().f_statServer; }
std::string WebServer::AddressDataUrl() { return PackageConfig::FtpUrl(); }

void WebServer::Post(
    std::string_view page, std::string_view method, const Form& data, Http::Done result, const HttpLimit& limit, bool isTest)
{
    // A test request takes its server from Preferences instead of the package.
    const std::string server = isTest ? Preferences::GetString(kTestServer) : std::string(AddressPhotoUrl());
    Post(PageUrl(server, page, method), data, std::move(result), limit);
}

void WebServer::Post(const std::string& url, const Form& data, Http::Done result, const HttpLimit& limit)
{
    Http::PostForm(url, data, Logged("post error+{0}==url=={1}", url, std::move(result)), limit);
}

void WebServer::PostFile(std::string_view page, std::string_view method, const Form& data, Bytes file, Http::Done result)
{
    const std::string url = PageUrl(std::string(AddressPhotoUrl()), page, method);
    Http::PostMultipart(url, data, {{"file", "file.dat", "application/octet-stream", std::move(file)}},
        Logged("post error+{0}==url=={1}", url, std::move(result)));
}

void WebServer::GetData(std::string_view path, Http::Done result)
{
    // The two are joined as they stand; no slash is added between them.
    GetDataByUrl(AddressDataUrl() + std::string(path), std::move(result));
}

void WebServer::GetDataByUrl(const std::string& url, Http::Done result)
{
    Http::Get(url, Logged("Get error: {0}, url: {1}", url, std::move(result)));
}

Http::Done WebServer::Logged(std::string_view line, const std::string& url, Http::Done result)
{
    // The line is kept as a view, so its text must outlive the request, as the literals passed in
    // this class do. The url is copied in the form that Http::ForLog gives it.
    return m_life([line, url = Http::ForLog(url), result = std::move(result)](const HttpResult& answer) {
        result(answer);
        if (!answer.Ok())
            Log::Error(line, answer.m_error, url);
    });
}

std::string HttpRequest::SendPost(const std::string& url, const std::string& args)
{
    return BodyOf(Http::PostNow(url, args), url);
}

std::string HttpRequest::SendGet(const std::string& url, const std::string& args)
{
    // Empty args leave the url as it is; with a=1 the url U becomes U?a=1. The args are not
    // encoded here.
    return BodyOf(Http::GetNow(args.empty() ? url : url + "?" + args), url);
}

} // namespace Common
