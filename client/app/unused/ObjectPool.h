#pragma once
#include <algorithm>
#include <functional>

#include "client/core/Core.h"
#include "engine/base/Singleton.h"

namespace DravikUISystem {

/// Keeps what is no longer used, and hands it out again, the last one first. It owns all that it ever made.
template <class T>
class ObjectPool {
public:
    using Action = std::function<void(T&)>;
    explicit ObjectPool(Action actionOnGet = {}, Action actionOnRelease = {})
        : m_ActionOnGet(std::move(actionOnGet)), m_ActionOnRelease(std::move(actionOnRelease))
    {}

    T& Get()
    {
        if (m_Stack.empty())
            m_Stack.push_back(m_all.emplace_back(std::make_unique<T>()).get());
        T& element = *m_Stack.back();
        m_Stack.pop_back();
        if (m_ActionOnGet)
            m_ActionOnGet(element);
        return element;
    }
    void Release(T& element)
    {
        if (std::ranges::find(m_Stack, &element) != m_Stack.end()) {
            Log::Error("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        if (m_ActionOnRelease)
            m_ActionOnRelease(element);
        m_Stack.push_back(&element);
    }

    int countAll() const { return static_cast<int>(m_all.size()); }
    int countInactive() const { return static_cast<int>(m_Stack.size()); }
    int countActive() const { return countAll() - countInactive(); }

private:
    std::vector<std::unique_ptr<T>> m_all;
    std::vector<T*> m_Stack;
    Action m_ActionOnGet, m_ActionOnRelease;
};

/// Lists for a moment's work. They are always handed out empty.
template <class T>
class UIListPool {
public:
    static std::vector<T>& Get() { return Single<Lists>().m_pool.Get(); }
    static void Release(std::vector<T>& list) { Single<Lists>().m_pool.Release(list); }

private:
    struct Lists {
        ObjectPool<std::vector<T>> m_pool{{}, [](std::vector<T>& list) { list.clear(); }};
    };
};

} // namespace DravikUISystem
