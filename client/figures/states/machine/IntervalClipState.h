#pragma once
#include "client/figures/states/machine/ClipPlayingState.h"

namespace Dance::Behavior {

/// Lets a figure stand, and play one clip at intervals.
template <class Base>
class IntervalClipState : public Base {
public:
    using Base::Base;
    std::string OnceAnimName;
    float IntervalTime = 10;

    void Enter() override
    {
        constexpr float kFade = 0.1f;
        Base::Enter();
        this->CrossFade(StandingClip(), kFade);
        m_timePoint = Clock::Time() + IntervalTime;
    }

    void Update() override
    {
        if (this->IsClipOver()) {
            Enter();
        } else if (m_timePoint && Clock::Time() >= *m_timePoint) {
            m_timePoint.reset();
            if (AnimationState* clip = this->PlayerCtrl->ClipState(OnceAnimName))
                clip->m_time = 0;
            this->PrepareAndFade(OnceAnimName);
        }
    }

protected:
    virtual std::string StandingClip() const = 0;
    void OnClipStarted() override { this->TimeClip(0); }

private:
    std::optional<double> m_timePoint; // when the next clip starts; empty while one is played
};

} // namespace Dance::Behavior
