/*
 * Runs a small HTTP server on the loopback address, on a thread of its own. Each connection is a
 * coroutine that reads a request, lets Answer choose the reply and sends it, if so configured
 * late, slowly or broken. Answer asks the interceptor first, then the troubles, the handlers and
 * the folders. The methods of DataServer run on the caller's thread and share settings, request
 * log and game time with the coroutines under m_lock. Replies on a slow link wait until Step has
 * moved the game time far enough.
 */
#include "world/data/DataServer.h"

#include <list>
#include <mutex>
#include <thread>

#include <asio.hpp>

#include "engine/base/BackgroundWork.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "world/net/Crowd.h"

namespace World {

namespace {

using asio::ip::tcp;

// The receive buffer of a connection may grow to the sum of these two.
constexpr std::size_t kLargestHead = 64 << 10;
constexpr std::size_t kLargestBody = 4 << 20;
constexpr std::size_t kKeptRequests = 1000, kKeptBytes = 64 << 20;
constexpr std::size_t kMostConnections = 200;
constexpr std::size_t kMostLateAnswers = 15; // A client has one connection more, so its other requests are never held up.

// Turns a%2Bb+c into "a+b c". A percent sign without two hex digits after it stays as it is.
std::string Unescaped(std::string_view text)
{
    // Expects a hex digit. The bit 32 makes a letter small, so F and f both give 15.
    const auto digit = [](char c) { return c <= '9' ? c - '0' : (c | 32) - 'a' + 10; };
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i)
        if (text[i] == '%' && i + 2 < text.size() && std::isxdigit(static_cast<u8>(text[i + 1])) &&
            std::isxdigit(static_cast<u8>(text[i + 2]))) {
            plain += static_cast<char>(digit(text[i + 1]) * 16 + digit(text[i + 2]));
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    return plain;
}

void AddFields(std::string_view encoded, WebRequest& request)
{
    for (const std::string_view field : Split(encoded, "&", Empty::Drop)) {
        // A field without a sign gets an empty value: a=1&b gives a the value 1 and b none. Names
        // and values are unescaped only after the splitting, so an escaped & or = does not divide
        // them.
        const std::size_t sign = std::min(field.find('='), field.size());
        request.m_fields.Set(Unescaped(field.substr(0, sign)), Unescaped(field.substr(std::min(sign + 1, field.size()))));
    }
}

/// Returns the value of a header field, or an empty text when it is missing.
std::string Header(std::string_view head, std::string_view name)
{
    for (const std::string_view line : Split(head, "\r\n", Empty::Drop)) {
        const std::size_t colon = line.find(':');
        // Only the line's side is made small, so callers must pass the name in small letters. The
        // first matching line wins.
        if (colon != line.npos && ToLower(line.substr(0, colon)) == name)
            return std::string(Trim(line.substr(colon + 1)));
    }
    return {};
}

/// A parameter of a header's value: name="photo".
std::string Parameter(std::string_view value, std::string_view name)
{
    for (std::string_view part : Split(value, ";")) {
        part = Trim(part);
        // The sign must follow directly, or a longer parameter that begins with the same letters
        // would match.
        if (part.size() > name.size() && part.starts_with(name) && part[name.size()] == '=')
            return std::string(Trim(part.substr(name.size() + 1), "\""));
    }
    return {};
}

void AddParts(std::string_view body, const std::string& boundary, WebRequest& request)
{
    // Goes from border to border: at marks the start of one, and the next one is sought together
    // with the line break before it, which does not belong to the content.
    const std::string border = "--" + boundary;
    std::size_t at = body.find(border);
    while (at != body.npos) {
        const std::size_t begin = at + border.size() + 2; // This skips the boundary line.
        const std::size_t headEnd = body.find("\r\n\r\n", begin);
        at = body.find("\r\n" + border, begin);
        // The last border has no further head and border behind it, so the loop normally ends
        // here. A part that is not complete is dropped.
        if (headEnd == body.npos || at == body.npos || headEnd > at)
            return;
        const std::string_view head = body.substr(begin, headEnd - begin);
        const std::string_view content = body.substr(headEnd + 4, at - headEnd - 4);
        const std::string disposition = Header(head, "content-disposition");
        const std::string name = Parameter(disposition, "name");
        // The file name decides whether a part is a file. A part with an empty one becomes a plain
        // field.
        if (const std::string file = Parameter(disposition, "filename"); !file.empty())
            request.m_files.Set(name, {file, Header(head, "content-type"), std::string(content)});
        else
            request.m_fields.Set(name, std::string(content));
        at += 2;
    }
}

WebRequest Parsed(std::string_view head, std::string body)
{
    WebRequest request;
    const std::vector<std::string_view> words = Split(head.substr(0, head.find("\r\n")), " ");
    // The exception leaves Talk, so the client gets no answer and its connection closes.
    if (words.size() != 3)
        throw std::runtime_error("the request has no proper first line");
    const std::string_view target = words[1];
    // The target is divided before it is unescaped, so an escaped question mark stays part of the
    // path.
    const std::size_t query = std::min(target.find('?'), target.size());
    request.m_method = words[0];
    request.m_path = Unescaped(target.substr(0, query));
    // Fields of the query and of a form in the body end up in the same collection.
    AddFields(target.substr(std::min(query + 1, target.size())), request);
    request.m_language = Header(head, "accept-language");
    const std::string type = Header(head, "content-type");
    if (type.starts_with("application/x-www-form-urlencoded"))
        AddFields(body, request);
    else if (type.starts_with("multipart/form-data"))
        AddParts(body, Parameter(type, "boundary"), request);
    // The body is moved last because the parsing above works on views of it.
    request.m_body = std::move(body);
    return request;
}

// Garbage goes out without any head. A cut answer announces the full length but carries half of
// the body: for 100 bytes the head says 100 and 50 follow.
std::string Encoded(const WebAnswer& answer)
{
    if (answer.m_isGarbage)
        return answer.m_body;
    std::string text = Format(
        "HTTP/1.1 {0} -\r\nContent-Length: {1}\r\nContent-Type: {2}\r\n", answer.m_status, answer.m_body.size(), answer.m_type);
    if (!answer.m_encoding.empty())
        text += "Content-Encoding: " + answer.m_encoding + "\r\n";
    if (!answer.m_location.empty())
        text += "Location: " + answer.m_location + "\r\n";
    text += "\r\n";
    text += answer.m_isCut ? std::string_view(answer.m_body).substr(0, answer.m_body.size() / 2) : answer.m_body;
    return text;
}

// The prefix must end at a slash or at the end of the path: /res covers /res and /res/a, but not
// /results.
bool IsBelow(std::string_view path, std::string_view prefix)
{
    return path.starts_with(prefix) && (path.size() == prefix.size() || path[prefix.size()] == '/');
}

} // namespace

std::string WebRequest::Field(std::string_view name) const
{
    const std::string* value = m_fields.Find(name);
    return value ? *value : std::string();
}

// Holds the network thread and all it works with. The coroutines run on that thread alone, so
// m_lock is needed only for what the DataServer methods touch as well.
struct DataServer::Listener {
    explicit Listener(u16 port) : m_acceptor(m_context, tcp::endpoint(asio::ip::address_v4::loopback(), port))
    {
        // The first coroutine is queued before the thread starts, since run() returns at once when
        // there is nothing to do.
        asio::co_spawn(m_context, Accept(), asio::detached);
        m_thread = std::thread([this] { m_context.run(); });
    }
    ~Listener()
    {
        // After the join no coroutine runs any more, so the members can be destroyed.
        m_context.stop();
        m_thread.join();
    }

    /// Goes on whatever happens to one connection.
    asio::awaitable<void> Accept()
    {
        for (;;) {
            std::error_code failure;
            tcp::socket socket = co_await m_acceptor.async_accept(asio::redirect_error(asio::use_awaitable, failure));
            if (failure) {
                Log::Error("the data server cannot take a connection: {0}", failure.message());
                // A failure such as too many open files may last. Without the pause the loop would
                // spin and fill the log.
                co_await Pause(0.1);
                continue;
            }
            m_connections.MakeRoom();
            asio::co_spawn(m_context, Talk(std::move(socket)), asio::detached);
        }
    }

    /// Serves the requests of one connection. It ends with the error that the closed socket raises.
    asio::awaitable<void> Talk(tcp::socket socket)
    {
        // Closing the socket makes the pending read or write fail, which ends this coroutine. The
        // error of the closing itself is ignored.
        Crowd::Place place(m_connections, [&socket] {
            std::error_code failure;
            socket.close(failure);
            return true;
        });
        socket.set_option(tcp::no_delay(true));
        // Lives across requests, because a read may bring in more than the head: part of the body
        // or even the next request.
        std::string received;
        for (;;) {
            auto buffer = asio::dynamic_buffer(received, kLargestHead + kLargestBody);
            const std::size_t headLength = co_await asio::async_read_until(socket, buffer, "\r\n\r\n", asio::use_awaitable);
            place.SpeakUp();
            // A copy, as reading the body may move the buffer.
            const std::string head = received.substr(0, headLength);
            // With a head of 200 bytes, a body of 50 and 230 bytes received, 20 more are read.
            // Without the header field the body counts as empty.
            const std::size_t length = headLength + ParseOrZero<u32>(Header(head, "content-length"));
            if (received.size() < length)
                co_await asio::async_read(socket, buffer, asio::transfer_exactly(length - received.size()), asio::use_awaitable);
            const WebAnswer answer = Answer(Parsed(head, received.substr(headLength, length - headLength)));
            // Removes just this request; what has already arrived of the next one stays.
            received.erase(0, length);

            // The answer's own delay runs in real time, that of the slow link in game time.
            co_await Pause(answer.m_delay);
            co_await Delay();
            const std::string text = Encoded(answer);
            // With a speed, an ordinary answer's head goes out at once and its body byte by byte:
            // 100 bytes at a speed of 50 take about two seconds.
            std::size_t sent = answer.m_speed > 0 ? text.size() - answer.m_body.size() : text.size();
            co_await asio::async_write(socket, asio::buffer(text, sent), asio::use_awaitable);
            for (; sent < text.size(); ++sent) {
                co_await Pause(1.0 / answer.m_speed);
                co_await asio::async_write(socket, asio::buffer(&text[sent], 1), asio::use_awaitable);
            }
            // Returning closes the socket. The client then sees the end of a cut body, for whose
            // other half it would otherwise wait.
            if (answer.m_isCut || answer.m_isGarbage)
                co_return;
        }
    }

    asio::awaitable<void> Pause(double seconds)
    {
        if (seconds <= 0)
            co_return;
        asio::steady_timer timer(m_context, std::chrono::microseconds(static_cast<i64>(seconds * 1e6)));
        co_await timer.async_wait(asio::use_awaitable);
    }

    /// On a slow link an answer waits for the game's time. Meanwhile frames go on, and do not await it.
    asio::awaitable<void> Delay()
    {
        // This timer never runs out by itself. Only the cancel in SendUntil ends the wait, and it
        // arrives as an error code, which is why it is redirected and not thrown.
        asio::steady_timer timer(m_context, asio::steady_timer::time_point::max());
        {
            // The lock must be released before the wait. Held across it, it would block Step,
            // which is what ends the wait.
            const std::scoped_lock lock(m_lock);
            const double delay = m_link.Next();
            if (delay == 0)
                co_return;
            // When all places are taken, the answer that is due first leaves early, along with
            // others due at the same moment, which makes room for this one.
            if (m_lateAnswers.size() == kMostLateAnswers)
                SendUntil(std::ranges::min_element(m_lateAnswers, {}, &LateAnswer::m_due)->m_due);
            m_lateAnswers.emplace_back(m_time + delay, timer);
        }
        std::error_code isDue;
        co_await timer.async_wait(asio::redirect_error(asio::use_awaitable, isDue));
    }

    // Releases the answers that are due by this game time. The caller must hold m_lock.
    void SendUntil(double time)
    {
        std::erase_if(m_lateAnswers, [&](const LateAnswer& answer) {
            // The cancel is posted because this may run on another thread, before the coroutine
            // has begun to wait, and would then have no effect. On the context's single thread it
            // comes after the coroutine has suspended.
            if (answer.m_due <= time)
                asio::post(m_context, [&timer = answer.m_timer] { timer.cancel(); });
            return answer.m_due <= time;
        });
    }

    WebAnswer Answer(const WebRequest& request)
    {
        std::unique_lock lock(m_lock);
        // Each request is logged before anything answers it, so those that meet trouble or a 404
        // are recorded too.
        m_requests.push_back(request);
        m_keptBytes += request.m_body.size();
        // Drops the oldest requests until both the number and the bytes of the bodies are within
        // their limits.
        while (m_requests.size() > kKeptRequests || m_keptBytes > kKeptBytes) {
            m_keptBytes -= m_requests.front().m_body.size();
            m_requests.erase(m_requests.begin());
        }
        if (!request.m_language.empty())
            m_lastLanguage = request.m_language;
        // Runs with m_lock held, unlike a handler. It must not call a method of the server that
        // takes the lock, or it would wait for itself.
        if (const std::optional<WebAnswer> intercepted = m_interceptor ? m_interceptor(request) : std::nullopt)
            return *intercepted;
        if (const WebAnswer* trouble = m_troubles.Find(request.m_path))
            return *trouble;
        // This is a copy, so the handler can be replaced by another thread while it runs.
        if (const Handler handler = FindHandler(request.m_path)) {
            lock.unlock(); // The handler may change what the server serves.
            try {
                return handler(request);
            } catch (const std::exception& error) {
                Log::Error("the data server cannot answer {0}: {1}", request.m_path, error.what());
                return {error.what(), 500};
            }
        }
        // If a folder lacks the file, the search goes on with the next one whose prefix fits. With
        // the prefix /res, the path /res/a/b.png leads to a/b.png in the folder.
        for (const auto& [prefix, folder] : m_folders)
            if (IsBelow(request.m_path, prefix)) {
                const std::string_view name = Trim(std::string_view(request.m_path).substr(prefix.size()), "/");
                if (Files::IsPlainPath(name))
                    if (std::optional<std::string> content = Files::Read(folder + "/" + std::string(name)))
                        return {std::move(*content)};
            }
        return {"there is no " + request.m_path, 404};
    }

    Handler FindHandler(std::string_view path) const
    {
        if (const Handler* exact = m_handlers.Find(path))
            return *exact;
        for (const auto& [pattern, handler] : m_handlers)
            if (pattern.ends_with("/*") && IsBelow(path, std::string_view(pattern).substr(0, pattern.size() - 2)))
                return handler;
        return {};
    }

    // Stands before m_context and so is destroyed after it, because the coroutines that end with
    // the context still hold places in it.
    Crowd m_connections{kMostConnections}; // Those that are left end with the context.
    asio::io_context m_context{1};
    tcp::acceptor m_acceptor;
    // Asked from the open socket, so it is the real port even if the system chose it for a
    // requested 0. It must stand after m_acceptor.
    const u16 m_port = m_acceptor.local_endpoint().port();
    std::thread m_thread;

    std::mutex m_lock; // It guards the members below.
    OrderedMap<std::string, Handler> m_handlers;
    OrderedMap<std::string, WebAnswer> m_troubles;
    Interceptor m_interceptor;
    OrderedMap<std::string, std::string> m_folders;
    std::vector<WebRequest> m_requests;
    std::size_t m_keptBytes = 0; // In their bodies.
    struct LateAnswer {
        double m_due;
        // Belongs to the suspended coroutine in Delay, which cannot go on before the cancel that
        // follows the removal of this entry.
        asio::steady_timer& m_timer;
        BackgroundWork::Rest m_rest{};
    };
    std::list<LateAnswer> m_lateAnswers;
    SlowLink m_link;
    double m_time = 0;
    std::string m_lastLanguage;
};

DataServer::DataServer(u16 port) : m_listener(std::make_unique<Listener>(port)) {}
// Stands here because the unique_ptr needs the complete Listener to destroy it.
DataServer::~DataServer() = default;

// Needs no lock, as the port is constant.
u16 DataServer::Port() const { return m_listener->m_port; }
std::string DataServer::Url() const { return Format("http://127.0.0.1:{0}", Port()); }

void DataServer::Serve(std::string prefix, std::string folder)
{
    const std::scoped_lock lock(m_listener->m_lock);
    m_listener->m_folders.Set(std::move(prefix), std::move(folder));
}

void DataServer::On(std::string path, Handler handler)
{
    const std::scoped_lock lock(m_listener->m_lock);
    m_listener->m_handlers.Set(std::move(path), std::move(handler));
}

void DataServer::Trouble(std::string path, WebAnswer answer)
{
    const std::scoped_lock lock(m_listener->m_lock);
    m_listener->m_troubles.Set(std::move(path), std::move(answer));
}

// Until this is called with the same path, the trouble hides any handler or folder for it.
void DataServer::Mend(std::string path)
{
    const std::scoped_lock lock(m_listener->m_lock);
    m_listener->m_troubles.Remove(path);
}

void DataServer::SetInterceptor(Interceptor interceptor)
{
    const std::scoped_lock lock(m_listener->m_lock);
    m_listener->m_interceptor = std::move(interceptor);
}

void DataServer::Delay(const SlowLink& link)
{
    const std::scoped_lock lock(m_listener->m_lock);
    m_listener->m_link = link;
    // Answers still waiting were timed for the old link, so all of them are let go at once.
    m_listener->SendUntil(std::numeric_limits<double>::infinity());
}

// Game time moves only here. While nobody calls this, a late answer leaves only when its place is
// needed or the link changes.
void DataServer::Step(double seconds)
{
    const std::scoped_lock lock(m_listener->m_lock);
    m_listener->m_time += seconds;
    m_listener->SendUntil(m_listener->m_time);
}

std::string DataServer::LastLanguage() const
{
    const std::scoped_lock lock(m_listener->m_lock);
    return m_listener->m_lastLanguage;
}

std::vector<WebRequest> DataServer::Requests(std::string_view path) const
{
    const std::scoped_lock lock(m_listener->m_lock);
    // A copy, oldest first, which the caller can read while new requests come in. An empty path
    // keeps them all.
    std::vector<WebRequest> requests = m_listener->m_requests;
    if (!path.empty())
        std::erase_if(requests, [&](const WebRequest& request) { return request.m_path != path; });
    return requests;
}

} // namespace World
