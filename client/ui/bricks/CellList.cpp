/*
 * Keeps a pool of cells copied from one template under a holder. SetCount adds what is missing and
 * switches the rest on or off, and Arrange then lays the cells out.
 */
#include "client/ui/bricks/CellList.h"

#include "engine/scene/Template.h"
#include "engine/ui/UILists.h"

void CellListBase::Make(SceneObject& holder, SceneObject& pattern)
{
    Make(holder, Template::Of(pattern));
    pattern.SetActive(false);
}

void CellListBase::Make(SceneObject& holder, Shared<const Template> cell)
{
    // The old cells are copies of the former template and can't be reused for the new one.
    for (const Ref<SceneObject>& old : std::exchange(m_cells, {}))
        Destroy(old.Get());
    m_holder = &holder;
    m_original = std::move(cell);
    m_count = 0;
}

void CellListBase::SetCount(std::size_t count)
{
    m_count = IsMade() ? static_cast<int>(count) : 0; // A cell whose template failed to load leaves the list empty.
    // The pool only grows here: after 5 cells, a count of 3 keeps all five and hides those named
    // "3" and "4".
    while (std::ssize(m_cells) < m_count) {
        SceneObject& cell = AddChild(*m_holder, *m_original);
        cell.SetName(std::to_string(m_cells.size()));
        m_cells.emplace_back(&cell);
    }
    for (int i = 0; i < std::ssize(m_cells); ++i)
        m_cells[i]->SetActive(i < m_count);
}

SceneObject& CellListBase::ObjectAt(int index) const
{
    // The limit is the shown count, so a hidden cell of the pool can't be reached either.
    if (index < 0 || index >= m_count)
        throw std::out_of_range(Format("wanted cell {0}, but the list shows {1}", index, m_count));
    return *m_cells[index];
}

void CellListBase::Arrange() const
{
    if (!m_holder)
        return;
    if (UIGrid* grid = m_holder->Get<UIGrid>())
        grid->Reposition();
    if (UITable* table = m_holder->Get<UITable>())
        table->Reposition();
    // The layout comes first, since it moves the cells whose bounds the view has to measure again.
    if (UIScrollView* view = m_holder->GetAbove<UIScrollView>())
        view->InvalidateBounds();
}

void CellListBase::ScrollToStart() const
{
    if (UIScrollView* view = m_holder ? m_holder->GetAbove<UIScrollView>() : nullptr)
        view->ResetPosition();
}
