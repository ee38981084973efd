#include "world/tour/harness/Rest.h"

#include "client/room/activity/Promises.h"
#include "world/tour/Finger.h"

namespace World {

std::vector<std::string> BrokenAtRest(Finger& finger)
{
    constexpr int kMostFrames = 450; // They outlast every gesture.
    std::vector<std::string> broken = Room::BrokenPromises();
    for (int frame = 0; frame < kMostFrames && !broken.empty(); ++frame) {
        finger.Frames(1);
        broken = Room::BrokenPromises();
    }
    return broken;
}

} // namespace World
