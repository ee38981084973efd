/*
 * Shifts a cell sideways according to its height in the view, while the list moves or the time
 * left after a reset runs.
 */
#include "client/ui/widgets/lists/UI_CellDrag.h"

#include <cmath>

#include "engine/scene/Clock.h"

COMPONENT(UI_CellDrag)

void UI_CellDrag::Start()
{
    if (!m_Scroll)
        m_Scroll = Object().GetAbove<UIScrollView>();
    if (!m_Grid)
        m_Grid = Object().GetAbove<UIGrid>();
    if (!m_Scroll)
        return;
    m_Scroll->m_onDragStarted.Add({this, &UI_CellDrag::OnDragStart});
    m_Scroll->m_onStoppedMoving.Add({this, &UI_CellDrag::OnStopped});
}

void UI_CellDrag::Update()
{
    if ((!m_Begin && m_LeftTime <= 0) || !m_Scroll || !m_Grid)
        return;
    m_LeftTime -= Clock::Delta();
    const Vec3 cell = Object().LocalPosition(), grid = m_Grid->Object().LocalPosition();
    // Adds up the cell, its grid and the scrolling panel, so 0 is the curve's middle.
    const float y = cell.y + grid.y + m_Scroll->Object().LocalPosition().y;
    const float square = m_Radius * m_Radius + (m_IsLeft ? -y * y : y * y);
    // With radius 350 and centre -380, y = 210 on the circle gives 280 - 380 = -100.
    const float x = square < 0 ? 0.00001f : std::sqrt(square) + m_CenterPointX - grid.x; // beyond the circle's ends
    Object().SetLocalPosition({x, cell.y, cell.z});
}
