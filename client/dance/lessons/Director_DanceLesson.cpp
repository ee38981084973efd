/*
 * Starts the tutorial round on entry, drops it on exit, and in between checks in Update whether to
 * go back to the city.
 */
#include "client/dance/lessons/Director_DanceLesson.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/net/GameLink.h"
#include "client/room/city/Director_QVMainCity.h"

namespace Quovella {

void Director_DanceLesson::Enter()
{
    DirectorBase::Enter();
    AppInterface::GetDanceModule().StartDance(m_mode, m_param);
}

void Director_DanceLesson::Exit()
{
    DirectorBase::Exit();
    AppInterface::GetDanceModule().DropDance();
}

Own<DirectorBase> Director_DanceLesson::Update()
{
    // Null keeps this director. The city needs both a finished round and a live link, so a lost
    // connection delays the return.
    if (AppInterface::GetDanceModule().DanceLogic() || !GameLink::IsThere())
        return nullptr;
    return Director_QVMainCity::CreateMainCity();
}

} // namespace Quovella
