#pragma once
#include "client/core/Core.h"

/// Something that is made when it is first asked for and taken down when its screen is left. Then it may be running:
/// its work ends at once, its memory goes with the frame.
template <class T>
class OnDemand {
public:
    T& Get()
    {
        if (!m_made)
            m_made = New<T>();
        return *m_made;
    }
    T* Peek() const { return m_made.get(); } // none when there is none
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
