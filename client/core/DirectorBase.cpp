/*
 * Gives a director its default behaviour: entering subscribes four bus events to the virtual
 * handlers below, and leaving ends the lifetime they hang on. Since the member pointers name
 * virtual functions, an override is called without subscribing again.
 */
#include "client/core/DirectorBase.h"

#include "client/core/events/QVGameEvent.h"
#include "engine/base/Text.h"
#include "engine/base/TypeName.h"

namespace Quovella {

// typeid looks at the object itself, so a derived director logs its own class, with
// Quovella::DirectorBase turned into Quovella.DirectorBase.
std::string DirectorBase::Name() const { return Replace(TypeName(typeid(*this).name()), "::", "."); }

Own<DirectorBase> DirectorBase::Update() { return std::move(m_nextDirector); }

void DirectorBase::Enter()
{
    Log::Info("#QV Enter director: {0}", Name());
    Messenger::AddListener(QVGameEvent::Event_OnWndShow, {m_current, this, &DirectorBase::OnWndShow});
    Messenger::AddListener(QVGameEvent::Event_OnWndHide, {m_current, this, &DirectorBase::OnWndHide});
    Messenger::AddListener(QVGameEvent::Event_OnLuaComponentLoad, {m_current, this, &DirectorBase::OnLuaComLoad});
    Messenger::AddListener(QVGameEvent::Event_OnLuaComponentDestroy, {m_current, this, &DirectorBase::OnLuaComDestroy});
}

void DirectorBase::Exit()
{
    Log::Info("#QV Exit director: {0}", Name());
    // Ends the subscriptions made in Enter and the tasks given to StartCoroutine.
    m_current.End();
}

void DirectorBase::OnWndShow(UIWndBase* wnd) { (void)wnd; }
void DirectorBase::OnWndHide(UIWndBase* wnd) { (void)wnd; }
void DirectorBase::OnLuaComLoad(LuaComponentLoader* loader) { (void)loader; }
void DirectorBase::OnLuaComDestroy(LuaComponentLoader* loader) { (void)loader; }

void DirectorBase::StartCoroutine(Task<> task)
{
    if (task)
        m_current.Run(std::move(task));
}

} // namespace Quovella
