#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Types.h"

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
    std::string m_path; // decoded, without the query
    std::string m_body;
    OrderedMap<std::string, std::string> m_fields;
    OrderedMap<std::string, WebFile> m_files;

    std::string Field(std::string_view name) const; // empty when there is none
};

struct WebAnswer {
    std::string m_body;
    int m_status = 200;
    std::string m_type = "application/octet-stream";
    std::string m_location; // for a redirect

    // How it misbehaves, when it shall.
    double m_delay = 0; // seconds before the answer
    bool m_isCut = false; // the connection breaks in the middle of the body
    bool m_isGarbage = false; // the body alone, which is no answer at all
};

/// The data and photo server of the demo world: HTTP on this machine only, on a thread of its own. What it
/// serves is asked for in this order: a trouble ordered for the path, its handler, a file of the content folder.
class DataServer {
public:
    using Handler = std::function<WebAnswer(const WebRequest&)>;

    explicit DataServer(u16 port = 0); // 0: any free one
    ~DataServer();

    u16 Port() const;
    std::string Url() const; // "http://127.0.0.1:4711"

    /// Files of this folder answer the paths below the prefix. "" serves it at the root.
    void Serve(std::string prefix, std::string folder);

    /// Answers one path, or with "/*" at its end everything below. Handlers run one at a time, on the server's thread.
    void On(std::string path, Handler handler);

    /// Answers the path like this until it is mended, whatever it serves otherwise.
    void Trouble(std::string path, WebAnswer answer);
    void Mend(std::string path);
    /// Is asked first about every request, on the server's thread; none lets it pass.
    using Meddler = std::function<std::optional<WebAnswer>(const WebRequest&)>;
    void SetMeddler(Meddler meddler);

    /// All that was asked for until now; with a path, only that.
    std::vector<WebRequest> Requests(std::string_view path = {}) const;

private:
    struct Listener;
    std::unique_ptr<Listener> m_listener;
};

} // namespace World
