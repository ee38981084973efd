#include <doctest/doctest.h>

#include <filesystem>
#include <thread>

#include <sys/stat.h>

#include "tests/Game.h"

#include "engine/base/Singleton.h"
#include "engine/io/Files.h"

using namespace engine;

namespace {

int Mode(const std::string& path)
{
    struct stat facts {};
    return stat(path.c_str(), &facts) == 0 ? facts.st_mode & 0777 : -1;
}

std::ptrdiff_t CountIn(const std::string& folder) { return std::distance(std::filesystem::directory_iterator(folder), {}); }

/// The client ends and begins again on the same data folder.
void Restart(const Game& game)
{
    Singletons::EndAll();
    Files::SetDataFolder(game.Folder() + "/data");
}

} // namespace

TEST_CASE("a file is replaced as a whole, also by several writers at once")
{
    Game game;
    const std::string path = game.Folder() + "/a/b/photo";
    CHECK_FALSE(Files::Read(path));
    CHECK(Files::Write(path, "first"));
    std::vector<std::thread> writers;
    for (char letter = 'a'; letter < 'e'; ++letter)
        writers.emplace_back([&, letter] { CHECK(Files::Write(path, std::string(100000, letter))); });
    for (std::thread& writer : writers)
        writer.join();
    const std::string content = Files::Read(path).value();
    CHECK(content == std::string(100000, content[0]));
    CHECK(CountIn(game.Folder() + "/a/b") == 1);

    CHECK_FALSE(Files::Write(path + "/below-a-file", "x"));
    CHECK(game.Logged("below-a-file"));
    CHECK_FALSE(Files::Read(game.Folder()));
}

TEST_CASE("no name leads out of the data folder")
{
    Game game;
    CHECK(Files::InData("notice/1/notice.txt") == Files::DataFolder() + "/notice/1/notice.txt");
    for (const char* name : {"", "/etc/passwd", "../x", "a/../../x", "a//b", "a/.", "a\\..\\b", "a\nb"}) {
        CAPTURE(name);
        CHECK_THROWS(Files::InData(name));
    }
    CHECK(Files::IsPlainName("照片 1..png"));
    CHECK_FALSE(Files::IsPlainName("a/b"));
}

TEST_CASE("preferences last from one start to the next")
{
    Game game;
    Preferences::SetInt("quality", -2);
    Preferences::SetFloat("volume", 0.1f);
    Preferences::SetString("server", "星光");
    Preferences::SetInt("old", 1);
    Preferences::Remove("old");
    game.Frames(1);
    CHECK(Files::Exists(Files::InData("preferences.json"))); // the frame that changed them saved them
    Preferences::SetInt("late", 5); // and so does the end
    Restart(game);
    CHECK(Preferences::GetInt("quality") == -2);
    CHECK(Preferences::GetFloat("volume") == 0.1f);
    CHECK(Preferences::GetString("server") == "星光");
    CHECK(Preferences::GetInt("late") == 5);
    CHECK_FALSE(Preferences::Has("old"));
    CHECK(Preferences::GetInt("server", 7) == 7); // a value of another kind
    CHECK(Preferences::GetString("missing", "none") == "none");
}

TEST_CASE("unreadable preferences are put aside and begin anew")
{
    Game game;
    for (const char* broken : {"{\"quality\": 3", "[1, 2]"}) {
        Files::Write(Files::InData("preferences.json"), broken);
        CHECK(Preferences::GetInt("quality", 1) == 1);
        Preferences::SetInt("quality", 2);
        Restart(game);
        CHECK(Preferences::GetInt("quality") == 2);
        CHECK(Files::Read(Files::InData("preferences.json.unreadable")) == broken);
        Restart(game);
    }
    CHECK(game.LogCount("begin anew") == 2);
}

TEST_CASE("preferences that could not be read at the start are not overwritten")
{
    Game game;
    const std::string path = Files::InData("preferences.json");
    std::filesystem::create_directory(path); // it is there, and nobody can read it
    Preferences::SetInt("volume", 1);
    std::filesystem::remove(path);
    Files::Write(path, R"({"quality": 3})");
    game.Frames(2);
    Restart(game);
    CHECK(Preferences::GetInt("quality") == 3);
    CHECK(game.LogCount("is not kept") == 1);
}

TEST_CASE("a save that fails is tried again after a pause")
{
    Game game;
    const std::string path = Files::InData("preferences.json");
    Preferences::SetInt("quality", 3);
    std::filesystem::create_directory(path);
    game.Frames(30);
    CHECK(game.LogCount("cannot write") == 1);
    std::filesystem::remove(path);
    game.Frames(10 * 30);
    CHECK(Files::Read(path).value_or("").find("quality") != std::string::npos);
}

TEST_CASE("without a Secret Service passwords lie in a file for this user only, and the log says so once")
{
    Game game;
    CHECK(SecretStore::Get("anna").empty());
    CHECK(SecretStore::Set("anna", "pass \" 词"));
    CHECK(SecretStore::Set("bert", "b"));
    SecretStore::Remove("bert");
    CHECK_FALSE(SecretStore::IsProtected());
    CHECK(game.LogCount("Secret Service") == 1);
    CHECK_FALSE(game.Logged("pass \""));
    CHECK(Mode(Files::InData("secrets.json")) == 0600);
    Restart(game);
    CHECK(SecretStore::Get("anna") == "pass \" 词");
    CHECK(SecretStore::Get("bert").empty());
}
