#pragma once

namespace Dance {

/// Returns when the press or release that is being handled was made, on the frame clock. The devices give no times, and a slow
/// frame brings what came at any moment of it. So half of the delay is taken off, and neither a grade nor a press of two
/// buttons is lost to it.
double PressTime();

/// Returns the music's time at the press that is being handled. The player has pressed by the last frame that was shown, so
/// a mode passes the music's time at its last step. A slow frame adds half of its delay.
float AtPress(float shownMusicTime);

} // namespace Dance
