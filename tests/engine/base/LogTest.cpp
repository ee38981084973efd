/*
 * Points the standard error stream at a file, floods the log and checks how much has arrived.
 */
#include <doctest/doctest.h>

#include <filesystem>

#include <fcntl.h>
#include <unistd.h>

#include "engine/io/Files.h"
#include "tests/Game.h"

using namespace engine;

TEST_CASE("a flood of lines ends with a word about it before it fills the disk")
{
    const Game game;
    const std::string path = game.Folder() + "/log.txt";
    // The copy keeps the real error stream, which is put back after the flood.
    const int stream = dup(STDERR_FILENO), file = open(path.c_str(), O_CREAT | O_WRONLY | O_APPEND, 0600);
    dup2(file, STDERR_FILENO);
    Log::SetSink({});
    // A thousand of these lines make about 65 million bytes, far above the 10 << 20 allowed below.
    const std::string line(1 << 16, 'x');
    for (int i = 0; i < 1000; ++i)
        Log::Warning("{0}", line);
    dup2(stream, STDERR_FILENO);
    close(stream);
    close(file);
    CHECK(std::filesystem::file_size(path) < 10 << 20);
    CHECK(Files::Read(path)->ends_with("leaves out the rest of that hour\n"));
}
