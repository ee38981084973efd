/*
 * Runs the server's clock forward from the time last told, using the local time since the start.
 */
#include "client/player/ClientPlayer.h"

#include <cmath>

#include "client/core/CommonFunc.h"
#include "engine/scene/Clock.h"

namespace ClientData {

CLIENT_DATA(ClientPlayer)

i64 ClientPlayer::SavedServerTime() const
{
    // Whole seconds only: if 1000 was told at 50.0, the result at 52.7 is 1002.
    return m_RoleInfo ? m_RoleInfo->m_nServerTime + static_cast<i64>(std::floor(Clock::SinceStart() - m_TimeSinceStartup)) : 0;
}

void ClientPlayer::SetSavedServerTime(i64 seconds)
{
    if (!m_RoleInfo)
        return;
    // Both values change together, because SavedServerTime adds the time since the second to the
    // first.
    m_RoleInfo->m_nServerTime = seconds;
    m_TimeSinceStartup = Clock::SinceStart();
}

DateTime ClientPlayer::CurDtServerTime() const { return CommonFunc::ConvertIntDateTime(static_cast<double>(SavedServerTime())); }

} // namespace ClientData
