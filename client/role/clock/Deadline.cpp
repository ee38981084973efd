/*
 * Polls the server's clock on a timer, rewrites a label when the remaining second changes, and
 * ends itself at zero.
 */
#include "client/role/clock/Deadline.h"

#include "client/core/time/GameTime.h"
#include "client/role/clock/ServerClock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UILabel.h"

std::string Deadline::Clock(i64 secondsLeft) { return GameTime::GetTimeStr(static_cast<float>(secondsLeft)); }

void Deadline::Show(UILabel* label, i64 serverEnd, Form form, Callback<> onEnd)
{
    constexpr float kPeriod = 0.2f; // The server's seconds do not begin when ours do.
    Stop();
    m_label = label;
    m_end = serverEnd;
    // SecondsLeft is never negative, so -1 makes the first tick write the label.
    m_shown = -1;
    m_form = std::move(form);
    m_onEnd = std::move(onEnd);
    // The timer starts before the direct tick, so that a time already past can stop it again.
    Every(kPeriod, kPeriod, {this, &Deadline::Tick});
    Tick();
}

i64 Deadline::SecondsLeft() const { return std::max<i64>(m_end - ServerClock::SavedServerTime(), 0); }

void Deadline::Tick()
{
    const i64 left = SecondsLeft();
    if (std::exchange(m_shown, left) != left && m_label)
        m_label->SetText(m_form(left));
    if (left == 0) {
        Stop();
        // The callback is taken out before it runs, so it may call Show without its new onEnd
        // being wiped.
        std::exchange(m_onEnd, {})();
    }
}
