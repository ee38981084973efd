#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/motion/TimelinePlayer.h"

// Objects that come and go by time. It runs on while they are inactive.

/// Its own object comes a while after the first time that it is active.
class Delay : public Component {
public:
    float delayTime = 1;
    SETTINGS(delayTime)
    void Start() override;
    void DelayFunc();
};

/// Another one comes a while after this one is enabled.
class DelayEnable : public Component {
public:
    float delayTime = 1;
    WIDGET(SceneObject, target);
    SETTINGS(delayTime)
    void OnEnable() override;
    void DelayFunc();
};

/// Another one goes a while after this one is enabled.
class DelayDisabled : public Component {
public:
    float delayTime02 = 1;
    WIDGET(SceneObject, target02);
    SETTINGS(delayTime02)
    void OnEnable() override;
    void DelayFunc02();
};

/// Its own object comes again and again, each time for so long.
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
    WIDGET(SceneObject, obj);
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

    Ref<TimelinePlayer> playableDirector;
};
