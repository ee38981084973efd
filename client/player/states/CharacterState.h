#pragma once
#include <optional>

#include "client/player/states/eCharState.h"
#include "client/player/states/machine/StateMachine.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class AnimationState;
}
namespace NewPlayer {
class Player;
}

namespace Dance::Behavior {

/// Base of an avatar's behaviour states.
class CharacterState : public FigureState<NewPlayer::Player, eCharState> {
public:
    using FigureState::FigureState;
    void Enter() override;

protected:
    SceneObject& Body() const;
    void Change(Shared<CharacterState> next) const;
    void PlaceAt(const SceneObject& point) const; // its position and rotation

    /// Cross-fades to a clip that the avatar has; it becomes m_clip. That is null when the clip is missing.
    void CrossFade(std::string_view name, float fadeLength = 0);
    /// Loads the clip first, and calls OnClipStarted afterwards, also for a missing one. Nothing happens once the state is left.
    void PrepareAndFade(std::string_view name);
    virtual void OnClipStarted() {}

    /// Starts a timer that ends so long before m_clip does.
    void TimeClip(float fadeLength);
    bool IsClipOver(float secondsEarlier = 0) const; // false until the timer is started

    Ref<AnimationState> m_clip;

private:
    Task<void> FadeWhenLoaded(std::string name);

    std::optional<double> m_endTime;
};

/// Gives a state class its number, by which the pool knows it.
template <eCharState Id, class Base = CharacterState>
class NumberedState : public Base {
public:
    static constexpr eCharState kState = Id;
    NumberedState() : Base(Id) {}
};

} // namespace Dance::Behavior
