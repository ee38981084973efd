#pragma once
#include "client/core/Core.h"

/// Holds an object that is created on first use and ended when its screen is left. It may be running then, so its work ends at
/// once and its memory is freed at the end of the frame.
template <class T>
class OnDemand {
public:
    T& Get()
    {
        if (!m_made)
            m_made = New<T>();
        return *m_made;
    }
    T* Peek() const { return m_made.get(); } // null if it has not been created
    void Set(Own<T> made) { m_made = std::move(made); }

    void End(void (T::*takeDown)())
    {
        if (Own<T> last = std::exchange(m_made, nullptr)) {
            (last.get()->*takeDown)();
            Retire(std::move(last));
        }
    }

private:
    Own<T> m_made;
};
