#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <list>
#include <memory>
#include <optional>
#include <utility>

#include "engine/base/Life.h"
#include "engine/base/Singleton.h"

// Long work runs as tasks that advance one step a frame. A task ends with its owner.
//
// An expression with co_await has names, calls and lambdas with [&] or [this] only, and is no condition of if, while,
// for or switch: g++ 12 mistranslates &&, ||, ?:, filled braces and captured values beside it. A task's parameters are
// values, and a lambda that is itself a task captures nothing.

namespace engine {

/// The scheduler's record of one started task.
struct RunningTask {
    std::coroutine_handle<> m_root;
    std::coroutine_handle<> m_leaf; // the innermost one: the next step goes on there
    std::function<bool()> m_isReady; // what the task waits for, besides the next frame
    std::exception_ptr* m_error = nullptr; // where the root leaves its error
    Life m_owner;
    TaskHost m_host = TaskHost::None;
    bool m_isStepping = false;
    bool m_isStopped = false;
    bool m_atEndOfFrame = false;
};

class Tasks {
public:
    Tasks() = default;
    void BeforeEnd();

    TaskHandle Run(Task<void> task, Life owner, TaskHost host);
    void Stop(RunningTask& task);
    void StopOf(const Life& owner);
    void Empty(TaskHost host);

    /// One step of every task that was there when the pass began.
    void Step(bool endOfFrame = false);

    /// The task that is running just now. Only awaiters ask.
    RunningTask& Now() const { return *m_now; }

private:
    void StepOne(const std::shared_ptr<RunningTask>& task);
    void Free(RunningTask& task);
    template <class Pick>
    void StopAll(const Pick& pick);

    std::list<std::shared_ptr<RunningTask>> m_tasks;
    RunningTask* m_now = nullptr;
};

namespace detail {

template <class T>
struct TaskResult {
    std::optional<T> m_value;
    void return_value(T value) { m_value.emplace(std::move(value)); }
    T Take() { return std::move(*m_value); }
};
template <>
struct TaskResult<void> {
    void return_void() {}
    void Take() {}
};

} // namespace detail

template <class T = void>
class [[nodiscard]] Task {
public:
    struct promise_type : detail::TaskResult<T> {
        std::coroutine_handle<> m_outer;
        std::exception_ptr m_error;

        Task get_return_object() { return Task(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        void unhandled_exception() { m_error = std::current_exception(); }

        struct BackToOuter {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> inner) noexcept
            {
                RunningTask& now = Single<Tasks>().Now();
                now.m_leaf = inner.promise().m_outer;
                return now.m_leaf && !now.m_isStopped ? now.m_leaf : std::noop_coroutine();
            }
            void await_resume() noexcept {}
        };
        BackToOuter final_suspend() noexcept { return {}; }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Task() = default;
    explicit Task(Handle handle) : m_handle(handle) {}
    Task(Task&& other) noexcept : m_handle(std::exchange(other.m_handle, {})) {}
    Task& operator=(Task&& other) noexcept
    {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Task()
    {
        if (m_handle)
            m_handle.destroy();
    }

    explicit operator bool() const { return static_cast<bool>(m_handle); }
    Handle Release() { return std::exchange(m_handle, {}); }

    /// Runs the inner task to its end; the outer one goes on in the very step in which that happens.
    struct Inner {
        Handle m_handle;
        bool await_ready() const { return !m_handle; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<> outer)
        {
            RunningTask& now = Single<Tasks>().Now();
            if (now.m_isStopped)
                return std::noop_coroutine();
            m_handle.promise().m_outer = outer;
            now.m_leaf = m_handle;
            return m_handle;
        }
        T await_resume()
        {
            if constexpr (std::is_void_v<T>)
                if (!m_handle)
                    return;
            if (m_handle.promise().m_error)
                std::rethrow_exception(m_handle.promise().m_error);
            return m_handle.promise().Take();
        }
    };
    Inner operator co_await() const& { return {m_handle}; }
    Inner operator co_await() const&& { return {m_handle}; }

private:
    Handle m_handle;
};

/// Resumes in the next frame.
struct NextFrame {
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<>) const {}
    void await_resume() const {}
};

/// Resumes as soon as the condition holds, at once if it already does. It is checked once a frame.
class Until {
public:
    explicit Until(std::function<bool()> isReady) : m_isReady(std::move(isReady)) {}
    bool await_ready() const { return !Single<Tasks>().Now().m_isStopped && m_isReady(); }
    void await_suspend(std::coroutine_handle<>) { Single<Tasks>().Now().m_isReady = std::move(m_isReady); }
    void await_resume() const {}

private:
    std::function<bool()> m_isReady;
};

/// Resumes after this much frame time, at least one frame later.
class Seconds {
public:
    explicit Seconds(double seconds) : m_seconds(seconds) {}
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<>) const;
    void await_resume() const {}

private:
    double m_seconds;
};

/// Resumes after this frame has been drawn.
struct EndOfFrame {
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<>) const { Single<Tasks>().Now().m_atEndOfFrame = true; }
    void await_resume() const {}
};

/// A running load, request or whatever else knows when it is done.
template <class T>
requires requires(const T& work)
{
    {
        work.IsDone()
        } -> std::convertible_to<bool>;
}
Until operator co_await(Shared<T> work)
{
    return Until([work] { return !work || work->IsDone(); });
}

} // namespace engine
