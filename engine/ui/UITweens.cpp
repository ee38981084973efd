/*
 * Carries values from a start to an end over time. UITweener keeps a linear factor from 0 to 1 and
 * a direction; Update advances the factor, Sample eases it, and the Apply of each tween writes the
 * result to its object. Each Begin takes the present value as the start where it finds one, then
 * calls BeginOver, which drops earlier handlers and plays. SpringPosition has no factor or
 * duration: it covers a share of the remaining way in each frame until it is near enough.
 */
#include "engine/ui/UITweens.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Rotation.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UIControls.h"

namespace engine {

COMPONENT(TweenScale)
COMPONENT(TweenPosition)
COMPONENT(TweenRotation)
COMPONENT(TweenAlpha)
COMPONENT(TweenColor)
COMPONENT(TweenWidth)
COMPONENT(TweenHeight)
COMPONENT(TweenSliderValue)
COMPONENT(SpringPosition)

namespace {

/// A ball that falls onto the end and bounces three times, each time lower.
float Bounce(float part)
{
    // Each entry is a parabola that dips to m_rest at m_middle and holds until m_until. For 0.5
    // the second applies: (0.5 - 1.5 / 2.75) squared times 7.5625 is 0.015625, and with the rest
    // 0.75 that makes 0.765625.
    constexpr float kLength = 2.75f, kHeight = kLength * kLength;
    constexpr struct {
        float m_until, m_middle, m_rest;
    } kBounces[] = {{1 / kLength, 0, 0}, {2 / kLength, 1.5f / kLength, 0.75f}, {2.5f / kLength, 2.25f / kLength, 0.9375f},
        {1, 2.625f / kLength, 0.984375f}};
    for (const auto& bounce : kBounces)
        if (part < bounce.m_until)
            return kHeight * (part - bounce.m_middle) * (part - bounce.m_middle) + bounce.m_rest;
    // Reached at exactly 1, which is not less than the last limit.
    return 1;
}

float Eased(Easing easing, float part)
{
    constexpr float kPi = std::numbers::pi_v<float>;
    switch (easing) {
    case Easing::Linear: return part;
    case Easing::EaseIn: return 1 - std::cos(part * kPi / 2);
    case Easing::EaseOut: return std::sin(part * kPi / 2);
    case Easing::EaseInOut: return (1 - std::cos(part * kPi)) / 2;
    // The same bounces run backwards in time and turned upside down, so they come at the start.
    case Easing::BounceIn: return 1 - Bounce(1 - part);
    case Easing::BounceOut: return Bounce(part);
    }
    return part;
}

template <class T>
T Between(const T& from, const T& to, float factor)
{
    // Weighting both ends gives exactly from at 0 and exactly to at 1.
    return from * (1 - factor) + to * factor;
}

int Whole(int from, int to, float factor)
{
    // Rounds to the nearest: halfway from 10 to 13 is 11.5 and becomes 12. Cutting off instead
    // would hold back the last step until the very end.
    return static_cast<int>(std::lround(Between(static_cast<float>(from), static_cast<float>(to), factor)));
}

/// The shorter way round from one angle to the other.
float Nearest(float from, float to) { return from + std::remainder(to - from, 360.0f); }

} // namespace

// ---- UITweener

void UITweener::Play(bool forward)
{
    // m_factor stays, so a tween turned round halfway goes back from where it is; only the delay
    // starts anew.
    m_direction = forward ? 1 : -1;
    m_waited = 0;
    SetEnabled(true);
}

// At factor 0 it can only go forward; anywhere else it reverses the present direction.
void UITweener::Toggle() { Play(m_factor > 0 ? m_direction < 0 : true); }

void UITweener::ResetToBeginning()
{
    // The beginning depends on the direction: a tween that plays backward begins at 1.
    m_factor = m_direction > 0 ? 0 : 1;
    m_waited = 0;
    Sample(m_factor, false);
}

// Easing happens only here and is not stored, so m_factor stays linear and can be reversed or
// wrapped freely.
void UITweener::Sample(float factor, bool isFinished) { Apply(Eased(m_easing, std::clamp(factor, 0.0f, 1.0f)), isFinished); }

void UITweener::Start()
{
    if (m_waited == 0) // no frame shows the value from before
        Sample(m_factor, false);
}

void UITweener::Update()
{
    float step = m_ignoresTimeScale ? Clock::UnscaledDelta() : Clock::Delta();
    if (m_waited < m_delay) {
        m_waited += step;
        if (m_waited < m_delay)
            return;
        // Time beyond the delay already counts as movement: with a delay of 0.5, 0.48 waited and a
        // step of 0.05, 0.03 remains.
        step = m_waited - m_delay;
    }
    // Without a duration it jumps straight to the end that the direction points to, which also
    // avoids dividing by zero.
    m_factor = m_duration > 0 ? m_factor + m_direction * step / m_duration : (m_direction > 0 ? 1.0f : 0.0f);
    const bool isOver = m_factor < 0 || m_factor > 1 || m_duration <= 0 || (m_direction > 0 ? m_factor >= 1 : m_factor <= 0);
    if (m_style == TweenStyle::Once || m_duration <= 0) {
        m_factor = std::clamp(m_factor, 0.0f, 1.0f);
        if (isOver)
            return Finish();
    } else if (m_style == TweenStyle::Loop) {
        // Keeps the overshoot in either direction: 1.25 becomes 0.25, and -0.25 becomes 0.75.
        m_factor -= std::floor(m_factor);
    } else if (isOver) {
        // Mirrors the overshoot at the end it passed: 1.1 becomes 0.9 and -0.1 becomes 0.1. The
        // clamp catches a step longer than the whole run.
        m_factor = std::clamp(m_direction > 0 ? 2 - m_factor : -m_factor, 0.0f, 1.0f);
        m_direction = -m_direction;
    }
    Sample(m_factor, false);
}

void UITweener::Finish()
{
    Sample(m_factor, true);
    SetEnabled(false); // a handler may play it again
    // Copied because a handler may begin the tween anew, and BeginOver clears the field.
    const std::string operation = m_finishOperation;
    m_onFinished(this);
    if (!operation.empty())
        (m_finishTarget ? *m_finishTarget : Object()).Send(operation);
}

// Clears handlers and the finish operation of the previous use, so callers add theirs after Begin,
// not before.
void UITweener::BeginOver(float duration)
{
    m_duration = duration;
    m_delay = 0;
    m_style = TweenStyle::Once;
    m_finishOperation.clear();
    m_onFinished.Clear();
    m_factor = 0;
    Play(true);
    if (duration > 0)
        return;
    // Without a duration the end value is there on return. Finish is not called, so a handler
    // added after Begin hears nothing.
    m_factor = 1;
    Sample(1, true);
    SetEnabled(false);
}

// ---- What they change

TweenScale& TweenScale::Begin(SceneObject& object, float duration, const Vec3& to)
{
    TweenScale& tween = object.Need<TweenScale>();
    tween.m_from = object.LocalScale();
    tween.m_to = to;
    // Both ends must be set by now, since with no duration BeginOver applies the end value
    // immediately.
    tween.BeginOver(duration);
    return tween;
}
void TweenScale::Apply(float factor, bool) { Object().SetLocalScale(Between(m_from, m_to, factor)); }

TweenPosition& TweenPosition::Begin(SceneObject& object, float duration, const Vec3& to, bool inWorld)
{
    TweenPosition& tween = object.Need<TweenPosition>();
    tween.m_isInWorld = inWorld;
    tween.m_from = inWorld ? object.Position() : object.LocalPosition();
    tween.m_to = to;
    tween.BeginOver(duration);
    return tween;
}
void TweenPosition::Apply(float factor, bool)
{
    const Vec3 place = Between(m_from, m_to, factor);
    m_isInWorld ? Object().SetPosition(place) : Object().SetLocalPosition(place);
}

TweenRotation& TweenRotation::Begin(SceneObject& object, float duration, const Quat& to)
{
    TweenRotation& tween = object.Need<TweenRotation>();
    tween.m_from = object.LocalAngles();
    const Quat present = object.LocalRotation();
    // Puts the target on the object for a moment to read its angles in the same form as m_from,
    // then restores the present rotation.
    object.SetLocalRotation(to);
    const Vec3 angles = object.LocalAngles();
    object.SetLocalRotation(present);
    // From 350 to 10 degrees the end becomes 370, so the tween turns by 20 and not back by 340.
    tween.m_to = {Nearest(tween.m_from.x, angles.x), Nearest(tween.m_from.y, angles.y), Nearest(tween.m_from.z, angles.z)};
    tween.BeginOver(duration);
    return tween;
}
void TweenRotation::Apply(float factor, bool) { Object().SetLocalRotation(RotationOf(Between(m_from, m_to, factor))); }

namespace {

float AlphaOf(const SceneObject& object)
{
    // A panel goes before a widget, as in TweenAlpha::Apply; otherwise the start would be read
    // from one and the result written to the other.
    if (const UIPanel* panel = object.Get<UIPanel>())
        return panel->m_alpha;
    const UIWidget* widget = object.Get<UIWidget>();
    return widget ? widget->m_color.a : 1;
}

} // namespace

TweenAlpha& TweenAlpha::Begin(SceneObject& object, float duration, float to)
{
    TweenAlpha& tween = object.Need<TweenAlpha>();
    tween.m_from = AlphaOf(object);
    tween.m_to = to;
    tween.BeginOver(duration);
    return tween;
}
void TweenAlpha::Apply(float factor, bool)
{
    const float alpha = Between(m_from, m_to, factor);
    if (UIPanel* panel = Object().Get<UIPanel>())
        panel->SetAlpha(alpha);
    else if (UIWidget* widget = Object().Get<UIWidget>())
        widget->SetAlpha(alpha);
}

TweenColor& TweenColor::Begin(SceneObject& object, float duration, const Color& to)
{
    TweenColor& tween = object.Need<TweenColor>();
    // Without a widget m_from keeps what it had, and Apply changes nothing.
    if (const UIWidget* widget = object.Get<UIWidget>())
        tween.m_from = widget->m_color;
    tween.m_to = to;
    tween.BeginOver(duration);
    return tween;
}
void TweenColor::Apply(float factor, bool)
{
    if (UIWidget* widget = Object().Get<UIWidget>())
        widget->SetColor({Between(m_from.r, m_to.r, factor), Between(m_from.g, m_to.g, factor), Between(m_from.b, m_to.b, factor),
            Between(m_from.a, m_to.a, factor)});
}

TweenWidth& TweenWidth::Begin(SceneObject& object, float duration, int to)
{
    TweenWidth& tween = object.Need<TweenWidth>();
    if (const UIWidget* widget = object.Get<UIWidget>())
        tween.m_from = widget->m_width;
    tween.m_to = to;
    tween.BeginOver(duration);
    return tween;
}
void TweenWidth::Apply(float factor, bool)
{
    if (UIWidget* widget = Object().Get<UIWidget>())
        widget->SetWidth(Whole(m_from, m_to, factor));
}

TweenHeight& TweenHeight::Begin(SceneObject& object, float duration, int to)
{
    TweenHeight& tween = object.Need<TweenHeight>();
    if (const UIWidget* widget = object.Get<UIWidget>())
        tween.m_from = widget->m_height;
    tween.m_to = to;
    tween.BeginOver(duration);
    return tween;
}
void TweenHeight::Apply(float factor, bool)
{
    if (UIWidget* widget = Object().Get<UIWidget>())
        widget->SetHeight(Whole(m_from, m_to, factor));
}

TweenSliderValue& TweenSliderValue::Begin(SceneObject& object, float duration, float to)
{
    TweenSliderValue& tween = object.Need<TweenSliderValue>();
    if (const UISlider* slider = object.Get<UISlider>())
        tween.m_from = slider->Value();
    tween.m_to = to;
    tween.BeginOver(duration);
    return tween;
}
void TweenSliderValue::Apply(float factor, bool)
{
    if (UISlider* slider = Object().Get<UISlider>())
        slider->Set(Between(m_from, m_to, factor));
}

// ---- SpringPosition

float SpringPart(float strength, float seconds) { return 1 - std::exp(-strength * seconds); }

SpringPosition& SpringPosition::Begin(SceneObject& object, const Vec3& target, float strength)
{
    SpringPosition& spring = object.Need<SpringPosition>();
    spring.m_target = target;
    spring.m_strength = strength;
    // A spring already under way just heads for the new target from where it is; unlike BeginOver,
    // this leaves the handlers in place.
    spring.SetEnabled(true);
    return spring;
}

void SpringPosition::Update()
{
    constexpr float kNear = 0.1f;
    // The share depends on time, not on the number of frames: two steps of 0.1 seconds leave the
    // same remainder as one of 0.2. A strength of 10 covers about 63 percent in 0.1 seconds.
    const float part = SpringPart(m_strength, m_ignoresTimeScale ? Clock::UnscaledDelta() : Clock::Delta());
    const Vec3 place = Between(Object().LocalPosition(), m_target, part);
    // Such an approach only ever gets closer, so within 0.1 it is set onto the target exactly.
    const bool isThere = glm::distance(place, m_target) <= kNear;
    Object().SetLocalPosition(isThere ? m_target : place);
    if (!isThere)
        return;
    // Switched off before the signal, so a handler may start the spring again.
    SetEnabled(false);
    m_onFinished();
}

} // namespace engine
