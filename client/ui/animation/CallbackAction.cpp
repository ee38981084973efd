#include "client/ui/animation/CallbackAction.h"

#include "engine/scene/SceneObject.h"

namespace UIAnimation::Actions {

COMPONENT(CallbackAction)

void CallbackAction::Prepare()
{
    timeElapsedDuringDelay = 0;
    isCalled = false;
}

void CallbackAction::OnStep(float deltaTime, bool shouldPause)
{
    if (shouldPause)
        return;
    if (timeElapsedDuringDelay < delaySeconds)
        timeElapsedDuringDelay += deltaTime;
    else
        FinalizeAction(false);
}

void CallbackAction::FinalizeAction(bool /*isFastforward*/)
{
    isCalled = true;
    callback();
    SceneObject* target = targetPath == "." ? &Object() : Object().Child(targetPath);
    if (!operation.empty() && (!target || !target->Send(operation)))
        Log::Warning("'{0}' finds no operation {1} at '{2}'", Object().Path(), operation, targetPath);
    OnActionDone();
}

} // namespace UIAnimation::Actions
