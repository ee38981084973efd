/*
 * Binds each dance state to its eCharState number and takes the shared behaviour from the
 * one-shot, interval and DanceClip bases, so that a subclass fills in only the step that differs.
 */
#pragma once
#include "client/figures/clips/DanceClip.h"
#include "client/figures/states/kinds/ClipStates.h"
#include "client/figures/states/machine/IntervalClipState.h"

namespace Dance::Behavior {

/// One dance clip, on the beat of the background music. The avatar has the clip already.
class DanceAnimState : public NumberedState<eCharState::DanceAnim>, public DanceClip {
public:
    void Enter() override;
    void Update() override;
    void Exit() override;
};

class DanceIdleState : public NumberedState<eCharState::DanceIdle> {
public:
    void Enter() override;
};

class DanceOnceAnimState : public NumberedState<eCharState::DanceOnceAnim, OneShotState> {
protected:
    // Replaces the base's return to the ordinary idle.
    void Finish() override;
};

class DanceIntervalAnimState : public NumberedState<eCharState::DanceIntervalAnim, IntervalClipState<CharacterState>> {
protected:
    std::string StandingClip() const override;
};

class DanceMissState : public NumberedState<eCharState::DanceMiss> {
public:
    // May be null; the miss then ends without a call.
    Ref<IDanceAnimController> AnimController;

    void Enter() override;
    void Update() override;

private:
    // Cleared on every entry, since the same state object can be entered again.
    bool m_missEnd = false;
};

} // namespace Dance::Behavior
