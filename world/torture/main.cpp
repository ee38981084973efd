#include <cerrno>
#include <chrono>
#include <cstdarg>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include <fcntl.h>

#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "world/torture/Plan.h"
#include "world/torture/Saboteur.h"
#include "world/torture/Trial.h"
#include "world/tour/Chapter.h"
#include "world/tour/harness/Processes.h"

// Plays the tour once for each thing in it that can go wrong: torture CONTENT FOLDER [--sample | TEXT | @LIST]. TEXT
// selects the trials whose chapter or fault contains it. LIST is a file that names trials, such as the failed.txt which a run
// leaves in its folder. Each trial is a process. A failed one leaves its log and a picture in the folder.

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
constexpr std::chrono::minutes kSampleTime{4}; // No trial of a sample starts later than this.

enum Outcome { kStood, kFailed, kNotMet };
constexpr const char* kOutcomeLists[] = {"stood.txt", "failed.txt", "not_met.txt"};

class Trials {
public:
    using Time = std::chrono::steady_clock::time_point;

    Trials(std::string content, std::string folder) : m_content(std::move(content)), m_folder(std::move(folder)) {}

    int Count(Outcome outcome) const { return m_counts[outcome]; }

    /// Plays every chapter without a fault, and returns the trials for the faults that could have been injected.
    std::vector<Trial> Survey()
    {
        std::vector<Trial> plain;
        for (const Chapter* chapter : Chapter::Plain())
            plain.push_back({chapter, ""});
        Run(plain);
        std::vector<ChapterSurvey> surveys;
        for (const Chapter* chapter : Chapter::Plain()) {
            const std::string list = Files::Read(FaultList(*chapter)).value_or("");
            if (const std::vector<std::string_view> lines = Split(list, "\n", Empty::Drop); !lines.empty())
                surveys.push_back({chapter, ParseOrZero<int>(lines.front()), {lines.begin() + 1, lines.end()}});
        }
        const std::vector<Trial> trials = PlanTrials(std::move(surveys));
        for (const Trial& trial : trials)
            Note("all.txt", trial);
        return trials;
    }

    void Run(const std::vector<Trial>& trials, Time end = Time::max())
    {
        Processes processes(kLongestTrial);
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
                    const int outcome = result.m_crash.empty() && result.m_code <= kNotMet ? result.m_code : kFailed;
                    ++m_counts[outcome];
                    Note(kOutcomeLists[outcome], trial);
                });
        }
        processes.AwaitAll();
    }

private:
    static void Report(const Trial& trial, const std::string& folder, const std::string& complaint)
    {
        std::printf("FAILED %s, in %s: %s\n", trial.Name().c_str(), folder.c_str(), complaint.c_str());
    }

    void Note(const char* list, const Trial& trial) const
    {
        std::ofstream(m_folder + "/" + list, std::ios::app) << trial.Name() << "\n";
    }

    /// The file has the chapter's length in frames in its first line, and then the faults.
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
        const std::string list = Format("{0}\n{1}\n", verdict.m_frames, Join(verdict.m_occasions, "\n"));
        return Files::Write(FaultList(*trial.m_chapter), list) ? kStood : kFailed;
    }

    const std::string m_content;
    const std::string m_folder;
    int m_begun = 0;
    int m_counts[3] = {};
};

} // namespace

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: %s CONTENT FOLDER [--sample | TEXT | @LIST]\n", arguments[0]);
        return 2;
    }
    try {
        const Trials::Time start = std::chrono::steady_clock::now();
        const std::string folder = arguments[2], wanted = count > 3 ? arguments[3] : "";
        const bool isSample = wanted == "--sample", isList = wanted.starts_with('@');
        // The list is read first, because it may lie in the folder.
        std::vector<Trial> chosen = isList ? ReadTrials(wanted.substr(1)) : std::vector<Trial>();
        std::filesystem::remove_all(folder);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        Trials trials(arguments[1], folder);
        if (!isList) {
            chosen = trials.Survey();
            const std::size_t all = chosen.size();
            if (isSample)
                chosen = SampleOf(chosen);
            else
                std::erase_if(chosen, [&](const Trial& trial) { return trial.Name().find(wanted) == std::string::npos; });
            std::printf("%zu of %zu faults are tried\n", chosen.size(), all);
        }
        trials.Run(chosen, isSample ? start + kSampleTime : Trials::Time::max());
        std::printf("%d trials stood, %d failed, %d faults did not come up\n", trials.Count(kStood), trials.Count(kFailed),
            trials.Count(kNotMet));
        return trials.Count(kFailed) == 0 && !chosen.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "the torture ends: %s\n", error.what());
        return 1;
    }
}
