#include "client/ui/windows/PopWndQueue.h"

#include "client/core/app/AppComponent.h"
#include "client/core/app/AppHooks.h"
#include "client/core/events/QVGameEvent.h"
#include "client/core/helpers/Occupied.h"
#include "client/net/GameLink.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"

using Modules::UI::GUIModule;
using Modules::UI::UIManager;

namespace {

bool IsOnItsWay(UIFlag id)
{
    const Modules::UI::UIWndBase* wnd = UIManager::GetUIWnd(id);
    return UIManager::IsUIShowing(id) ? !wnd || !wnd->ReadyShow() : UIManager::IsUICaching(id);
}

/// Whether the next window has to wait for this one. The player cannot close a window that a full-screen one hides.
bool IsInTheWay(UIFlag id)
{
    return IsOnItsWay(id) || (UIManager::IsUIShowing(id) && UIManager::GetUIWnd(id)->Object().ActiveSelf());
}

/// She may have come back to a page, or be on her way to a room.
bool IsCityInView()
{
    const Modules::UI::UIWndBase* menu = UIManager::GetUIWnd(UIFlag::ui_world);
    return menu && menu->Object().IsActive();
}

} // namespace

PopWndQueue& PopWndQueue::Singleton() { return AppComponent<PopWndQueue>("PopWndQueue"); }

void PopWndQueue::Register(UIFlag showID, UIFlag preID, std::any exData, UIFlag hideID)
{
    m_queueData.push_back({showID, preID, hideID, std::move(exData)});
}

void PopWndQueue::RegisterGreeting(UIFlag showID, UIFlag preID) { m_greetings.push_back({showID, preID, UIFlag::none, {}}); }

void PopWndQueue::Awake() { Messenger::AddListener(QVGameEvent::Event_OnAllWndClean, {this, &PopWndQueue::KeepUnseen}); }

bool PopWndQueue::IsWaiting(UIFlag showID) const
{
    return std::ranges::count(m_queueData, showID, &Data::showID) + std::ranges::count(m_greetings, showID, &Data::showID) > 0;
}

bool PopWndQueue::IsDone() const { return m_queueData.empty() && !IsInTheWay(m_opened.showID); }

void PopWndQueue::Clear()
{
    m_queueData.clear();
    m_greetings.clear();
}

/// Another scene begins. What is on its way comes up there, also if its load has just been stopped.
void PopWndQueue::KeepUnseen()
{
    if (std::exchange(m_opened.isOnItsWay, false))
        m_queueData.push_front(m_opened);
    if (std::exchange(m_greeting.isOnItsWay, false))
        m_greetings.push_front(m_greeting);
}

void PopWndQueue::Update()
{
    if (!GameLink::IsThere() || AppHooks::IsLoading() || GUIModule::IsOfferingReconnect())
        return; // What comes up below these is not seen, and may go with all other windows.
    if (Occupied::HoldsBackPopups())
        return; // It would cover the notes.
    for (Data* opened : {&m_opened, &m_greeting}) // The player may open the same window herself later.
        opened->isOnItsWay = opened->isOnItsWay && IsOnItsWay(opened->showID);
    if (IsInTheWay(m_opened.showID))
        return;
    if (!m_queueData.empty())
        m_opened = OpenNext(m_queueData);
    else if (!m_greetings.empty() && !IsInTheWay(m_greeting.showID) && IsCityInView())
        m_greeting = OpenNext(m_greetings);
}

/* static */ PopWndQueue::Data PopWndQueue::OpenNext(std::deque<Data>& queue)
{
    Data next = std::move(queue.front());
    queue.pop_front();
    UIManager::Open(next.showID, {.data = next.exData, .hides = next.hideID, .previous = next.preID});
    next.isOnItsWay = true;
    return next;
}
