#pragma once
#include "client/core/Core.h"
#include "engine/base/Singleton.h"

namespace Modules::UI {

/// The one living window of its class, which puts itself here when it wakes; none once it is gone.
template <class T>
Ref<T>& LiveWindow()
{
    struct Place {
        Ref<T> m_window;
    };
    return Single<Place>().m_window;
}

} // namespace Modules::UI
