/*
 * Moves an object in local space, starting from the position that it has at Prepare. Awake keeps
 * the first position apart, so ResetStatus finds it even after several runs.
 */
#include "client/ui/animation/TweenTransformMoveTo.h"

#include "client/core/Mathematics.h"
#include "engine/scene/SceneObject.h"

namespace UIAnimation::Tween {

COMPONENT(TweenTransformMoveTo)

void TweenTransformMoveTo::Awake() { originalPosition = Object().LocalPosition(); }
void TweenTransformMoveTo::ResetStatus() { Object().SetLocalPosition(originalPosition); }

void TweenTransformMoveTo::Prepare()
{
    TweenActionBase::Prepare();
    fromPosition = Object().LocalPosition();
}

void TweenTransformMoveTo::Lerp(float normalizedTime)
{
    Object().SetLocalPosition(DravikUISystem::Mathematics::LerpVec3(fromPosition, toPosition, normalizedTime));
}

void TweenTransformMoveTo::OnActionIsDone()
{
    TweenActionBase::OnActionIsDone();
    // Lerp runs before the frame's time is added, so the end itself is set here.
    Object().SetLocalPosition(toPosition);
}

} // namespace UIAnimation::Tween
