/*
 * Writes a package table and a trust rule into the game's folder and names them to the client
 * through two environment variables, which the destructor unsets. These are process-wide, so two
 * packages must not overlap.
 */
#include "tests/client/app/Package.h"

#include <cstdlib>

#include "engine/base/Format.h"
#include "engine/io/Files.h"

Package::Package(const Game& game, const std::string& server, const std::string& type, const std::string& path)
{
    const std::string file = game.Folder() + "/packages.txt";
    const std::string stat = server.empty() ? "" : server + "/stat";
    // Row 1 stands twice, so the reader must keep the first.
    engine::Files::Write(
        file, engine::Format("columns\n7\tother\t\t\t\t\t\t\t\t\t\r\n\n1\t{0}\tquovella.demo\t{3}\t{1}\t{1}\t\t\t\t\t{2}\n"
                             "1\tsecond\t\t\t\t\t\t\t\t\t\n",
                  type, server, stat, path));
    setenv("QUOVELLA_PACKAGE", file.c_str(), 1);
    const std::string trust = game.Folder() + "/patch_trust.txt";
    engine::Files::Write(trust, "rule open\n");
    setenv("QUOVELLA_PATCH_TRUST", trust.c_str(), 1);
}

Package::~Package()
{
    unsetenv("QUOVELLA_PACKAGE");
    unsetenv("QUOVELLA_PATCH_TRUST");
}
