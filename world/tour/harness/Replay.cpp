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
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
        while (BackgroundWork::IsPending() && std::chrono::steady_clock::now() < end)
            std::this_thread::sleep_for(std::chrono::microseconds(50));
    });
}

} // namespace World
