#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"
#include "engine/script/ScriptValue.h"

/// Runs tasks for scripts, on an object that they made for it.
class ScriptTaskRunner : public Component {
public:
    /// Waits for a task, for seconds, until a function returns true, or one frame for nil; then it calls back.
    void YieldAndCallback(ScriptValue toYield, Callback<> callback);
};
