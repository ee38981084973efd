/*
 * Starts, steps and stops coroutines, each kept as a record in one list. Run takes a coroutine
 * over and steps it at once; after that, a Step pass resumes a record's innermost coroutine when
 * its condition holds. A coroutine frame must not be destroyed while it executes, so stopping a
 * task in the middle of its step only marks it, and StepOne frees it once control is back. Handles
 * refer to records weakly and do not keep them alive.
 */
#include "engine/base/Task.h"

#include <algorithm>

#include "engine/base/Census.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"

namespace engine {

bool TaskHandle::IsRunning() const
{
    const std::shared_ptr<RunningTask> task = m_task.lock();
    return task && !task->m_isStopped;
}

void TaskHandle::Stop() const
{
    if (const std::shared_ptr<RunningTask> task = m_task.lock())
        Single<Tasks>().Stop(*task);
}

void Tasks::BeforeEnd()
{
    StopAll([](const RunningTask&) { return true; });
}

TaskHandle Tasks::Run(Task<void> task, Life owner, TaskHost host)
{
    if (!task)
        return {};
    auto running = std::make_shared<RunningTask>();
    const Task<void>::Handle handle = task.Release();
    running->m_root = running->m_leaf = handle;
    running->m_error = &handle.promise().m_error;
    running->m_owner = std::move(owner);
    running->m_host = host;
    if (m_tasks.empty())
        Census::Offer(Census::Kind::Tasks, [this] { return std::ranges::count(m_tasks, false, &RunningTask::m_isStopped); });
    // Listed before its first step, so that StopOf or Empty called from inside that step finds it.
    m_tasks.push_back(running);
    StepOne(running);
    return TaskHandle(running);
}

void Tasks::Stop(RunningTask& task)
{
    // A second stop does nothing, even one that comes from a guard while the frame is being
    // destroyed.
    if (std::exchange(task.m_isStopped, true))
        return;
    if (!task.m_isStepping) // else it goes when its step returns
        Free(task);
}

void Tasks::Free(RunningTask& task)
{
    task.m_isReady = {};
    // Destroying the root is enough: the Task objects in its frame own the inner frames.
    if (const std::coroutine_handle<> root = std::exchange(task.m_root, {}))
        root.destroy();
}

template <class Pick>
void Tasks::StopAll(const Pick& pick)
{
    std::vector<std::shared_ptr<RunningTask>> picked; // a scope guard may start or stop others
    for (const std::shared_ptr<RunningTask>& task : m_tasks)
        if (!task->m_isStopped && pick(*task))
            picked.push_back(task);
    for (const std::shared_ptr<RunningTask>& task : picked)
        Stop(*task);
}

void Tasks::StopOf(const Life& owner)
{
    StopAll([&](const RunningTask& task) { return task.m_owner == owner; });
}

void Tasks::Empty(TaskHost host)
{
    StopAll([&](const RunningTask& task) { return task.m_host == host; });
}

void Tasks::StepOne(const std::shared_ptr<RunningTask>& task)
{
    if (task->m_isStopped || task->m_isStepping)
        return;
    // A step may run another task, which steps inside this one; the outer task must be back in
    // m_now afterwards for its own awaiters.
    RunningTask* const outer = std::exchange(m_now, task.get());
    task->m_isStepping = true;
    try {
        if (!task->m_isReady || task->m_isReady()) {
            // Cleared before resuming, since the coroutine may set its next condition before
            // resume returns.
            task->m_isReady = {};
            task->m_leaf.resume();
        }
    } catch (const std::exception& error) { // the condition it waits for
        Log::Error("unhandled: a task ends: {0}", error.what());
        task->m_isStopped = true;
    }
    task->m_isStepping = false;
    m_now = outer;
    if (!task->m_isStopped && !task->m_root.done())
        return;
    // m_error points into the root's promise, so it is read before Free destroys that.
    if (task->m_root.done() && *task->m_error) {
        try {
            std::rethrow_exception(*task->m_error);
        } catch (const std::exception& error) {
            Log::Error("unhandled: a task ends: {0}", error.what());
        }
    }
    task->m_isStopped = true;
    Free(*task);
}

void Tasks::Step(bool endOfFrame)
{
    if (m_tasks.empty())
        return;
    // Tasks started during the pass are appended behind this one and wait for the next pass.
    const auto last = std::prev(m_tasks.end());
    for (auto at = m_tasks.begin();; ++at) {
        const std::shared_ptr<RunningTask> task = *at;
        if (task->m_atEndOfFrame == endOfFrame) {
            task->m_atEndOfFrame = false;
            StepOne(task);
        }
        if (at == last)
            break;
    }
    m_tasks.remove_if([](const std::shared_ptr<RunningTask>& task) { return task->m_isStopped && !task->m_isStepping; });
}

void Seconds::await_suspend(std::coroutine_handle<>) const
{
    // At time 10 a wait of 0.5 gives 10.5, and the first pass at or after that resumes the task.
    const double until = Clock::Time() + m_seconds;
    Single<Tasks>().Now().m_isReady = [until] { return Clock::Time() >= until; };
}

} // namespace engine
