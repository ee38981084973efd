/*
 * Runs the build function of tools/build.sh in small folders, with scripts named cmake and ninja
 * first in the PATH. They log their calls, so the log tells whether a build configured, compiled,
 * or did nothing.
 */
#include <doctest/doctest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/io/Files.h"
#include "tests/Game.h"

using namespace engine;

TEST_CASE("a clone that was copied or renamed with its build builds its own sources")
{
    const Game game;
    const std::string folder = game.Folder(), log = folder + "/log.txt";
    const auto write = [&](const std::string& tool, const std::string& text) {
        Files::Write(folder + "/bin/" + tool, "#!/bin/bash\n" + text);
        std::filesystem::permissions(folder + "/bin/" + tool, std::filesystem::perms::owner_all);
    };
    // Writes the current folder into the cache, as the real tool does; that entry is how a build
    // can tell which sources it belongs to. Calls with -P leave no trace in the log.
    write("cmake", "[ $1 != -P ] || exit 0\necho configured >>" + log + R"(
mkdir -p build/release/content build/release/world/content
echo "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" >build/release/CMakeCache.txt
touch build/release/build.ninja
)");
    write("ninja", "echo built >>" + log + "\ntouch build/release/program\n");
    const auto build = [&](const std::string& clone) {
        Files::Remove(log);
        const std::string command =
            Format("cd '{0}/{1}' && PATH='{0}/bin':$PATH bash -euo pipefail -c 'source {2}/tools/build.sh; "
                   "build release program' >'{0}/told.txt' 2>&1",
                folder, clone, SOURCE_FOLDER);
        CHECK_MESSAGE(std::system(command.c_str()) == 0, Files::Read(folder + "/told.txt").value_or(""));
        return Files::Read(log).value_or("");
    };
    std::filesystem::create_directory(folder + "/first");
    CHECK(build("first") == "configured\nbuilt\n");
    // Nothing has changed, so neither tool may run.
    CHECK(build("first").empty());
    // The copied cache still names "first", so the build has to be configured anew or it would go
    // on using the other folder's sources.
    std::filesystem::copy(folder + "/first", folder + "/second", std::filesystem::copy_options::recursive);
    CHECK(build("second") == "configured\nbuilt\n");
    // After the rename the old path no longer exists, yet the cache names it.
    std::filesystem::rename(folder + "/first", folder + "/third");
    CHECK(build("third") == "configured\nbuilt\n");
    CHECK(build("third").empty());
}
