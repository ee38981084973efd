#include "world/tour/harness/MaskWatch.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "world/tour/Finger.h"

namespace World {

namespace {

/// Each mask with the seconds that it may stay.
constexpr std::pair<const char*, double> kMasks[] = {{Finger::kWaitMask, 65}, {Finger::kLoadingScreen, 150}};

} // namespace

void MaskWatch::AfterFrame()
{
    if (const Ref<Dance::ICoreGame> round = AppInterface::GetDanceModule().DanceLogic(); round && round.Get() != m_round.Get()) {
        m_round = round;
        m_framesUp[Finger::kLoadingScreen] = 0; // A round that takes the place of a loading one has its own time.
    }
    for (const auto& [mask, seconds] : kMasks) {
        int& frames = m_framesUp[mask];
        frames = Finger::Sees(mask) ? frames + 1 : 0;
        if (frames * Finger::kFrameSeconds > seconds)
            throw std::runtime_error(Format("{0} outlasts its time", mask));
    }
}

} // namespace World
