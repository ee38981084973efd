#include "client/core/time/TimerManager.h"

#include <algorithm>

#include "engine/base/Singleton.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"

namespace Common {

namespace {

struct TimerList {
    std::vector<std::shared_ptr<Timer>> m_timers; // A removed timer leaves a gap until the next pass has ended.
    bool m_isTicking = false;

    std::size_t TickUpTo(std::size_t at, std::size_t end)
    {
        for (; at < end; ++at) {
            const std::shared_ptr<Timer> timer = m_timers[at]; // its own action may remove it
            if (timer && timer->m_firstFrame <= Clock::Frame() && timer->Update())
                TimerManager::Remove(timer);
        }
        return at;
    }
};

std::vector<std::shared_ptr<Timer>>& Timers() { return Single<TimerList>().m_timers; }

} // namespace

Timer::Timer(float duration, Callback<> timeAction, i32 excuteTimes)
    : duration(duration), timeAction(std::move(timeAction)), excuteTimes(excuteTimes)
{}

bool Timer::Update()
{
    if (!timeAction)
        return true;
    keptTime += Clock::Delta();
    if (keptTime > duration) {
        Loop::Guarded("a timer", timeAction);
        keptTime = 0;
        ++currExcute;
    }
    return excuteTimes > 0 && currExcute >= excuteTimes;
}

void TimerManager::AddTimer(float duration, Callback<> action, i32 excuteTimes)
{
    AddTimerReturn(duration, std::move(action), excuteTimes);
}

Shared<Timer> TimerManager::AddTimerReturn(float duration, Callback<> action, i32 excuteTimes)
{
    const Shared<Timer> timer = MakeShared<Timer>(duration, std::move(action), excuteTimes);
    timer->m_firstFrame = Single<TimerList>().m_isTicking ? 0 : Clock::Frame() + 1;
    Timers().push_back(timer);
    return timer;
}

void TimerManager::Remove(const std::shared_ptr<Timer>& timer)
{
    if (timer)
        std::ranges::replace(Timers(), timer, std::shared_ptr<Timer>());
}

void TimerManager::Clear() { std::ranges::fill(Timers(), nullptr); }

void TimerManager::Update()
{
    // Timers that an action adds are ticked in this pass too. Those that they add in turn wait for the next frame:
    // one that begins itself anew would else never let a pass end.
    TimerList& list = Single<TimerList>();
    list.m_isTicking = true;
    const std::size_t ticked = list.TickUpTo(0, list.m_timers.size());
    list.TickUpTo(ticked, list.m_timers.size());
    list.m_isTicking = false;
    std::erase(list.m_timers, nullptr);
}

} // namespace Common
