/*
 * Drives the loader against a data server that serves the game's own folder, where Content puts a
 * catalog and its files under the version's folder. Site ties these together and sets the version
 * day, so that the loader's addresses lead back to that folder. Init only begins a load, so a case
 * that needs the result waits for it.
 */
#include <doctest/doctest.h>

#include "tests/client/app/Package.h"
#include "tests/engine/assets/Content.h"

#include "client/app/start/RemoteABLoader.h"
#include "client/config/app/PackageConfig.h"
#include "engine/draw/Texture.h"
#include "engine/io/Files.h"
#include "world/data/DataServer.h"

using Quovella::IProgressBar;
using Quovella::RemoteABLoader;
using World::DataServer;

namespace {

/// A version's content on a server of its own.
struct Site {
    // The order matters: the content and the package use the game's folder, and the package needs
    // the server's address.
    Game m_game;
    Content m_content{m_game.Folder() + "/v1/Android/Main"};
    DataServer m_server;
    Package m_package{m_game, m_server.Url()};

    Site()
    {
        m_server.Serve("", m_game.Folder());
        PackageConfig::SetVersionDay("v1");
    }
};

} // namespace

TEST_CASE("the catalog of this run's version is loaded, and with it the default ramp")
{
    Site site;
    const Bytes png = EncodePng(Texture(4, 1));
    site.m_content.Add("image@ramp@model_ramp_default", AssetKind::Texture, "ramp.png", std::string(png.begin(), png.end()));
    site.m_content.Save();
    RemoteABLoader& loader = RemoteABLoader::Singleton();
    CHECK(loader.PercentComplete() == 0);
    loader.Init("catalog.json");
    CHECK_FALSE(loader.IsCatalogLoaded());
    CHECK(loader.PercentComplete() >= 33); // as far as the worker has come
    // The catalog is loaded by the time the ramp is there, so this one wait covers both.
    REQUIRE(site.m_game.Until([&] { return static_cast<bool>(loader.DefaultRamp()); }));
    CHECK(loader.IsCatalogLoaded());
    CHECK(loader.PercentComplete() == 100);
    CHECK(loader.DefaultRamp()->Width() == 4);
}

TEST_CASE("a catalog that cannot be had keeps the client waiting until another try succeeds")
{
    Site site;
    RemoteABLoader& loader = RemoteABLoader::Singleton();
    std::string error;
    Owner owner;
    loader.OnFailedEvent(owner.GetLife()([&](const std::string& why) { error = why; }));
    // Nothing has been saved yet, so the server has no catalog to give and this try fails.
    loader.Init("catalog.json");
    REQUIRE(site.m_game.Until([&] { return !error.empty(); }));
    CHECK_FALSE(loader.IsCatalogLoaded());
    site.m_content.Save();
    // The same loader is asked again; a failure does not call for a new one.
    loader.Init("catalog.json");
    REQUIRE(site.m_game.Until([&] { return loader.IsCatalogLoaded(); }));
}

TEST_CASE("bundles come from the version's folder or from the program's own")
{
    Site site;
    site.m_content.Save();
    PackageConfig::Config(); // it is read from there too
    Assets::SetBuiltinFolder("/program");
    RemoteABLoader& loader = RemoteABLoader::Singleton();
    loader.Init("catalog.json");
    const std::string main = site.m_server.Url() + "/v1/Android/Main/";
    // Just the file's name is kept, behind either kind of slash. A folder whose name begins with
    // 'Main' leads to the version's folder, unless 'Local' lies beneath it; 'notMain' leads to the
    // program's own. With false the address comes back as it was, even with '/Local/' in it.
    CHECK(loader.Redirected("C:\\build\\Main\\a.bundle", true) == main + "a.bundle");
    CHECK(loader.Redirected("Main/a.bundle", true) == main + "a.bundle");
    CHECK(loader.Redirected("C:\\build\\Main\\Local\\a.bundle", true) == "/program/Android/a.bundle");
    CHECK(loader.Redirected("build/Main.v2/a.bundle", true) == main + "a.bundle");
    CHECK(loader.Redirected("notMain/a.bundle", true) == "/program/Android/a.bundle");
    CHECK(loader.Redirected("http://x/Local/a.txt", false) == "http://x/Local/a.txt");
}

TEST_CASE("fifty loads run at a time, the others in their order; a failed one gives its place free")
{
    Site site;
    site.m_content.Add("a", AssetKind::Text, "a.txt", "A");
    site.m_content.Load();
    RemoteABLoader& loader = RemoteABLoader::Singleton();
    int found = 0, missing = 0;
    Owner owner;
    const Callback<Shared<const TextAsset>> count =
        owner.GetLife()([&](const Shared<const TextAsset>& text) { ++(text ? found : missing); });
    std::vector<std::shared_ptr<IProgressBar>> bars;
    // The first sixty ask for what is not there. The first fifty therefore all fail, and the rest
    // can begin only if a failure frees its place.
    for (int i = 0; i < 120; ++i)
        bars.push_back(loader.Load<TextAsset>(i < 60 ? "none" : "a", count));
    site.m_game.Frames(1); // the loader's first step begins fifty
    site.m_game.Frames(1);
    CHECK(found + missing == 50);
    CHECK(bars[49]->IsDone());
    CHECK_FALSE(bars[50]->IsDone());
    CHECK(bars[119]->Progress() == 0);
    REQUIRE(site.m_game.Until([&] { return bars.back()->IsDone(); }));
    CHECK(found == 60);
    CHECK(missing == 60);
}
