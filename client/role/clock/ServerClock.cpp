/*
 * Extrapolates the server's time from the seconds stored in the role record, adding the whole real
 * seconds that have passed since. The moment of storing lives apart from the role, in a single
 * Told, so SetSavedServerTime writes both together.
 */
#include "client/role/clock/ServerClock.h"

#include <cmath>

#include "client/core/helpers/CommonFunc.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/scene/Clock.h"

namespace ClientData {

namespace {

struct Told {
    double m_at = 0; // The real time at which the server told its time.
};

} // namespace

i64 ServerClock::SavedServerTime()
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    return role ? role->m_nServerTime + static_cast<i64>(std::floor(Clock::SinceStart() - Single<Told>().m_at)) : 0;
}

void ServerClock::SetSavedServerTime(i64 seconds)
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    if (!role)
        return;
    role->m_nServerTime = seconds;
    Single<Told>().m_at = Clock::SinceStart();
}

DateTime ServerClock::CurDtServerTime() { return CommonFunc::ConvertIntDateTime(static_cast<double>(SavedServerTime())); }

bool ServerClock::IsItDaytime()
{
    const int hour = CurDtServerTime().Hour();
    // True from 07:00:00 to 17:59:59.
    return hour >= 7 && hour <= 17;
}

bool ServerClock::PassesThrottle(std::optional<i64>& last, i64 seconds)
{
    const i64 now = SavedServerTime();
    // A noted time that lies ahead of now, as after the clock was set back, does not block. With 5
    // seconds, a call 5 seconds later is refused and one 6 seconds later passes.
    if (last && now >= *last && now - *last <= seconds)
        return false;
    last = now;
    return true;
}

} // namespace ClientData
