#pragma once
#include <chrono>

#include "world/tour/Finger.h"

namespace World {

/// While it lives, the frames keep pace with the wall clock, and the mixer runs on its own thread as it does for a player.
/// It must begin before the sound that is to be timed.
class RealTime {
public:
    explicit RealTime(Finger& finger);
    ~RealTime();
    RealTime(const RealTime&) = delete;

    double Seconds() const; // The wall clock's time since it began.
    /// Returns how many frames did not come when they were due. A busy machine has some.
    int LateFrames() const { return m_lateFrames; }
    /// How long the machine has stood still. The mixer gives up such time.
    double StalledSeconds() const { return m_stalledSeconds; }

private:
    void AwaitNextFrame();

    Finger& m_finger;
    const std::function<void()> m_earlierHook;
    const std::chrono::steady_clock::time_point m_begin = std::chrono::steady_clock::now();
    double m_lastFrame = 0, m_stalledSeconds = 0;
    int m_frames = 0, m_lateFrames = 0;
};

} // namespace World
