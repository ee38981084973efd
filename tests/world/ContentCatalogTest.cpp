/*
 * Builds a small folder of files, lets World::ContentCatalog describe it, and loads that
 * description as an AssetCatalog. One test follows paths into addresses, kinds, sizes and labels;
 * the other looks at the hash when the dates of the files mislead.
 */
#include <filesystem>

#include <doctest/doctest.h>

#include "engine/assets/AssetCatalog.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "tests/Game.h"
#include "world/data/ContentCatalog.h"

using namespace engine;

TEST_CASE("the catalog of a folder names each asset by its place and says what it is")
{
    Game game;
    const std::string folder = game.Folder() + "/content";
    for (const char* file :
        {"/ui_world/UI_Chat.json", "/config/t_item.txt", "/image/ui_bg/sky.png", "/words.txt", "/art/draw.py", "/catalog.json"})
        Files::Write(folder + file, "some text");
    const AssetCatalog catalog(folder + "/catalog.json", World::ContentCatalog(folder));
    std::string found;
    for (const AssetInfo& info : catalog.Entries())
        found +=
            Format("{0} {1} {2} {3};", info.m_address, info.m_kind, info.m_size, info.m_labels.empty() ? "-" : info.m_labels[0]);
    // The address is the path in lower case, with @ for the slashes and no extension. The script
    // and catalog.json itself stay out, and 9 is the length of "some text".
    CHECK(found == "config@t_item Text 9 config;image@ui_bg@sky Texture 9 -;"
                   "ui_world@ui_chat Template 9 -;words Text 9 -;");
    CHECK(Files::Read(catalog.Location(*catalog.Find("ui_world@ui_chat").at(0))) == "some text");
}

TEST_CASE("the catalog has the hash of a file that was put there with an old date")
{
    Game game;
    const std::string folder = game.Folder() + "/content";
    Files::Write(folder + "/words.txt", "new text");
    const auto longAgo = std::filesystem::file_time_type::clock::now() - std::chrono::hours(24 * 365);
    std::filesystem::last_write_time(folder + "/words.txt", longAgo);
    Files::Write(folder + "/.digests", Sha256Hex("old text") + " words.txt\n");
    // The digest list is an hour newer than words.txt, so whoever compared these two dates would
    // keep the hash of "old text".
    std::filesystem::last_write_time(folder + "/.digests", longAgo + std::chrono::hours(1));
    const AssetCatalog catalog(folder + "/catalog.json", World::ContentCatalog(folder));
    CHECK(catalog.Entries().at(0).m_sha256 == Sha256Hex("new text"));
}
