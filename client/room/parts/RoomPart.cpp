#include "client/room/parts/RoomPart.h"

#include "engine/base/Task.h"

namespace Room {

namespace {

Task<> TellWhile(std::function<bool()> isKept, std::function<void()> tell)
{
    constexpr double kLongestAnswer = 3;
    while (isKept()) {
        tell();
        co_await Seconds(kLongestAnswer);
    }
}

} // namespace

void RoomPart::Tell(std::function<bool()> isKept, std::function<void()> tell)
{
    m_life.Run(TellWhile(std::move(isKept), std::move(tell)));
}

} // namespace Room
