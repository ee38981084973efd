/*
 * Shows a list of any length with a fixed set of rows, which the wrap list moves along and hands
 * back to be filled. SetItemRange derives the range and the length of the way from the item count;
 * the reset methods then rely on both to place and fill the rows. List and scroll bar follow each
 * other as a fraction of that way, and one shared flag keeps either from answering a move that the
 * other caused.
 */
#include "client/ui/widgets/lists/UIWrapContentHelper.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Template.h"

COMPONENT(UIWrapContentHelper)

UIWrapContentEx& UIWrapContentHelper::WrapContent()
{
    if (!m_wrapContent) {
        m_wrapContent = &Object().Need<UIWrapContentEx>();
        m_wrapContent->m_itemSize = cellHeight;
        m_wrapContent->m_onInitializeItem.Set({this, &UIWrapContentHelper::InitItem});
        m_wrapContent->SetEnabled(false); // its rows stay in place
    }
    return *m_wrapContent;
}

// ---- Rows

std::vector<SceneObject*> UIWrapContentHelper::PrepareCell(const SceneObject& cell) { return PrepareCell(*Template::Of(cell)); }

std::vector<SceneObject*> UIWrapContentHelper::PrepareCell(const Template& cell)
{
    UIWrapContentEx& wrap = WrapContent();
    wrap.SetEnabled(false);
    wrap.CachedView(); // it says which way the list runs
    for (const Ref<SceneObject>& row : std::exchange(m_list, {}))
        Destroy(row.Get());
    std::vector<SceneObject*> rows;
    for (int i = 0; i < maxRows; ++i) {
        SceneObject& row = AddChild(Object(), cell);
        // PlaceOf counts with this size, and cellHeight may have changed since the wrap list was
        // first set up.
        wrap.m_itemSize = cellHeight;
        row.SetActive(true);
        row.SetLocalPosition(wrap.PlaceOf(i));
        rows.push_back(&row);
    }
    m_list.assign(rows.begin(), rows.end());
    wrap.SortBasedOnScrollMovement();
    return rows;
}

void UIWrapContentHelper::InitItem(SceneObject* row, int place, int realIndex)
{
    // The index is negative in a vertical list. With 3 columns, -2 gives items 6 to 8; of 7 items
    // only number 6 exists, so the callback has to check the others itself.
    const int columns = std::max(maxColumns, 1), first = std::abs(realIndex) * columns;
    if (first < m_itemCount)
        onInitItem(row, place, first, first + columns - 1);
}

// ---- What the rows show

void UIWrapContentHelper::SetItemRange(int maxDataCount)
{
    UIWrapContentEx& wrap = WrapContent();
    // Rounds up, so a partly filled row counts: 10 items in 3 columns need (10 + 2) / 3 = 4 rows.
    const int columns = std::max(maxColumns, 1), rows = (std::max(maxDataCount, 0) + columns - 1) / columns;
    // With 4 rows of 3 columns, 11 items stay in place, but 12 already switch wrapping on.
    const bool allFit = maxDataCount < columns * maxRows;
    m_itemCount = maxDataCount;
    m_maxCellHeight = static_cast<float>(rows) * static_cast<float>(cellHeight);
    wrap.SetItemCount(rows);
    wrap.SetEnabled(!allFit);
    for (int i = 0; i < std::ssize(m_list); ++i) {
        SceneObject& row = *m_list[static_cast<std::size_t>(i)];
        row.SetActive(!allFit || i < rows);
        if (allFit) // they may come from the middle of a longer list
            row.SetLocalPosition(wrap.PlaceOf(i));
    }
}

// Four rows of 200 in a view of 500 leave 300 to scroll; a list shorter than its view leaves 0.
float UIWrapContentHelper::EndOfWay() { return std::max(m_maxCellHeight - WrapContent().ViewLength(), 0.0f); }

void UIWrapContentHelper::ResetPanelAndClildPos() { WrapContent().ResetPanelAndChildPos(); }

void UIWrapContentHelper::ResetChildPositions()
{
    // The place is corrected before the view is restricted and the rows are filled, so both work
    // from a place that still has data.
    if (WrapContent().Scrolled() > EndOfWay()) // the data ends before that by now
        WrapContent().ScrollTo(EndOfWay());
    WrapContent().ResetChildPos();
    UpdateAllItem();
}

void UIWrapContentHelper::UpdateAllItem() { WrapContent().RefreshAll(); }

// ---- The scroll bar

void UIWrapContentHelper::Start()
{
    if (!verticalScrollBar)
        return;
    // Set before the callback is added, so this first value does not scroll the list.
    verticalScrollBar->Set(0);
    verticalScrollBar->m_onChange.Add({this, &UIWrapContentHelper::OnScrollBar});
    if (UIScrollView* view = WrapContent().CachedView())
        view->m_onMomentumMove.Set({this, &UIWrapContentHelper::OnListMoved});
}

void UIWrapContentHelper::OnScrollBar()
{
    if (m_ignoreCallbacks || EndOfWay() <= 0)
        return;
    m_ignoreCallbacks = true;
    // A value of 0.5 on a way of 300 scrolls to 150.
    WrapContent().ScrollTo(EndOfWay() * ScrollBarValue());
    m_ignoreCallbacks = false;
}

void UIWrapContentHelper::OnListMoved()
{
    if (m_ignoreCallbacks)
        return;
    m_ignoreCallbacks = true;
    const float way = EndOfWay();
    // The list can be pulled beyond its ends, hence the clamp; with no way to go, the division is
    // skipped.
    SetScrollBarValue(way > 0 ? std::clamp(WrapContent().Scrolled() / way, 0.0f, 1.0f) : 0);
    m_ignoreCallbacks = false;
}

float UIWrapContentHelper::ScrollBarValue() const { return verticalScrollBar ? verticalScrollBar->Value() : 0; }

void UIWrapContentHelper::SetScrollBarValue(float value)
{
    if (verticalScrollBar)
        verticalScrollBar->Set(value);
}

void UIWrapContentHelper::SetScrollBarIsShow(bool isShown)
{
    // Only the alpha changes: a hidden bar stays active and its value still follows the list.
    if (UIWidget* bar = verticalScrollBar ? verticalScrollBar->Object().Get<UIWidget>() : nullptr)
        bar->SetAlpha(isShown ? 1 : 0);
}
