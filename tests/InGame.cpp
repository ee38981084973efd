/*
 * Starts the client on a demo world for a test and turns what went wrong into failures of that
 * test. The setup base is built before the tour and destroyed after it, so the log watch covers
 * the tour's beginning and end. The constructor launches, prepares the player and then enters the
 * game; the destructor looks at the state at rest, shuts down and reports the faults.
 */
#include "tests/InGame.h"

#include <filesystem>

#include <doctest/doctest.h>

#include "engine/scene/Shutdown.h"
#include "tests/client/config/DemoContent.h"
#include "world/tour/harness/Downloads.h"
#include "world/tour/harness/LogWatch.h"
#include "world/tour/harness/Rest.h"

namespace {

/// All tests of a build share them.
std::string Downloads() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "test-downloads"; }

} // namespace

InGameSetup::InGameSetup() : m_log(std::make_unique<World::LogWatch>()) {}
InGameSetup::~InGameSetup() = default;

bool InGameSetup::Logged(std::string_view part) const
{
    return std::ranges::any_of(m_log->Lines(), [&](const std::string& line) { return line.find(part) != line.npos; });
}

std::string InGameSetup::LastLines() const
{
    // With 30 lines the loop begins at index 18; with 5 it takes all 5 instead of reaching before
    // the first.
    constexpr std::ptrdiff_t kCount = 12;
    const std::vector<std::string> lines = m_log->Lines();
    std::string text = "The log ends with:";
    for (auto line = lines.end() - std::min(kCount, std::ssize(lines)); line != lines.end(); ++line)
        text += "\n  " + *line;
    return text;
}

InGame::InGame(std::string_view account, const std::function<void(World::Player&)>& prepare)
    : Tour(DemoContent::Folder(), Folder() + "/data")
{
    World::ShareDownloads(Folder() + "/data", Downloads());
    GetWorld().SetResidentsActive(false);
    try {
        Launch(false);
        // The account is prepared in any case; only the call depends on whether a function was
        // given.
        if (World::Player& player = Prepare(account); prepare)
            prepare(player);
        EnterGame(account);
    } catch (const std::exception& error) {
        std::string text = error.what();
        for (const std::string& fault : TakeFaults())
            text += "\n" + fault;
        // A constructor that throws gets no call of its own destructor, so the shutdown has to
        // happen here.
        Shutdown();
        throw std::runtime_error(text);
    }
}

InGame::~InGame()
{
    m_afterFrame = nullptr; // What the test has captured is gone.
    m_whileWaiting = nullptr;
    if (std::uncaught_exceptions() > 0)
        MESSAGE(LastLines());
    else
        for (const std::string& broken : World::BrokenAtRest(*this))
            FAIL_CHECK(broken);
    // Faults are read after the shutdown, so those it causes count too.
    Shutdown();
    for (const std::string& fault : TakeFaults())
        FAIL_CHECK(fault);
}

std::vector<std::string> InGame::TakeFaults() { return m_log->TakeFaults(); }

void InGame::Picture(std::string_view name)
{
    Frames(15);
    SavePicture(Format("out/tests/{0}.png", name));
}
