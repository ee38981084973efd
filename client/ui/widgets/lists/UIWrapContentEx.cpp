/*
 * Turns item numbers into row places and scroll distances into panel movement, whichever way the
 * list runs. Places and distances grow to the right or down, while the vertical range given to the
 * base class runs from zero downwards. The panel and view are looked up through FindScrollView,
 * and a list outside a scroll view scrolls nowhere and has a length of 0.
 */
#include "client/ui/widgets/lists/UIWrapContentEx.h"

COMPONENT(UIWrapContentEx)

UIPanel* UIWrapContentEx::CachedPanel() { return FindScrollView() ? m_panel.Get() : nullptr; }
UIScrollView* UIWrapContentEx::CachedView() { return FindScrollView() ? m_scrollView.Get() : nullptr; }

void UIWrapContentEx::SetItemCount(int count)
{
    FindScrollView(); // it says which way the list runs
    m_isBounded = true;
    // Five items give 0 to 4 sideways but -4 to 0 vertically.
    m_minIndex = m_isHorizontal ? 0 : 1 - count;
    m_maxIndex = m_isHorizontal ? count - 1 : 0;
}

Vec3 UIWrapContentEx::PlaceOf(int item) const
{
    const float place = static_cast<float>(item) * static_cast<float>(m_itemSize);
    return m_isHorizontal ? Vec3(place, 0, 0) : Vec3(0, -place, 0);
}

float UIWrapContentEx::ViewLength()
{
    const UIPanel* panel = CachedPanel();
    return !panel ? 0 : m_isHorizontal ? panel->m_clipSize.x : panel->m_clipSize.y;
}

float UIWrapContentEx::Scrolled()
{
    const UIPanel* panel = CachedPanel();
    const Vec3 place = panel ? panel->Object().LocalPosition() : Vec3(0);
    return m_isHorizontal ? -place.x : place.y;
}

void UIWrapContentEx::ScrollTo(float distance)
{
    UIScrollView* view = CachedView();
    if (!view)
        return;
    // A running spring or leftover momentum would carry the list on past the wanted distance.
    view->StopSpring();
    view->m_momentum = Vec3(0);
    // MoveBy takes a step, not a place: from 100 to 250 the panel moves 150, left or up.
    const float way = distance - Scrolled();
    view->MoveBy(m_isHorizontal ? Vec3(-way, 0, 0) : Vec3(0, way, 0));
    if (IsEnabled())
        WrapContent(); // a window may be filled before it is seen
}

void UIWrapContentEx::ResetChildPos()
{
    if (UIScrollView* view = CachedView()) {
        view->m_keepsInside = true;
        view->RestrictWithinBounds(true);
    }
}

void UIWrapContentEx::ResetPanelAndChildPos()
{
    UIScrollView* view = CachedView();
    if (!view)
        return;
    for (std::size_t i = 0; i < m_rows.size(); ++i) // first, so that the panel finds them in place
        if (m_rows[i])
            m_rows[i]->SetLocalPosition(PlaceOf(static_cast<int>(i)));
    view->StopSpring();
    view->m_momentum = Vec3(0);
    view->m_keepsInside = true;
    m_panel->Object().SetLocalPosition(Vec3(0));
    m_panel->SetClipOffset(Vec2(0));
    RefreshAll();
}
