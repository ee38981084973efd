/*
 * Compares the game day of the server's clock with the day noted at the previous update, and
 * broadcasts one event when it has moved forward.
 */
#include "client/role/clock/NewDay.h"

#include "client/core/IClentDataProcesser.h"
#include "client/core/helpers/Unasked.h"
#include "client/core/time/GameDay.h"
#include "client/role/clock/ServerClock.h"

namespace ClientData {

namespace {

class DayWatch : public CSingleton<DayWatch>, public IClentDataProcesser {
public:
    void ClearData() override { m_day.reset(); }
    void Update() override
    {
        if (ServerClock::SavedServerTime() == 0) // There is no role yet.
            return;
        const DateTime day = DayBegin(ServerClock::CurDtServerTime());
        // The first update after a clear just notes the day, since value_or(day) makes both sides
        // equal. A day that has moved back is noted silently too.
        if (std::exchange(m_day, day).value_or(day) >= day)
            return;
        const Unasked unasked;
        Messenger::Broadcast(OnNewDay);
    }

private:
    std::optional<DateTime> m_day;
};

} // namespace

CLIENT_DATA(DayWatch)

} // namespace ClientData
