/*
 * Every hook, whether for web requests, outgoing game messages or file access, turns its event
 * into a kind and a subject and asks Strikes, which counts it, lists it as an occasion and
 * compares it with the one chosen fault. The constructor installs the hooks and makes the object
 * current, and the destructor undoes both. The static file checks reach the object through
 * s_current and report no failure while none is set.
 */
#include "world/torture/Saboteur.h"

#include <shared_mutex>

#include "engine/assets/Assets.h"
#include "engine/io/Files.h"
#include "world/net/GameServer.h"

namespace World {

namespace {

constexpr std::string_view kAssets = "/Android/Main/";

/// This is no singleton, because it must last while the singletons end.
struct {
    std::shared_mutex m_lock;
    Saboteur* m_saboteur = nullptr;
} s_current;

} // namespace

Saboteur::Saboteur(DemoWorld& world, std::string content, std::string data, std::string fault)
    : m_world(world), m_content(std::move(content)), m_data(std::move(data)), m_builtin(Assets::BuiltinFolder()),
      m_fault(std::move(fault))
{
    m_world.Data().SetInterceptor([this](const WebRequest& request) { return Intercept(request); });
    m_world.Game().m_drops = [this](Session& session, const GameMsgBase& msg) { return Drops(session, msg); };
    const std::unique_lock lock(s_current.m_lock);
    s_current.m_saboteur = this;
}

Saboteur::~Saboteur()
{
    m_world.Data().SetInterceptor({});
    m_world.Game().m_drops = {};
    // The exclusive lock waits for file checks that still hold the shared lock, so none of them
    // uses the object once its members go.
    const std::unique_lock lock(s_current.m_lock);
    s_current.m_saboteur = nullptr;
}

std::vector<std::string> Saboteur::Occasions() const
{
    const std::scoped_lock lock(m_lock);
    return m_occasions;
}

bool Saboteur::Strikes(std::string_view kind, const std::string& subject)
{
    const std::scoped_lock lock(m_lock);
    const std::string what = Format("{0} {1}", kind, subject);
    const int time = ++m_times[what];
    if (kind != "read" || time == 1)
        m_occasions.push_back(Format("{0} {1}", what, time));
    // A read is always compared as occurrence 1, so "read data/a 1" also strikes on the third
    // read, while "write data/a 2" strikes on the second write alone.
    const bool strikes = m_fault == Format("{0} {1}", what, kind == "read" ? 1 : time);
    if (strikes)
        m_hasStruck = true;
    return strikes;
}

std::optional<WebAnswer> Saboteur::Intercept(const WebRequest& request)
{
    const std::string& path = request.m_path;
    const std::size_t assets = path.find(kAssets);
    const std::string subject = assets == path.npos ? path.substr(1) : path.substr(assets + kAssets.size());
    if (Strikes("web-refused", subject))
        return WebAnswer{.m_status = 503};
    // A catalog file ends here, so it never counts as cut or foreign. The catalog itself goes on
    // to those two.
    if (assets != path.npos && subject != "catalog.json")
        return Strikes("load", subject) ? std::optional(WebAnswer{.m_body = "damaged"}) : std::nullopt;
    if (Strikes("web-cut", subject))
        return WebAnswer{.m_body = std::string(1000, ' '), .m_isCut = true};
    if (Strikes("web-foreign", subject))
        return WebAnswer{.m_body = "<html><body>Welcome to our hotel</body></html>", .m_type = "text/html"};
    return std::nullopt;
}

bool Saboteur::Drops(Session& session, const GameMsgBase& msg)
{
    const std::string subject = ToText(msg.Type());
    if (!Strikes("send-cut", subject))
        return Strikes("send-lost", subject);
    session.Close();
    return true;
}

std::string Saboteur::NameOfFile(const std::string& path) const
{
    if (path.starts_with(m_data))
        return "data" + path.substr(m_data.size());
    // Cutting off what precedes "made" keeps the name free of the run's folder:
    // "/tmp/7/made/builtin/a" becomes "made/builtin/a".
    if (const std::size_t made = path.rfind("/made/builtin/"); made != path.npos)
        return path.substr(made + 1);
    return path.starts_with(m_builtin) ? "builtin" + path.substr(m_builtin.size()) : path;
}

bool Saboteur::FailsToRead(const std::string& path)
{
    const std::shared_lock lock(s_current.m_lock);
    Saboteur* self = s_current.m_saboteur;
    // A file that does not exist is no occasion, so the check comes before Strikes, which would
    // count it.
    return self && !path.starts_with(self->m_content) && Files::Exists(path) && self->Strikes("read", self->NameOfFile(path));
}

bool Saboteur::FailsToWrite(const std::string& path)
{
    const std::shared_lock lock(s_current.m_lock);
    Saboteur* self = s_current.m_saboteur;
    return self && self->Strikes("write", self->NameOfFile(path));
}

} // namespace World
