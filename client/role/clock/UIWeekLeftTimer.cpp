/*
 * Counts down to the next weekly reset whenever it is enabled and hides itself at the end; looking
 * up the week from one second earlier gives 0, not a whole week, at the reset itself.
 */
#include "client/role/clock/UIWeekLeftTimer.h"

#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/role/clock/ServerClock.h"

COMPONENT(UIWeekLeftTimer)

i32 UIWeekLeftTimer::SecondsLeft(const DateTime& now) { return static_cast<i32>(WeekBegin(now + -1) + 7 * kDay - now); }

void UIWeekLeftTimer::OnEnable()
{
    const i32 seconds = SecondsLeft(ServerClock::CurDtServerTime());
    LabelTimer::Begin(*timer, seconds, ETimerType::TimeFormat).EvFinish.Add({ActiveLife(), this, &UIWeekLeftTimer::HideSelf});
}

void UIWeekLeftTimer::HideSelf() { Object().SetActive(false); }
