/*
 * Advance moves frame time on by a capped and then scaled delta. SinceStart reads the steady clock
 * until SteppedTime::Begin puts a sum in its place, which from then on grows only through Advance.
 */
#include "engine/scene/Clock.h"

#include <algorithm>
#include <optional>

#include "engine/scene/SteppedTime.h"

namespace engine {

namespace {

struct SteppedSeconds {
    std::optional<double> m_sinceStart; // It is empty while the wall clock counts.
};

} // namespace

void SteppedTime::Begin() { Single<SteppedSeconds>().m_sinceStart = Clock::UnscaledTime(); }
bool SteppedTime::IsOn() { return Single<SteppedSeconds>().m_sinceStart.has_value(); }

double Clock::SinceStart()
{
    if (const std::optional<double>& stepped = Single<SteppedSeconds>().m_sinceStart)
        return *stepped;
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - Get().m_start).count();
}

void Clock::Advance(double realSeconds)
{
    // A stall of 2 s counts as 1/3 s, and at scale 0.5 m_delta is then 1/6 s. Negative time counts
    // as 0.
    m_unscaledDelta = std::clamp(static_cast<float>(realSeconds), 0.0f, kLongestFrame);
    m_delta = m_unscaledDelta * m_scale;
    m_unscaledTime += m_unscaledDelta;
    m_time += m_delta;
    ++m_frame;
    // This takes the uncapped seconds, so a stall carries it ahead of UnscaledTime.
    if (std::optional<double>& stepped = Single<SteppedSeconds>().m_sinceStart)
        *stepped += realSeconds;
}

} // namespace engine
