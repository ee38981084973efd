#include "world/tour/harness/Replay.h"

#include "engine/base/BackgroundWork.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UISystem.h"
#include "world/tour/Finger.h"

namespace World {

void AwaitLoadsAfterInput()
{
    using namespace engine;
    Single<UISystem>(); // Its step comes first.
    Single<Loop>().Join(Phase::Input, [] {
        Finger::AwaitThreads([] { return !BackgroundWork::IsPending(); });
    });
}

} // namespace World
