#pragma once
#include "client/core/Core.h"

namespace Common {

/// One pending or repeating call. It ends with the owner of its action.
class Timer {
public:
    Timer(float duration, Callback<> timeAction, i32 excuteTimes = 1);

    float duration; // seconds
    float keptTime = 0; // since the beginning, or since the last call
    Callback<> timeAction;
    i32 excuteTimes; // calls until it ends; 0 or less: it never does by itself
    i32 currExcute = 0;

    /// Adds the frame's time; true once its last call has been made.
    bool Update();

    i64 m_firstFrame = 0; // A timer added outside the pass, by a click for one, is first ticked in the next frame.
};

/// Timers that the frame drives, before all other steps of the game. They keep their order, and outlive scenes.
class TimerManager {
public:
    static void AddTimer(float duration, Callback<> action, i32 excuteTimes = 1);
    static Shared<Timer> AddTimerReturn(float duration, Callback<> action, i32 excuteTimes = 1);
    static void Remove(const std::shared_ptr<Timer>& timer);
    static void Clear();
    static void Update();
};

} // namespace Common
