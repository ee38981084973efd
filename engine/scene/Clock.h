#pragma once
#include <chrono>

#include "engine/base/Singleton.h"
#include "engine/base/Types.h"

namespace engine {

/// The frame's clocks. Frame time is scaled and capped at a third of a second, so that a stall is no leap.
/// Real time runs on by itself. Tests set the frame time and step by hand.
class Clock {
public:
    static constexpr float kLongestFrame = 1.0f / 3;
    static constexpr float kFixedStep = 0.02f;

    static float Delta() { return Get().m_delta; } // scaled seconds since the last frame
    static float UnscaledDelta() { return Get().m_unscaledDelta; }
    static double Time() { return Get().m_time; } // sum of Delta()
    static double UnscaledTime() { return Get().m_unscaledTime; }
    static i64 Frame() { return Get().m_frame; } // frames begun so far
    static double SinceStart(); // real seconds, never stopped or scaled

    static float Scale() { return Get().m_scale; }
    static void SetScale(float scale) { Get().m_scale = scale; }

    /// The loop begins a frame that comes so many real seconds after the last one.
    void Advance(double realSeconds);

private:
    static Clock& Get() { return Single<Clock>(); }

    float m_delta = 0;
    float m_unscaledDelta = 0;
    float m_scale = 1;
    double m_time = 0;
    double m_unscaledTime = 0;
    i64 m_frame = 0;
    std::chrono::steady_clock::time_point m_start = std::chrono::steady_clock::now();
};

} // namespace engine
