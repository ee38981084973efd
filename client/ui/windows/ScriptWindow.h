#pragma once

namespace Modules::UI {

/// A component that stands for a window written in script: it takes part in the order of the windows.
class ScriptWindow {
public:
    virtual ~ScriptWindow() = default;
    virtual bool IsLuaWnd() const = 0;
};

} // namespace Modules::UI
