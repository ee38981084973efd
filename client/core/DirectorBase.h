#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"

class LuaComponentLoader;

namespace Modules::UI {
class UIWndBase;
}

namespace Quovella {

using Modules::UI::UIWndBase;

/// One stage of the client's life: start, login, role creation, main city, a room. Exactly one is current.
/// What a director begins on m_current ends when it is left: subscribe and run tasks there.
class DirectorBase : public Owner {
public:
    virtual std::string Name() const; // for logs

    /// Runs once a frame. Returns the director to switch to, or null to stay.
    virtual Own<DirectorBase> Update();

    // Overriding ones call these first.
    virtual void Enter();
    virtual void Exit();

    // These are called when a window or a script component is shown or hidden while the director is current.
    virtual void OnWndShow(UIWndBase* wnd);
    virtual void OnWndHide(UIWndBase* wnd);
    virtual void OnLuaComLoad(LuaComponentLoader* loader);
    virtual void OnLuaComDestroy(LuaComponentLoader* loader);

    void StartCoroutine(Task<> task); // until it is left; an empty one is ignored

protected:
    Lifetime m_current;
    Own<DirectorBase> m_nextDirector; // handlers set it; the next step answers it
};

} // namespace Quovella
