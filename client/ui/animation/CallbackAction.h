#pragma once
#include "client/ui/animation/IAction.h"

namespace UIAnimation::Actions {

/// An action that calls its listeners and the operation that the template names.
class CallbackAction : public IAction {
public:
    std::string operation; // on the object at this path from its own; "." is itself
    std::string targetPath = ".";
    MORE_SETTINGS(IAction, operation, targetPath)

    Signal<> callback;

    ActionType MyType() const override { return ActionType::Callback; }
    void FinalizeAction(bool isFastforward) override;
    bool IsDone() const override { return m_isCalled; }
    void OnStep(float deltaTime, bool shouldPause) override;
    void ResetStatus() override {}
    void Prepare() override;

private:
    bool m_isCalled = false;
    float m_timeElapsedDuringDelay = 0;
};

} // namespace UIAnimation::Actions
