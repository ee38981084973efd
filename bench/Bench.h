#pragma once
#include <doctest/doctest.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <map>
#include <string>
#include <vector>

#include "client/app/Launch.h"
#include "engine/window/Application.h"
#include "world/tour/Finger.h"

namespace World {
class Player;
}

inline double TimeOf(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

/// The processor time that the work takes on this thread. It stands still while other programs have their turn, and while a game
/// waits for its other threads.
double SecondsOf(const auto& work)
{
    const auto now = [] { return TimeOf(CLOCK_THREAD_CPUTIME_ID) - World::Finger::SecondsOfWaiting(); };
    const double begin = now();
    work();
    return now() - begin;
}

inline double ResidentMegabytes()
{
    double pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

/// For InGame, where drawing or memory count: the client begins with a window and gives memory back, as players have it.
inline void OpenAsPlayers(World::Player&)
{
    Quovella::GiveMemoryBack();
    engine::Application::Open({.m_drawsFrames = false});
}

struct Times {
    double m_plain = 0, m_measured = 0; // seconds

    void operator+=(const Times& more)
    {
        m_plain += more.m_plain;
        m_measured += more.m_measured;
    }
};

/// Runs both in turns and gives the ratio of the middle turn, beside the quickest plain one. Others on the machine change the
/// speed from one moment to the next, through shared caches and cores; the two halves of a short turn meet the same. The best
/// time of each would compare two different moments of luck, and in a sum what met a slow moment would count for more.
Times InTurns(std::size_t count, const auto& plain, const auto& measured)
{
    std::vector<Times> turns(count);
    for (Times& turn : turns)
        turn = {SecondsOf(plain), SecondsOf(measured)};
    const double quickest = std::ranges::min(turns, {}, &Times::m_plain).m_plain;
    std::ranges::sort(turns, {}, [](const Times& turn) { return turn.m_measured / turn.m_plain; });
    const Times& middle = turns[count / 2];
    return {quickest, quickest * middle.m_measured / middle.m_plain};
}

/// For what has no plain version of its own: its time beside that of a fixed piece of work, which is done here and now. So a
/// limit holds on every machine. On a fast one the fixed work takes about a millisecond.
inline Times BesidePlainWork(double seconds)
{
    std::vector<double> turns(15);
    for (double& turn : turns)
        turn = SecondsOf([] {
            for (int round = 0; round < 25; ++round) {
                std::map<std::string, std::size_t> numbers;
                for (int i = 0; i < 300; ++i)
                    numbers["the entry with the number " + std::to_string(i * 7919 % 10'007)] = numbers.size();
            }
        });
    std::ranges::sort(turns);
    return {turns[turns.size() / 2], seconds};
}

/// Prints one line and fails beyond the limit.
inline void Report(const char* what, double limit, const Times& times)
{
    std::printf("%-50s %9.3f ms, plain %9.3f ms: %.4g times, at most %.4g\n", what, times.m_measured * 1e3, times.m_plain * 1e3,
        times.m_measured / times.m_plain, limit);
    CHECK(times.m_measured <= limit * times.m_plain);
}
