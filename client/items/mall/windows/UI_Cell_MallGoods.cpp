/*
 * Fills one cell of the goods grid and passes its clicks to the window that holds the grid. ShowUI
 * stores the goods, the window and the first price type before anything else, because the drawing
 * helpers and the click handlers read them from members. The duration button changes only the
 * price type kept in the cell; cart, buy and send clicks carry that type along. RefreshMarks
 * depends on the window's selection and its model, so it can run again without refilling the cell.
 */
#include "client/items/mall/windows/UI_Cell_MallGoods.h"

#include "client/config/items/ItemTables.h"
#include "client/items/mall/windows/MallWnd.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(MallPriceTag)
COMPONENT(UI_Cell_MallGoods)

void MallPriceTag::Show(const ClientGoodsData& goods, ePriceType duration)
{
    // Goods without a price for this duration fall back to their first price, so the tag has
    // numbers to show in either case.
    const ClientGoodsPrices price = goods.GetGoodsPrices(duration).value_or(goods.FirstPrice());
    Object().SetActive(!goods.m_IsNotForSale);
    m_SpriteCurrency->SetSprite(MallCurrencySprite(goods.m_CurrencyType));
    m_LabelDisPrice->SetText(std::to_string(price.m_CurrentPrice));
    m_LabelFrontDisPrice->SetText(std::to_string(price.m_OriginalPrice));
    m_LabelFrontDisPrice->Object().SetActive(goods.m_IsDiscount);
    // The line is sized after the text is set, because it follows the printed width: 37.6 is cut
    // to 37, and the line becomes 41 wide.
    m_LabelDiscountLine->SetWidth(static_cast<int>(m_LabelFrontDisPrice->PrintedSize().x) + 4);
}

void UI_Cell_MallGoods::Awake()
{
    // The handlers look up the goods and the price type at the moment of the click, so they need
    // no rebinding when ShowUI gives the cell other goods.
    engine::OnClick(Object(), m_life([this] { m_MallWnd->OnClickCellGoods(*m_GoodsData); }));
    engine::OnClick(*m_BtnTip, m_life([this] { m_MallWnd->OnClickCellGoodsTip(m_GoodsData->m_ItemData); }));
    engine::OnClick(*m_BtnTimeliness, {this, &UI_Cell_MallGoods::OnClickBtnTimeliness});
    engine::OnClick(
        *m_BtnAddShoppingCar, m_life([this] { m_MallWnd->OnClickAddShoppingCar(m_GoodsData, m_CurrChoosePrice, *this); }));
    engine::OnClick(*m_BtnBuyGoods, m_life([this] { m_MallWnd->OnClickCellBuy(m_GoodsData, m_CurrChoosePrice); }));
    engine::OnClick(*m_BtnSendGoods, m_life([this] { m_MallWnd->OnClickSendGoods(m_GoodsData, m_CurrChoosePrice); }));
}

void UI_Cell_MallGoods::ShowUI(const Shared<ClientGoodsData>& goods, MallWnd& window)
{
    m_GoodsData = goods;
    m_MallWnd = &window;
    // A duration chosen for earlier goods is dropped here, as the new goods may not offer it.
    m_CurrChoosePrice = goods->FirstPrice().m_PriceType;
    const Row<Item_t_item> item = goods->m_ItemData->m_ConfigData;
    m_IconElem.Show(*m_TxIcon, ItemPicture(item));
    m_LabelName->SetText(item->f_Name());
    m_SpriteItemLabel->SetSprite(ItemGradeSprite(item->f_LabelType));
    // The cell can be filled again with other goods, so a glow left by the earlier ones has to be
    // hidden explicitly.
    if (item->f_LightEffect != 0)
        ShowEffectOver(m_effect, "UIFX_AU_Glow01_qv", *m_TxIcon);
    else
        m_effect.Hide();
    tagFlight->SetActive(GoodsItemCtrl::IsFlightItem(goods->ItemID()));
    ShowCornerMark();
    InitUI();
    RefreshMarks();
}

void UI_Cell_MallGoods::ShowCornerMark()
{
    const ClientGoodsData& goods = *m_GoodsData;
    const bool isPromoted = goods.m_IsNew || goods.m_IsHot;
    // Goods that are not for sale get no mark, even if they are new, hot or discounted.
    m_SpriteMarkCommon->Object().SetActive(!goods.m_IsNotForSale && (isPromoted || goods.m_IsDiscount));
    // New or hot outranks a discount, and new outranks hot. For a discount, an m_nDiscount of 80
    // gives the text 20 as its second value.
    m_SpriteMarkCommon->SetSprite(isPromoted ? "label_bg" : "new/modify_4");
    // Chinese names the tenths that are paid, and English the per cent that is saved.
    m_LabelMarkCommon->SetText(isPromoted
                                   ? Localization::Get(goods.m_IsNew ? "Goods_New" : "Goods_Hot")
                                   : Format(Localization::Get("Goods_Discount"), goods.m_StrDiscount, 100 - goods.m_nDiscount));
}

void UI_Cell_MallGoods::InitUI()
{
    m_BtnTimeliness->SetActive(!m_GoodsData->m_IsNotForSale);
    m_LabelTimeliness->SetKey(DurationKey(m_CurrChoosePrice));
    m_priceTag->Show(*m_GoodsData, m_CurrChoosePrice);
}

void UI_Cell_MallGoods::RefreshMarks()
{
    // A refresh may reach a cell before ShowUI has run, when it has neither goods nor a window.
    if (!m_GoodsData)
        return;
    const bool isSelected = m_MallWnd->SelectedMallID() == m_GoodsData->ItemID();
    // Only the selected cell offers its buttons. Buy and send exclude each other: goods for the
    // player's own use can be bought, others can be sent.
    const bool offers = isSelected && !m_GoodsData->m_IsNotForSale;
    const bool fits = m_MallWnd->IsForOwnUse(*m_GoodsData);
    m_SelectBg->SetActive(isSelected);
    m_BtnAddShoppingCar->SetActive(offers);
    m_BtnBuyGoods->SetActive(offers && fits);
    m_BtnSendGoods->SetActive(offers && !fits);
    m_IsEquipped->SetActive(m_MallWnd->CheckItemIsTryOn(*m_GoodsData));
}

void UI_Cell_MallGoods::OnClickBtnTimeliness()
{
    // The selection and the try-on mark do not depend on the duration, so redrawing the label and
    // the price is enough.
    m_CurrChoosePrice = m_GoodsData->GetNextPriceType(m_CurrChoosePrice);
    InitUI();
}

} // namespace Modules::UI
