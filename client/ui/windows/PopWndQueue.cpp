#include "client/ui/windows/PopWndQueue.h"

#include "client/core/app/AppComponent.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/CClientCore.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/WindowKinds.h"

using Modules::UI::UIManager;

namespace {

/// Whether the next window has to wait for this one. The player cannot close a window that a full-screen one hides.
bool IsInTheWay(UIFlag id)
{
    if (!UIManager::IsUIShowing(id))
        return UIManager::IsUICaching(id);
    const Modules::UI::UIWndBase* wnd = UIManager::GetUIWnd(id);
    return !wnd || !wnd->ReadyShow() || wnd->Object().ActiveSelf();
}

} // namespace

PopWndQueue& PopWndQueue::Singleton() { return AppComponent<PopWndQueue>("PopWndQueue"); }

void PopWndQueue::Register(UIFlag showID, UIFlag preID, std::any exData, UIFlag hideID)
{
    if (!Modules::UI::HasWindow(showID)) // The player has not asked for it, and so gets no tip either.
        return Log::Info("there is no window to pop up: {0}", showID);
    m_queueData.push_back({showID, preID, hideID, std::move(exData)});
}

void PopWndQueue::Awake() { Messenger::AddListener(MessengerEventDef::LoadWorldUIComplete, {this, &PopWndQueue::GoOn}); }

bool PopWndQueue::IsWaiting(UIFlag showID) const { return std::ranges::count(m_queueData, showID, &Data::showID) > 0; }

void PopWndQueue::Clear()
{
    m_queueData.clear();
    m_isAwaitingReturn = false;
}

void PopWndQueue::AwaitReturn() { m_isAwaitingReturn = true; }

/// The link may have been lost again while the city was loading.
void PopWndQueue::GoOn() { m_isAwaitingReturn = !AppInterface::ClientHandle().IsConnected(); }

void PopWndQueue::Update()
{
    if (m_isAwaitingReturn || m_queueData.empty() || IsInTheWay(m_curOpenWnd))
        return;
    const Data next = std::move(m_queueData.front());
    m_queueData.pop_front();
    m_curOpenWnd = next.showID;
    UIManager::Open(next.showID, {.data = next.exData, .hides = next.hideID, .previous = next.preID});
}
