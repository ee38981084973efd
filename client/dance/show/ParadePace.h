#pragma once
#include "engine/scene/Clock.h"

namespace Dance {

/// The dancers are shown one after the other, each for five beats of the music that begins anew with every one of them.
class ParadePace {
public:
    /// It takes the nearest frame, and no rounding adds up: the music would stumble.
    bool HasTurnEnded()
    {
        if (engine::Clock::Time() + engine::Clock::Delta() / 2 < m_turnEnd)
            return false;
        m_turnEnd += kTurnSeconds;
        return true;
    }

private:
    static constexpr double kTurnSeconds = 2.5;

    double m_turnEnd = engine::Clock::Time() + kTurnSeconds;
};

} // namespace Dance
