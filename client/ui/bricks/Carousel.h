#pragma once
#include "client/ui/bricks/CellList.h"
#include "engine/base/Signal.h"

/// A scrolling row or column of cells in which the one in the middle is the chosen one. A tap brings a cell to the middle.
/// The holder has a UIGrid and lies in a scroll view.
class Carousel : public Owner {
public:
    Signal<int> m_onChosen; // Another cell has come to the middle, through the player or through Choose.

    void Make(SceneObject& holder, SceneObject& pattern);
    /// Fills the cells and centres the chosen one. It tells nobody.
    void Show(std::size_t count, const std::function<void(SceneObject&, int)>& fill, int chosen);
    void Choose(int index);

    /// Returns -1 while there are no cells.
    int Chosen() const { return m_chosen; }
    const CellList<SceneObject>& Cells() const { return m_cells; }

private:
    void OnCenter(SceneObject* cell);

    CellList<SceneObject> m_cells;
    Ref<SceneObject> m_holder;
    int m_chosen = -1;
};
