/*
 * Forks a child for each job and hands its end to the job's callback in the calling process. Start
 * waits for one child when all places are taken; AwaitAll must follow the last Start, or the
 * remaining results are not collected.
 */
#include "world/tour/harness/Processes.h"

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <system_error>

#include <sched.h>
#include <sys/wait.h>
#include <unistd.h>

namespace World {

namespace {

/// The cores that this process may use, which taskset limits.
unsigned Cores()
{
    cpu_set_t cores;
    // If the system does not tell, one job runs at a time.
    return sched_getaffinity(0, sizeof cores, &cores) == 0 ? static_cast<unsigned>(CPU_COUNT(&cores)) : 1;
}

} // namespace

Processes::Processes(unsigned longestSeconds) : m_places(Cores()), m_longestSeconds(longestSeconds) {}

void Processes::Start(const std::function<int()>& job, Done done)
{
    if (m_running.size() >= m_places)
        AwaitOne();
    // The child gets a copy of the unwritten output, which would otherwise be printed twice.
    std::fflush(stdout);
    const pid_t process = fork();
    if (process < 0)
        throw std::system_error(errno, std::generic_category(), "a process cannot be started");
    if (process == 0) {
        // The alarm ends a child that runs too long by SIGALRM, which AwaitOne reports as a hang.
        alarm(m_longestSeconds);
        try {
            const int code = job();
            std::fflush(stdout);
            // This skips the destructors and exit handlers copied from the caller, and does not
            // flush either, hence the flush before it.
            _exit(code);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s\n", error.what());
            // Ending by a signal makes the caller see a crash instead of a code.
            std::abort();
        }
    }
    m_running[process] = std::move(done);
}

void Processes::AwaitAll()
{
    while (!m_running.empty())
        AwaitOne();
}

void Processes::AwaitOne()
{
    int status = 0;
    const pid_t process = wait(&status);
    if (process < 0)
        throw std::system_error(errno, std::generic_category(), "waiting for a process failed");
    // The entry leaves the map before its callback runs, so its place is already free then. A
    // child that is not in the map is ignored.
    const auto ended = m_running.extract(process);
    if (ended && WIFEXITED(status))
        ended.mapped()({.m_code = WEXITSTATUS(status)});
    else if (ended)
        ended.mapped()({.m_crash = WTERMSIG(status) == SIGALRM ? "it hangs" : strsignal(WTERMSIG(status))});
}

} // namespace World
