#pragma once
#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/base/Types.h"

// Work that outlives its owner is the commonest hard bug of a client. So every owner has a lifetime,
// and all that it begins (subscriptions, replies, loads, tasks, masks) hangs on it. Main thread only.

namespace engine {

template <class T>
class Task;

/// Something was used after its end, or was never there. It ends the running call only.
struct Gone : std::runtime_error {
    using std::runtime_error::runtime_error;
};
[[noreturn]] void ThrowNone(const std::type_info& type);
[[noreturn]] void ThrowGone(const std::type_info& type);

/// A counted reference to an owner's state. An empty one means that there is no owner and it never ends.
class Life {
public:
    enum class State : u8 {
        Alive,
        Leaving, // references test as null, but its own calls may finish
        Gone,
    };

    Life() = default;
    static Life Begin() { return Life(new Token); }

    Life(const Life& other) : m_token(other.m_token)
    {
        if (m_token)
            ++m_token->m_count;
    }
    Life(Life&& other) noexcept : m_token(std::exchange(other.m_token, nullptr)) {}
    Life& operator=(Life other) noexcept
    {
        std::swap(m_token, other.m_token);
        return *this;
    }
    ~Life()
    {
        if (m_token && --m_token->m_count == 0)
            delete m_token;
    }

    State Now() const { return m_token ? m_token->m_state : State::Alive; }
    void Become(State state) { m_token->m_state = state; }
    bool HasOwner() const { return m_token; }
    bool operator==(const Life&) const = default;

private:
    struct Token {
        u32 m_count = 1;
        State m_state = State::Alive;
    };
    explicit Life(Token* token) : m_token(token) {}

    Token* m_token = nullptr;
};

/// Something that must end with an owner but is held elsewhere, such as a wait mask or a request.
struct Endable {
    virtual ~Endable() = default;
    virtual void End() = 0;
};

/// Where a task lives besides its owner. Leaving a room empties both hosts.
enum class TaskHost : u8 { None, UI, Feature };

struct RunningTask;

/// A handle to query or stop a started task. The task may have ended already.
class TaskHandle {
public:
    TaskHandle() = default;
    explicit TaskHandle(std::weak_ptr<RunningTask> task) : m_task(std::move(task)) {}
    bool IsRunning() const;
    void Stop() const;

private:
    std::weak_ptr<RunningTask> m_task;
};

class Lifetime;
/// A function that shall end with a lifetime; a callback takes it as it is.
template <class F>
struct OwnedCall {
    Lifetime& m_life;
    F m_function;
};

/// What an owner begins hangs on its lifetime and ends with it. After End() it can be used again.
class Lifetime {
public:
    Lifetime() = default;
    Lifetime(const Lifetime&) = delete;
    Lifetime& operator=(const Lifetime&) = delete;
    ~Lifetime() { End(); }

    /// Ends all that was begun: tasks are destroyed, callbacks fall silent, hooks run, the last one first.
    void End();
    void AtEnd(std::function<void()> hook);
    void AtEnd(const std::weak_ptr<Endable>& other); // forgotten when the other ends first

    /// Starts a task; its first stretch runs inside this call.
    TaskHandle Run(Task<void> task, TaskHost host = TaskHost::None);

    /// Makes a callback of a lambda that captures: button.OnClick(m_life([this] { … })).
    template <class F>
    auto operator()(F function)
    {
        return OwnedCall<F>{*this, std::move(function)};
    }

    const Life& Token()
    {
        if (!m_now.HasOwner())
            m_now = Life::Begin();
        return m_now;
    }

private:
    struct Hook {
        std::function<void()> m_call;
        std::weak_ptr<Endable> m_other;
    };

    Life m_now;
    std::vector<Hook> m_hooks;
    std::size_t m_pruneAt = 16;
};

/// Base of everything that begins work or is referred to: scene objects, components, directors, rooms, modules.
class Owner {
public:
    Owner() = default;
    Owner(const Owner&) = delete;
    Owner& operator=(const Owner&) = delete;
    virtual ~Owner();

    Lifetime& GetLife() { return m_life; }

    /// The owner itself, whatever became of the work it began.
    const Life& Being()
    {
        if (!m_being.HasOwner())
            m_being = Life::Begin();
        return m_being;
    }
    /// From now on references to this owner test as null, while its own calls may still finish.
    void Leave()
    {
        Being();
        m_being.Become(Life::State::Leaving);
    }

protected:
    Lifetime m_life;

private:
    Life m_being;
};

/// Ends an owner's work while the whole object is still intact, then frees it.
struct EndThenDelete {
    void operator()(Owner* owner) const
    {
        owner->GetLife().End();
        delete owner;
    }
};
template <class T>
using Own = std::unique_ptr<T, EndThenDelete>;
template <class T, class... A>
Own<T> New(A&&... args)
{
    return Own<T>(new T(std::forward<A>(args)...));
}

/// Takes an owner that may be running just now: its work ends at once, its memory goes at the end of the frame.
void Retire(Own<Owner> owner);

/// A checked reference. It tests as null once its target has ended, and using it then raises an error.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* other) : m_other(other)
    {
        if (other)
            m_being = other->Being();
    }
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : m_other(other.m_other), m_being(other.m_being) {}

    explicit operator bool() const { return m_other && m_being.Now() == Life::State::Alive; }

    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (!m_other)
            ThrowNone(typeid(T));
        if (m_being.Now() == Life::State::Gone)
            ThrowGone(typeid(T));
        return *m_other;
    }
    /// Returns the target while it is alive, else null.
    T* Get() const { return *this ? m_other : nullptr; }

    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    template <class U>
    friend class Ref;

    T* m_other = nullptr;
    Life m_being;
};

/// A shared pointer that raises an error instead of dereferencing null.
template <class T>
class Shared : public std::shared_ptr<T> {
public:
    using std::shared_ptr<T>::shared_ptr;
    Shared() = default;
    Shared(std::shared_ptr<T> other) : std::shared_ptr<T>(std::move(other)) {}

    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (!*this)
            ThrowNone(typeid(T));
        return *this->get();
    }
};
template <class T, class... A>
Shared<T> MakeShared(A&&... args)
{
    return std::make_shared<T>(std::forward<A>(args)...);
}

/// A pointer to a table row, or null. The row stays valid until the process ends.
template <class T>
class Row {
public:
    Row() = default;
    Row(const T* row) : m_row(row) {}

    explicit operator bool() const { return m_row; }
    const T* operator->() const { return &**this; }
    const T& operator*() const
    {
        if (!m_row)
            ThrowNone(typeid(T));
        return *m_row;
    }
    const T* Get() const { return m_row; }
    bool operator==(const Row&) const = default;

private:
    const T* m_row = nullptr;
};

/// How an argument travels to a callback: small values as they are, everything else by constant reference.
template <class T>
using Passed = std::conditional_t<std::is_reference_v<T> || std::is_scalar_v<T>, T, const T&>;

/// A reference-counted value of any type; the reader must know the type. It is much cheaper to compile and to copy than a
/// shared_ptr, and there are thousands of them.
class KeptValue {
public:
    KeptValue() = default;
    template <class T>
    explicit KeptValue(T value) : m_held(new Holding<T>(std::move(value)))
    {}
    KeptValue(const KeptValue& other) : m_held(other.m_held)
    {
        if (m_held)
            ++m_held->m_count;
    }
    KeptValue(KeptValue&& other) noexcept : m_held(std::exchange(other.m_held, nullptr)) {}
    KeptValue& operator=(KeptValue other) noexcept
    {
        std::swap(m_held, other.m_held);
        return *this;
    }
    ~KeptValue()
    {
        if (m_held && --m_held->m_count == 0)
            m_held->m_free(m_held);
    }

    explicit operator bool() const { return m_held; }
    template <class T>
    T& As() const
    {
        return static_cast<Holding<T>*>(m_held)->m_value;
    }
    bool operator==(const KeptValue&) const = default;

private:
    struct Held {
        void (*m_free)(Held*);
        u32 m_count = 1;
    };
    template <class T>
    struct Holding : Held {
        explicit Holding(T value) : Held{[](Held* held) { delete static_cast<Holding*>(held); }}, m_value(std::move(value)) {}
        T m_value;
    };

    Held* m_held = nullptr;
};

/// The one callable of the client: {this, &Class::Operation}, a lambda without captures,
/// or m_life([this] {…}). It carries its owner's life: after the end it does nothing and tests as empty.
/// The operation takes all arguments or none.
template <class... A>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class T, class U, class R, class... P>
    requires std::is_base_of_v<U, T> Callback(T* owner, R (U::*operation)(P...))
    {
        if (owner) // A reference whose target has ended gives null.
            *this = Callback(owner->GetLife(), owner, operation);
    }
    template <class T, class U, class R, class... P>
    requires std::is_base_of_v<U, T> Callback(Lifetime& life, T* owner, R (U::*operation)(P...))
        : m_life(life.Token()), m_self(static_cast<U*>(owner))
    {
        using Operation = R (U::*)(P...);
        static_assert(sizeof operation <= sizeof m_operation);
        std::memcpy(m_operation.data(), &operation, sizeof operation);
        m_call = [](const Callback& self, Passed<A>... args) {
            Operation op;
            std::memcpy(&op, self.m_operation.data(), sizeof op);
            if constexpr (std::is_invocable_v<Operation, U*, Passed<A>...>)
                (static_cast<U*>(self.m_self)->*op)(static_cast<Passed<A>>(args)...);
            else
                (static_cast<U*>(self.m_self)->*op)();
        };
    }

    template <class F>
    requires(std::is_empty_v<F> || std::is_function_v<std::remove_pointer_t<F>>) &&
        (std::is_invocable_v<const F&, Passed<A>...> || std::is_invocable_v<const F&>)Callback(F function)
        : Callback(Life(), std::move(function))
    {}
    template <class F>
    requires std::is_invocable_v<F&, Passed<A>...> || std::is_invocable_v<F&> Callback(OwnedCall<F> bound)
        : Callback(bound.m_life.Token(), std::move(bound.m_function))
    {}

    explicit operator bool() const { return m_call && m_life.Now() != Life::State::Gone; }

    void operator()(Passed<A>... args) const
    {
        if (*this)
            m_call(*this, static_cast<Passed<A>>(args)...);
    }

    /// Same operation of the same object, or copies of one lambda.
    bool operator==(const Callback& other) const
    {
        return m_call == other.m_call && m_self == other.m_self && m_operation == other.m_operation &&
               m_function == other.m_function;
    }
    bool operator==(std::nullptr_t) const { return !*this; }

    const Life& OwnersLife() const { return m_life; }

private:
    template <class F>
    Callback(Life life, F function)
        : m_call([](const Callback& self, Passed<A>... args) {
              const KeptValue kept = self.m_function; // it may clear its own slot
              F& call = kept.template As<F>();
              if constexpr (std::is_invocable_v<F&, Passed<A>...>)
                  call(static_cast<Passed<A>>(args)...);
              else
                  call();
          }),
          m_life(std::move(life)), m_function(std::move(function))
    {}

    void (*m_call)(const Callback&, Passed<A>...) = nullptr;
    Life m_life;
    void* m_self = nullptr;
    alignas(void*) std::array<std::byte, 16> m_operation{};
    KeptValue m_function;
};

} // namespace engine
