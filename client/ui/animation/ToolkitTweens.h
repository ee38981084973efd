#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

// More tweens of the toolkit's kind: they run by themselves once they are enabled.

/// Counts a number up or down on the label of its object.
class TweenLabelInteger : public UITweener {
public:
    static constexpr std::string_view strBoldFormat = "[b]{0}[/b]";

    int from = 100, to = 100;
    bool bold = false;
    MORE_SETTINGS(UITweener, from, to, bold)

    int Value() const { return m_curValue; }
    void SetValue(int value); // shows it
    static TweenLabelInteger& Begin(SceneObject& go, float duration, int target); // from 0
    void Apply(float factor, bool isFinished) override;

private:
    int m_curValue = 0;
};

/// Fills the sprite of its object.
class TweenSpritFill : public UITweener {
public:
    float from = 1, to = 1;
    MORE_SETTINGS(UITweener, from, to)

    float value() const;
    void SetValue(float value);
    void SetStartToCurrentValue() { from = value(); }
    void SetEndToCurrentValue() { to = value(); }
    static TweenSpritFill& Begin(UISprite& sprite, float duration, int targetValue);
    void Apply(float factor, bool isFinished) override;
};

/// Changes how long another tween takes. Without one it switches itself off.
class TweenDuration : public UITweener {
public:
    float from = 1, to = 1;
    OPTIONAL_WIDGET(UITweener, mTween);
    MORE_SETTINGS(UITweener, from, to)

    float value() const { return mTween->m_duration; }
    void SetValue(float value) { mTween->m_duration = value; }
    void Start() override;
    void Apply(float factor, bool isFinished) override;
};

/// Moves its object along a curve that another object draws to itself.
class TweenPositionCurve : public TweenPosition {
public:
    WIDGET(SceneObject, center);

    static TweenPositionCurve& Begin(
        SceneObject& go, float duration, const Vec3& pos, SceneObject& center, bool worldSpace = false);
    void Apply(float factor, bool isFinished) override;
};

/// Turns its object; the children circle with it and stay upright.
class TweenCircleMove : public TweenRotation {
public:
    void Awake() override;
    void Apply(float factor, bool isFinished) override;

private:
    std::vector<Ref<SceneObject>> m_childs; // as they were when it was created
};
