#pragma once
#include "client/core/Core.h"
#include "engine/base/Singleton.h"

namespace Modules::UI {

/// Returns the one living window of a class, which registers itself in Awake; null once it is destroyed.
template <class T>
Ref<T>& LiveWindow()
{
    struct Place {
        Ref<T> m_window;
    };
    return Single<Place>().m_window;
}

} // namespace Modules::UI
