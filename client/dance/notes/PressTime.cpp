#include "client/dance/notes/PressTime.h"

#include <algorithm>

#include "client/core/Core.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"

namespace Dance {

/// Returns half of the time by which the frame has come late.
static float HalfDelay() { return std::max(0.0f, Clock::Delta() - 1 / static_cast<float>(Screen::TargetFrameRate())) / 2; }

double PressTime() { return Clock::Time() - HalfDelay(); }

float AtPress(float shownMusicTime) { return shownMusicTime + HalfDelay(); }

} // namespace Dance
