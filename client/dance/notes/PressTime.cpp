#include "client/dance/notes/PressTime.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"

namespace Dance {

double PressTime()
{
    const float delay = std::max(0.0f, Clock::Delta() - 1 / static_cast<float>(Screen::TargetFrameRate()));
    return Clock::Time() - delay / 2;
}

void StepTime::Set(float musicTime)
{
    m_musicTime = musicTime;
    m_frameTime = Clock::Time();
}

float StepTime::AtPress() const
{
    // Without steps the music stands still.
    return m_musicTime + std::min(static_cast<float>(PressTime() - m_frameTime), Clock::Delta());
}

} // namespace Dance
