#pragma once
#include <deque>
#include <map>

#include "client/core/Core.h"
#include "engine/base/Singleton.h"

// The pooled state machine of every figure: avatars, babies, spirits. A kind of figure brings an enumeration of its states,
// a base class derived from FigureState, and a factory that lists a StateGetter for each class of state.

namespace Dance::Behavior {

template <class Figure, class Id>
class FigureState {
public:
    using FigureType = Figure;
    using IdType = Id;

    explicit FigureState(Id state) : State(state) {}
    virtual ~FigureState() = default;

    const Id State;
    Ref<Figure> PlayerCtrl; // the figure that entered it last
    bool IsEnter() const { return m_isEnter; }

    // A derived class calls these two first.
    virtual void Enter()
    {
        m_entry.End();
        m_isEnter = true;
    }
    virtual void Exit() { Abandon(); }
    virtual void Update() {}
    virtual void LateUpdate() {}

    /// Leaves the state without touching the figure, which is being destroyed.
    void Abandon()
    {
        m_entry.End();
        m_isEnter = false;
    }

protected:
    /// Lasts for one entry. A callback that hangs on it cannot reach the next figure that takes this object from the pool.
    Lifetime m_entry;

private:
    bool m_isEnter = false;
};

/// Spare states, by their number. A state class names its number as kState.
template <class Base>
class StatePool {
public:
    /// The oldest spare one, or a new one. It keeps the fields of its last use.
    template <class T>
    Shared<T> Take()
    {
        std::deque<Shared<Base>>& spare = m_spare[T::kState];
        if (spare.empty())
            return MakeShared<T>();
        Shared<T> state = std::static_pointer_cast<T>(std::shared_ptr<Base>(spare.front()));
        spare.pop_front();
        return state;
    }
    void Give(Shared<Base> state) { m_spare[state->State].push_back(std::move(state)); }

private:
    std::map<typename Base::IdType, std::deque<Shared<Base>>> m_spare;
};

/// All figures of a kind share one pool.
template <class T>
StatePool<FigureState<typename T::FigureType, typename T::IdType>>& PoolOf()
{
    return Single<StatePool<FigureState<typename T::FigureType, typename T::IdType>>>();
}

template <class T>
Shared<T> TakeState()
{
    return PoolOf<T>().template Take<T>();
}

template <class T>
void GiveState(const Shared<T>& state)
{
    PoolOf<T>().Give(state);
}

template <class Object, class Value>
std::conditional_t<std::is_same_v<Value, std::string>, std::string_view, Value> GivenFor(Value Object::*);

/// An operation of a factory: it takes a state from the pool and fills in these of its fields.
template <class T, auto... Fields>
struct StateGetter {
    Shared<T> operator()(decltype(GivenFor(Fields))... values) const
    {
        Shared<T> state = TakeState<T>();
        ((state.get()->*Fields = std::move(values)), ...);
        return state;
    }
};

/// Holds a figure's current state. A state that was left goes to Factory::DisposeState one change later.
/// A state may change the state from inside Enter or Update, but not from Exit.
template <class Base, class Factory>
class StateController {
public:
    using Id = typename Base::IdType;

    explicit StateController(typename Base::FigureType& figure) : m_figure(figure) {}

    const Shared<Base>& CurrState() const { return m_current; }
    const Shared<Base>& LastState() const { return m_last; }
    const Shared<Base>& NextState() const { return m_next; } // set from a change until the end of the late step

    /// Whether the current state is one of these.
    template <class... Ids>
    bool Is(Ids... states) const
    {
        return m_current && ((m_current->State == states) || ...);
    }
    /// The current state if it is of that class, else null.
    template <class T>
    T* CurrAs() const
    {
        return dynamic_cast<T*>(m_current.get());
    }

    void ChangeState(Shared<Base> newState)
    {
        if (!newState)
            return Log::Error("State Not Exist");
        m_next = newState;
        newState->PlayerCtrl = &m_figure;
        if (const Shared<Base> left = m_current) {
            left->Exit();
            if (m_last)
                Factory::DisposeState(m_last);
            m_last = left;
        }
        m_current = newState;
        newState->Enter();
    }

    /// Leaves the current state for none.
    void Stop()
    {
        m_next = nullptr;
        if (const Shared<Base> left = std::exchange(m_current, nullptr))
            left->Exit();
    }

    // These hold the state while it runs, because it may be left and dropped meanwhile.
    void Update()
    {
        if (const Shared<Base> state = m_current)
            state->Update();
    }
    void LateUpdate()
    {
        if (const Shared<Base> state = m_current)
            state->LateUpdate();
        m_next = nullptr;
    }

private:
    typename Base::FigureType& m_figure;
    Shared<Base> m_current, m_last, m_next;
};

} // namespace Dance::Behavior
