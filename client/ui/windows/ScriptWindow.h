#pragma once
#include "engine/base/Types.h"

namespace Modules::UI {

/// A component that stands for a window written in script: it takes part in the order of the windows.
class ScriptWindow {
public:
    virtual ~ScriptWindow() = default;
    virtual bool IsLuaWnd() const = 0;

    engine::u32 m_place = 0; // Among all windows, in the order in which they were asked for.
};

} // namespace Modules::UI
