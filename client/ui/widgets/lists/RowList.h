#pragma once
#include "client/ui/widgets/lists/UIWrapContentHelper.h"
#include "engine/scene/Template.h"

/// The long list of a window: cells of one class, each filled with one item. Where a row shows several items, as many
/// cells lie in it. Cells without an item are hidden.
///
///   WIDGET(UIWrapContentHelper, m_list);
///   RowList<UI_RankCell> m_cells;
///
///   m_cells.Make(*m_list, m_cellAsset->Prefab(), {this, &UI_RankWnd::FillCell});     // once
///   m_cells.Show(ranks.size());                                                      // whenever the data changed
///   void UI_RankWnd::FillCell(UI_RankCell& cell, int item) { … }
template <class Cell>
class RowList : public Owner {
public:
    void Make(UIWrapContentHelper& list, const Shared<const Template>& row, Callback<Cell&, int> fill)
    {
        m_list = &list;
        m_fill = std::move(fill);
        m_rows.clear();
        for (const SceneObject* made : list.PrepareCell(*row)) {
            const std::vector<Cell*> cells = made->AllBelow<Cell>(Inactive::Include);
            m_rows.emplace_back(cells.begin(), cells.end());
        }
        list.onInitItem = {this, &RowList::FillRow};
    }
    bool IsMade() const { return static_cast<bool>(m_list); }

    void Show(std::size_t count) // from the start
    {
        SetCount(count);
        m_list->ResetPanelAndClildPos();
    }
    void Update(std::size_t count) // keeps the scroll position
    {
        SetCount(count);
        m_list->ResetChildPositions();
    }
    void Refresh() { m_list->UpdateAllItem(); } // the same items look different

private:
    void SetCount(std::size_t count)
    {
        m_count = static_cast<int>(count);
        m_list->SetItemRange(m_count);
    }
    void FillRow(SceneObject*, int place, int first, int last)
    {
        int item = first;
        for (const Ref<Cell>& cell : m_rows.at(static_cast<std::size_t>(place))) {
            const bool hasItem = item <= last && item < m_count;
            cell->Object().SetActive(hasItem);
            if (hasItem)
                m_fill(*cell, item);
            ++item;
        }
    }

    Ref<UIWrapContentHelper> m_list;
    std::vector<std::vector<Ref<Cell>>> m_rows;
    Callback<Cell&, int> m_fill;
    int m_count = 0;
};
