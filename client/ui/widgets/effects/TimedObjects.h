#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/motion/TimelinePlayer.h"

// Components that activate or deactivate objects after a time. The time also runs while they are inactive.

/// Activates its own object a while after it was first active.
class Delay : public Component {
public:
    float delayTime = 1;
    SETTINGS(delayTime)
    void Start() override;
    void DelayFunc();
};

/// Activates another object a while after this one is enabled.
class DelayEnable : public Component {
public:
    float delayTime = 1;
    WIDGET(SceneObject, target);
    SETTINGS(delayTime)
    void OnEnable() override;
    void DelayFunc();
};

/// Deactivates another object a while after this one is enabled.
class DelayDisabled : public Component {
public:
    float delayTime02 = 1;
    WIDGET(SceneObject, target02);
    SETTINGS(delayTime02)
    void OnEnable() override;
    void DelayFunc02();
};

/// Activates its own object again and again, each time for a fixed duration.
class Repeat : public Component {
public:
    float delayTime = 0, deadTime = 0, repeat = 0;
    SETTINGS(delayTime, deadTime, repeat)
    void Start() override;
    void OnFxBorn();
    void OnFxDead();
};

/// The same with a new copy of another object each time.
class RepeatNew : public Component {
public:
    float delayTime = 0, deadTime = 0, repeat = 0;
    OPTIONAL_WIDGET(SceneObject, obj);
    SETTINGS(delayTime, deadTime, repeat)
    void Start() override;
    void OnFxBorn();
    void OnFxDead();
    void OnDestroy() override;

private:
    std::vector<Ref<SceneObject>> m_copies; // the oldest first
};

/// Starts the timeline on its object with the cameras that lie below "VirtualCamera".
class TimelineRun : public Component {
public:
    void Awake() override;
    void Start() override;

private:
    Task<> BindAndPlay();

    Ref<TimelinePlayer> m_playableDirector;
};
