#include <cerrno>
#include <cstdarg>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <map>
#include <thread>
#include <utility>

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "world/torture/Saboteur.h"
#include "world/torture/Trial.h"

// The tour, once for each thing on it that can go wrong: torture CONTENT FOLDER [--sample | PART OF A FAULT'S NAME].
// Each trial is a process of its own. A failed one leaves its log in the folder; when few are asked for, a picture too.

using namespace World;

// The linker leads the program's own calls here.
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

constexpr unsigned kLongestTrial = 300; // seconds; then it hangs
constexpr unsigned kTrialsOnACore = 3; // they mostly wait
constexpr std::size_t kFewTrials = 8;
constexpr int kSampleOfAFolder = 12;

enum Outcome { kStood, kFailed, kNotMet };

class Trials {
public:
    Trials(std::string content, std::string folder) : m_content(std::move(content)), m_folder(std::move(folder)) {}

    int Count(Outcome outcome) const { return m_counts[outcome]; }

    /// Walks the road undisturbed, and answers all faults that it has occasions for.
    std::vector<std::string> Survey()
    {
        Run({""});
        const std::string list = Files::Read(m_folder + "/faults.txt").value_or("");
        const std::vector<std::string_view> faults = Split(list, "\n", Empty::Drop);
        return {faults.begin(), faults.end()};
    }

    void Run(const std::vector<std::string>& faults)
    {
        for (const std::string& fault : faults) {
            if (m_running.size() >= kTrialsOnACore * std::max(1u, std::thread::hardware_concurrency()))
                AwaitOne();
            const std::string folder = Format("{0}/{1}", m_folder, ++m_begun);
            std::fflush(stdout);
            const pid_t process = fork();
            if (process < 0)
                throw std::runtime_error(Format("there is no process for a trial: {0}", std::strerror(errno)));
            if (process == 0)
                _exit(Try(fault, folder));
            m_running[process] = Format("{0}, in {1}", fault, folder);
        }
        while (!m_running.empty())
            AwaitOne();
    }

private:
    Outcome Try(const std::string& fault, const std::string& folder) const
    {
        alarm(kLongestTrial);
        const Verdict verdict = RunTrial(m_content, folder, fault);
        const bool hasFailed = !verdict.m_complaint.empty();
        if (hasFailed)
            std::printf("FAILED %s, in %s: %s\n", fault.c_str(), folder.c_str(), verdict.m_complaint.c_str());
        else if (!verdict.m_told.empty())
            std::printf("%-64s \"%s\"\n", fault.c_str(), Replace(verdict.m_told, "\n", " ").c_str());
        std::fflush(stdout);
        if (hasFailed)
            return kFailed;
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
        if (!fault.empty())
            return verdict.m_hasStruck ? kStood : kNotMet;
        std::string list;
        for (const std::string& occasion : verdict.m_occasions)
            list += occasion + "\n";
        return Files::Write(m_folder + "/faults.txt", list) ? kStood : kFailed;
    }

    void AwaitOne()
    {
        int status = 0;
        const std::string trial = m_running.extract(wait(&status)).mapped();
        if (WIFSIGNALED(status))
            std::printf("FAILED %s: %s\n", trial.c_str(), WTERMSIG(status) == SIGALRM ? "it hangs" : strsignal(WTERMSIG(status)));
        ++m_counts[WIFEXITED(status) && WEXITSTATUS(status) <= kNotMet ? WEXITSTATUS(status) : kFailed];
    }

    const std::string m_content;
    const std::string m_folder;
    std::map<pid_t, std::string> m_running;
    int m_begun = 0;
    int m_counts[3] = {};
};

/// Tables, and the copies of downloads, come by the hundred and fail alike: of one kind in one folder a few are enough.
std::vector<std::string> SampleOf(std::vector<std::string> faults)
{
    std::map<std::string, int> seen;
    std::erase_if(faults, [&](const std::string& fault) { return ++seen[fault.substr(0, fault.rfind('/'))] > kSampleOfAFolder; });
    return faults;
}

} // namespace

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: %s CONTENT FOLDER [--sample | PART OF A FAULT'S NAME]\n", arguments[0]);
        return 2;
    }
    try {
        const std::string folder = arguments[2], wanted = count > 3 ? arguments[3] : "";
        std::filesystem::remove_all(folder);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        setenv("SDL_VIDEODRIVER", "dummy", 1); // draws nothing, which is much faster
        Trials trials(arguments[1], folder);
        std::vector<std::string> faults = trials.Survey();
        const std::size_t all = faults.size();
        if (wanted == "--sample")
            faults = SampleOf(std::move(faults));
        else
            std::erase_if(faults, [&](const std::string& fault) { return fault.find(wanted) == fault.npos; });
        if (faults.size() <= kFewTrials)
            setenv("SDL_VIDEODRIVER", "offscreen", 1);
        std::printf("%zu of %zu faults are tried\n", faults.size(), all);
        trials.Run(faults);
        std::printf("%d trials stood, %d failed, %d faults did not come up\n", trials.Count(kStood), trials.Count(kFailed),
                    trials.Count(kNotMet));
        return trials.Count(kFailed) == 0 && !faults.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "the torture ends: %s\n", error.what());
        return 1;
    }
}
