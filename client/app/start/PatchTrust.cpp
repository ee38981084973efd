#include "client/app/start/PatchTrust.h"

#include "client/config/app/StartupTables.h"
#include "client/core/Singleton.h"
#include "client/platform/web/WebServer.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/io/Digest.h"

namespace {

constexpr std::string_view kSetting = "Config/patch_trust";

/// Names a file that takes the setting's place, as QUOVELLA_PACKAGE does for the packages.
constexpr const char* kOverride = "QUOVELLA_PATCH_TRUST";

struct Trust : CSingleton<Trust> {
    bool m_isOpen = false;
    std::string m_key;

    Trust()
    {
        std::string text;
        if (const std::optional<std::string> named = ReadFileNamedBy(kOverride))
            text = *named;
        else if (const Shared<const TextAsset> setting = Assets::Builtin<TextAsset>(kSetting))
            text = setting->m_text;
        const std::size_t end = std::min(text.find('\n'), text.size());
        const std::vector<std::string_view> rule = Split(std::string_view(text).substr(0, end), "\t ", Empty::Drop);
        m_isOpen = rule.size() == 2 && rule[0] == "rule" && rule[1] == "open";
        m_key = text.substr(end);
    }

    bool NeedsSignature(std::string_view url) const { return !m_isOpen && !url.starts_with("https://"); }
};

} // namespace

/* static */ void PatchTrust::ReadRule() { Trust::Singleton(); }

/* static */ void PatchTrust::GetSignature(const std::string& url, Callback<std::string> done)
{
    if (!Trust::Singleton().NeedsSignature(url))
        return done(std::string());
    WebServer& web = WebServer::instance();
    web.GetDataByUrl(url + ".sig",
        web.GetLife()([done = std::move(done)](const HttpResult& result) { done(result.Ok() ? result.m_body : std::string()); }));
}

/* static */ std::optional<std::string> PatchTrust::Refusal(
    std::string_view url, std::string_view text, std::string_view signature)
{
    const Trust& trust = Trust::Singleton();
    if (!trust.NeedsSignature(url))
        return std::nullopt;
    if (!trust.m_key.empty() && IsSignedBy(trust.m_key, text, Trim(signature)))
        return std::nullopt;
    return Format("the rule 'signed' in {0} wants https or a valid signature", kSetting);
}
