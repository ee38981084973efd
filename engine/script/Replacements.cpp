#include <algorithm>
#include <exception>
#include <unordered_map>

#include "engine/base/Singleton.h"
#include "engine/scene/Clock.h"
#include "engine/script/Operations.h"
#include "engine/script/Script.h"

namespace engine::script {

namespace {

/// Results that an operation returned a reference to, by its slot.
struct KeptResults {
    std::unordered_map<const Slot*, std::shared_ptr<void>> m_values;
};

/// The slot's function, the object and the arguments, on the stack.
void PushCall(lua_State* lua, const Slot& slot, const Thing& self, Arguments arguments)
{
    lua_rawgetp(lua, LUA_REGISTRYINDEX, &slot);
    if (self.m_type)
        Push(lua, self);
    int index = 0;
    for (const Argument& argument : arguments) {
        Push(lua, {argument.Address(), slot.m_signature->m_parameters[index], slot.m_signature->IsConstant(index)});
        ++index;
    }
}

/// Parameters that the operation may change come back after its result. What the function does not return stays.
void TakeOutputs(lua_State* lua, int index, const Slot& slot, Arguments arguments)
{
    int parameter = 0;
    for (const Argument& argument : arguments) {
        const Type& type = *slot.m_signature->m_parameters[parameter];
        if (!slot.m_signature->IsOutput(parameter++))
            continue;
        if (!lua_isnoneornil(lua, index))
            Assign(type, argument.Address(), Read(lua, index, type).get());
        ++index;
    }
}

} // namespace

Converted::Converted(std::shared_ptr<void> value) : m_value(std::move(value)) {}
Converted::~Converted() = default;

namespace {

/// The scripts that have begun and not ended. One that calls itself where it meant the original would come here without end, in
/// one go or with waits between.
class Running {
public:
    /// A script that may wait has the task in which it does.
    explicit Running(std::string_view name, const RunningTask* task = nullptr) : m_name(name), m_task(task)
    {
        constexpr int kDeepest = 30;
        if (std::ranges::count_if(m_all, [&](const Running* one) { return one->m_name == name && one->IsAround(); }) >= kDeepest)
            throw ScriptError(Format("the script for {0} calls itself again and again; call(name, ...) runs the original", name));
        m_all.push_back(this);
    }
    Running(const Running&) = delete;
    ~Running() { std::erase(m_all, this); }

private:
    /// Whether it is among those that go on only when the one that begins now has ended.
    bool IsAround() const { return !m_task || m_task->m_isStepping; }

    struct All {
        std::vector<const Running*> m_running;
    };
    std::vector<const Running*>& m_all = Single<All>().m_running;
    const std::string_view m_name;
    const RunningTask* const m_task;
};

} // namespace

Converted CallReplacement(const Slot& slot, Thing self, Arguments arguments)
{
    const Running running(slot.m_name);
    const Crossing crossing;
    const StackTop top(slot.m_replacement->Lua());
    lua_State* const lua = top.m_lua;
    PushCall(lua, slot, self, arguments);
    Call(lua, top.m_top + 1, LUA_MULTRET, slot.m_name);
    const Type* const result = slot.m_signature->m_result;
    try {
        TakeOutputs(lua, top.m_top + (result ? 2 : 1), slot, arguments);
        return Converted(result ? Read(lua, top.m_top + 1, *result) : nullptr);
    } catch (const ScriptError& error) {
        throw ScriptError(Format("the script for {0} returned something else: {1}", slot.m_name, error.what()));
    }
}

void Replacement<void>::Call(const Slot& slot, Thing self, Arguments arguments) { CallReplacement(slot, self, arguments); }

void KeepResult(const Slot& slot, const Converted& result) { Single<KeptResults>().m_values[&slot] = result.Keep(); }

void LogError(const Slot& slot, const std::exception& error)
{
    Log::Write(LogLevel::Error, Format("{0} runs its own body instead of its script: {1}", slot.m_name, error.what()));
}

// ---- Constructors

/// The function and its arguments as they came: when the body is through they may have changed.
struct AfterBody::Call {
    ~Call()
    {
        if (m_life.HasOwner())
            m_life.Become(Life::State::Gone);
    }
    std::vector<ScriptValue> m_values;
    int m_exceptions = std::uncaught_exceptions();
    Life m_life; // of what was lent to the function
};

void AfterBody::Prepare(Thing self, Arguments arguments)
{
    try {
        auto call = std::make_unique<Call>();
        const Crossing crossing(call->m_life);
        const StackTop top(m_slot.m_replacement->Lua());
        PushCall(top.m_lua, m_slot, self, arguments);
        for (int i = top.m_top + 1; i <= lua_gettop(top.m_lua); ++i)
            call->m_values.push_back(StackValue::Take(top.m_lua, i));
        m_call = call.release();
    } catch (const std::exception& error) {
        Log::Write(LogLevel::Error, Format("{0}: {1}", m_slot.m_name, error.what()));
    }
}

void AfterBody::Finish()
{
    const std::unique_ptr<Call> call(m_call);
    if (std::uncaught_exceptions() > call->m_exceptions)
        return; // the body failed: there is no object
    try {
        const Crossing crossing(call->m_life);
        const StackTop top(StackValue::Lua(call->m_values.front()));
        for (const ScriptValue& value : call->m_values)
            StackValue::Push(top.m_lua, value);
        script::Call(top.m_lua, top.m_top + 1, 0, m_slot.m_name);
    } catch (const std::exception& error) {
        Log::Write(LogLevel::Error, error.what());
    }
}

// ---- Tasks

/// A script function that may wait.
class Coroutine {
public:
    /// Takes the function at this place with all that lies above it. What was lent to it ends with it.
    Coroutine(lua_State* lua, int function, const Type* result, std::string_view name, Life life)
        : m_name(name), m_result(result), m_life(std::move(life)), m_arguments(lua_gettop(lua) - function), m_main(lua),
          m_thread(lua_newthread(lua)), m_reference(StackValue::Take(lua, -1))
    {
        lua_pop(lua, 1);
        Protect(lua, function, &m_name);
        lua_xmove(lua, m_thread, m_arguments + 1);
    }
    ~Coroutine()
    {
        m_life.Become(Life::State::Gone);
        if (!m_reference)
            return;
        const Crossing crossing;
        const Turn turn(m_thread, Turn::Who::Script);
        lua_resetthread(m_thread); // runs what the function wants closed at its end
    }

    /// Lets the function run to its next wait, or to its end: then the answer is false.
    bool Resume()
    {
        if (!m_reference)
            return false;
        const Crossing crossing(m_life);
        int count = 0;
        const int status = [&] {
            const Turn turn(m_thread, Turn::Who::Script);
            return lua_resume(m_thread, m_main, std::exchange(m_arguments, 0), &count);
        }();
        if (status == LUA_YIELD) {
            m_wish = count > 0 ? StackValue::Take(m_thread, -count) : ScriptValue();
            lua_pop(m_thread, count);
            return true;
        }
        if (status != LUA_OK)
            throw ScriptError(ErrorText(m_thread, m_name));
        if (m_result)
            m_value = Read(m_thread, count > 0 ? -count : lua_gettop(m_thread) + 1, *m_result);
        return false;
    }

    /// What the wait gives back to the function.
    void Answer(const Thing& thing)
    {
        Push(m_thread, thing);
        m_arguments = 1;
    }

    /// An error of the wait, which names the line that waits.
    [[noreturn]] void Refuse(const std::string& error) const
    {
        throw ScriptError(HasTrace(error) ? error : Format("{0}: {1}", m_name, WithPlace(m_thread, error)));
    }

    std::string_view Name() const { return m_name; }
    double LongestCall() const { return Script::Of(m_main).LongestCall(); }
    const ScriptValue& Wish() const { return m_wish; } // what the function waits for
    void* Value() const { return m_value.get(); } // what it returned

private:
    const std::string_view m_name; // of an operation, or a literal
    const Type* m_result;
    Life m_life;
    int m_arguments; // for the next time it goes on
    lua_State* m_main;
    lua_State* m_thread;
    ScriptValue m_reference;
    ScriptValue m_wish;
    std::shared_ptr<void> m_value;
};

namespace {

using Answer = std::function<void(const Thing&)>;

Task<> WaitFrame() { co_await NextFrame(); }
Task<> WaitSeconds(double seconds) { co_await Seconds(seconds); }
Task<> WaitUntil(ScriptValue condition)
{
    while (!condition.Call<bool>())
        co_await NextFrame();
}

Task<> WaitForTask(std::shared_ptr<void> task, const Type* type, const Slot* passed, Answer answer)
{
    const auto done = [&](void* result) {
        if (answer && type->m_content)
            answer({result, type->m_content});
    };
    Task<> run = type->m_task(task, done);
    PassNext(passed); // the body begins at once
    co_await run;
}

Task<> WaitFor(const ScriptValue& wish, Answer answer = {})
{
    if (!wish)
        return WaitFrame();
    const StackTop top(StackValue::Lua(wish));
    StackValue::Push(top.m_lua, wish);
    if (lua_isfunction(top.m_lua, -1))
        return WaitUntil(wish);
    if (lua_isnumber(top.m_lua, -1))
        return WaitSeconds(lua_tonumber(top.m_lua, -1));
    Held* const held = HeldAt(top.m_lua, -1);
    if (!held || held->m_thing.m_type->m_form != Form::Task)
        throw ScriptError(Format("wanted seconds, a function or a task to wait for, got {0}", Describe(top.m_lua, -1)));
    held->Check();
    held->m_life = Life::Begin(); // a task runs once
    held->m_life.Become(Life::State::Gone);
    return WaitForTask(std::move(held->m_keep), held->m_thing.m_type, held->m_passed, std::move(answer));
}

} // namespace

template <>
Task<> RunTask<void>(std::shared_ptr<void> task, std::function<void(void* result)> done)
{
    co_await *static_cast<Task<>*>(task.get());
    done(nullptr);
}

Shared<Coroutine> StartReplacement(const Slot& slot, Thing self, Arguments arguments)
{
    Life life = Life::Begin();
    const Crossing crossing(life);
    const StackTop top(slot.m_replacement->Lua());
    PushCall(top.m_lua, slot, self, arguments);
    return MakeShared<Coroutine>(top.m_lua, top.m_top + 1, slot.m_signature->m_result->m_content, slot.m_name, life);
}

namespace {

/// Waits for a task as co_await does. But one that ends at once leaves nothing on the stack, however often a script waits for
/// such.
struct Wait : Task<>::Inner {
    explicit Wait(const Task<>& task) : Inner(task.operator co_await()) {}
    bool await_suspend(std::coroutine_handle<> outer)
    {
        RunningTask& now = Single<Tasks>().Now();
        if (now.m_isStopped)
            return true;
        now.m_leaf = m_handle;
        m_handle.resume();
        if (now.m_isStopped || !m_handle.done()) {
            m_handle.promise().m_outer = outer;
            return true;
        }
        now.m_leaf = outer;
        return false;
    }
};

} // namespace

Task<> Finish(Shared<Coroutine> coroutine)
{
    const Running running(coroutine->Name(), &Single<Tasks>().Now());
    i64 frame = -1;
    double begin = 0; // in that frame
    while (coroutine->Resume()) {
        Coroutine* const waiting = coroutine.get();
        const Answer answer = [waiting](const Thing& thing) { waiting->Answer(thing); };
        try {
            if (std::exchange(frame, Clock::Frame()) != Clock::Frame())
                begin = ProcessorTime();
            else if (ProcessorTime() - begin > coroutine->LongestCall()) // each of its waits is over at once
                throw ScriptError(Format("this took longer than {0} seconds", coroutine->LongestCall()));
            Task<> wait = WaitFor(coroutine->Wish(), answer);
            co_await Wait(wait);
        } catch (const std::exception& error) {
            coroutine->Refuse(error.what());
        }
    }
}

void* ResultOf(const Shared<Coroutine>& coroutine) { return coroutine->Value(); }
Task<> Replacement<Task<>>::Call(const Slot& slot, Thing self, Arguments arguments)
{
    return Finish(StartReplacement(slot, self, arguments));
}

} // namespace engine::script

namespace engine {

Task<> Script::Wait(ScriptValue what) { return script::WaitFor(what); }

Task<> Script::AsTask(ScriptValue function)
{
    const script::StackTop top(script::StackValue::Lua(function));
    script::StackValue::Push(top.m_lua, function);
    return script::Finish(MakeShared<script::Coroutine>(top.m_lua, top.m_top + 1, nullptr, "a task of run()", Life::Begin()));
}

} // namespace engine
