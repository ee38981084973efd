/*
 * Swaps one dance round for the next in a fixed order, with a frame between covering the screen,
 * dropping the old round and starting the new one.
 */
#include "client/pets/catching/DanceAgain.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"

namespace Modules::UI {

// Both parameters are taken by value, because references could dangle once the coroutine has
// suspended.
Task<> DanceAgain(eDanceGameMode mode, Dance::DanceParameter next)
{
    const std::shared_ptr<SpiritCatch> present = SpiritCatch::Current(); // It outlasts the old round.
    UIMessageMgr::ShowLoadingWnd(0, true);
    co_await NextFrame();
    AppInterface::GetDanceModule().DropDance();
    co_await NextFrame();
    AudioManager::Stop(eAudioChannel::BGM);
    AppInterface::GetDanceModule().StartDance(mode, next);
}

} // namespace Modules::UI
