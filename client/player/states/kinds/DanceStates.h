#pragma once
#include "client/player/states/kinds/ClipStates.h"
#include "client/player/states/machine/DanceClip.h"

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
    void Finish() override;
};

/// Stands, and plays one clip at intervals.
class DanceIntervalAnimState : public NumberedState<eCharState::DanceIntervalAnim> {
public:
    std::string OnceAnimName;
    float IntervalTime = 10;

    void Enter() override;
    void Update() override;

protected:
    void OnClipStarted() override { TimeClip(0); }

private:
    std::optional<double> timePoint; // when the next clip starts; empty while one is played
};

class DanceMissState : public NumberedState<eCharState::DanceMiss> {
public:
    Ref<IDanceAnimController> AnimController;

    void Enter() override;
    void Update() override;

private:
    bool missEnd = false;
};

} // namespace Dance::Behavior
