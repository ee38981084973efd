#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Types.h"
#include "world/net/SlowLink.h"

namespace World {

using namespace engine;

struct WebFile {
    std::string m_name;
    std::string m_type;
    std::string m_bytes;
};

/// What a client asked for. Fields come from the address's query and from the form, encoded or multipart.
struct WebRequest {
    std::string m_method;
    std::string m_path; // It is decoded and has no query.
    std::string m_body;
    std::string m_language; // That of the player who asks, such as "zh". It is empty while the client has not chosen one.
    OrderedMap<std::string, std::string> m_fields;
    OrderedMap<std::string, WebFile> m_files;

    std::string Field(std::string_view name) const; // It returns an empty text for a missing field.
};

struct WebAnswer {
    std::string m_body;
    int m_status = 200;
    std::string m_type = "application/octet-stream";
    std::string m_location; // The target of a redirect.

    // Tests use the following to make the server misbehave.
    double m_delay = 0; // The answer comes after so many seconds.
    bool m_isCut = false; // The connection breaks in the middle of the body.
    bool m_isGarbage = false; // The body is sent without the HTTP header.
    int m_speed = 0; // So many bytes are sent each second. 0 sends all at once.
    std::string m_encoding; // How the body is packed, such as "deflate".
};

/// The data and photo server of the demo world: HTTP on the loopback address, on a thread of its own. For each request
/// it tries the interceptor, the answer set by Trouble, the path's handler and the served folders, in that order.
class DataServer {
public:
    using Handler = std::function<WebAnswer(const WebRequest&)>;

    explicit DataServer(u16 port = 0); // Port 0 takes any free one.
    ~DataServer();

    u16 Port() const;
    std::string Url() const; // "http://127.0.0.1:4711"

    /// Files of this folder answer the paths below the prefix. "" serves it at the root.
    void Serve(std::string prefix, std::string folder);

    /// Answers one path, or with "/*" at its end everything below. Handlers run one at a time, on the server's thread.
    void On(std::string path, Handler handler);

    /// Overrides the answer for a path until Mend is called.
    void Trouble(std::string path, WebAnswer answer);
    void Mend(std::string path);
    /// The interceptor sees every request first, on the server's thread. It returns no answer to let the request pass.
    using Interceptor = std::function<std::optional<WebAnswer>(const WebRequest&)>;
    void SetInterceptor(Interceptor interceptor);

    /// From now on answers come late, by the game's time, which Step tells. Those that are waiting already leave at once.
    void Delay(const SlowLink& link);
    void Step(double seconds);

    /// Returns the requests so far, or only those for one path.
    std::vector<WebRequest> Requests(std::string_view path = {}) const;
    std::string LastLanguage() const; // Returns the language of the last request that had one.

private:
    struct Listener;
    std::unique_ptr<Listener> m_listener;
};

} // namespace World
