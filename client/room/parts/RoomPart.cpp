/*
 * Runs an action at once and again about every 3 seconds while a condition holds.
 */
#include "client/room/parts/RoomPart.h"

#include "engine/base/Task.h"

namespace Room {

namespace {

Task<> TellWhile(std::function<bool()> isKept, std::function<void()> tell)
{
    constexpr int kLooksPerAnswer = 12;
    constexpr double kLongestAnswer = 3;
    while (isKept()) {
        tell();
        // Between two calls the condition is looked at every 0.25 s (3 / 12), so the task ends
        // soon after it fails.
        for (int look = 0; look < kLooksPerAnswer && isKept(); ++look)
            co_await Seconds(kLongestAnswer / kLooksPerAnswer);
    }
}

} // namespace

void RoomPart::Tell(std::function<bool()> isKept, std::function<void()> tell)
{
    m_life.Run(TellWhile(std::move(isKept), std::move(tell)));
}

} // namespace Room
