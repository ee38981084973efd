#pragma once

namespace Dance {

// The devices give no times: a frame brings the presses and releases that were made since the last one. So each counts as
// made in the middle between the two frames. That is right on average, whatever the frame rate, and neither a grade nor a
// press of two buttons is lost to a slow frame.

/// Returns when the press or release that is being handled was made, on the frame clock.
double PressTime();

/// Returns the same on the music clock, or another one, that a mode has read in its last step.
float AtPress(float timeOfLastStep);

} // namespace Dance
