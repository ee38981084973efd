#include "client/items/mall/windows/UI_MallWnd.h"
#include "client/ui/UIManager.h"
#include "client/ui/requests/Refusals.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

void UI_MallWnd::BindTabs()
{
    m_MallTagManager->onChooseHandle.Set({this, &UI_MallWnd::OnChooseTab});
    for (const Ref<UI_TagManager>& bar : m_subTabs) {
        bar->onChooseHandle.Set({this, &UI_MallWnd::OnChooseSubTab});
        engine::OnClick(*bar->Object().Parent()->Child("m_Selected"), {this, &UI_MallWnd::OnClickOpenMenu});
    }
    m_rowTemplate = Template::Of(*m_goodsRow);
}

/// Each list gets its rows when it is first shown, which keeps the window's first frame short.
RowList<UI_Cell_MallGoods>& UI_MallWnd::ShownRows()
{
    RowList<UI_Cell_MallGoods>& rows = m_hotPage->ActiveSelf() ? m_hotRows : m_rows;
    if (!rows.IsMade())
        rows.Make(ShownList(), m_rowTemplate, {this, &UI_MallWnd::FillCell});
    return rows;
}

void UI_MallWnd::GoTo(MallFilter_Main tab, int subTab)
{
    m_CurMainType = tab;
    m_MallTagManager->SetSelectedIndex(static_cast<int>(tab));
    Unfold(tab);
    SubTabsOf(tab).SetSelectedIndex(subTab);
    ShowCurrentTypeItem();
}

void UI_MallWnd::ChooseSubTagGiftItem(u32 itemID)
{
    giftCtr->FirstShowItemID = itemID;
    GoTo(MallFilter_Main::Recommend, static_cast<int>(MallFilter_Recommend::Gift));
}

void UI_MallWnd::OnChooseTab(int tab)
{
    m_CurMainType = static_cast<MallFilter_Main>(tab);
    Unfold(m_CurMainType);
    ShowCurrentTypeItem();
    if (m_CurMainType == MallFilter_Main::Cosmetics)
        m_CharacterCtr->FrameFace();
    else
        m_CharacterCtr->FrameBody();
}

void UI_MallWnd::OnChooseSubTab(int subTab)
{
    if (m_CurMainType == MallFilter_Main::Country && subTab == static_cast<int>(MallFilter_CountryType2::Gift)) {
        // A country's packs have a window of their own, so the mall stays on its ordinary goods.
        SubTabsOf(m_CurMainType).SetSelectedIndex(static_cast<int>(MallFilter_CountryType2::Normal));
        UIManager::ShowUISync(UIFlag::ui_bag, UIFlag::ui_mall_gift_bag, UIFlag::none, false, m_country);
        return;
    }
    ShowCurrentTypeItem();
}

void UI_MallWnd::OnClickOpenMenu() { Unfold(m_unfolded == m_CurMainType ? MallFilter_Main::Min : m_CurMainType); }

void UI_MallWnd::Unfold(MallFilter_Main tab)
{
    m_unfolded = tab;
    for (int i = 0; i < m_subTabs.size(); ++i) {
        const bool isOpen = i + 1 == static_cast<int>(tab);
        SceneObject& menu = m_subTabs[i].Object();
        menu.SetActive(isOpen);
        menu.Parent()->Child("Arrow")->Get<TweenRotation>()->Play(isOpen);
        if (isOpen) {
            TweenAlpha& fade = *menu.Get<TweenAlpha>();
            fade.PlayForward();
            fade.ResetToBeginning();
        }
    }
    m_MallTagManager->Object().GetBelow<UITable>()->Reposition();
    if (UIScrollView* view = m_subTabs[0].Object().GetAbove<UIScrollView>()) {
        view->InvalidateBounds();
        view->RestrictWithinBounds(false);
    }
}

void UI_MallWnd::ShowCurrentTypeItem()
{
    if (m_listed)
        cachedTagScroll[*std::exchange(m_listed, {})] = ShownList().WrapContent().Scrolled();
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
        giftCtr->Show(m_SelectedSex, *m_CharacterCtr);
        return;
    }
    if (giftCtr->IsShow()) {
        giftCtr->Hide();
        DressModel();
    }
    if (m_CurMainType == MallFilter_Main::Country)
        m_BGElem.Show(*m_TxBG,
                      New<ImageAssetItem>(UIManager::Str_BGTxFolderName,
                                          m_country == MallFilter_CountryType1::Hawaii ? "BG_Mall_Hawaii" : "BG_Mall_Japanese"));

    GoodsList goods = GoodsOfTab();
    ClientMall::SortGoodsByType(goods, ClientMall::Singleton().CurrentSortType);
    ShowGoods(std::move(goods));
    m_listed = Place(m_CurMainType, SubTab());
    if (const float scrolled = cachedTagScroll[*m_listed]; scrolled > 0)
        ShownList().WrapContent().ScrollTo(scrolled);
}

GoodsList UI_MallWnd::GoodsOfTab() const
{
    const ClientMall& mall = ClientMall::Singleton();
    const auto sub = static_cast<u8>(SubTab());
    switch (m_CurMainType) {
    case MallFilter_Main::Country: return mall.GetCountryGoods(MallFilter_CountryType2{sub}, m_country, m_SelectedSex);
    case MallFilter_Main::Recommend: return mall.GetRecommendGoods(MallFilter_Recommend{sub}, m_SelectedSex);
    case MallFilter_Main::Clothing: return mall.GetClothingGoodsByType(MallFilter_Clothing{sub}, m_SelectedSex);
    case MallFilter_Main::Cosmetics:
        return mall.GetCosmeticsGoodsByType(MallFilter_Cosmetics{sub}, m_SelectedSex, m_FittingLogic.EquipedFaceID());
    case MallFilter_Main::Jewelry: return mall.GetJewelryGoodsByType(MallFilter_Jewelry{sub}, m_SelectedSex);
    case MallFilter_Main::Tattoo: return mall.GetTattooGoodsByType(MallFilter_Tattoo{sub}, m_SelectedSex);
    case MallFilter_Main::Equip: return mall.GetEquipGoodsByType(MallFilter_Equip{sub}, m_SelectedSex);
    case MallFilter_Main::Item: return mall.GetPropsGoodsByType(MallFilter_Props{sub}, m_SelectedSex);
    default: return {};
    }
}

void UI_MallWnd::ShowGoods(GoodsList goods)
{
    m_ListCurGoods = std::move(goods);
    m_SelectedItemID = 0;
    m_noGoods->SetActive(m_ListCurGoods.empty());
    ShownRows().Show(m_ListCurGoods.size());
    CheckLoversShowBtnState();
}

void UI_MallWnd::FillCell(UI_Cell_MallGoods& cell, int index)
{
    if (index < std::ssize(m_ListCurGoods)) // The hidden list may still have the count of an earlier tab.
        cell.ShowUI(m_ListCurGoods[index], *this);
}

void UI_MallWnd::RefreshMarks()
{
    for (UI_Cell_MallGoods* cell : ShownList().Object().AllBelow<UI_Cell_MallGoods>(Inactive::Include))
        cell->RefreshMarks();
    CheckLoversShowBtnState();
}

void UI_MallWnd::CountryShowGoodsByName(std::string_view text, u8 country)
{
    GoodsList found = ClientMall::Singleton().CountryFindGoodsByName(text, m_SelectedSex, country);
    if (!Refused({{found.empty(), "对不起，没有搜索到您想要的物品。", Tell::Box}}))
        ShowGoods(std::move(found));
}

void UI_MallWnd::ShowGoodsBySort()
{
    ClientMall::SortGoodsByType(m_ListCurGoods, ClientMall::Singleton().CurrentSortType);
    ShownRows().Show(m_ListCurGoods.size());
}

} // namespace Modules::UI
