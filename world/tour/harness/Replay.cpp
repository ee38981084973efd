#include "world/tour/harness/Replay.h"

#include <thread>

#include "engine/base/BackgroundWork.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UISystem.h"

namespace World {

void AwaitLoadsAfterInput()
{
    using namespace engine;
    Single<UISystem>(); // Its step comes first.
    Single<Loop>().Join(Phase::Input, [] {
        for (int turn = 0; turn < 50'000 && BackgroundWork::IsPending(); ++turn) // five seconds, on a busy machine longer
            std::this_thread::sleep_for(std::chrono::microseconds(50));
    });
}

} // namespace World
