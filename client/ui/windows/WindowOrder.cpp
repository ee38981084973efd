/*
 * Decides which windows are in sight, and how deep they lie, from the place number that a window
 * gets when it is asked for. Once a window stands, standing pages with higher numbers cover it: it
 * turns inactive and waits in the hidden list of the topmost one. When that page goes, Uncover
 * sends the waiting windows through Show again.
 */
#include "client/ui/windows/WindowOrder.h"

#include <algorithm>

#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/ScriptWindow.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

namespace {

bool IsSorted(const UIWndBase* window)
{
    const QVWnd* sorted = dynamic_cast<const QVWnd*>(window);
    return sorted && sorted->IsNeedSortDepth();
}

} // namespace

// A window that is already showing keeps its place. Any other gets the newest number and does not
// stand until Stand is called, so no page covers it before.
void WindowOrder::Ask(UIFlag id)
{
    if (UIManager::IsUIShowing(id))
        return;
    m_places[id] = NextPlace();
    m_standing.erase(id);
}

// A window without a place lies below those that have one. Of two without a place, neither is
// above the other.
bool WindowOrder::IsAbove(UIFlag one, UIFlag other) const
{
    return m_places.contains(one) && (!m_places.contains(other) || m_places.at(one) > m_places.at(other));
}

std::vector<UIFlag> WindowOrder::PagesAbove(UIFlag id) const
{
    std::vector<UIFlag> pages;
    if (m_standing.contains(id))
        for (const auto& [other, page] : m_pages)
            if (page.m_wnd && m_standing.contains(other) && IsAbove(other, id))
                pages.push_back(other);
    std::ranges::sort(pages, [this](UIFlag one, UIFlag other) { return IsAbove(one, other); });
    return pages;
}

void WindowOrder::Stand(UIWndBase& wnd)
{
    m_standing.insert(wnd.UIID());
    RaiseLater(wnd);
    // The loop walks its own copy of the map, so windows that come or go during Show do not
    // disturb it. Show moves those that the new window covers into its list.
    const OrderedMap<UIFlag, Ref<UIWndBase>> all = UIManager::SingleUIMgr().AllUIWnd();
    for (const auto& [id, other] : all)
        if (other && other->Object().ActiveSelf())
            Show(*other, true);
}

void WindowOrder::Show(UIWndBase& wnd, bool isShown)
{
    // Taking the window out of the lists first keeps it in one list at most, and a window hidden
    // while covered does not return with the page. A list lies in its page, so it may be touched
    // only while m_wnd holds.
    for (const auto& [id, page] : m_pages)
        if (page.m_wnd)
            std::erase(*page.m_hidden, Ref<UIWndBase>(&wnd));
    const std::vector<UIFlag> above = PagesAbove(wnd.UIID());
    // With a window at place 3 and pages at 5 and 8, the window waits in the list of 8. When 8
    // goes, Show moves it to the list of 5.
    if (isShown && !above.empty())
        m_pages.at(above.front()).m_hidden->push_back(&wnd);
    wnd.Object().SetActive(isShown && above.empty());
}

void WindowOrder::Uncover(UIFlag page)
{
    // The page leaves m_pages before the loop, or PagesAbove could still count it and Show would
    // hide the windows again.
    const auto found = m_pages.extract(page);
    if (!found || !found.mapped().m_wnd)
        return;
    for (const Ref<UIWndBase>& wnd : std::exchange(*found.mapped().m_hidden, {}))
        if (wnd)
            Show(*wnd, true);
}

void WindowOrder::ComeBackTo(UIFlag id) const { UIManager::HideUIWnd(PagesAbove(id)); }

void WindowOrder::ComeUp(UIFlag id)
{
    UIWndBase* wnd = IsStanding(id) ? UIManager::GetUIWnd(id) : nullptr;
    if (!wnd)
        return;
    // The new number must come before Show: with it no page lies above the window, so Show makes
    // it active.
    m_places[id] = NextPlace();
    Show(*wnd, true);
    if (IsSorted(wnd))
        QVWnd::FixDepth(wnd->Object(), id);
    Stand(*wnd);
}

/// A window that has just appeared lies above all others. Those that were asked for after it come up again.
void WindowOrder::RaiseLater(UIWndBase& wnd) const
{
    const auto place = m_places.find(wnd.UIID());
    if (!IsSorted(&wnd) || place == m_places.end())
        return;
    // The map sorts by place, so the windows are lifted from the lowest to the topmost.
    std::map<u32, SceneObject*> later;
    for (const auto& [id, other] : UIManager::SingleUIMgr().AllUIWnd())
        if (IsSorted(other.Get()) && IsAbove(id, wnd.UIID()))
            later[m_places.at(id)] = &other->Object();
    for (ScriptWindow* script : Quovella::QVUIRoot::Singleton().Object().AllBelow<ScriptWindow>())
        if (auto* component = dynamic_cast<Component*>(script); script->IsLuaWnd() && script->m_place > place->second)
            later[script->m_place] = &component->Object();
    // If the new window reaches depth 12, the next one is set to 13. If that one then reaches 17,
    // the one after it gets 18.
    int depth = UIManager::GetUIMaxDepth(wnd.Object());
    for (const auto& [number, above] : later) {
        QVWnd::SetUIDepth(*above, depth + 1);
        depth = UIManager::GetUIMaxDepth(*above);
    }
}

} // namespace Modules::UI
