#pragma once
#include <doctest/doctest.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <limits>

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

struct Times {
    double m_plain = 0, m_measured = 0;                        // seconds

    void operator+=(const Times& more)
    {
        m_plain += more.m_plain;
        m_measured += more.m_measured;
    }
};

/// The best time of each, taken in turns. Others on the machine still slow both down, through shared caches and cores:
/// so the work should be short, a fraction of a millisecond, and the turns many.
Times BestOf(int turns, const auto& plain, const auto& measured)
{
    Times best{std::numeric_limits<double>::max(), std::numeric_limits<double>::max()};
    for (int turn = 0; turn < turns; ++turn) {
        best.m_plain = std::min(best.m_plain, SecondsOf(plain));
        best.m_measured = std::min(best.m_measured, SecondsOf(measured));
    }
    return best;
}

/// Prints one line and fails beyond the limit.
inline void Report(const char* what, double limit, const Times& times)
{
    std::printf("%-50s %9.3f ms, plain %9.3f ms: %.2f times, at most %.2f\n", what, times.m_measured * 1e3, times.m_plain * 1e3,
                times.m_measured / times.m_plain, limit);
    CHECK(times.m_measured <= limit * times.m_plain);
}
