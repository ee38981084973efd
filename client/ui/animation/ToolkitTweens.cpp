/*
 * Drives a label, a fill, another tween's duration, a position or a rotation from the factor
 * handed to Apply. The Begin functions fetch the tween of an object, set its ends and only then
 * call BeginOver, so the ends are in place when it starts.
 */
#include "client/ui/animation/ToolkitTweens.h"

#include <algorithm>
#include <cmath>

#include "client/core/helpers/Mathematics.h"

COMPONENT(TweenLabelInteger)
COMPONENT(TweenSpritFill)
COMPONENT(TweenDuration)
COMPONENT(TweenPositionCurve)
COMPONENT(TweenCircleMove)

// ---- TweenLabelInteger

void TweenLabelInteger::SetValue(int value)
{
    m_curValue = value;
    if (UILabel* label = Object().Get<UILabel>())
        label->SetText(bold ? Format(strBoldFormat, value) : std::to_string(value));
}

TweenLabelInteger& TweenLabelInteger::Begin(SceneObject& go, float duration, int target)
{
    TweenLabelInteger& tween = go.Need<TweenLabelInteger>();
    tween.from = 0;
    tween.to = target;
    tween.BeginOver(duration);
    return tween;
}

void TweenLabelInteger::Apply(float factor, bool /*isFinished*/)
{
    const double part = factor; // large scores lose nothing
    // Halves go to the even side in the default rounding mode: from 0 to 10, factor 0.25 gives 2.5
    // and shows 2.
    SetValue(static_cast<int>(std::nearbyint(from * (1 - part) + to * part)));
}

// ---- TweenSpritFill

float TweenSpritFill::value() const
{
    const UISprite* sprite = Object().Get<UISprite>();
    return sprite ? sprite->m_fillAmount : 0;
}

void TweenSpritFill::SetValue(float value)
{
    if (UISprite* sprite = Object().Get<UISprite>())
        sprite->SetFillAmount(value);
}

TweenSpritFill& TweenSpritFill::Begin(UISprite& sprite, float duration, int targetValue)
{
    TweenSpritFill& tween = sprite.Object().Need<TweenSpritFill>();
    // Starts from the fill now shown, so a change midway does not jump.
    tween.SetStartToCurrentValue();
    tween.to = static_cast<float>(targetValue);
    tween.BeginOver(duration);
    return tween;
}

void TweenSpritFill::Apply(float factor, bool /*isFinished*/) { SetValue(from + (to - from) * std::clamp(factor, 0.0f, 1.0f)); }

// ---- TweenDuration

void TweenDuration::Start()
{
    if (mTween)
        UITweener::Start();
    else
        SetEnabled(false);
}

void TweenDuration::Apply(float factor, bool /*isFinished*/)
{
    if (mTween)
        SetValue(from * (1 - factor) + to * factor);
    else
        SetEnabled(false);
}

// ---- Ways

TweenPositionCurve& TweenPositionCurve::Begin(
    SceneObject& go, float duration, const Vec3& pos, SceneObject& center, bool worldSpace)
{
    TweenPositionCurve& tween = go.Need<TweenPositionCurve>();
    tween.m_isInWorld = worldSpace;
    // Read in the same space in which Apply writes, or the object would jump on its first step.
    tween.m_from = worldSpace ? go.Position() : go.LocalPosition();
    tween.m_to = pos;
    tween.center = &center;
    tween.BeginOver(duration);
    return tween;
}

void TweenPositionCurve::Apply(float factor, bool /*isFinished*/)
{
    // Read each time, so the curve follows a center that moves.
    const Vec3 pull = m_isInWorld ? center->Position() : center->LocalPosition();
    const Vec3 place = DravikUISystem::Mathematics::Quadratic(m_from, pull, m_to, std::clamp(factor, 0.0f, 1.0f));
    m_isInWorld ? Object().SetPosition(place) : Object().SetLocalPosition(place);
}

void TweenCircleMove::Awake()
{
    for (SceneObject* child : Object().Children())
        m_childs.emplace_back(child);
    Apply(0, false);
}

void TweenCircleMove::Apply(float factor, bool isFinished)
{
    // Turning the object carries the children along, so they are set upright after it; the other
    // way round they would tilt.
    TweenRotation::Apply(factor, isFinished);
    for (const Ref<SceneObject>& child : m_childs)
        if (child)
            child->SetRotation(Quat(1, 0, 0, 0));
}
