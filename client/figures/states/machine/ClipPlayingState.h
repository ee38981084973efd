#pragma once
#include <optional>

#include "client/figures/states/machine/StateMachine.h"
#include "engine/base/Task.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Dance::Behavior {

/// Base of the states that play clips. The figure has the operations ClipState, CharacterCrossAnim, PrepareAnim and
/// HasClipEnded.
template <class Figure, class Id>
class ClipPlayingState : public FigureState<Figure, Id> {
public:
    using FigureState<Figure, Id>::FigureState;

    void Enter() override
    {
        FigureState<Figure, Id>::Enter();
        m_clip = nullptr;
        m_endTime.reset();
    }

protected:
    /// Cross-fades to a clip that the figure has; it becomes m_clip. That is null when the clip is missing.
    void CrossFade(std::string_view name, float fadeLength = 0)
    {
        m_clip = this->PlayerCtrl->ClipState(name);
        if (m_clip)
            this->PlayerCtrl->CharacterCrossAnim(name, fadeLength);
    }
    /// Loads the clip first, and calls OnClipStarted afterwards, also for a missing one. Nothing happens once the state is left.
    void PrepareAndFade(std::string_view name)
    {
        if (!name.empty() && !this->PlayerCtrl->ClipState(name)) {
            this->m_entry.Run(FadeWhenLoaded(std::string(name)));
            return;
        }
        CrossFade(name);
        OnClipStarted();
    }
    virtual void OnClipStarted() {}

    /// Starts a timer that ends so long before m_clip does.
    void TimeClip(float fadeLength) { m_endTime = Clock::Time() + (m_clip ? m_clip->Length() : 0) - fadeLength; }
    bool IsClipOver(float secondsEarlier = 0) const // false until the timer is started
    {
        return m_endTime && Clock::Time() >= *m_endTime - secondsEarlier;
    }

    Ref<AnimationState> m_clip;

private:
    Task<void> FadeWhenLoaded(std::string name)
    {
        this->PlayerCtrl->PrepareAnim(name);
        co_await Until([&] { return this->PlayerCtrl->HasClipEnded(name); });
        CrossFade(name);
        OnClipStarted();
    }

    std::optional<double> m_endTime;
};

} // namespace Dance::Behavior
