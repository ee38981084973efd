#pragma once
#include <doctest/doctest.h>

#include <algorithm>
#include <chrono>
#include <cstdio>

/// Compares something with its plain version, measured in the same run: both in turns, the best of each. Prints one
/// line and fails beyond the limit.
template <class Plain, class Measured>
void Compare(const char* what, double limit, const Plain& plain, const Measured& measured)
{
    const auto millisecondsOf = [](const auto& work) {
        const auto begin = std::chrono::steady_clock::now();
        work();
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
    };
    double plainTime = 1e9, time = 1e9;
    for (int run = 0; run < 40; ++run) {
        plainTime = std::min(plainTime, millisecondsOf(plain));
        time = std::min(time, millisecondsOf(measured));
    }
    std::printf("%-50s %9.3f ms, plain %9.3f ms: %.2f times, at most %.2f\n", what, time, plainTime, time / plainTime, limit);
    CHECK(time <= limit * plainTime);
}
