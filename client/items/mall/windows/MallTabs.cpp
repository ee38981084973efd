/*
 * Moves the mall between its tabs and fills the goods list that belongs to the current one. Tab
 * clicks, sub-tab clicks and GoTo all end in ShowCurrentTypeItem, which switches the pages,
 * fetches and sorts the goods and passes them to ShowGoods. Two lists share m_ListCurGoods, and
 * whether m_hotPage is active decides which of them is meant, so the pages must be switched before
 * rows are shown.
 */
#include "client/core/scene/Named.h"
#include "client/items/mall/windows/MallWnd.h"
#include "client/ui/requests/Refusals.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

void MallWnd::BindTabs()
{
    m_MallTagManager->onChooseHandle.Set(m_life([this](int tab) { OnChooseTab(tab); }));
    for (const Ref<UI_TagManager>& bar : m_subTabs) {
        bar->onChooseHandle.Set(m_life([this](int subTab) { OnChooseSubTab(subTab); }));
        engine::OnClick(Named(*bar->Object().Parent(), "m_Selected"), {this, &MallWnd::OnClickOpenMenu});
    }
    m_rowTemplate = Template::Of(*m_goodsRow);
}

/// Each list gets its rows when it is first shown, which keeps the window's first frame short.
RowList<UI_Cell_MallGoods>& MallWnd::ShownRows()
{
    RowList<UI_Cell_MallGoods>& rows = m_hotPage->ActiveSelf() ? m_hotRows : m_rows;
    if (!rows.IsMade())
        rows.Make(ShownList(), m_rowTemplate, {this, &MallWnd::FillCell});
    return rows;
}

void MallWnd::GoTo(MallFilter_Main tab, int subTab)
{
    m_CurMainType = tab;
    m_MallTagManager->SetSelectedIndex(static_cast<int>(tab));
    Unfold(tab);
    SubTabsOf(tab).SetSelectedIndex(subTab);
    ShowCurrentTypeItem();
}

void MallWnd::ChooseSubTagGiftItem(u32 itemID)
{
    // It is set before GoTo, which shows the packs before it returns.
    giftCtr->FirstShowItemID = itemID;
    GoTo(MallFilter_Main::Recommend, static_cast<int>(MallFilter_Recommend::Gift));
}

void MallWnd::OnChooseTab(int tab)
{
    m_CurMainType = static_cast<MallFilter_Main>(tab);
    Unfold(m_CurMainType);
    ShowCurrentTypeItem();
}

void MallWnd::OnChooseSubTab(int subTab) { ShowCurrentTypeItem(); }

// A click on the current tab's open menu folds it; the tab itself stays chosen.
void MallWnd::OnClickOpenMenu() { Unfold(m_unfolded == m_CurMainType ? MallFilter_Main::Min : m_CurMainType); }

void MallWnd::Unfold(MallFilter_Main tab)
{
    m_unfolded = tab;
    for (int i = 0; i < m_subTabs.size(); ++i) {
        // Bars count from 0 and tabs from 1: the bar at index 2 opens for the tab with value 3,
        // just as SubTabsOf subtracts 1.
        const bool isOpen = i + 1 == static_cast<int>(tab);
        SceneObject& menu = m_subTabs[i].Object();
        menu.SetActive(isOpen);
        Named<TweenRotation>(*menu.Parent(), "Arrow").Play(isOpen);
        if (isOpen) {
            TweenAlpha& fade = *menu.Get<TweenAlpha>();
            fade.PlayForward();
            fade.ResetToBeginning();
        }
    }
    // Opening and folding change the heights, so the table is laid out again before the scroll
    // view measures its contents.
    m_MallTagManager->Object().GetBelow<UITable>()->Reposition();
    if (UIScrollView* view = m_subTabs[0].Object().GetAbove<UIScrollView>()) {
        view->InvalidateBounds();
        view->RestrictWithinBounds(false);
    }
}

void MallWnd::ShowCurrentTypeItem()
{
    // The position must be read before the pages switch, as ShownList would then return the other
    // list. Emptying m_listed also means that the gift page, which returns early, leaves no place
    // behind to save under.
    if (m_listed)
        m_cachedTagScroll[*std::exchange(m_listed, {})] = ShownList().WrapContent().Scrolled();
    const bool isRecommend = m_CurMainType == MallFilter_Main::Recommend;
    const bool isGift = isRecommend && SubTab() == static_cast<int>(MallFilter_Recommend::Gift);
    const bool isHot = isRecommend && !isGift;
    m_GoodsPanel->SetActive(!isGift);
    leftRoot->SetActive(!isGift);
    m_BtnRefresh->SetActive(!isGift);
    m_hotPage->SetActive(isHot);
    m_allPage->SetActive(!isHot);
    if (isHot)
        hotCtrl->Show();
    else
        hotCtrl->Hide();
    if (isGift) {
        ShowPacks();
        return;
    }
    // The model goes back to the look that the fitting logic holds once the packs are gone.
    if (giftCtr->IsShow()) {
        giftCtr->Hide();
        DressModel();
    }
    GoodsList goods = GoodsOfTab();
    ClientMall::SortGoodsByType(goods, ClientMall::Singleton().CurrentSortType);
    ShowGoods(std::move(goods));
    m_listed = Place(m_CurMainType, SubTab());
    // A place not seen before gets 0 from the map and is not scrolled. A list left at 300 returns
    // to 300 when its tab and sub-tab are shown again.
    if (const float scrolled = m_cachedTagScroll[*m_listed]; scrolled > 0)
        ShownList().WrapContent().ScrollTo(scrolled);
}

void MallWnd::ShowGoods(GoodsList goods)
{
    m_ListCurGoods = std::move(goods);
    m_SelectedItemID = 0;
    m_noGoods->SetActive(m_ListCurGoods.empty());
    ShownRows().Show(m_ListCurGoods.size());
    OnMarksChanged();
}

void MallWnd::FillCell(UI_Cell_MallGoods& cell, int index)
{
    if (index < std::ssize(m_ListCurGoods)) // The hidden list may still have the count of an earlier tab.
        cell.ShowUI(m_ListCurGoods[index], *this);
}

void MallWnd::RefreshMarks()
{
    for (UI_Cell_MallGoods* cell : ShownList().Object().AllBelow<UI_Cell_MallGoods>(Inactive::Include))
        cell->RefreshMarks();
    OnMarksChanged();
}

void MallWnd::CountryShowGoodsByName(std::string_view text, u8 country)
{
    GoodsList found = GoodsNamed(text, country);
    // A search without results tells the player and leaves the present list as it is.
    if (!Refused({{found.empty(), "对不起，没有搜索到您想要的物品。", Tell::Box}}))
        ShowGoods(std::move(found));
}

void MallWnd::ShowGoodsBySort()
{
    // The goods on show are sorted in place rather than fetched again, so the results of a name
    // search survive a change of order.
    ClientMall::SortGoodsByType(m_ListCurGoods, ClientMall::Singleton().CurrentSortType);
    ShownRows().Show(m_ListCurGoods.size());
}

} // namespace Modules::UI
