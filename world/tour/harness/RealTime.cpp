/*
 * Hangs a wait on the finger's frame hook, so that no frame ends before it is due, and counts the
 * delays. The destructor puts the earlier hook back, so nested objects must end in reverse order.
 */
#include "world/tour/harness/RealTime.h"

#include <algorithm>
#include <cmath>
#include <thread>

#include "engine/sound/Sound.h"

namespace World {

RealTime::RealTime(Finger& finger) : m_finger(finger), m_earlierHook(finger.m_afterFrame)
{
    SoundDevice::FollowFrames(false);
    finger.m_afterFrame = [this] {
        if (m_earlierHook)
            m_earlierHook();
        AwaitNextFrame();
    };
}

RealTime::~RealTime()
{
    m_finger.m_afterFrame = m_earlierHook;
    SoundDevice::FollowFrames(true);
}

double RealTime::Seconds() const { return std::chrono::duration<double>(std::chrono::steady_clock::now() - m_begin).count(); }

void RealTime::AwaitNextFrame()
{
    constexpr double kStall = 0.2;
    // The due time counts from the beginning, not from the last frame, so delays do not add up. If
    // it has passed, the sleep returns at once.
    std::this_thread::sleep_for(std::chrono::duration<double>(++m_frames * Finger::kFrameSeconds - Seconds()));
    const double now = Seconds(), delay = now - std::exchange(m_lastFrame, now) - Finger::kFrameSeconds;
    // A delay of 0.4 frames rounds to none and one of 1.6 to two, while an early frame counts as
    // zero.
    m_lateFrames += std::max(static_cast<int>(std::lround(delay / Finger::kFrameSeconds)), 0);
    m_stalledSeconds += delay > kStall ? delay : 0;
}

} // namespace World
