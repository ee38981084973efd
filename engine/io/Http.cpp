/*
 * Performs web requests with libcurl, either blocking on the caller's thread or side by side on
 * one HTTP thread. An Exchange holds all that one request needs, from its options to the body
 * received. Web takes exchanges over from other threads through a locked list, drives them and
 * hands each finished one's result to its m_arrived. For the main thread's requests, Waiting keeps
 * the callbacks under numbers, and m_arrived posts number and result to the Loop, which calls back
 * there. Fetch goes to Web directly, so its callback runs on the HTTP thread.
 */
#include "engine/io/Http.h"

#include <chrono>
#include <mutex>
#include <thread>

#include <curl/curl.h>

#include "engine/base/BackgroundWork.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

constexpr long kConnectSeconds = 30;
constexpr long kLeastSpeed = 1000; // bytes a second
// Further requests to the same server wait inside the library until a connection is free.
constexpr long kConnectionsPerServer = 16;

// Makes a deleter for unique_ptr out of a C library's free function, without storing a pointer to
// it.
template <auto Function>
struct FreeWith {
    template <class T>
    void operator()(T* value) const
    {
        Function(value);
    }
};

// Locked because the language may be set on one thread while another sets up an exchange. Get
// returns a copy, so nobody reads the text outside the lock.
class OwnLanguage {
public:
    void Set(std::string_view tag)
    {
        const std::scoped_lock lock(m_lock);
        m_tag = tag;
    }
    std::string Get()
    {
        const std::scoped_lock lock(m_lock);
        return m_tag;
    }

private:
    std::mutex m_lock;
    std::string m_tag;
};

/// One exchange with a server, from its set-up to its result.
class Exchange {
public:
    explicit Exchange(const std::string& url, const HttpLimit& limit = {}) : m_limit(limit)
    {
        // A static local, so the library is set up once, by whichever thread comes first, and
        // later exchanges see the same outcome.
        static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
        m_handle.reset(ready == CURLE_OK ? curl_easy_init() : nullptr);
        if (!m_handle)
            throw std::runtime_error("the web library does not start");
        Set(CURLOPT_URL, url.c_str());
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        // An https address may only lead on to https; one that began as http may go to either.
        Set(CURLOPT_REDIR_PROTOCOLS_STR, Http::IsSecure(url) ? "https" : "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 10L);
        Set(CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
        Set(CURLOPT_LOW_SPEED_LIMIT, kLeastSpeed);
        // Together with the least speed this ends a stalled transfer, and it is the only brake on
        // the answer's time when m_seconds is 0.
        Set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(limit.m_slowSeconds));
        // Keeps the library from using signals for its timeouts, which does not go well with
        // several threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_ACCEPT_ENCODING, ""); // whatever the library can unpack
        Set(CURLOPT_ERRORBUFFER, m_error.data());
        Set(CURLOPT_WRITEFUNCTION, &Exchange::Take);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_XFERINFOFUNCTION, &Exchange::Progress);
        Set(CURLOPT_XFERINFODATA, this);
        // Without this the library would not call Progress, and neither the time limit nor the
        // progress display would work.
        Set(CURLOPT_NOPROGRESS, 0L);
        // An empty header takes out the library's own: otherwise it could ask the server's leave
        // before a large form and wait for the reply.
        m_headers.reset(curl_slist_append(nullptr, "Expect:")); // large forms go at once
        if (const std::string language = Single<OwnLanguage>().Get(); !language.empty())
            curl_slist_append(m_headers.get(), ("Accept-Language: " + language).c_str());
        Set(CURLOPT_HTTPHEADER, m_headers.get());
    }

    void SetForm(std::string encoded)
    {
        // The library does not copy the form but reads it while sending, so it has to live in a
        // member and stay unchanged until the exchange ends.
        m_form = std::move(encoded);
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(m_form.size()));
        Set(CURLOPT_POSTFIELDS, m_form.data());
    }

    void SetForm(const std::vector<HttpField>& fields, const std::vector<HttpFile>& files)
    {
        m_parts.reset(curl_mime_init(m_handle.get()));
        for (const HttpField& field : fields) {
            curl_mimepart* part = curl_mime_addpart(m_parts.get());
            curl_mime_name(part, field.m_name.c_str());
            // The library copies names and values into the part, so the caller's fields and files
            // need not outlive this call.
            curl_mime_data(part, field.m_value.data(), field.m_value.size());
        }
        for (const HttpFile& file : files) {
            curl_mimepart* part = curl_mime_addpart(m_parts.get());
            curl_mime_name(part, file.m_field.c_str());
            curl_mime_filename(part, file.m_fileName.c_str());
            curl_mime_type(part, file.m_type.c_str());
            curl_mime_data(part, reinterpret_cast<const char*>(file.m_bytes.data()), file.m_bytes.size());
        }
        Set(CURLOPT_MIMEPOST, m_parts.get());
    }

    void ShowProgress(std::shared_ptr<std::atomic<float>> progress) { m_progress = std::move(progress); }

    // Call it once, after the transfer has ended: it moves the body out. The body stays in the
    // result even with an error, so a caller can read what a server sent along with a status 404.
    HttpResult Result(CURLcode code)
    {
        HttpResult result;
        curl_easy_getinfo(m_handle.get(), CURLINFO_RESPONSE_CODE, &result.m_status);
        // Comes first because a broken limit also makes the library report a failure, and its
        // general words would hide the reason.
        if (!m_excess.empty())
            result.m_error = m_excess;
        else if (code != CURLE_OK)
            result.m_error = m_error[0] ? m_error.data() : curl_easy_strerror(code);
        else if (result.m_status >= 400)
            result.m_error = Format("HTTP status {0}", result.m_status);
        result.m_body = std::move(m_body);
        return result;
    }

    HttpResult Run() { return Result(curl_easy_perform(m_handle.get())); }
    CURL* Handle() const { return m_handle.get(); }

    std::function<void(HttpResult)> m_arrived;

private:
    template <class T>
    void Set(CURLoption option, T value)
    {
        curl_easy_setopt(m_handle.get(), option, value);
    }

    static std::size_t Take(char* bytes, std::size_t size, std::size_t count, void* self)
    {
        Exchange& exchange = *static_cast<Exchange*>(self);
        // Checked before the piece is added, so the body never grows beyond the limit. With
        // 4194304 bytes allowed and 4194000 there, a piece of 1000 ends the exchange. The pieces
        // arrive unpacked, so a small packed answer cannot unfold without bound.
        if (exchange.m_body.size() + size * count > exchange.m_limit.m_bytes) {
            exchange.m_excess = Format("the answer has more than {0} bytes", exchange.m_limit.m_bytes);
            exchange.m_body = {};
            // The library takes any count other than the one it offered for a failed write.
            return 0; // ends the exchange
        }
        exchange.m_body.append(bytes, size * count);
        return size * count;
    }

    /// Called at least once a second from the connection on, so the time that a request waits for its turn does not count.
    static int Progress(void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t)
    {
        Exchange& exchange = *static_cast<Exchange*>(self);
        // The total is 0 as long as the length is unknown; the progress then keeps its last value.
        if (total > 0 && exchange.m_progress)
            *exchange.m_progress = static_cast<float>(static_cast<double>(now) / static_cast<double>(total));
        const auto time = std::chrono::steady_clock::now();
        // A time point of zero means that the clock has not started. The first call starts it, so
        // with a limit of 30 seconds the first call 30 seconds or more later ends the exchange.
        if (exchange.m_begun == decltype(time)())
            exchange.m_begun = time;
        const int seconds = exchange.m_limit.m_seconds;
        if (seconds == 0 || time - exchange.m_begun < std::chrono::seconds(seconds))
            return 0;
        exchange.m_excess = Format("the answer takes longer than {0} seconds", seconds);
        return 1; // ends the exchange
    }

    const HttpLimit m_limit;
    std::string m_excess; // what went beyond the limit
    std::chrono::steady_clock::time_point m_begun;
    std::unique_ptr<curl_slist, FreeWith<curl_slist_free_all>> m_headers;
    std::unique_ptr<curl_mime, FreeWith<curl_mime_free>> m_parts;
    std::unique_ptr<CURL, FreeWith<curl_easy_cleanup>> m_handle; // goes first: it uses the others
    std::string m_form;
    std::string m_body;
    std::array<char, CURL_ERROR_SIZE> m_error{};
    std::shared_ptr<std::atomic<float>> m_progress;
    BackgroundWork m_work;
};

/// Runs all exchanges side by side on one thread.
class Web {
public:
    Web() : m_multi(curl_multi_init())
    {
        curl_multi_setopt(m_multi.get(), CURLMOPT_MAX_HOST_CONNECTIONS, kConnectionsPerServer);
        // Started last, when the members that Run uses exist; m_thread is also declared last for
        // this.
        m_thread = std::thread([this] { Run(); }); // From now on the library's handle belongs to it.
    }
    ~Web()
    {
        {
            // The flag is set before the wake-up, so the thread finds it in its next TakeNew. Once
            // it has been joined, this thread may use the library's handle again. Exchanges still
            // running are dropped without a call to m_arrived.
            const std::scoped_lock lock(m_lock);
            m_isEnding = true;
        }
        curl_multi_wakeup(m_multi.get());
        m_thread.join();
        for (const std::unique_ptr<Exchange>& exchange : m_running) {
            curl_easy_setopt(exchange->Handle(), CURLOPT_QUICK_EXIT, 1L); // a name look-up could take long
            curl_multi_remove_handle(m_multi.get(), exchange->Handle());
        }
    }

    void Begin(std::unique_ptr<Exchange> exchange)
    {
        {
            const std::scoped_lock lock(m_lock);
            m_new.push_back(std::move(exchange));
        }
        // The one call on this handle that another thread may make while the HTTP thread uses it.
        // Without it a new exchange could wait up to a second for the poll to end.
        curl_multi_wakeup(m_multi.get());
    }

private:
    void Run()
    {
        while (TakeNew()) {
            int running = 0;
            curl_multi_perform(m_multi.get(), &running);
            int left = 0;
            while (const CURLMsg* message = curl_multi_info_read(m_multi.get(), &left))
                if (message->msg == CURLMSG_DONE)
                    Finish(message->easy_handle, message->data.result);
            // Sleeps until a connection has something to do, a wake-up comes or a second has
            // passed.
            curl_multi_poll(m_multi.get(), nullptr, 0, 1000, nullptr);
        }
    }

    bool TakeNew()
    {
        // The lock guards m_new and m_isEnding only. m_running needs none, as other threads leave
        // it alone until the HTTP thread has been joined.
        const std::scoped_lock lock(m_lock);
        for (std::unique_ptr<Exchange>& exchange : m_new) {
            curl_multi_add_handle(m_multi.get(), exchange->Handle());
            m_running.push_back(std::move(exchange));
        }
        m_new.clear();
        return !m_isEnding;
    }

    void Finish(CURL* handle, CURLcode code)
    {
        curl_multi_remove_handle(m_multi.get(), handle);
        const auto place = std::ranges::find(m_running, handle, &Exchange::Handle);
        // Taken out of the list before its callback runs, and without the lock held, so the
        // callback may begin another exchange. The exchange itself is freed when this method
        // returns.
        const std::unique_ptr<Exchange> exchange = std::move(*place);
        m_running.erase(place);
        exchange->m_arrived(exchange->Result(code));
    }

    std::unique_ptr<CURLM, FreeWith<curl_multi_cleanup>> m_multi;
    std::vector<std::unique_ptr<Exchange>> m_running; // the thread's own
    std::mutex m_lock;
    std::vector<std::unique_ptr<Exchange>> m_new;
    bool m_isEnding = false;
    std::thread m_thread;
};

/// The pending requests. Callbacks stay on the main thread; the HTTP thread knows only their numbers.
class Waiting {
public:
    Waiting() { Single<Loop>(); } // it must last as long as answers can come

    void Begin(std::unique_ptr<Exchange> exchange, Http::Done done)
    {
        const u64 number = ++m_last;
        // Stored before the exchange starts, so an answer finds its callback. There is no lock
        // here: this belongs to the main thread.
        m_done.emplace(number, std::move(done));
        exchange->m_arrived = [number](HttpResult result) {
            Single<Loop>().Post([number, result = std::move(result)] { Single<Waiting>().Answer(number, result); });
        };
        Single<Web>().Begin(std::move(exchange));
    }

private:
    void Answer(u64 number, const HttpResult& result)
    {
        // The entry leaves the map before its callback runs, so a callback may begin new requests,
        // and no number is answered twice.
        if (const auto waiting = m_done.extract(number))
            waiting.mapped()(result);
    }

    std::unordered_map<u64, Http::Done> m_done;
    u64 m_last = 0;
};

// The fields 'a' with 1 and 'b' with 'x y' become a=1&b=x%20y. Names and values are escaped apart,
// so an & within a value cannot split it.
std::string Encoded(const std::vector<HttpField>& fields)
{
    std::string form;
    for (const HttpField& field : fields)
        form += (form.empty() ? "" : "&") + Http::Escape(field.m_name) + "=" + Http::Escape(field.m_value);
    return form;
}

} // namespace

void Http::Get(std::string url, Done done, const HttpLimit& limit)
{
    Single<Waiting>().Begin(std::make_unique<Exchange>(url, limit), std::move(done));
}

void Http::PostForm(std::string url, const std::vector<HttpField>& fields, Done done, const HttpLimit& limit)
{
    auto exchange = std::make_unique<Exchange>(url, limit);
    exchange->SetForm(Encoded(fields));
    Single<Waiting>().Begin(std::move(exchange), std::move(done));
}

void Http::PostMultipart(std::string url, const std::vector<HttpField>& fields, const std::vector<HttpFile>& files, Done done)
{
    // No limit on the whole time, since a long upload would use it up; the size limit on the
    // answer stays.
    auto exchange = std::make_unique<Exchange>(url, HttpLimit{.m_seconds = 0});
    exchange->SetForm(fields, files);
    Single<Waiting>().Begin(std::move(exchange), std::move(done));
}

// Goes past Web and the Loop, so it also works before either runs. The default limits hold here
// too.
HttpResult Http::GetNow(const std::string& url) { return Exchange(url).Run(); }

HttpResult Http::PostNow(const std::string& url, const std::string& encodedForm)
{
    Exchange exchange(url);
    exchange.SetForm(encodedForm);
    return exchange.Run();
}

void Http::Fetch(std::string url, const HttpLimit& limit, std::shared_ptr<std::atomic<float>> progress,
    std::function<void(HttpResult)> arrived)
{
    auto exchange = std::make_unique<Exchange>(url, limit);
    // Has to come before Begin: from then on the exchange belongs to the HTTP thread.
    exchange->ShowProgress(std::move(progress));
    exchange->m_arrived = std::move(arrived);
    Single<Web>().Begin(std::move(exchange));
}

void Http::SetLanguage(std::string_view tag) { Single<OwnLanguage>().Set(tag); }
// Compares the first 8 characters in lower case, as a scheme may be written in capitals. A shorter
// text simply does not match.
bool Http::IsSecure(std::string_view url) { return ToLower(url.substr(0, 8)) == "https://"; }

std::string Http::Escape(std::string_view text)
{
    // For a length of 0 the library would measure the text itself up to a zero byte, which a
    // string_view need not have.
    if (text.empty())
        return {};
    const std::unique_ptr<char, FreeWith<curl_free>> escaped(
        curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())));
    return escaped.get();
}

std::string Http::ForLog(std::string_view url)
{
    const std::string_view address = url.substr(0, url.find('?'));
    const std::size_t scheme = address.find("//");
    if (scheme == address.npos)
        return std::string(address);
    const std::string_view rest = address.substr(scheme + 2);
    // Looks for @ only before the first slash, since a path may contain one, and takes the last
    // one there. After the scheme, name:word@server/a?k=1 becomes server/a.
    const std::size_t user = rest.substr(0, rest.find('/')).rfind('@');
    return std::string(address.substr(0, scheme + 2)) + std::string(user == rest.npos ? rest : rest.substr(user + 1));
}

} // namespace engine
