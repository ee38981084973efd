/*
 * Carries out the end of an owner's work. End() marks the life as gone, stops its tasks, then runs
 * the hooks; both the destructor of Owner and Retire go through it.
 */
#include "engine/base/Life.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Task.h"
#include "engine/base/TypeName.h"
#include "engine/scene/Loop.h"

namespace engine {

void ThrowNone(const std::type_info& type) { throw Gone(Format("wanted a {0}, but there is none", TypeName(type.name()))); }
void ThrowGone(const std::type_info& type) { throw Gone(Format("the {0} was used after its end", TypeName(type.name()))); }

void Lifetime::End()
{
    if (!m_now.HasOwner())
        return;
    // Emptied before anything runs, so a nested End() returns at once and work begun by a hook
    // gets a new life.
    Life ended = std::exchange(m_now, Life());
    ended.Become(Life::State::Gone);
    Single<Tasks>().StopOf(ended);
    std::vector<Hook> hooks = std::exchange(m_hooks, {});
    while (!hooks.empty()) {
        const Hook hook = std::move(hooks.back());
        hooks.pop_back();
        try {
            if (hook.m_call)
                hook.m_call();
            else if (const std::shared_ptr<Endable> other = hook.m_other.lock())
                other->End();
        } catch (const std::exception& error) {
            Log::Error("unhandled: at the end of a lifetime: {0}", error.what());
        }
    }
}

void Lifetime::AtEnd(std::function<void()> hook)
{
    // Without a life, End() would return early and skip the hook.
    Token();
    m_hooks.push_back({std::move(hook), {}});
}

void Lifetime::AtEnd(const std::weak_ptr<Endable>& other)
{
    Token();
    // Expired entries are swept only at the threshold: 16 hooks with 10 expired leave 6 and keep
    // it at 16, while 16 living ones raise it to 32.
    if (m_hooks.size() >= m_pruneAt) {
        std::erase_if(m_hooks, [](const Hook& hook) { return !hook.m_call && hook.m_other.expired(); });
        m_pruneAt = std::max<std::size_t>(16, m_hooks.size() * 2);
    }
    m_hooks.push_back({{}, other});
}

TaskHandle Lifetime::Run(Task<void> task, TaskHost host) { return Single<Tasks>().Run(std::move(task), Token(), host); }

Owner::~Owner()
{
    m_life.End();
    if (m_being.HasOwner())
        m_being.Become(Life::State::Gone);
}

void Retire(Own<Owner> owner)
{
    if (!owner)
        return;
    // The memory stays until the frame ends, so a method of the owner that is running can return.
    owner->GetLife().End();
    owner->Leave();
    Single<Loop>().FreeAtEndOfFrame(std::move(owner));
}

} // namespace engine
