/*
 * Fills a list of cells and keeps track of which one is centred. A tap and Choose only ask
 * UICenterOnChild to move; the choice itself changes in OnCenter, when that reports a cell.
 */
#include "client/ui/bricks/Carousel.h"

#include "engine/ui/UILists.h"

void Carousel::Make(SceneObject& holder, SceneObject& pattern)
{
    m_life.End();
    m_holder = &holder;
    m_cells.Make(holder, pattern);
    holder.Need<UICenterOnChild>().m_onCenter.Add({this, &Carousel::OnCenter});
}

void Carousel::Show(std::size_t count, const std::function<void(SceneObject&, int)>& fill, int chosen)
{
    m_cells.Show(count, [&](SceneObject& cell, int index) {
        OnClick(cell, m_life([this, index] { Choose(index); }));
        cell.Need<UIDragScrollView>();
        fill(cell, index);
    });
    // Stored before centring, so OnCenter finds the same index and stays silent. Without cells it
    // is -1, as std::clamp needs a range that is not empty.
    m_chosen = m_cells.Count() == 0 ? -1 : std::clamp(chosen, 0, m_cells.Count() - 1);
    Choose(m_chosen);
}

void Carousel::Choose(int index)
{
    if (index >= 0 && index < m_cells.Count())
        m_holder->Need<UICenterOnChild>().CenterOn(&m_cells[index]);
}

void Carousel::OnCenter(SceneObject* cell)
{
    for (int index = 0; index < m_cells.Count(); ++index)
        if (&m_cells[index] == cell && std::exchange(m_chosen, index) != index)
            return m_onChosen(index);
}
