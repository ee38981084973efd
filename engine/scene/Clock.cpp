#include "engine/scene/Clock.h"

#include <algorithm>

namespace engine {

double Clock::SinceStart() { return std::chrono::duration<double>(std::chrono::steady_clock::now() - Get().m_start).count(); }

void Clock::Advance(double realSeconds)
{
    m_unscaledDelta = std::clamp(static_cast<float>(realSeconds), 0.0f, kLongestFrame);
    m_delta = m_unscaledDelta * m_scale;
    m_unscaledTime += m_unscaledDelta;
    m_time += m_delta;
    ++m_frame;
}

} // namespace engine
