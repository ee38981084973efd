/*
 * Runs tools/check_alone.py on a tiny tree with a shell script in place of the compiler. The
 * script logs the file it was given, so each result shows both the verdict and what was really
 * compiled.
 */
#include <doctest/doctest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/io/Files.h"
#include "tests/Game.h"

using namespace engine;

TEST_CASE("the check of single files compiles again what has changed below them, and what no compiler has passed")
{
    const Game game;
    const std::string folder = game.Folder() + "/tree", compiler = folder + "/compiler", log = game.Folder() + "/log.txt";
    // It refuses what includes a bad header, and ends without a word while there is a file "stop".
    Files::Write(compiler, Format(R"(#!/bin/bash
[ "$1" != --version ] || exit 0
echo "${@: -1}" >>'{0}'
[ ! -e stop ] || kill -9 $$
! grep -q bad client/Below.h || { echo "error: bad" >&2; exit 1; }
)",
                               log));
    std::filesystem::permissions(compiler, std::filesystem::perms::owner_all);
    Files::Write(folder + "/build/compile_commands.json",
        Format(R"([{"file": "/groups/client/0.cpp", "command": "{0} -o 0.o -c 0.cpp"}])", compiler));
    Files::Write(folder + "/client/Above.cpp", "#include \"client/Below.h\"\n");
    Files::Write(folder + "/client/Below.h", "good");
    const auto check = [&] {
        // With the old log gone, the result names only what this run compiled; no log at all means
        // nothing was.
        Files::Remove(log);
        const std::string command = Format(
            "cd '{0}' && mkdir -p tools && cp '{1}/tools/check_alone.py' tools && git init -q && tools/check_alone.py build Above >/dev/null 2>&1",
            folder, SOURCE_FOLDER);
        const bool isFine = std::system(command.c_str()) == 0;
        return Format("{0}{1}", isFine ? "fine " : "fault ", Files::Read(log).value_or(""));
    };
    CHECK(check() == "fine client/Above.cpp\n");
    CHECK(check() == "fine ");
    Files::Write(folder + "/client/Below.h", "bad");
    CHECK(check() == "fault client/Above.cpp\n");
    // A refusal is not remembered as a pass, so the same file is compiled again.
    CHECK(check() == "fault client/Above.cpp\n");
    Files::Write(folder + "/client/Below.h", "good");
    // These contents have passed before, so writing them back needs no compiler, although the
    // header is newer than the last run.
    CHECK(check() == "fine ");

    Files::Write(folder + "/client/Below.h", "better");
    // The compiler now kills itself and leaves no error text. That must count as a fault, and it
    // must not be recorded as a pass for "better", which the last check shows by compiling again.
    Files::Write(folder + "/stop", "");
    CHECK(check() == "fault client/Above.cpp\n");
    Files::Remove(folder + "/stop");
    CHECK(check() == "fine client/Above.cpp\n");
}
