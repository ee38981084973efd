#include "client/ui/animation/TweenActionBase.h"

#include <algorithm>
#include <cmath>

namespace UIAnimation::Actions {

void TweenActionBase::Prepare() { m_timeElapsedDuringDelay = m_timeElapsedInSec = 0; }

void TweenActionBase::OnStep(float deltaTime, bool shouldPause)
{
    isRunning = false;
    if (shouldPause)
        return;
    if (m_timeElapsedDuringDelay < delaySeconds) {
        m_timeElapsedDuringDelay += deltaTime;
        return;
    }
    isRunning = true;
    Lerp(curve.Evaluate(ProcessedNormalizedTime()));           // for the time before this frame: it begins at 0
    m_timeElapsedInSec += std::abs(speed) * deltaTime;
    if (speed != 0 && IsDone())
        OnActionIsDone();
}

bool TweenActionBase::IsDone() const { return wrapMode == AnimationWrapMode::Clamp && m_timeElapsedInSec > durationSeconds; }

void TweenActionBase::OnActionIsDone()
{
    isRunning = false;
    OnActionDone();
}

void TweenActionBase::FinalizeAction(bool /*isFastforward*/)
{
    if (wrapMode == AnimationWrapMode::Clamp)
        OnActionIsDone();
}

float TweenActionBase::ProcessedNormalizedTime() const
{
    if (durationSeconds == 0)
        return 1;
    const float time = m_timeElapsedInSec / durationSeconds;
    if (time <= 1)
        return time;
    const float pass = std::floor(time), part = time - pass;
    switch (wrapMode) {
    case AnimationWrapMode::Loop: return part;
    case AnimationWrapMode::PingPong: return std::fmod(pass, 2.0f) == 0 ? part : 1 - part;
    default: return 1;
    }
}

} // namespace UIAnimation::Actions
