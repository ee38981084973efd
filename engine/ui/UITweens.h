#pragma once
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

namespace engine {

ENUM(Easing, u8, Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut)
ENUM(TweenStyle, u8, Once, Loop, PingPong)

/// Changes a value over time, forwards and back. It stands still while its object is inactive.
class UITweener : public Component {
public:
    float m_duration = 1;
    float m_delay = 0;
    Easing m_easing = Easing::Linear;
    TweenStyle m_style = TweenStyle::Once;
    int m_group = 0;
    bool m_ignoresTimeScale = true;
    std::string m_finishOperation; // called on m_finishTarget, or on its own object
    Ref<SceneObject> m_finishTarget;
    SETTINGS(m_duration, m_delay, m_easing, m_style, m_group, m_ignoresTimeScale, m_finishOperation)

    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Play(bool forward);
    void Toggle();
    void ResetToBeginning(); // of the direction in which it plays
    float Factor() const { return m_factor; }
    void SetFactor(float factor) { m_factor = factor; }
    void Sample(float factor, bool isFinished); // shows the value at this part of the way, eased

    Signal<UITweener*> m_onFinished; // at the end of either direction

    void Start() override;
    void Update() override;

protected:
    virtual void Apply(float factor, bool isFinished) = 0;
    /// What Begin shares: a duration of 0 or less jumps to the end and disables the tween.
    void BeginOver(float duration);

private:
    void Finish();

    float m_factor = 0;
    float m_direction = 1;
    float m_waited = 0; // of the delay
};

/// TweenScale::Begin(object, duration, target) starts from the present value. It uses the tween that is there, once and
/// without delay, and forgets who waited for its last end.
class TweenScale : public UITweener {
public:
    Vec3 m_from{1}, m_to{1};
    MORE_SETTINGS(UITweener, m_from, m_to)
    static TweenScale& Begin(SceneObject& object, float duration, const Vec3& to);
    void Apply(float factor, bool isFinished) override;
};

class TweenPosition : public UITweener {
public:
    Vec3 m_from{0}, m_to{0};
    bool m_isInWorld = false;
    MORE_SETTINGS(UITweener, m_from, m_to, m_isInWorld)
    static TweenPosition& Begin(SceneObject& object, float duration, const Vec3& to, bool inWorld = false);
    void Apply(float factor, bool isFinished) override;
};

class TweenRotation : public UITweener {
public:
    Vec3 m_from{0}, m_to{0}; // degrees
    MORE_SETTINGS(UITweener, m_from, m_to)
    static TweenRotation& Begin(SceneObject& object, float duration, const Quat& to);
    void Apply(float factor, bool isFinished) override;
};

/// Of a panel, or else of a widget.
class TweenAlpha : public UITweener {
public:
    float m_from = 1, m_to = 1;
    MORE_SETTINGS(UITweener, m_from, m_to)
    static TweenAlpha& Begin(SceneObject& object, float duration, float to);
    void Apply(float factor, bool isFinished) override;
};

class TweenColor : public UITweener {
public:
    Color m_from, m_to;
    MORE_SETTINGS(UITweener, m_from, m_to)
    static TweenColor& Begin(SceneObject& object, float duration, const Color& to);
    void Apply(float factor, bool isFinished) override;
};

class TweenWidth : public UITweener {
public:
    int m_from = 100, m_to = 100;
    MORE_SETTINGS(UITweener, m_from, m_to)
    static TweenWidth& Begin(SceneObject& object, float duration, int to);
    void Apply(float factor, bool isFinished) override;
};

class TweenHeight : public UITweener {
public:
    int m_from = 100, m_to = 100;
    MORE_SETTINGS(UITweener, m_from, m_to)
    static TweenHeight& Begin(SceneObject& object, float duration, int to);
    void Apply(float factor, bool isFinished) override;
};

/// The value of the slider on the object.
class TweenSliderValue : public UITweener {
public:
    float m_from = 1, m_to = 1;
    MORE_SETTINGS(UITweener, m_from, m_to)
    static TweenSliderValue& Begin(SceneObject& object, float duration, float to);
    void Apply(float factor, bool isFinished) override;
};

/// Pulls an object to a place, slower the nearer it comes, and disables itself there.
class SpringPosition : public Component {
public:
    Vec3 m_target{0}; // local
    float m_strength = 10;
    bool m_ignoresTimeScale = true;
    SETTINGS(m_target, m_strength, m_ignoresTimeScale)

    static SpringPosition& Begin(SceneObject& object, const Vec3& target, float strength = 10);
    void Update() override;

    Signal<> m_onFinished;
};

/// The part of a distance that a spring of this strength covers in the time.
float SpringPart(float strength, float seconds);

} // namespace engine
