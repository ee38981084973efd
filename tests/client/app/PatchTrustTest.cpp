/*
 * Checks which signed patches and catalogs PatchTrust admits. The fixture runs an update site and
 * points the client at that site's trust rule; the refusal helpers have the site sign a text,
 * fetch the signature and hand both over, and an empty answer means admitted. An admitted version
 * bars older ones after it, so the order of the checks within a case matters.
 */
#include <cstdlib>

#include <doctest/doctest.h>

#include "client/app/start/PatchTrust.h"
#include "engine/assets/AssetCatalog.h"
#include "engine/io/Files.h"
#include "engine/io/Http.h"
#include "engine/scene/Shutdown.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "world/data/UpdateSite.h"

namespace {

/// A client that trusts the key of one site.
struct Trusting : Game {
    World::UpdateSite m_site{DemoContent::Folder(), 0, 0};
    // Built from m_site, so it must stay declared after it.
    const std::string m_place = m_site.Server().Url() + "/v1/data/idol.txt";

    Trusting()
    {
        Files::Write(Folder() + "/trust.txt", m_site.TrustRule());
        setenv("QUOVELLA_PATCH_TRUST", (Folder() + "/trust.txt").c_str(), 1);
    }
    ~Trusting() { unsetenv("QUOVELLA_PATCH_TRUST"); }

    std::string SignatureOf(const std::string& text)
    {
        // The site signs the text set here; catalogs get their signatures the same way.
        m_site.SetPatch(text);
        return Http::GetNow(m_place + ".sig").m_body;
    }
    std::string RefusalOfPatch(const std::string& text)
    {
        return PatchTrust::AdmitPatch(m_place, text, SignatureOf(text)).value_or("");
    }
    std::string RefusalOfCatalog(const std::string& text)
    {
        return PatchTrust::AdmitCatalog(m_place, AssetCatalog(m_place, text), SignatureOf(text)).value_or("");
    }
    void Restart()
    {
        // The data folder is named again after the shutdown, and the version used before must
        // still be found.
        engine::Shutdown();
        Files::SetDataFolder(Folder() + "/data");
    }
};

} // namespace

TEST_CASE_FIXTURE(Trusting, "a signed patch is never followed by an older one, not even after a restart")
{
    CHECK(RefusalOfPatch("plain = true").empty()); // Servers may leave the version out.
    CHECK(RefusalOfPatch("-- version 2026122701\r\nfirst = true").empty());
    CHECK(RefusalOfPatch("-- version 2026122701\r\nfirst = true").empty());
    Restart();
    // A missing version counts as older than the used one, and so does one that is not on the
    // first line: the third text has its 2026122702 behind a line break.
    for (const char* old : {"plain = true", "-- version 2026122700\nhole = true", "\n-- version 2026122702"})
        CHECK(RefusalOfPatch(old).find("version 2026122701 has been used") != std::string::npos);
    CHECK(RefusalOfPatch("-- version 2026122702\nsecond = true").empty());
    // At another address, the version used at m_place does not count against a patch.
    CHECK_FALSE(PatchTrust::AdmitPatch("https://dance.example", "plain = true", ""));
    CHECK(RefusalOfCatalog(R"({"assets": []})").empty()); // It has a version of its own.
}

TEST_CASE_FIXTURE(Trusting, "a signed catalog is never followed by an older one, and vouches for every script")
{
    CHECK(RefusalOfCatalog(R"({"version": 7, "assets": []})").empty());
    for (const char* old : {R"({"version": 6, "assets": []})", R"({"assets": []})"})
        CHECK(RefusalOfCatalog(old).find("version 7 has been used") != std::string::npos);

    // Version 7 again is admitted, so just the hash decides: a file labelled 'lua' needs one, a
    // 'config' file does not.
    const auto withFile = [](const char* hash, const char* label) {
        return Format(R"({"version": 7, "assets": [{"m_address": "main", "m_kind": 0, "m_file": "main.lua.txt", "m_size": 0,
            "m_sha256": "{0}", "m_labels": ["{1}"]}]})",
            hash, label);
    };
    CHECK(RefusalOfCatalog(withFile("00", "lua")).empty());
    CHECK(RefusalOfCatalog(withFile("", "config")).empty());
    CHECK(RefusalOfCatalog(withFile("", "lua")).find("'main' has no hash") != std::string::npos);
}
