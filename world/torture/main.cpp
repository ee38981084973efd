#include <cerrno>
#include <chrono>
#include <cstdarg>
#include <cstdio>
#include <filesystem>
#include <set>

#include <fcntl.h>

#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "world/torture/Saboteur.h"
#include "world/torture/Trial.h"
#include "world/tour/Chapter.h"
#include "world/tour/Processes.h"

// Plays the tour once for each thing in it that can go wrong: torture CONTENT FOLDER [--sample | TEXT]. TEXT selects the
// trials whose chapter or fault contains it. Each trial is a process. A failed one leaves its log and a picture in the folder.

using namespace World;

// The linker redirects the program's own calls to these.
extern "C" {

int __real_open(const char* path, int flags, ...);
int __real_rename(const char* from, const char* to);

int __wrap_open(const char* path, int flags, ...)
{
    std::va_list more;
    va_start(more, flags);
    const mode_t mode = flags & O_CREAT ? va_arg(more, mode_t) : 0;
    va_end(more);
    if (!Saboteur::FailsToRead(path))
        return __real_open(path, flags, mode);
    errno = EIO;
    return -1;
}

int __wrap_rename(const char* from, const char* to)
{
    if (!Saboteur::FailsToWrite(to))
        return __real_rename(from, to);
    errno = ENOSPC;
    return -1;
}
}

namespace {

constexpr unsigned kLongestTrial = 180; // Seconds.
constexpr int kSampleOfAFolder = 12;
constexpr std::size_t kLargestSample = 240;
constexpr std::chrono::minutes kSampleTime{4}; // No trial of a sample starts later than this.

enum Outcome { kStood, kFailed, kNotMet };

struct Trial {
    const Chapter* m_chapter;
    std::string m_fault;

    std::string Name() const { return m_chapter->m_name + ": " + m_fault; }
};

class Trials {
public:
    using Time = std::chrono::steady_clock::time_point;

    Trials(std::string content, std::string folder) : m_content(std::move(content)), m_folder(std::move(folder)) {}

    int Count(Outcome outcome) const { return m_counts[outcome]; }

    /// Plays every chapter without a fault. It returns one trial for each fault, in the first chapter that meets it.
    std::vector<Trial> Survey()
    {
        std::vector<Trial> plain, trials;
        for (const Chapter* chapter : Chapter::Plain())
            plain.push_back({chapter, ""});
        Run(plain);
        std::set<std::string> known;
        for (const Chapter* chapter : Chapter::Plain()) {
            const std::string list = Files::Read(FaultList(*chapter)).value_or("");
            for (const std::string_view fault : Split(list, "\n", Empty::Drop))
                if (known.emplace(fault).second)
                    trials.push_back({chapter, std::string(fault)});
        }
        return trials;
    }

    void Run(const std::vector<Trial>& trials, Time end = Time::max())
    {
        Processes processes(1, kLongestTrial);
        for (const Trial& trial : trials) {
            if (std::chrono::steady_clock::now() > end) {
                std::printf("the time is up: %td trials are left out\n", trials.data() + trials.size() - &trial);
                break;
            }
            const std::string folder = Format("{0}/{1}", m_folder, ++m_begun);
            processes.Start([&] { return Try(trial, folder); },
                            [this, &trial, folder](const Processes::Result& result) {
                                if (!result.m_crash.empty())
                                    Report(trial, folder, result.m_crash);
                                ++m_counts[result.m_crash.empty() && result.m_code <= kNotMet ? result.m_code : kFailed];
                            });
        }
        processes.AwaitAll();
    }

private:
    static void Report(const Trial& trial, const std::string& folder, const std::string& complaint)
    {
        std::printf("FAILED %s, in %s: %s\n", trial.Name().c_str(), folder.c_str(), complaint.c_str());
    }

    std::string FaultList(const Chapter& chapter) const { return Format("{0}/faults/{1}.txt", m_folder, chapter.m_name); }

    Outcome Try(const Trial& trial, const std::string& folder) const
    {
        const Verdict verdict = RunTrial(*trial.m_chapter, m_content, folder, trial.m_fault);
        if (!verdict.m_complaint.empty()) {
            Report(trial, folder, verdict.m_complaint);
            return kFailed;
        }
        if (!verdict.m_told.empty())
            std::printf("%-64s \"%s\"\n", trial.Name().c_str(), Replace(verdict.m_told, "\n", " ").c_str());
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
        if (!trial.m_fault.empty())
            return verdict.m_hasStruck ? kStood : kNotMet;
        return Files::Write(FaultList(*trial.m_chapter), Join(verdict.m_occasions, "\n")) ? kStood : kFailed;
    }

    const std::string m_content;
    const std::string m_folder;
    int m_begun = 0;
    int m_counts[3] = {};
};

/// The files of one folder fail alike, so a few of each kind of fault are enough. The chapters then take turns, so that each
/// has its share of a sample that is cut short.
std::vector<Trial> SampleOf(const std::vector<Trial>& trials)
{
    std::map<std::string, int> inFolder;
    std::map<const Chapter*, int> inChapter;
    std::multimap<int, const Trial*> byTurn;
    for (const Trial& trial : trials)
        if (++inFolder[trial.m_fault.substr(0, trial.m_fault.rfind('/'))] <= kSampleOfAFolder)
            byTurn.emplace(inChapter[trial.m_chapter]++, &trial);
    std::vector<Trial> sample;
    for (auto at = byTurn.begin(); at != byTurn.end() && sample.size() < kLargestSample; ++at)
        sample.push_back(*at->second);
    return sample;
}

} // namespace

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: %s CONTENT FOLDER [--sample | TEXT]\n", arguments[0]);
        return 2;
    }
    try {
        const Trials::Time start = std::chrono::steady_clock::now();
        const std::string folder = arguments[2], wanted = count > 3 ? arguments[3] : "";
        const bool isSample = wanted == "--sample";
        std::filesystem::remove_all(folder);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        Trials trials(arguments[1], folder);
        std::vector<Trial> chosen = trials.Survey();
        const std::size_t all = chosen.size();
        if (isSample)
            chosen = SampleOf(chosen);
        else
            std::erase_if(chosen, [&](const Trial& trial) { return trial.Name().find(wanted) == std::string::npos; });
        std::printf("%zu of %zu faults are tried\n", chosen.size(), all);
        trials.Run(chosen, isSample ? start + kSampleTime : Trials::Time::max());
        std::printf("%d trials stood, %d failed, %d faults did not come up\n", trials.Count(kStood), trials.Count(kFailed),
                    trials.Count(kNotMet));
        return trials.Count(kFailed) == 0 && !chosen.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "the torture ends: %s\n", error.what());
        return 1;
    }
}
