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

} // namespace Dance
