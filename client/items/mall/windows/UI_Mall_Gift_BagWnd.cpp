/*
 * Shows the gift packs of a country, or the recommended ones, in a full window with a list, a
 * price and a model wearing the chosen pack. OnShowWnd loads and sorts the packs and selects the
 * first. Select sets the current goods and ends in LoadPlayer, which the sex buttons also call, so
 * the model and the lovers' button follow both choices. A second, small window lists the contents
 * that a pack can give.
 */
#include "client/items/mall/windows/UI_Mall_Gift_BagWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/mall/windows/GiftPacks.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/BagWndData_Def.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_Mall_Gift_Bag)
WINDOW(UI_Mall_Gift_BagWnd, ui_mall_gift_bag, ui_bag)
WINDOW(UI_Mall_Gift_PreviewWnd, ui_mall_gift_preview, ui_bag)

void UI_Cell_Mall_Gift_Bag::Show(const ClientGoodsData& goods)
{
    bool isOver = false;
    m_IconAsset.Show(*m_Icon, ItemPicture(goods.m_ItemData->m_ConfigData));
    m_PackName->SetText(goods.m_ItemData->m_ConfigData->f_Name());
    m_Time->SetActive(goods.IsLimitSell());
    m_LblTime->SetText(
        Format(Localization::Get("{0}后下架"), BagWndData_Def::GetStringOfLeftTime(goods.m_CloseSellTime, isOver)));
    m_New->SetActive(goods.m_IsNew);
    // A pack that is both new and hot shows only the new mark.
    m_Hot->SetActive(goods.m_IsHot && !goods.m_IsNew);
}

void UI_Mall_Gift_BagWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    engine::OnClick(*m_Back, {this, &UI_Mall_Gift_BagWnd::Close});
    engine::OnClick(*m_BtnBuy, {this, &UI_Mall_Gift_BagWnd::OnClickBuy});
    engine::OnClick(*m_BtnMale, m_life([this] { LoadPlayer(Sex_Type::Boy); }));
    engine::OnClick(*m_BtnFemale, m_life([this] { LoadPlayer(Sex_Type::Girl); }));
    engine::OnClick(*m_BtnLove, m_life([this] { GiftPacks::ShowLoversCloths(m_LoversClothsIndex); }));
    // The contents are worked out at the click, so they fit the pack and the sex chosen at that
    // moment.
    engine::OnClick(*m_BtnRewardPreview,
        m_life([this] { UIManager::Open(UIFlag::ui_mall_gift_preview, {.data = GiftPacks::DropsOf(PackID(), m_SelectedSex)}); }));
    m_ListCell.Make(*m_Grid, *m_TemplateCell);
}

void UI_Mall_Gift_BagWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_BgAsset.Show(*m_TxBg, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BG_Gift_Bag"));
    // Each opening starts with the player's own sex. The packs are fetched for it and stay the
    // same when the model's sex is switched.
    m_SelectedSex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    const ClientMall& mall = ClientMall::Singleton();
    // Without a country in the data the value is Min, which leads to the recommended packs.
    const auto country = wndData.Number<MallFilter_CountryType1>().value_or(MallFilter_CountryType1::Min);
    m_GiftListData = country == MallFilter_CountryType1::Min
                         ? mall.GetRecommendGoods(MallFilter_Recommend::Gift, m_SelectedSex)
                         : mall.GetCountryGoods(MallFilter_CountryType2::Gift, country, m_SelectedSex);
    // Sorting has to come before the cells are filled, because each click handler remembers an
    // index into this list.
    ClientMall::SortGoodsByType(m_GiftListData, eMallGoodsSortType::DefaultSort);
    m_ListCell.Show(m_GiftListData.size(), [&](UI_Cell_Mall_Gift_Bag& cell, int i) {
        cell.Show(*m_GiftListData[i]);
        engine::OnClick(cell.Object(), m_life([this, i] { Select(i); }));
    });
    // Also called when there are no packs; Select then clears the name and the price.
    Select(0);
}

void UI_Mall_Gift_BagWnd::Select(int index)
{
    // An index past the end gives no goods: index 0 of an empty list becomes null, which the steps
    // below and OnClickBuy check for.
    m_Goods = index < std::ssize(m_GiftListData) ? m_GiftListData[index] : nullptr;
    m_ListCell.Each([index](UI_Cell_Mall_Gift_Bag& cell, int i) { cell.SetSelected(i == index); });
    m_ItemName->SetText(m_Goods ? m_Goods->m_ItemData->m_ConfigData->f_Name() : "");
    // Hidden first for the case without goods. MallPriceTag::Show turns it on again if the goods
    // are for sale.
    m_ItemPrice->Object().SetActive(false);
    if (m_Goods)
        m_ItemPrice->Show(*m_Goods, m_Goods->FirstPrice().m_PriceType);
    LoadPlayer(m_SelectedSex);
}

void UI_Mall_Gift_BagWnd::LoadPlayer(Sex_Type sex)
{
    // Set before the pack is looked up and kept for later, so the next Select shows its pack on
    // the same sex.
    m_SelectedSex = sex;
    NewPlayer::UIPlayerLook look = GiftPacks::ModelOf(sex);
    // The usual model is the base; only its costumes are replaced by the pack's clothes, and its
    // leading spirit is left out.
    look.costumes = GiftPacks::PreviewClothes(PackID(), sex);
    look.leadingSpirit = nullptr;
    m_CharacterCtr->Show(look);
    m_LoversClothsIndex = GiftPacks::LoversClothsIndex(look.costumes);
    m_BtnLove->SetActive(m_LoversClothsIndex != 0);
    // Only the button for the other sex is offered: while a girl is shown, the male button is
    // visible.
    m_BtnMale->SetActive(sex == Sex_Type::Girl);
    m_BtnFemale->SetActive(sex == Sex_Type::Boy);
}

void UI_Mall_Gift_BagWnd::OnClickBuy()
{
    // A pack can be viewed on either sex but bought only while the player's own sex is shown.
    if (m_Goods && GiftPacks::IsOwnSex(m_SelectedSex))
        UI_QuickBuyWnd::CreateWnd(PackID(), 1);
}

void UI_Mall_Gift_PreviewWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    engine::OnClick(*m_BtnClose, {this, &UI_Mall_Gift_PreviewWnd::Close});
}

void UI_Mall_Gift_PreviewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Expects the list of drop IDs that the reward button passes on; with any other data the list
    // is not filled.
    if (const auto* dropIDs = wndData.Get<std::vector<u32>>())
        GiftPacks::ShowContents(*m_RewardItemList, *dropIDs);
}

} // namespace Modules::UI
