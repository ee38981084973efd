/*
 * Moves, turns or scales an object between a start read in Prepare and the goal that End derives
 * from it. Lerp sets the values on the way through Between, which some subclasses bend, and
 * OnActionIsDone sets the goal itself. The value seen in Awake is kept for those that go back on a
 * reset.
 */
#include "client/ui/animation/TransformTweens.h"

#include "client/core/helpers/Mathematics.h"
#include "engine/scene/SceneObject.h"

namespace UIAnimation::Tween {

using DravikUISystem::Mathematics;

COMPONENT(TweenTransformMoveTo)
COMPONENT(TweenTransformMoveBy)
COMPONENT(TweenTransformRotationTo)
COMPONENT(TweenTransformRotationBy)
COMPONENT(TweenTransformScaleTo)
COMPONENT(TweenTransformScaleBy)
COMPONENT(TweenRealLocalScaleTo)
COMPONENT(TweenCubicBezier)
COMPONENT(TweenQuadraticBezier)

// ---- TransformTween

Vec3 TransformTween::Value() const
{
    switch (m_property) {
    case Property::Position: return Object().LocalPosition();
    case Property::Angles: return Object().LocalAngles();
    case Property::Scale: return Object().LocalScale();
    }
    return Vec3(0);
}

void TransformTween::SetValue(const Vec3& value)
{
    // In the order of Property, whose value is the index.
    constexpr void (SceneObject::*kSetters[])(const Vec3&) = {
        &SceneObject::SetLocalPosition, &SceneObject::SetLocalAngles, &SceneObject::SetLocalScale};
    (Object().*kSetters[static_cast<std::size_t>(m_property)])(value);
}

void TransformTween::Awake() { m_original = Value(); }

void TransformTween::Prepare()
{
    TweenActionBase::Prepare();
    // Read at each start, so a move by 5 from 10 ends at 15 and the next one at 20.
    m_from = Value();
    m_to = End(m_from);
    if (!m_original) // its object was never active
        m_original = m_from;
}

void TransformTween::ResetStatus()
{
    if (m_reset == Reset::GoesBack && m_original)
        SetValue(*m_original);
}

Vec3 TransformTween::Between(const Vec3& from, const Vec3& to, float t) const { return Mathematics::LerpVec3(from, to, t); }
void TransformTween::Lerp(float normalizedTime) { SetValue(Between(m_from, m_to.value_or(m_from), normalizedTime)); }

void TransformTween::OnActionIsDone()
{
    TweenActionBase::OnActionIsDone();
    // Kept once found, so finishing twice does not add a delta twice.
    if (!m_to) // brought to its end without having begun
        m_to = End(Value());
    // Sets the goal exactly; the quadratic curve, at depth 0 on the way, gets the depth of its end
    // position here.
    SetValue(*m_to);
}

// ---- What differs

Vec3 TweenRealLocalScaleTo::Between(const Vec3& from, const Vec3& to, float t) const
{
    return Vec3(Vec2(Mathematics::LerpVec3(from, to, t)), Value().z);
}

// Back to the author's origin, not to the scale seen in Awake.
void TweenRealLocalScaleTo::ResetStatus() { SetValue({originX, originY, Value().z}); }

void TweenRealLocalScaleTo::OnActionIsDone()
{
    TweenActionBase::OnActionIsDone();
    SetValue({toScaleX * originX, toScaleY * originY, Value().z});
}

Vec3 TweenCubicBezier::Between(const Vec3& from, const Vec3& to, float t) const
{
    // Both ends go first, then the control points.
    return Mathematics::CubicBezier3(from, to, controlPosition1, controlPosition2, t);
}

Vec3 TweenQuadraticBezier::Between(const Vec3& from, const Vec3& to, float t) const
{
    return Vec3(Mathematics::QuadraticBezier3(from, to, controlPosition, t), 0);
}

} // namespace UIAnimation::Tween
