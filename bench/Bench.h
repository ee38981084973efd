#pragma once
#include <doctest/doctest.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <vector>

inline double TimeOf(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

/// The processor time that the work takes on this thread: while other programs have their turn, it stands still.
double SecondsOf(const auto& work)
{
    const double begin = TimeOf(CLOCK_THREAD_CPUTIME_ID);
    work();
    return TimeOf(CLOCK_THREAD_CPUTIME_ID) - begin;
}

inline double ResidentMegabytes()
{
    double pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

struct Times {
    double m_plain = 0, m_measured = 0; // seconds

    void operator+=(const Times& more)
    {
        m_plain += more.m_plain;
        m_measured += more.m_measured;
    }
};

/// Runs both in turns and gives the turn whose ratio is the middle one. Others on the machine change the speed from one
/// moment to the next, through shared caches and cores; the two halves of a short turn meet the same. The best time of
/// each would compare two different moments of luck.
Times InTurns(std::size_t count, const auto& plain, const auto& measured)
{
    std::vector<Times> turns(count);
    for (Times& turn : turns)
        turn = {SecondsOf(plain), SecondsOf(measured)};
    std::ranges::sort(turns, {}, [](const Times& turn) { return turn.m_measured / turn.m_plain; });
    return turns[count / 2];
}

/// Prints one line and fails beyond the limit.
inline void Report(const char* what, double limit, const Times& times)
{
    std::printf("%-50s %9.3f ms, plain %9.3f ms: %.2f times, at most %.2f\n", what, times.m_measured * 1e3, times.m_plain * 1e3,
        times.m_measured / times.m_plain, limit);
    CHECK(times.m_measured <= limit * times.m_plain);
}
