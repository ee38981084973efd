/*
 * Does one of three jobs by its first argument: prints the catalog, prints the content's faults,
 * or serves the world until a signal. The two printing jobs return before any handler or world
 * exists. The serving job publishes the notice and writes the package before it prints its ready
 * line, so whoever waits for that line finds both done. After that a single loop steps the world.
 */
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "client/config/TableSource.h"
#include "client/protocol/wire/CTrace.h"
#include "engine/base/Text.h"
#include "world/DemoWorld.h"
#include "world/check/ContentCheck.h"
#include "world/data/ContentCatalog.h"
#include "world/data/DataServer.h"
#include "world/data/UpdateSite.h"
#include "world/net/GameServer.h"

// The demo world as a program of its own. It prints a line that begins with "ready", and runs until it gets a signal.

namespace {

constexpr const char* kUsage = R"(demoworld CONTENT FOLDER [STATE [PORT]]
    serves the content as it is now; FOLDER gets the client's package files, the file STATE keeps the accounts, and PORT is
    that of the game server, which has another one at each start otherwise
demoworld --catalog CONTENT
    prints the content's catalog
demoworld --check CONTENT
    prints what the game could not use of the tables and songs there
)";

// This type is what a signal handler may portably write while the loop reads it.
volatile std::sig_atomic_t s_isEnding = 0;

} // namespace

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fputs(kUsage, stderr);
        return 2;
    }
    const std::string_view wish = arguments[1];
    const std::string content = arguments[wish.starts_with("--") ? 2 : 1];
    // Without the argument the port is 0, which leaves the choice open; text that does not parse
    // gives an empty optional.
    const std::optional<u16> port = count > 4 ? Parse<u16>(arguments[4]) : 0;
    if (!port) {
        std::fprintf(stderr, "'%s' is no port.\n", arguments[4]);
        return 2;
    }
    if (!std::filesystem::is_directory(content + "/config")) {
        std::fprintf(stderr, "'%s' is no content folder: it has no tables in config/.\n", content.c_str());
        return 1;
    }
    // puts returns a negative number on failure, so the exit code is 1 if the catalog could not be
    // written.
    if (wish == "--catalog")
        return std::puts(World::ContentCatalog(content).c_str()) < 0;
    if (wish == "--check") {
        for (const std::string& fault : World::FaultsOfContent(content))
            std::puts(fault.c_str());
        // Faults do not change the exit code; a caller has to read the output.
        return 0;
    }
    // The handler only sets the flag, so the world ends between two steps and its destructor runs.
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})
        std::signal(signal, [](int) { s_isEnding = 1; });
    try {
        CTrace::Singleton().SetLevel(ETracerLevel::MAX);
        // Some operations of a table look into other tables through their singletons, which no client fills here.
        const config::TableSource tables(World::TableTexts(content));
        World::DemoWorld world({.m_content = content, .m_state = count > 3 ? arguments[3] : "", .m_gamePort = *port});
        world.Site().PublishNotice();
        world.WritePackage(arguments[2]);
        std::printf("ready: game port %d, data %s\n", world.Game().Port(), world.Data().Url().c_str());
        // Output into a pipe is buffered in blocks, so without the flush a waiting program would
        // not see the line.
        std::fflush(stdout);
        while (!s_isEnding) {
            world.Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "the demo world ends: %s\n", error.what());
        return 1;
    }
    return 0;
}
