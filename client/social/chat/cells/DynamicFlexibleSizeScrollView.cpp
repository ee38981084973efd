/*
 * Keeps a short run of live rows over a longer list of chat lines and moves, makes and recycles
 * them as the reader scrolls. Each live row knows the index of its line, its top edge and its
 * height, and its neighbours are placed from these, with y growing upwards. New lines and resets
 * go through RestOnNewest, which puts the last row on the lower edge and lets FillView add the
 * rest upwards. Update repeats FillView in every frame while there are rows. Indices must stay in
 * step with m_itemDataList, so whatever drops a line from its front has to shift them.
 */
#include "client/social/chat/cells/DynamicFlexibleSizeScrollView.h"

#include <algorithm>

#include "client/social/chat/ChatCommonDef.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UIWidget.h"

namespace Modules::UI {

COMPONENT(DynamicFlexibleSizeScrollView)

std::pair<float, float> DynamicFlexibleSizeScrollView::ViewEdges() const
{
    // The soft borders are left out of the view. With a middle of -50, a height of 400 and a
    // softness of 10, the edges are -240 and 140.
    const UIPanel& panel = m_chatView->Panel();
    const float middle = panel.m_clipCenter.y + panel.m_clipOffset.y, half = panel.m_clipSize.y / 2 - panel.m_clipSoftness.y;
    return {middle - half, middle + half};
}

bool DynamicFlexibleSizeScrollView::IsLock() const
{
    if (m_itemList.empty())
        return false;
    // The reader is away from the newest line if that line has no row yet, or if its row begins
    // below the view. A newest row that is partly in view still counts as being there.
    const LiveRow& last = m_itemList.back();
    return last.m_index + 1 < std::ssize(m_itemDataList) || last.m_top < ViewEdges().first;
}

Shared<ChatInfo> DynamicFlexibleSizeScrollView::LineAt(const Vec2& pixel) const
{
    const float height = m_chatView->Object().ToLocal(Single<UISystem>().ToWorld(pixel)).y;
    // A row owns the heights from its top down to, but not including, its lower edge. A place in
    // the gap between rows gives null, and so does a row whose line has been dropped.
    const auto row = std::ranges::find_if(
        m_itemList, [&](const LiveRow& live) { return height <= live.m_top && height > live.m_top - live.m_height; });
    return row == m_itemList.end() || row->m_index < 0 ? nullptr : m_itemDataList.at(row->m_index);
}

void DynamicFlexibleSizeScrollView::ShowAllItems(ChatLines lines)
{
    m_itemDataList = std::move(lines);
    ResetPanelStatus();
}

void DynamicFlexibleSizeScrollView::ShowSingleItem(const Shared<ChatInfo>& line)
{
    // This must be asked before the line is added: afterwards the last row is no longer the newest
    // line, and IsLock would be true.
    const bool wasAtNewest = !m_itemList.empty() && !IsLock();
    if (m_itemDataList.size() == ChatCommonDef::ChatChannel_MaxLine)
        for (LiveRow& row : m_itemList)
            --row.m_index;
    ChatCommonDef::AddLine(m_itemDataList, line);
    if (wasAtNewest) { // The rows that are there keep their text and only move up.
        const float top = m_itemList.back().m_top - m_itemList.back().m_height - offset;
        m_itemList.push_back(TakeRow(std::ssize(m_itemDataList) - 1));
        m_itemList.back().m_top = top;
        RestOnNewest();
    } else if (line->IsSenderSelf || m_itemList.empty())
        ResetPanelStatus();
    else
        ++m_unread;
}

void DynamicFlexibleSizeScrollView::ResetPanelStatus()
{
    for (const LiveRow& row : std::exchange(m_itemList, {}))
        Recycle(row);
    // One row is enough here, as FillView builds the others upwards from it.
    if (!m_itemDataList.empty())
        m_itemList.push_back(TakeRow(std::ssize(m_itemDataList) - 1));
    RestOnNewest();
}

/// Stops the scrolling and moves the rows so that the last one, which shows the newest line, stands on the lower edge. If it is
/// higher than the view, its beginning is seen.
void DynamicFlexibleSizeScrollView::RestOnNewest()
{
    m_unread = 0;
    m_chatView->StopSpring();
    m_chatView->m_momentum = Vec3(0);
    if (m_itemList.empty())
        return;
    const auto [bottom, top] = ViewEdges();
    // With edges at -200 and 200, a last row of height 30 gets its top at -170. One of height 500
    // would need 300, so it is held at 200 and its end hangs below the view.
    const float rise = std::min(bottom + m_itemList.back().m_height, top) - m_itemList.back().m_top;
    for (LiveRow& row : m_itemList)
        Place(row, row.m_top + rise);
    FillView();
    // With a ground, the first row that isn't cut off by the upper edge is lifted to that edge;
    // the 1 allows for rounding. The search can't fail, because the last row was just placed with
    // its top no higher than the view's.
    const auto isInView = [top](const LiveRow& row) { return row.m_top < top + 1; };
    const LiveRow& first = m_ground ? *std::ranges::find_if(m_itemList, isInView) : m_itemList.front();
    if (const float spare = top - first.m_top; spare > 0) // A few lines begin at the top.
        for (LiveRow& row : m_itemList)
            Place(row, row.m_top + spare);
    if (m_ground)
        m_ground->Object().SetLocalPosition({0, bottom - m_ground->LocalMin().y, 0});
}

void DynamicFlexibleSizeScrollView::SetMaxHeight(float height)
{
    UIPanel& panel = m_chatView->Panel();
    // The centre moves by half the change, which keeps the lower edge in place: growing from 300
    // to 400 around 0 moves the centre to 50, and the edge stays at -150.
    panel.m_clipCenter.y += (height - panel.m_clipSize.y) / 2;
    panel.m_clipSize.y = height;
    panel.SetClipOffset(panel.m_clipOffset);
    ResetPanelStatus();
}

void DynamicFlexibleSizeScrollView::OnEnable()
{
    Messenger::AddListener(Str_ChatReposion, {ActiveLife(), this, &DynamicFlexibleSizeScrollView::ResetPanelStatus});
}

void DynamicFlexibleSizeScrollView::Update()
{
    if (m_itemList.empty())
        return;
    // Filling goes first, since IsLock can only find the reader at the newest line once that line
    // has a row.
    FillView();
    if (m_unread > 0 && !IsLock())
        m_unread = 0;
    Messenger::Broadcast(Str_RefreshTipCount, m_unread > 0, m_unread);
}

void DynamicFlexibleSizeScrollView::FillView()
{
    // Keeping rows longer than they are made ahead stops a small movement from making and
    // recycling the same row by turns. With a gap of 6, a row added below starts above bottom -
    // 106, well short of the limit of 120.
    constexpr float kAhead = 100, kKept = 120; // Rows are made and recycled at these distances beyond the view.
    const auto [bottom, top] = ViewEdges();
    while (m_itemList.front().m_index > 0 && m_itemList.front().m_top < top + kAhead) {
        LiveRow row = TakeRow(m_itemList.front().m_index - 1);
        // A row of height 40 above one whose top is 200 gets its top at 246, so it ends at 206 and
        // leaves the gap of 6.
        Place(row, m_itemList.front().m_top + offset + row.m_height);
        m_itemList.push_front(row);
    }
    while (m_itemList.back().m_index + 1 < std::ssize(m_itemDataList) &&
           m_itemList.back().m_top - m_itemList.back().m_height > bottom - kAhead) {
        // If even the last live row has lost its line, its index may be -3, for example. The next
        // line to show is then 0, the oldest that is left.
        LiveRow row = TakeRow(std::max(m_itemList.back().m_index + 1, 0));
        Place(row, m_itemList.back().m_top - m_itemList.back().m_height - offset);
        m_itemList.push_back(row);
    }
    // At least one row always stays, because the loops above read the first and last row to find
    // where to go on.
    for (; m_itemList.size() > 1 && m_itemList[1].m_top > top + kKept; m_itemList.pop_front())
        Recycle(m_itemList.front());
    for (; m_itemList.size() > 1 && m_itemList.back().m_top < bottom - kKept; m_itemList.pop_back())
        Recycle(m_itemList.back());
}

DynamicFlexibleSizeScrollView::LiveRow DynamicFlexibleSizeScrollView::TakeRow(int index)
{
    if (m_free.empty())
        m_free.emplace_back(AddChild(m_chatView->Object(), *Template::Of(m_chatRow->Object())).Get<DFSItemCtrl>());
    const Ref<DFSItemCtrl> cell = m_free.back();
    m_free.pop_back();
    cell->Object().SetActive(true);
    cell->Object().SetName(std::to_string(index));
    // The height is taken once, while the line is being shown. A change that alters the height,
    // such as another language, therefore needs the rows to be taken anew. The top stays 0 until
    // the caller sets it.
    return {cell, index, 0, cell->SetData(m_itemDataList.at(index))};
}

void DynamicFlexibleSizeScrollView::Place(LiveRow& row, float top) const
{
    row.m_top = top;
    // The position refers to the widget's origin, not its top. If the widget reaches 25 above its
    // origin, a top of 100 needs a position of 75.
    const float nominalTop = row.m_cell->Object().Need<UIWidget>().LocalMax().y;
    row.m_cell->Object().SetLocalPosition({m_chatRow->Object().LocalPosition().x, top - nominalTop, 0});
    m_chatView->InvalidateBounds();
}

void DynamicFlexibleSizeScrollView::Recycle(const LiveRow& row)
{
    row.m_cell->Object().SetActive(false);
    m_free.push_back(row.m_cell);
}

} // namespace Modules::UI
