/*
 * Arranges children in lines of m_maxPerLine, first in whole cells and then shifted by the pivot
 * and scaled to the cell size; snapping is left to the base class.
 */
#include "client/ui/widgets/lists/UIGridCustom.h"

namespace Modules::UI {

COMPONENT(UIGridCustom)

void UIGridCustom::ResetPosition(const std::vector<SceneObject*>& children)
{
    if (m_arrangement == GridArrangement::CellSnap) {
        UIGrid::ResetPosition(children);
        return;
    }
    const bool isHorizontal = m_arrangement == GridArrangement::Horizontal;
    std::vector<Vec2> cells;
    Vec2 last(0);
    int line = 0, place = 0;
    for (std::size_t i = 0; i < children.size(); ++i) {
        const int column = isHorizontal && line == 1 ? m_maxPerLine - 1 - place : place;
        cells.push_back(isHorizontal ? Vec2(column, -line) : Vec2(line, -place));
        last = glm::max(last, isHorizontal ? Vec2(place, line) : Vec2(line, place));
        if (++place >= m_maxPerLine && m_maxPerLine > 0) {
            ++line;
            place = 0;
        }
    }
    // Three in a row reach 2, so a pivot of 0.5 puts them at -1, 0 and 1.
    const Vec2 pivot = PivotOffsetOf(m_pivot), shift(pivot.x * last.x, (pivot.y - 1) * last.y);
    for (std::size_t i = 0; i < children.size(); ++i)
        MoveChild(*children[i], Vec3((cells[i] - shift) * Vec2(m_cellWidth, m_cellHeight), children[i]->LocalPosition().z));
}

} // namespace Modules::UI
