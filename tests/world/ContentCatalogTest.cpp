#include <doctest/doctest.h>

#include "engine/assets/AssetCatalog.h"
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
    CHECK(found == "config@t_item Text 9 config;image@ui_bg@sky Texture 9 -;"
                   "ui_world@ui_chat Template 9 -;words Text 9 -;");
    CHECK(Files::Read(catalog.Location(*catalog.Find("ui_world@ui_chat").at(0))) == "some text");
}
