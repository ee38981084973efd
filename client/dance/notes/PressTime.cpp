/*
 * Shifts a clock reading by half a frame: with frames of 0.04 seconds, by 0.02.
 */
#include "client/dance/notes/PressTime.h"

#include "client/core/Core.h"
#include "engine/scene/Clock.h"

namespace Dance {

double PressTime() { return Clock::Time() - Clock::Delta() / 2; }
float AtPress(float timeOfLastStep) { return timeOfLastStep + Clock::Delta() / 2; }

} // namespace Dance
