/*
 * Runs the content check scripts on a copy of the demo world. The untouched copy must pass first;
 * then one bad row at a time is added to a table, and the script has to name just that mistake.
 */
#include <doctest/doctest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/io/Files.h"
#include "tests/Game.h"
#include "tests/client/config/DemoWorld.h"

using namespace engine;

TEST_CASE("the checks of the content find a row that names what is not there, and a translation that lost a value")
{
    Game game;
    const std::filesystem::path made = DemoWorld::Folder(), copy = game.Folder() + "/world/content";
    std::filesystem::create_directories(copy);
    // These two are real copies because the cases change them; the larger folders are only read,
    // so links will do.
    for (const char* folder : {"config", "text"})
        std::filesystem::copy(made / folder, copy / folder, std::filesystem::copy_options::recursive);
    for (const char* folder : {"audio_music", "image", "model", "music_data", "track_data"})
        std::filesystem::create_directory_symlink(made / folder, copy / folder);
    std::filesystem::create_directory_symlink(made.parent_path().parent_path() / "content", game.Folder() + "/content");
    const auto faults = [&](std::string_view check) {
        const std::string log = game.Folder() + "/log";
        const int status =
            std::system(Format("'{0}/tools/{1}.py' '{2}' >'{3}' 2>&1", SOURCE_FOLDER, check, game.Folder(), log).c_str());
        const std::string text = Files::Read(log).value();
        // A script must end with status 0 exactly when it has nothing to say.
        CHECK((status == 0) == text.empty());
        return text;
    };
    CHECK(faults("check_rows") == "");

    // Each case gives the script, the file, the row to add and a part of the expected complaint.
    // In "3,10|888888,1" only the second pair is wrong, so lists must be looked at entry by entry.
    // "NoStage" is reported in lower case, and the last row has {0} in one language but not in the
    // other.
    const struct {
        std::string check, place, row, complaint;
    } cases[] = {
        {"check_rows", "config/t_mall_goods.txt", "999999\t1", "f_ItemID names '999999', which is not in t_item"},
        {"check_rows", "config/t_check.txt", "99\t3,10|888888,1\t3,10", "names '888888', which is not in t_item"},
        {"check_rows", "config/t_scene.txt", "77001\t7\tscene_90001\tNoStage", "names 'nostage', which is not in model/stage"},
        {"check_rows", "config/t_music.txt", "10099\tmusic_10001\tneon_tide\tno_cover",
            "names 'no_cover', which is not in image/songicon"},
        {"check_rows", "config/t_title.txt", "99\tno_title", "names 'no_title', which is not in text"},
        {"check_texts", "text/rename.txt", "won_gold\tYou won gold.\t你赢得了{0}金币。",
            "'won_gold' shows a value, such as {0}, in one"},
    };
    for (const auto& one : cases) {
        CAPTURE(one.row);
        const std::string place = (copy / one.place).string(), text = Files::Read(place).value();
        Files::Write(place, text + one.row + "\n");
        const std::string found = faults(one.check);
        CHECK(found.find(one.complaint) != std::string::npos);
        // One line and no more: a row must not set off complaints about its other columns.
        CHECK(std::ranges::count(found, '\n') == 1);
        // The old text goes back, so that the next case meets only its own mistake.
        Files::Write(place, text);
    }
}
