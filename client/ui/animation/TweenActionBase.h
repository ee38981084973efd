#pragma once
#include "client/ui/animation/IAction.h"
#include "engine/motion/Curve.h"

namespace UIAnimation::Actions {

/// An action that changes one thing over time. The timing is here; what changes comes from the class.
class TweenActionBase : public IAction {
public:
    CLASS_ENUM(AnimationWrapMode, int, Clamp, Loop, PingPong)
    CLASS_ENUM(PlaybackDirection, int, Forward, Backward)

    AnimationWrapMode wrapMode = AnimationWrapMode::Clamp; // only a clamped one ever ends
    Curve curve;
    float durationSeconds = 0;
    float speed = 1; // the time runs forward for a negative one too
    MORE_SETTINGS(IAction, wrapMode, curve, durationSeconds, speed)

    bool IsRunning() const { return m_isRunning; }
    float NormalizedTime() const { return durationSeconds == 0 ? 1 : m_timeElapsedInSec / durationSeconds; }
    float ProcessedNormalizedTime() const; // within one pass, from 0 to 1
    PlaybackDirection Direction() const;

    void FinalizeAction(bool isFastforward) override;
    bool IsDone() const override;
    void OnStep(float deltaTime, bool shouldPause) override;
    void ResetStatus() override {}
    void Prepare() override;

protected:
    virtual void Lerp(float normalizedTime) = 0; // shows the value at this part of the way, which may overshoot
    virtual void OnActionIsDone(); // notifies the listeners; an override sets its end value afterwards

private:
    bool m_isRunning = false;
    float m_timeElapsedDuringDelay = 0;
    float m_timeElapsedInSec = 0;
};

} // namespace UIAnimation::Actions
