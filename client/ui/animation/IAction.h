#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

namespace UIAnimation::Actions {

/// Something that an ActionRunner plays: it has no step of its own.
class IAction : public Component {
public:
    CLASS_ENUM(ActionType, int, Tween, LegacyAnimation, Callback)

    std::string description; // for its author
    float delaySeconds = 0; // once started, before it acts
    SETTINGS(description, delaySeconds)

    Signal<> OnActionDone;

    virtual ActionType MyType() const { return ActionType::Tween; }
    virtual void FinalizeAction(bool isFastforward) = 0; // to its end at once, and reports it
    virtual bool IsDone() const = 0;
    virtual void OnStep(float deltaTime, bool shouldPause) = 0;
    virtual void ResetStatus() = 0; // back to what was there before it ran
    virtual void Prepare() = 0; // it will run from its beginning
};

} // namespace UIAnimation::Actions
