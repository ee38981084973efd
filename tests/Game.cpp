#include "tests/Game.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <mutex>
#include <thread>

#include "engine/base/Singleton.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Shutdown.h"
#include "engine/sound/Sound.h"

namespace {

std::mutex s_lock;
std::vector<std::string> s_lines;
int s_rests = 0; // each takes a millisecond or, on a busy machine, longer

} // namespace

Game::Game()
{
    setenv("SDL_VIDEODRIVER", "offscreen", 0); // nobody wants to see or hear the tests
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    engine::Shutdown();
    engine::SoundDevice::FollowFrames(true);
    TakeLog();
    engine::Log::SetSink([](engine::LogLevel, const std::string& text) {
        const std::scoped_lock inner(s_lock);
        s_lines.push_back(text);
    });
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1); // passwords of tests stay out of the user's keyring
    m_folder = (std::filesystem::temp_directory_path() / "quovella.XXXXXX").string();
    if (!mkdtemp(m_folder.data()))
        throw std::runtime_error("no folder for the test's files");
    engine::Files::SetDataFolder(m_folder + "/data");
}

Game::~Game()
{
    engine::Shutdown();
    engine::Log::SetSink({});
    std::error_code ignored;
    std::filesystem::remove_all(m_folder, ignored);
}

void Game::Frame(double seconds) { engine::Single<engine::Loop>().Step(seconds); }

int Game::LogCount(std::string_view part) const
{
    const std::scoped_lock lock(s_lock);
    return static_cast<int>(
        std::ranges::count_if(s_lines, [&](const std::string& line) { return line.find(part) != std::string::npos; }));
}

std::vector<std::string> Game::TakeLog()
{
    const std::scoped_lock lock(s_lock);
    return std::exchange(s_lines, {});
}

/// Work and turns count, not the clock on the wall: a test that rarely gets a processor does not run out of time.
double Game::Now()
{
    timespec worked{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &worked);
    return static_cast<double>(worked.tv_sec) + static_cast<double>(worked.tv_nsec) * 1e-9 + s_rests * 0.001;
}

void Game::Rest()
{
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    ++s_rests;
}
