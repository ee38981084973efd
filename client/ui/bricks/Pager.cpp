/*
 * Turns clicks, swipes and pulls into calls of Go, which checks the page, stores it through
 * SetPages and then tells the listeners. SetPages alone changes the widgets in silence, so an
 * owner can set the count without an echo. Bind comes first, as it hands over the widgets that the
 * rest updates.
 */
#include "client/ui/bricks/Pager.h"

#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

namespace {

constexpr float kShortestSwipe = 30, kShortestPull = 60; // Screen pixels.

} // namespace

void Pager::Bind(const Widgets& widgets)
{
    // Ends the clicks of an earlier Bind, or one click would turn two pages.
    m_life.End();
    m_previous = widgets.m_previous;
    m_next = widgets.m_next;
    m_label = widgets.m_label;
    m_list = widgets.m_pulledList;
    if (m_previous)
        OnClick(*m_previous, m_life([this] { Go(m_page - 1); }));
    if (m_next)
        OnClick(*m_next, m_life([this] { Go(m_page + 1); }));
    if (widgets.m_swipeArea)
        UIEventListener::Get(*widgets.m_swipeArea).m_onDragEnd.Add({this, &Pager::OnSwiped});
    if (m_list)
        m_list->m_onPressEnded.Add({this, &Pager::OnPulled});
    SetPages(m_count);
}

void Pager::SetPages(int count) { SetPages(count, m_page); }

void Pager::SetPages(int count, int page)
{
    m_count = std::max(count, 1);
    // On page 2 of 3, a new count of 2 leads to page 1.
    m_page = std::clamp(page, 0, m_count - 1);
    if (m_previous)
        m_previous->SetActive(m_page > 0);
    if (m_next)
        m_next->SetActive(m_page + 1 < m_count);
    if (m_label)
        m_label->SetText(Format("{0}/{1}", m_page + 1, m_count));
}

void Pager::Go(int page)
{
    if (page == m_page || page < 0 || page >= m_count)
        return;
    // Comes before the signal, so that listeners already find the new page in Page().
    SetPages(m_count, page);
    m_onPage(page);
}

void Pager::OnSwiped()
{
    const UITouch* touch = UITouches::Current();
    if (touch && std::abs(touch->m_totalDelta.x) > kShortestSwipe)
        Go(m_page + (touch->m_totalDelta.x < 0 ? 1 : -1));
}

void Pager::OnPulled()
{
    const UITouch* touch = UITouches::Current();
    if (!touch)
        return;
    const bool isSideways = m_list->m_movement == ScrollMovement::Horizontal;
    // Positive means towards the next page: a pull to the left in a sideways list, upwards in
    // others.
    const float forwards = isSideways ? -touch->m_totalDelta.x : touch->m_totalDelta.y;
    // A long pull alone is mere scrolling; the list must also have left its bounds.
    if (std::abs(forwards) >= kShortestPull && m_list->RestrictWithinBounds(false))
        Go(m_page + (forwards > 0 ? 1 : -1));
}
