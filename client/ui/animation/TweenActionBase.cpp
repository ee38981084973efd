/*
 * Turns the time of a tween into calls of Lerp. Prepare sets both counters to zero; after that
 * OnStep first uses up the delay, then folds the elapsed time into one pass and sends it through
 * the curve. A clamped action ends through OnActionIsDone, either from OnStep or from
 * FinalizeAction.
 */
#include "client/ui/animation/TweenActionBase.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/AnimationClip.h"

namespace UIAnimation::Actions {

void TweenActionBase::Prepare() { m_timeElapsedDuringDelay = m_timeElapsedInSec = 0; }

void TweenActionBase::OnStep(float deltaTime, bool shouldPause)
{
    m_isRunning = false;
    if (shouldPause)
        return;
    if (m_timeElapsedDuringDelay < delaySeconds) {
        // What a frame has beyond the delay is not carried over: with a delay of 0.1 and steps of
        // 0.06, two steps are used up and the third shows time 0.
        m_timeElapsedDuringDelay += deltaTime;
        return;
    }
    m_isRunning = true;
    Lerp(curve.Evaluate(ProcessedNormalizedTime())); // for the time before this frame: it begins at 0
    m_timeElapsedInSec += std::abs(speed) * deltaTime;
    if (speed != 0 && IsDone())
        OnActionIsDone();
}

bool TweenActionBase::IsDone() const { return wrapMode == AnimationWrapMode::Clamp && m_timeElapsedInSec > durationSeconds; }

void TweenActionBase::OnActionIsDone()
{
    m_isRunning = false;
    OnActionDone();
}

void TweenActionBase::FinalizeAction(bool /*isFastforward*/)
{
    if (wrapMode == AnimationWrapMode::Clamp)
        OnActionIsDone();
}

TweenActionBase::PlaybackDirection TweenActionBase::Direction() const
{
    // A time of 1.5 lies in pass 1, which is odd, so a PingPong action is on its way back.
    const bool isOddPass = std::fmod(std::floor(NormalizedTime()), 2.0f) != 0;
    const bool isBackward = wrapMode == AnimationWrapMode::PingPong ? isOddPass : speed < 0;
    return isBackward ? PlaybackDirection::Backward : PlaybackDirection::Forward;
}

float TweenActionBase::ProcessedNormalizedTime() const
{
    const float time = NormalizedTime();
    if (wrapMode == AnimationWrapMode::Clamp || (time >= 0 && time <= 1))
        return std::clamp(time, 0.0f, 1.0f);
    return Wrapped(time, 1, wrapMode == AnimationWrapMode::Loop ? WrapMode::Loop : WrapMode::PingPong);
}

} // namespace UIAnimation::Actions
