#pragma once
#include <initializer_list>
#include <span>

#include "engine/script/ScriptValue.h"

// Scripts can replace any operation of the window classes and the core game classes. The build adds a slot to the
// head of each (tools/slotweave), so nobody writes one by hand:
//
//   int UI_BagWnd::Price(int count)
//   { { struct Enter_ { static void Call(Entry& entry_) { … entry_.Give(self_->Price(entry_.Take<decltype(count)>(0))); } };
//       static constinit Slot slot_ = {"Modules.UI.UI_BagWnd.Price(int)", nullptr, &Enter_::Call, &SignatureOf<…>::kSignature};
//       if (slot_.IsReplaced()) [[unlikely]] return Replace<int>(slot_, this, {count}); }
//       return count * m_price;                                  // the body as it was written
//   }

struct lua_State;

namespace engine::script {

class Entry;

/// One operation that scripts can call and replace.
struct alignas(32) Slot {
    const char* m_name; // "Modules.UI.UI_BagWnd.Price(int)"
    Script* m_replacement; // holds the replacement function; null if the body runs
    void (*m_enter)(Entry& entry); // calls the operation for a script
    const Signature* m_signature;

    /// Calls nothing, so that an operation saves no register for the sake of its empty slot.
    [[gnu::always_inline]] bool IsReplaced() const
    {
        if (!m_replacement) [[likely]]
            return false;
        if (s_passed != this)
            return true;
        s_passed = nullptr;
        return false;
    }
    static inline const Slot* s_passed = nullptr; // a script calls this very body just now, once

    bool IsReplaceable() const; // false for what the engine only shows

    static std::span<Slot> All();
    static std::span<Slot> Shown(); // of classes without slots; see Show.h
};
static_assert(sizeof(Slot) == 32);

/// A call that comes from a script. The object and the arguments have the operation's types already.
class Entry {
public:
    Entry(lua_State* lua, void* self, void* const* arguments, bool isExact)
        : m_lua(lua), m_self(self), m_arguments(arguments), m_isExact(isExact)
    {}

    /// Whether the script named this very body, or calls as C++ would.
    bool IsExact() const { return m_isExact; }
    template <class T>
    T* Self() const
    {
        return static_cast<T*>(m_self);
    }
    template <class T>
    T Take(int index) const
    {
        return Hand<T>(m_arguments[index]);
    }

    template <class T>
    void Give(T&& result)
    {
        using Value = std::remove_cvref_t<T>;
        constexpr const Type& type = TypeOf<Value>::kType;
        if constexpr (!std::is_lvalue_reference_v<T> && (type.m_form == Form::Object || type.m_form == Form::Task))
            Put({new Value(std::forward<T>(result)), &type}, &Free<Value>);
        else
            Put({AddressOf(result), &type, std::is_const_v<std::remove_reference_t<T>>}, nullptr);
    }

    /// Scripts may create only plain values. Scene objects, components and modules are created by their owners.
    template <class T, class F>
    void Make(const F& make)
    {
        if constexpr (std::is_abstract_v<T> || std::is_base_of_v<Owner, T> || !std::is_destructible_v<T>)
            RefuseToMake(TypeOf<T>::kType);
        else
            Put({make(static_cast<T*>(nullptr)), &TypeOf<T>::kType}, &Free<T>);
    }

private:
    void Put(Thing result, void (*free)(void*)); // without a function to free it, the caller keeps the value
    [[noreturn]] static void RefuseToMake(const Type& type);

    lua_State* m_lua;
    void* m_self;
    void* const* m_arguments;
    bool m_isExact;
};

/// A parameter on its way to a script. A small value is copied, so that the operation can keep it in a register.
class Argument {
public:
    template <class T>
    [[gnu::always_inline]] Argument(T& value)
    {
        if constexpr (std::is_scalar_v<T>)
            std::memcpy(&m_copy, &value, sizeof value);
        else
            m_address = AddressOf(value);
    }
    template <class T>
    [[gnu::always_inline]] static Argument Reference(T& value)
    {
        Argument argument;
        argument.m_address = AddressOf(value);
        return argument;
    }
    void* Address() const { return m_address ? m_address : const_cast<u64*>(&m_copy); }

private:
    Argument() = default;

    void* m_address = nullptr;
    u64 m_copy = 0;
};
using Arguments = std::initializer_list<Argument>;

// Calls the function in a slot and receives its results.
Converted CallReplacement(const Slot& slot, Thing self, Arguments arguments);
void KeepResult(const Slot& slot, const Converted& result); // keeps a referenced result alive until the slot's next one
void LogError(const Slot& slot, const std::exception& error);

/// A replaced task: the script function runs as a Lua coroutine.
class Coroutine;
Shared<Coroutine> StartReplacement(const Slot& slot, Thing self, Arguments arguments);
Task<> Finish(Shared<Coroutine> coroutine);
void* ResultOf(const Shared<Coroutine>& coroutine);

template <class R>
struct Replacement {
    [[gnu::noinline, gnu::cold]] static R Call(const Slot& slot, Thing self, Arguments arguments)
    {
        const Converted result = CallReplacement(slot, self, arguments);
        if constexpr (std::is_reference_v<R>)
            KeepResult(slot, result);
        return Hand<R>(result.Get());
    }
};
template <>
struct Replacement<void> {
    static void Call(const Slot& slot, Thing self, Arguments arguments);
};
template <class T>
struct Replacement<Task<T>> {
    static Task<T> Call(const Slot& slot, Thing self, Arguments arguments)
    {
        return Await(StartReplacement(slot, self, arguments));
    }
    static Task<T> Await(Shared<Coroutine> coroutine)
    {
        Task<> rest = Finish(coroutine);
        co_await rest;
        co_return Hand<T>(ResultOf(coroutine));
    }
};
template <>
struct Replacement<Task<>> {
    static Task<> Call(const Slot& slot, Thing self, Arguments arguments);
};

template <class R>
R Replace(const Slot& slot, Thing self, Arguments arguments)
{
    return Replacement<R>::Call(slot, self, arguments);
}

/// The call that follows the body of a replaced constructor. An error in it is logged.
class AfterBody {
public:
    [[gnu::always_inline]] explicit AfterBody(const Slot& slot) : m_slot(slot) {}
    AfterBody(const AfterBody&) = delete;
    [[gnu::always_inline]] ~AfterBody()
    {
        if (m_call) [[unlikely]]
            Finish();
    }
    void Prepare(Thing self, Arguments arguments); // while the arguments are as they came

private:
    struct Call;
    void Finish();

    const Slot& m_slot;
    Call* m_call = nullptr;
};

} // namespace engine::script
