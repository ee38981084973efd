#pragma once
#include "client/ui/animation/TweenActionBase.h"
#include "engine/motion/Animation.h"

// Actions that play clips on the Animation of their object, by their names there. Without it, or the clip, they are over at once.

namespace UIAnimation::Actions {

/// One clip.
class LegacyAnimationAction : public IAction {
public:
    std::string clip;
    float speed = 1; // below 0: backwards
    MORE_SETTINGS(IAction, clip, speed)

    WrapMode ClipWrapMode() const;
    void SetClipWrapMode(WrapMode wrap);
    float TimeElapsedDuringDelay() const { return m_timeElapsedDuringDelay; }

    ActionType MyType() const override { return ActionType::LegacyAnimation; }
    void Awake() override;
    void FinalizeAction(bool isFastforward) override;
    bool IsDone() const override { return m_isDone; }
    void OnStep(float deltaTime, bool shouldPause) override;
    void ResetStatus() override; // restarts the clip, which plays on even while the runner is paused
    void Prepare() override { ResetStatus(); }

private:
    bool m_isDone = false;
    float m_timeElapsedDuringDelay = 0;
};

struct LegacyAnimationSequenceMember {
    std::string clip;
    float playFor = -1; // seconds until the next one comes; below 0: the clip's length
    float crossFadeLength = 0.1f; // into the next one
    FIELDS(clip, playFor, crossFadeLength)
};

/// Several clips, each faded into the next one. A paused runner does not hold it.
class LegacyAnimationSequenceAction : public IAction {
public:
    std::vector<LegacyAnimationSequenceMember> members;
    MORE_SETTINGS(IAction, members)

    float TotalLength() const;

    void FinalizeAction(bool isFastforward) override;
    bool IsDone() const override { return m_isPlayed && m_timeElapsedInSec >= TotalLength(); }
    void OnStep(float deltaTime, bool shouldPause) override;
    void ResetStatus() override;
    void Prepare() override { ResetStatus(); }

private:
    float PlayFor(std::size_t member) const;
    void HandOver(Animation& player);

    float m_timeElapsedDuringDelay = 0;
    float m_timeElapsedInSec = 0; // since the delay
    float m_nextAt = 0; // when the next one comes
    std::size_t m_currentPlayingIndex = 0;
    bool m_isPlayed = false;
};

} // namespace UIAnimation::Actions

namespace UIAnimation::Tween {

/// Moves through a clip by its own time and curve; backwards when its speed is below 0. The clip is held at its end.
class TweenLegacyAnimation : public Actions::TweenActionBase {
public:
    std::string clip;
    MORE_SETTINGS(TweenActionBase, clip)

    void ResetStatus() override;

protected:
    void Lerp(float normalizedTime) override;
    void OnActionIsDone() override;

private:
    void Show(float part);

    bool m_isPrepared = false; // the clip plays, at speed 0
};

} // namespace UIAnimation::Tween
