/*
 * Lets a script wait for something and be called back, as a task run by the component's m_life.
 */
#include "client/app/script/ScriptTaskRunner.h"

#include "engine/script/Script.h"
#include "engine/script/Show.h"

COMPONENT(ScriptTaskRunner)

namespace {

SHOW_TO_SCRIPTS = {engine::script::Show<&ScriptTaskRunner::YieldAndCallback>("ScriptTaskRunner.YieldAndCallback")};

// Both parameters are taken by value, since the task goes on after its caller has returned.
Task<> WaitAndCall(ScriptValue toYield, Callback<> callback)
{
    Task<> wait = Script::Wait(toYield);
    co_await wait;
    callback();
}

} // namespace

void ScriptTaskRunner::YieldAndCallback(ScriptValue toYield, Callback<> callback)
{
    m_life.Run(WaitAndCall(std::move(toYield), std::move(callback)));
}
