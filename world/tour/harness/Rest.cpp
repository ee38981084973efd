/*
 * Lets frames pass one at a time until BrokenPromises finds nothing or the limit is reached, and
 * returns the last findings. A room already in order costs no frame.
 */
#include "world/tour/harness/Rest.h"

#include "world/tour/Finger.h"
#include "world/tour/harness/Promises.h"

namespace World {

std::vector<std::string> BrokenAtRest(Finger& finger)
{
    constexpr int kMostFrames = 450; // They outlast every gesture.
    std::vector<std::string> broken = BrokenPromises();
    for (int frame = 0; frame < kMostFrames && !broken.empty(); ++frame) {
        finger.Frames(1);
        broken = BrokenPromises();
    }
    return broken;
}

} // namespace World
