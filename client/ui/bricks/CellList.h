#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

/// The part of CellList that does not depend on the class of the cells.
class CellListBase : public Owner {
public:
    /// The cells become children of the holder, whose UIGrid or UITable arranges them. The pattern is hidden.
    void Make(SceneObject& holder, SceneObject& pattern);
    void Make(SceneObject& holder, Shared<const Template> cell);
    bool IsMade() const { return m_holder && m_original; }

    int Count() const { return m_count; }
    /// Arranges the cells again, after the caller has changed their sizes.
    void Arrange() const;
    /// For a list that now shows other items than before.
    void ScrollToStart() const;

protected:
    void SetCount(std::size_t count);
    SceneObject& ObjectAt(int index) const;

private:
    Ref<SceneObject> m_holder;
    Shared<const Template> m_original;
    std::vector<Ref<SceneObject>> m_cells;
    int m_count = 0;
};

/// A short list with one cell for each item. Cells are copied from one template, named "0", "1" and so on, and reused;
/// those left over are hidden. Cell is a component or SceneObject. A long list is a RowList.
///
///   m_cells.Make(m_grid->Object(), *m_pattern);
///   m_cells.Show(items.size(), [&](UI_ItemCell& cell, int i) { cell.SetItem(items[i]); });
template <class Cell>
class CellList : public CellListBase {
public:
    template <class Fill>
    void Show(std::size_t count, const Fill& fill)
    {
        SetCount(count);
        Each(fill);
        Arrange();
    }
    template <class Visit>
    void Each(const Visit& visit) const
    {
        for (int i = 0; i < Count(); ++i)
            visit((*this)[i], i);
    }
    Cell& operator[](int index) const
    {
        if constexpr (std::is_same_v<Cell, SceneObject>)
            return ObjectAt(index);
        else
            return *Ref<Cell>(ObjectAt(index).template GetBelow<Cell>(Inactive::Include));
    }
};
