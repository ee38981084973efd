#pragma once
#include <random>

#include "engine/base/Singleton.h"
#include "engine/base/Types.h"

namespace engine {

/// The one source of chance. Tests and replays seed it.
class Random {
public:
    static void Seed(u64 seed) { Single<Random>().m_source.seed(seed); }

    /// A whole number from first up to, not including, end; first when the range is empty.
    static i32 Range(i32 first, i32 end)
    {
        return end <= first ? first : std::uniform_int_distribution<i32>(first, end - 1)(Source());
    }
    /// A fraction from first to last.
    static float Range(float first, float last)
    {
        return last <= first ? first : std::uniform_real_distribution<float>(first, last)(Source());
    }

    static std::mt19937_64& Source() { return Single<Random>().m_source; }

private:
    std::mt19937_64 m_source{std::random_device{}()};
};

} // namespace engine
