#include <chrono>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include <dlfcn.h>
#include <execinfo.h>
#include <fcntl.h>
#include <unistd.h>

#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Shutdown.h"
#include "world/monkey/Mischief.h"
#include "world/monkey/Monkey.h"
#include "world/tour/Chapter.h"
#include "world/tour/harness/LogWatch.h"
#include "world/tour/harness/Processes.h"
#include "world/tour/harness/Replay.h"
#include "world/tour/harness/Rest.h"
#include "world/tour/windows/Newcomer.h"

// Lets the monkey play: monkey CONTENT FOLDER [DELAY] FIRST_SEED [COUNT [SECONDS]]. Each seed is a process. It decides how far
// which chapter of the tour is played first, how the world behaves, and every step. No seed starts after SECONDS. A seed that
// meets a fault leaves its steps, its log and a picture in the folder. The world's answers come late for every third seed, and
// for all of them with a delay such as 300-800ms.

using namespace World;

namespace {

constexpr int kSteps = 400;
constexpr int kStepsBetweenRests = 25;
constexpr int kStepsAtLogin = 60; // It seldom gets past the login by chance.
constexpr unsigned kLongestRun = 900; // Seconds.
constexpr std::size_t kShownSteps = 8;
constexpr std::size_t kShownCalls = 7;
/// The first waits for a file chooser in real time. The second opens and closes the drums itself, since no button does.
constexpr std::string_view kSparedChapters[] = {"album", "drums"};

/// The calls that led to the thread's last error.
struct Calls {
    void* m_addresses[24];
    int m_count = 0;

    void Take() { m_count = backtrace(m_addresses, std::size(m_addresses)); }
    void Write(int file) const { backtrace_symbols_fd(m_addresses, m_count, file); }
};
thread_local Calls t_lastThrow;
int s_callsFile = -1;

void OnCrash(int signal)
{
    t_lastThrow.Take();
    t_lastThrow.Write(s_callsFile);
    std::signal(signal, SIG_DFL);
    std::raise(signal);
}

/// Plays the beginning of a chapter, so that the monkey also starts deep in the game.
void PlayUpTo(Tour& tour, const Chapter& chapter, std::size_t stations)
{
    tour.Launch(false);
    AwaitLoadsAfterInput();
    if (!chapter.m_account.empty())
        tour.EnterGame(chapter.m_account);
    for (const Station& station : std::span(chapter.m_stations).first(stations)) {
        station.m_steps(tour);
        tour.Frames(station.m_framesToSettle);
    }
    AwaitLoadsAfterInput(); // A station may have restarted the client.
}

/// Returns the fault, or an empty text.
std::string Play(u32 seed, const SlowLink& link, const std::string& content, const std::string& folder)
{
    LogWatch log(folder + "/log.txt");
    std::ofstream steps(folder + "/steps.txt");
    const auto note = [&](const std::string& step) { steps << step << std::endl; };
    s_callsFile = open((folder + "/calls.txt").c_str(), O_WRONLY | O_CREAT, 0644);
    for (const int signal : {SIGSEGV, SIGFPE, SIGABRT, SIGALRM})
        std::signal(signal, OnCrash);

    Dice dice(seed);
    std::vector<const Chapter*> chapters = Chapter::Plain();
    std::erase_if(chapters, [](const Chapter* one) { return std::ranges::count(kSparedChapters, one->m_name) > 0; });
    const Chapter& chapter = *dice.Pick(chapters);
    const std::size_t stations = dice.Below(chapter.m_stations.size() + 1);
    const auto temper = static_cast<Temper>(std::min(seed % 4, 2u));
    note(Format("after {0} stations of '{1}', in a world that is {2}", stations, chapter.m_name, temper));
    const auto checkLog = [&] {
        if (const std::vector<std::string> faults = log.TakeFaults(); !faults.empty()) {
            t_lastThrow.Write(faults.front().starts_with("unhandled") ? s_callsFile : -1);
            throw std::runtime_error(faults.front());
        }
    };

    Tour tour(content, folder + "/data");
    const auto rest = [&] {
        note("rest");
        if (const std::vector<std::string> broken = BrokenAtRest(tour); !broken.empty())
            throw std::runtime_error(Join(broken, "; "));
    };
    try {
        tour.SlowDown(link);
        Own<Mischief> mischief = New<Mischief>(tour, dice, temper, note);
        PlayUpTo(tour, chapter, stations);
        tour.GetWorld().SetResidentsActive(true);
        Monkey monkey(tour, dice, note);
        tour.m_afterFrame = [&, watch = tour.m_afterFrame] { checkLog(), watch(); };
        mischief->Begin();
        for (int step = 0, atLogin = 0; step < kSteps && atLogin < kStepsAtLogin && !Single<Loop>().IsQuitting(); ++step) {
            mischief->Act();
            monkey.Step();
            atLogin += Newcomer::IsAtLogin();
            if (step % kStepsBetweenRests == kStepsBetweenRests - 1 && temper != Temper::Lying)
                rest();
        }
        mischief.reset();
        monkey.FindWayHome();
        Shutdown();
        checkLog();
        return {};
    } catch (const std::exception& error) {
        Tour::SavePicture(folder + "/end.png");
        Shutdown();
        return error.what();
    }
}

bool IsPlumbing(std::string_view function)
{
    constexpr std::string_view kParts[] = {
        "??", "__cxa_throw", "Calls::Take", "OnCrash", "std::__invoke", "std::_Function_handler"};
    return std::ranges::any_of(kParts, [&](std::string_view part) { return function.find(part) != function.npos; });
}

/// Turns the lines "program(+0x1234)[…]" into the names of the functions.
std::vector<std::string> NamesOf(const std::string& calls)
{
    std::string command = Format("addr2line -f -C -e /proc/{0}/exe 0", getpid());
    for (const std::string_view line : Split(calls, "\n", Empty::Drop))
        if (const std::size_t at = line.find("monkey(+"); at != line.npos)
            command += " " + std::string(line.substr(at + 8, line.find(')', at) - at - 8));
    std::vector<std::string> names;
    std::FILE* output = popen(command.c_str(), "r");
    char name[4096], place[4096];
    while (output && std::fgets(name, sizeof name, output) && std::fgets(place, sizeof place, output))
        if (const std::string_view text = Trim(name); !IsPlumbing(text) && names.size() < kShownCalls)
            names.emplace_back(text.substr(0, 150));
    if (output)
        pclose(output);
    return names;
}

/// Prints each fault in full at its first seed, and only counts the seeds that meet it again.
class Findings {
public:
    void Add(u32 seed, const std::string& folder, const std::string& fault)
    {
        const std::vector<std::string> calls = NamesOf(Files::Read(folder + "/calls.txt").value_or(""));
        std::vector<u32>& seeds = m_seeds[calls.empty() ? fault : Join(calls, "\n")];
        seeds.push_back(seed);
        if (seeds.size() > 1)
            return (void)std::printf("FAILED seed %u, like seed %u\n", seed, seeds.front());
        std::printf("FAILED seed %u, in %s: %s\n", seed, folder.c_str(), fault.substr(0, 300).c_str());
        for (const std::string& call : calls)
            std::printf("    in %s\n", call.c_str());
        const std::string text = Files::Read(folder + "/steps.txt").value_or("");
        const std::vector<std::string_view> steps = Split(text, "\n", Empty::Drop);
        for (std::size_t i = 0; i < steps.size(); ++i)
            if (i == 0 || i + kShownSteps >= steps.size())
                std::printf("  %4zu %s\n", i, std::string(steps[i].substr(0, 240)).c_str());
    }

private:
    std::map<std::string, std::vector<u32>> m_seeds;
};

} // namespace

/// Every throw of the program and of its libraries passes here.
extern "C" [[noreturn]] void __cxa_throw(void* error, void* type, void (*destroy)(void*))
{
    static const auto real = reinterpret_cast<void (*)(void*, void*, void (*)(void*))>(dlsym(RTLD_NEXT, "__cxa_throw"));
    t_lastThrow.Take();
    real(error, type, destroy);
    std::abort();
}

int main(int count, char** arguments)
{
    const std::optional<SlowLink> link = count > 3 ? SlowLink::From(arguments[3]) : std::nullopt;
    const auto numbers = std::span(arguments, static_cast<std::size_t>(count)).subspan(std::min(count, link ? 4 : 3));
    if (numbers.empty()) {
        std::fprintf(stderr, "usage: %s CONTENT FOLDER [DELAY] FIRST_SEED [COUNT [SECONDS]]\n", arguments[0]);
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    const u32 first = ParseOrZero<u32>(numbers[0]), seeds = numbers.size() > 1 ? ParseOrZero<u32>(numbers[1]) : 1;
    const auto end =
        std::chrono::steady_clock::now() + std::chrono::seconds(numbers.size() > 2 ? ParseOrZero<int>(numbers[2]) : INT32_MAX);
    Processes processes(kLongestRun);
    Findings findings;
    int stood = 0, failed = 0;
    for (u32 seed = first; seed - first < seeds && std::chrono::steady_clock::now() < end; ++seed) {
        const std::string folder = Format("{0}/{1}", arguments[2], seed);
        std::filesystem::remove_all(folder);
        const auto play = [&] {
            setenv("PATH", "/nonexistent", 1); // The monkey must not start the desktop's browser or file chooser.
            const std::string fault =
                Play(seed, link.value_or(seed % 3 == 0 ? SlowLink(0.1, 0.8) : SlowLink()), arguments[1], folder);
            return fault.empty() ? 0 : Files::Write(folder + "/fault.txt", fault) + 1;
        };
        processes.Start(play, [&, seed, folder](const Processes::Result& result) {
            if (result.m_code == 0 && result.m_crash.empty()) {
                std::filesystem::remove_all(folder);
                ++stood;
                return;
            }
            ++failed;
            findings.Add(seed, folder, Files::Read(folder + "/fault.txt").value_or("the process ends: " + result.m_crash));
        });
    }
    processes.AwaitAll();
    std::printf("%d seeds stood, %d failed\n", stood, failed);
    return failed == 0 && stood > 0 ? 0 : 1;
}
