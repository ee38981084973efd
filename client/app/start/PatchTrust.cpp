/*
 * Decides whether a downloaded script patch or asset catalog may be used. Trust reads a rule and a
 * key once, from a named file or else the built-in setting. Under the open rule, or from an
 * address that counts as secure, no signature is asked for; otherwise the text must fit its
 * signature and be no older than the newest version admitted with that key. Callers fetch the
 * signature with GetSignature first and then pass it to the matching Admit method.
 */
#include "client/app/start/PatchTrust.h"

#include "client/assets/AssetItems.h"
#include "client/config/app/StartupTables.h"
#include "client/core/Singleton.h"
#include "client/platform/web/WebServer.h"
#include "engine/assets/AssetCatalog.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"

namespace {

constexpr std::string_view kSetting = "Config/patch_trust";

/// Names a file that takes the setting's place, as QUOVELLA_PACKAGE does for the packages.
constexpr const char* kOverride = "QUOVELLA_PATCH_TRUST";

constexpr std::string_view kVersionLine = "-- version "; // the beginning of a patch that tells its version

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
        // The first line is the rule and the rest is the key. Without a line break the whole text
        // is the rule, and the key stays empty.
        const std::size_t end = std::min(text.find('\n'), text.size());
        const std::vector<std::string_view> rule = Split(std::string_view(text).substr(0, end), "\t ", Empty::Drop);
        // Nothing but the two words "rule open" opens it. An empty or misspelt setting leaves
        // signatures required.
        m_isOpen = rule.size() == 2 && rule[0] == "rule" && rule[1] == "open";
        m_key = text.substr(end);
    }

    bool NeedsSignature(std::string_view url) const { return !m_isOpen && !Http::IsSecure(url); }

    std::optional<std::string> Admit(std::string_view kind, std::string_view text, u64 version, std::string_view signature) const
    {
        if (Trim(m_key).empty())
            return "it came without https, and this client has no key to check a signature";
        if (Trim(signature).empty())
            return "it came without https, and no signature lies beside it";
        if (!IsSignedBy(m_key, text, Trim(signature)))
            return "it was changed after it was signed, or signed with another key";
        // Each server counts its own versions, and has its own key.
        const std::string preference = Format("newest_{0}_{1}", kind, Sha256Hex(Trim(m_key)).substr(0, 16));
        // Read and raised only after the signature has been checked, so a text that fails the
        // check cannot push the stored number up and block later versions.
        const u64 newest = ParseOrZero<u64>(Preferences::GetString(preference));
        // With 7 stored, version 6 is refused, 7 is admitted again, and 8 is admitted and stored.
        // A text without a version counts as 0 and passes only while nothing higher is stored.
        if (version < newest)
            return Format("it has {0}, and version {1} has been used here before",
                version > 0 ? Format("version {0}", version) : "no version", newest);
        if (version > newest)
            Preferences::SetString(preference, ToText(version));
        return std::nullopt;
    }
};

// Only the first line counts: "-- version 12" gives 12, and a patch that begins in another way
// gives 0.
u64 VersionOfPatch(std::string_view text)
{
    const std::string_view line = text.substr(0, text.find('\n'));
    return line.starts_with(kVersionLine) ? ParseOrZero<u64>(Trim(line.substr(kVersionLine.size()))) : 0;
}

} // namespace

/* static */ void PatchTrust::ReadRule() { Trust::Singleton(); }

/* static */ void PatchTrust::GetSignature(const std::string& url, Callback<std::string> done)
{
    // Where no signature is needed, done is called before this method returns. A failed download
    // also yields an empty text, which Admit then refuses.
    if (!Trust::Singleton().NeedsSignature(url))
        return done(std::string());
    WebServer& web = WebServer::instance();
    web.GetDataByUrl(url + ".sig",
        web.GetLife()([done = std::move(done)](const HttpResult& result) { done(result.Ok() ? result.m_body : std::string()); }));
}

/* static */ std::optional<std::string> PatchTrust::AdmitPatch(
    std::string_view url, std::string_view text, std::string_view signature)
{
    const Trust& trust = Trust::Singleton();
    return trust.NeedsSignature(url) ? trust.Admit("patch", text, VersionOfPatch(text), signature) : std::nullopt;
}

/* static */ std::optional<std::string> PatchTrust::AdmitCatalog(
    std::string_view url, const AssetCatalog& catalog, std::string_view signature)
{
    const Trust& trust = Trust::Singleton();
    if (!trust.NeedsSignature(url))
        return std::nullopt;
    const std::string scripts = Common::LuaAssetItem().AddressName();
    // The signature covers the catalog's text, not the contents of the scripts. Only a hash in
    // their entries ties them to it, so a single script without one refuses the whole catalog.
    for (const AssetInfo& info : catalog.Entries())
        if (info.m_sha256.empty() && std::ranges::count(info.m_labels, scripts) > 0)
            return Format("its script '{0}' has no hash", info.m_address);
    return trust.Admit("catalog", catalog.Text(), catalog.Version(), signature);
}
