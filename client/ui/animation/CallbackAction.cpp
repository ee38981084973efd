/*
 * Counts down a delay, then calls the listeners and sends the operation, all within
 * FinalizeAction, which skips the delay when called directly.
 */
#include "client/ui/animation/CallbackAction.h"

#include "engine/scene/SceneObject.h"

namespace UIAnimation::Actions {

COMPONENT(CallbackAction)

void CallbackAction::Prepare()
{
    m_timeElapsedDuringDelay = 0;
    m_isCalled = false;
}

void CallbackAction::OnStep(float deltaTime, bool shouldPause)
{
    if (shouldPause)
        return;
    // The step that fills the delay does not call yet: with 0.1 seconds and steps of 0.06, the
    // third one does.
    if (m_timeElapsedDuringDelay < delaySeconds)
        m_timeElapsedDuringDelay += deltaTime;
    else
        FinalizeAction(false);
}

void CallbackAction::FinalizeAction(bool /*isFastforward*/)
{
    // Set first, so that a listener asking IsDone already gets true.
    m_isCalled = true;
    callback();
    SceneObject* target = targetPath == "." ? &Object() : Object().Child(targetPath);
    if (!operation.empty() && (!target || !target->Send(operation)))
        Log::Warning("'{0}' finds no operation {1} at '{2}'", Object().Path(), operation, targetPath);
    OnActionDone();
}

} // namespace UIAnimation::Actions
