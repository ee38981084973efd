#pragma once
#include <algorithm>

#include "engine/base/Life.h"

namespace engine {

/// Handlers of something that happens to one object, called in the order in which they came.
/// Handlers may change the list while it is called; the running call goes by the list as it was.
template <class... A>
class Signal {
public:
    void Set(Callback<A...> handler) // the only one from now on
    {
        m_handlers.clear();
        Add(std::move(handler));
    }
    void Add(Callback<A...> handler)
    {
        std::erase_if(m_handlers, [](const Callback<A...>& old) { return !old; });
        if (handler)
            m_handlers.push_back(std::move(handler));
    }
    void Remove(const Callback<A...>& handler) { std::erase(m_handlers, handler); }
    void Clear() { m_handlers.clear(); }

    explicit operator bool() const
    {
        return std::any_of(m_handlers.begin(), m_handlers.end(), [](const Callback<A...>& handler) { return bool(handler); });
    }
    void operator()(Passed<A>... args) const
    {
        if (m_handlers.size() == 1) {
            const Callback<A...> only = m_handlers.front();
            only(static_cast<Passed<A>>(args)...);
            return;
        }
        const std::vector<Callback<A...>> now = m_handlers;
        for (const Callback<A...>& handler : now)
            handler(static_cast<Passed<A>>(args)...);
    }

private:
    std::vector<Callback<A...>> m_handlers;
};

} // namespace engine
