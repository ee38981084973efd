#pragma once

namespace engine {

/// Lets real time pass only with the frames, so that a test can play a minute in a second and get the same result each time.
class SteppedTime {
public:
    static void Begin(); // From now on, Clock::SinceStart advances by what each frame is given.
    static bool IsOn();
};

} // namespace engine
