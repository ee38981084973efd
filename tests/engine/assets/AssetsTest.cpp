/*
 * Exercises asset loading from end to end: catalogs on disk and over HTTP, decoding into the
 * engine's kinds and one defined here, sharing, release, errors and built-in resources. Typically
 * a case writes its files and catalog through Content, begins loads and runs frames until they are
 * done. A load completes in a later frame even if it fails or finds nothing, so results are read
 * after Finished or Until. Error tells a failure, since being done does not mean success.
 */
#include <doctest/doctest.h>

#include <thread>

#include "tests/Game.h"
#include "tests/engine/assets/Content.h"

#include "engine/assets/AssetCatalog.h"
#include "engine/assets/SpriteAtlas.h"
#include "engine/base/BackgroundWork.h"
#include "engine/draw/Material.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/scene/Template.h"
#include "world/data/DataServer.h"

using namespace engine;
using World::DataServer;

namespace {

/// Takes what its loads bring.
struct Holder : Owner {
    // Grows by one with each call, so its size also counts how often handlers ran.
    std::vector<Shared<const TextAsset>> m_texts;
    void Take(const Shared<const TextAsset>& text) { m_texts.push_back(text); }
    Callback<Shared<const TextAsset>> Taker() { return {this, &Holder::Take}; }
};

// Runs frames until the load is done and hands the same load back, so that Asset or Error can
// follow in one expression. A failed load passes too.
template <class T>
Shared<Load<T>> Finished(Game& game, Shared<Load<T>> load)
{
    REQUIRE(game.Until([&] { return load->IsDone(); }));
    return load;
}

std::string Picture()
{
    // Two by three pixels of four bytes each make the 24 bytes, all of value 200. Later cases
    // check for this width of 2 and height of 3.
    const Bytes png = EncodePng(Texture(2, 3, Bytes(24, 200)));
    return {png.begin(), png.end()};
}

/// A kind of the client's own.
struct Chart {
    int m_notes = 0;
    static Shared<const Chart> Decode(const AssetSource& source)
    {
        // std::stoi throws on text that does not start with a number, which is how the "no number"
        // file becomes a load error.
        return std::make_shared<const Chart>(std::stoi(source.m_bytes));
    }
};

} // namespace

TEST_CASE("a load completes once, in a later frame, and loads of one address share the asset while it is held")
{
    Game game;
    Content content(game.Folder());
    content.Add("lua@main", AssetKind::Text, "lua/Main.txt", "print(1)");
    content.Load();
    Holder holder;
    const auto first = Assets::Begin<TextAsset>("lua@main");
    // The same address in other letter case has to lead to the same asset.
    const auto second = Assets::Begin<TextAsset>("LUA@Main");
    first->OnDone(holder.Taker());
    second->OnDone(holder.Taker());
    CHECK_FALSE(first->IsDone());
    CHECK(holder.m_texts.empty());
    REQUIRE(game.Until([&] { return holder.m_texts.size() == 2; }));
    CHECK(holder.m_texts[0]->m_name == "Main");
    CHECK(holder.m_texts[0]->m_text == "print(1)");
    CHECK(holder.m_texts[0] == holder.m_texts[1]);
    first->OnDone(holder.Taker()); // on a finished one at once
    CHECK(holder.m_texts.size() == 3);

    // Releasing one load gives up only its own hold. The second still holds the text, so the third
    // gets the same object, yet it too is not done before a later frame.
    first->Release();
    CHECK_FALSE(first->Asset());
    CHECK(second->Asset()->m_text == "print(1)");
    const auto third = Assets::Begin<TextAsset>("lua@main");
    CHECK_FALSE(third->IsDone());
    CHECK(Finished(game, third)->Asset() == second->Asset());
}

TEST_CASE("after a release nobody is called, and the same address can be loaded anew at once")
{
    Game game;
    Content content(game.Folder());
    content.Add("a", AssetKind::Text, "a.txt", "A");
    content.Load();
    Holder holder;
    const auto released = Assets::Begin<TextAsset>("a");
    released->OnDone(holder.Taker());
    // Released before any frame has run, so the handler is still waiting at this point.
    released->Release();
    const auto again = Assets::Begin<TextAsset>("a");
    CHECK(Finished(game, again)->Asset()->m_text == "A");
    // Further frames give a late call to the released load's handler the chance to show up before
    // the holder is checked.
    game.Frames(3);
    CHECK(holder.m_texts.empty());
    CHECK(released->IsDone()); // so that no task waits for it for ever

    Assets::Begin<TextAsset>("a")->OnDone(holder.Taker()); // nobody need hold the load itself
    REQUIRE(game.Until([&] { return holder.m_texts.size() == 1; }));
}

TEST_CASE("what cannot be had ends as an error of that load alone")
{
    Game game;
    Content content(game.Folder());
    content.Add("good", AssetKind::Text, "good.txt", "good");
    content.Add("missing", AssetKind::Text, "missing.txt", "");
    // Add has written the file and recorded its size and digest; removing it leaves an entry that
    // points to nothing.
    Files::Remove(game.Folder() + "/missing.txt");
    // Five bytes recorded as six; the log line checked at the end names both numbers.
    content.Add("short", AssetKind::Text, "short.txt", "short").m_size = 6;
    content.Add("changed", AssetKind::Text, "changed.txt", "changed");
    // Has the same seven bytes in length as before, so the size agrees and only the digest reveals
    // the change.
    Files::Write(game.Folder() + "/changed.txt", "Changed");
    content.Add("window", AssetKind::Template, "window.json", "{ \"name\": ");
    content.Add("picture", AssetKind::Texture, "picture.png", "GIF89a");
    content.Add("chart", AssetKind::Data, "chart.bytes", "no number");
    // The atlas itself is valid JSON, but the texture it names has no entry in the catalog.
    content.Add("atlas", AssetKind::Atlas, "atlas.json", R"({ "texture": "elsewhere.png" })");
    content.Load();

    // Holds loads of different asset types through their common base: four texts, a template, a
    // texture, a chart and an atlas, which makes the eight log lines expected below.
    std::vector<std::shared_ptr<LoadBase>> broken;
    for (const char* address : {"unknown", "missing", "short", "changed"})
        broken.push_back(Assets::Begin<TextAsset>(address));
    broken.push_back(Assets::Begin<Template>("window"));
    broken.push_back(Assets::Begin<Texture>("picture"));
    broken.push_back(Assets::Begin<Chart>("chart"));
    broken.push_back(Assets::Begin<SpriteAtlas>("atlas"));
    LoadGroup group;
    for (const std::shared_ptr<LoadBase>& load : broken)
        group.Add(load);
    const auto good = Assets::Begin<TextAsset>("good");
    group.Add(good, 2);
    CHECK(group.Progress() < 1);
    // Failed loads count as ended: eight of the nine here bring no asset, and still the group gets
    // done and its progress reaches 1.
    REQUIRE(game.Until([&] { return group.IsDone(); }));
    CHECK(group.Progress() == 1);
    CHECK(good->Asset()->m_text == "good");
    for (const std::shared_ptr<LoadBase>& load : broken)
        CHECK_FALSE(load->Error().empty());
    CHECK(game.LogCount("asset '") == 8); // one line for each
    CHECK(game.Logged("asset 'short' cannot be loaded: it should have 6 bytes and has 5"));
}

TEST_CASE("a handler's error leaves the others their turn")
{
    Game game;
    Content content(game.Folder());
    content.Add("a", AssetKind::Text, "a.txt", "A");
    content.Load();
    Holder holder;
    const auto load = Assets::Begin<TextAsset>("a");
    // Throws before the holder's turn on the same load. The two expected texts come from that
    // second handler and from the other load of the address.
    load->OnDone([] { throw std::runtime_error("broken handler"); });
    load->OnDone(holder.Taker());
    Assets::Begin<TextAsset>("a")->OnDone(holder.Taker());
    REQUIRE(game.Until([&] { return holder.m_texts.size() == 2; }));
    CHECK(game.Logged("broken handler"));
}

TEST_CASE("an atlas comes with its texture, which others share")
{
    Game game;
    Content content(game.Folder());
    // Atlas and texture share one address, and the type asked for selects the entry. The texture
    // is named relative to the atlas file, so "common.png" means ui/common.png.
    content.Add("ui_common", AssetKind::Atlas, "ui/common.json",
        R"({ "texture": "common.png", "sprites": { "star": { "m_x": 1, "m_width": 1, "m_height": 3 } } })");
    content.Add("ui_common", AssetKind::Texture, "ui/common.png", Picture());
    content.Load();
    const auto atlas = Finished(game, Assets::Begin<SpriteAtlas>("ui_common"));
    REQUIRE(atlas->Asset());
    CHECK(atlas->Asset()->m_texture->Height() == 3);
    CHECK(atlas->Asset()->Find("star")->m_x == 1);
    // Compares pointers, so the texture has to be the very one the atlas holds, not a second
    // decoding.
    CHECK(Finished(game, Assets::Begin<Texture>("ui_common"))->Asset() == atlas->Asset()->m_texture);
}

TEST_CASE("a material has its shader, values and textures")
{
    Game game;
    Content content(game.Folder());
    content.Add("silk", AssetKind::Data, "m/silk.json",
        R"({ "queue": 3000, "textures": { "_MainTex": "silk.png" }, "values": { "_TintColor": [1, 0.5, 0, 1], "_Depth": 2 } })");
    content.Add("silk@picture", AssetKind::Texture, "m/silk.png", Picture());
    content.Load();
    const auto material = Finished(game, Assets::Begin<Material>("silk"))->Asset();
    REQUIRE(material);
    // The file names no shader, and this is the one such a material gets.
    CHECK(material->ShaderName() == "Lit");
    CHECK(material->Queue() == 3000);
    CHECK(material->GetTexture("_MainTex")->Width() == 2);
    CHECK(material->GetColor("_TintColor") == Color{1, 0.5f, 0, 1});
    CHECK(material->GetFloat("_Depth") == 2);
}

TEST_CASE("texts of a label come together, in the catalog's order, without those that fail")
{
    Game game;
    Content content(game.Folder());
    // The entries are deliberately not in alphabetical order, so the result t_b, t_a can only
    // follow the catalog. The broken one is dropped for its false digest, and t_c lacks the label.
    content.Add("t_b", AssetKind::Text, "t_b.txt", "b", {"config"});
    content.Add("t_broken", AssetKind::Text, "t_broken.txt", "x", {"config"}).m_sha256 = "00";
    content.Add("t_a", AssetKind::Text, "t_a.txt", "a", {"other", "config"});
    content.Add("t_c", AssetKind::Text, "t_c.txt", "c", {"other"});
    content.Load();
    const auto load = Finished(game, Assets::BeginLabel("config"));
    REQUIRE(load->Asset()->size() == 2);
    CHECK((*load->Asset())[0].m_name == "t_b");
    CHECK((*load->Asset())[1].m_text == "a");
    // A label load can bring an asset and an error together: the two good texts and the report of
    // the failed one.
    CHECK_FALSE(load->Error().empty());

    // A label that no entry bears is no error. It gives an empty list, though again only in a
    // later frame.
    const auto none = Assets::BeginLabel("lua");
    CHECK_FALSE(none->IsDone());
    CHECK(Finished(game, none)->Asset()->empty());
    CHECK(none->Error().empty());
}

TEST_CASE("a newer catalog goes before older ones, and a broken one changes nothing")
{
    Game game;
    Content old(game.Folder() + "/old"), fresh(game.Folder() + "/new");
    old.Add("a", AssetKind::Text, "a.txt", "old a");
    old.Add("b", AssetKind::Text, "b.txt", "old b");
    old.Load();
    // Loaded second and spelt "A", it goes before the older "a", while both locations stay known.
    // "b" is only in the old catalog and is still found there.
    fresh.Add("A", AssetKind::Text, "a.txt", "new a");
    // The path is changed after Add has written x.txt and leads to a file that does exist, so the
    // entry is refused for leaving the folder and not for want of a file.
    fresh.Add("outside", AssetKind::Text, "x.txt", "x").m_file = "../old/b.txt";
    fresh.Load();
    CHECK(Finished(game, Assets::Begin<TextAsset>("a"))->Asset()->m_text == "new a");
    CHECK(Finished(game, Assets::Begin<TextAsset>("b"))->Asset()->m_text == "old b");
    CHECK(Assets::Locations("a").size() == 2);
    CHECK(Assets::Locations("outside").empty()); // no entry leads out of the catalog's place

    // An empty file, a page, JSON with an array on top, and an "assets" that is no array: each has
    // to end as an error.
    for (const char* broken : {"", "<html>", "[]", R"({ "assets": 1 })"}) {
        Files::Write(game.Folder() + "/broken.json", broken);
        CHECK_FALSE(Finished(game, Assets::LoadCatalog(game.Folder() + "/broken.json"))->Error().empty());
    }
    const auto givenUp = Assets::LoadCatalog(game.Folder() + "/old/catalog.json");
    // Waits without running a frame, so the background reading is over while its result has not
    // been delivered. The release falls exactly in between, and "b" must not gain a second
    // location.
    while (BackgroundWork::IsPending())
        std::this_thread::yield();
    givenUp->Release(); // It has been read, but not yet taken in.
    game.Frames(2);
    CHECK(Assets::Locations("b").size() == 1);
    Assets::ClearCatalogs();
    CHECK(Assets::Locations("b").empty());
}

TEST_CASE("what came over the web once lies on disk, and a damaged copy is fetched again")
{
    Game game;
    // The folder name has a character outside ASCII and a space. The URL below writes them
    // percent-encoded, while the server's list of requests is asked by the plain path.
    Content content(game.Folder() + "/site/日 v1");
    const std::string text(200'000, 't');
    content.Add("a", AssetKind::Text, "Main/a b.txt", text);
    content.Add("cut", AssetKind::Text, "Main/cut.txt", "cut");
    content.Save();
    DataServer server;
    server.Serve("", game.Folder() + "/site");
    const std::string place = "/日 v1/";
    const std::string url = server.Url() + "/%E6%97%A5%20v1/catalog.json?time=1";
    const std::string file = place + "Main/a b.txt";
    REQUIRE(Finished(game, Assets::LoadCatalog(url))->Error().empty());

    // Returns how many requests for the file the server has had in total. The load is let go on
    // return, so the next call cannot share an asset still held in memory and has to turn to the
    // disk.
    const auto load = [&] {
        const auto loaded = Finished(game, Assets::Begin<TextAsset>("a"));
        CHECK(loaded->Asset()->m_text == text);
        return server.Requests(file).size();
    };
    CHECK(load() == 1);
    CHECK(load() == 1);
    // The copy on disk is named by the SHA-256 of its content. Other bytes under that name no
    // longer match it, which leads to the second request.
    Files::Write(Files::InData("assets/" + Sha256Hex(text)), "damaged");
    CHECK(load() == 2);

    // "Cut" is as long as "cut", so only the digest tells that the answer is wrong.
    server.Trouble(place + "Main/cut.txt", {.m_body = "Cut"});
    CHECK_FALSE(Finished(game, Assets::Begin<TextAsset>("cut"))->Error().empty());
    server.Mend(place + "Main/cut.txt");
    CHECK(Finished(game, Assets::Begin<TextAsset>("cut"))->Asset()->m_text == "cut"); // the wrong one was not kept

    // Sends cut.txt to another file and leaves other locations as the catalog has them. The
    // server's count stays at 2, one spoilt answer and one good one.
    Assets::SetLocationHook([&](const std::string& location, const AssetInfo& info) {
        return location.ends_with("cut.txt") ? game.Folder() + "/other.txt" : info.m_file;
    });
    Files::Write(game.Folder() + "/other.txt", "cut");
    CHECK(Finished(game, Assets::Begin<TextAsset>("cut"))->Asset()->m_text == "cut");
    CHECK(server.Requests(place + "Main/cut.txt").size() == 2);
}

TEST_CASE("a vanished server ends the load with an error, and the client's end waits for no server")
{
    Game game;
    Content content(game.Folder() + "/site");
    content.Add("a", AssetKind::Text, "a.txt", "a");
    content.Add("b", AssetKind::Text, "b.txt", "b");
    content.Save();
    // Held by pointer so that the server can be destroyed in the middle of a request.
    auto server = std::make_unique<DataServer>();
    server->Serve("", game.Folder() + "/site");
    REQUIRE(Finished(game, Assets::LoadCatalog(server->Url() + "/catalog.json"))->Error().empty());
    server->Trouble("/a.txt", {.m_delay = 1000});
    server->Trouble("/b.txt", {.m_delay = 1000});
    const auto load = Assets::Begin<TextAsset>("a");
    // The request must have reached the server before it goes, or the load would fail on
    // connecting instead of on a lost answer.
    REQUIRE(game.Until([&] { return server->Requests("/a.txt").size() == 1; }));
    server.reset();
    CHECK_FALSE(Finished(game, load)->Error().empty());

    DataServer silent;
    silent.Trouble("/catalog.json", {.m_delay = 1000});
    // The case ends while this request is open. Locals are destroyed in reverse order, so the
    // silent server goes first and the game last.
    Assets::LoadCatalog(silent.Url() + "/catalog.json");
    REQUIRE(game.Until([&] { return !silent.Requests().empty(); }));
}

TEST_CASE("built-in resources are there at once, without a catalog")
{
    Game game;
    CHECK(Assets::BuiltinFolder().ends_with("content/builtin"));
    Assets::SetBuiltinFolder(game.Folder());
    // Starts with a UTF-8 byte order mark, which must not become part of the text "row".
    Files::Write(game.Folder() + "/Config/t_package.txt", "\xEF\xBB\xBFrow");
    Files::Write(game.Folder() + "/Prefabs/ui_before_login.json", R"({ "name": "ui_before_login" })");
    Files::Write(game.Folder() + "/Prefabs/broken.json", "{");
    Files::Write(game.Folder() + "/Atlas/common.json", R"({ "texture": "common.png" })");
    Files::Write(game.Folder() + "/Atlas/common.png", Picture());
    CHECK(Assets::Builtin<TextAsset>("Config/t_package")->m_text == "row");
    CHECK(Assets::Builtin<Template>("Prefabs/ui_before_login")->Name() == "ui_before_login");
    CHECK(Assets::Builtin<SpriteAtlas>("Atlas/common")->m_texture->Width() == 2);
    // An absent file, broken JSON, a path that leads upwards and an empty path all give null. Only
    // one log line comes from the four, so not every null is reported.
    for (const char* path : {"Prefabs/none", "Prefabs/broken", "../Config/t_package", ""})
        CHECK_FALSE(Assets::Builtin<Template>(path));
    CHECK(game.LogCount("cannot be used") == 1);
}
