/*
 * Runs the cart window, whose lines live in ShoppingCartData and are edited there in place. A
 * change in a row is written to its line and then calls RefreshCartGoodsPrice, which recalculates
 * the cart and has the rows show the result. Buying goes from OnClickBuy, with a question where
 * one is needed, to Buy and OnBought. A present goes from OnClickSend through the list of friends
 * to SendGoodsForFriend and OnSent. Both ways end in CloseAndEmpty.
 */
#include "client/items/mall/windows/UI_ShoppingCartWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/shops/Purchase.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_ShoppingCartGoods)
WINDOW(UI_ShoppingCartWnd, ui_shopping_cart, ui_bag)

void UI_Cell_ShoppingCartGoods::Awake()
{
    m_count.Bind({.m_minus = m_BtnSub.Get(), .m_plus = m_BtnAdd.Get(), .m_input = m_InputBuyCount.Get()});
    // The count is written to the line first, since the refresh calculates from the line and then
    // sets the picker from it again.
    m_count.m_onChange.Set(m_life([this](int count) {
        m_CartData->m_BuyCount = static_cast<u16>(count);
        m_CartWnd->RefreshCartGoodsPrice();
    }));
    engine::OnClick(*m_BtnDel, m_life([this] { m_CartWnd->RemoveOneGoodsInCart(m_CartData); }));
    m_CheckBoxSelected->m_onChange.Set({this, &UI_Cell_ShoppingCartGoods::OnSelected});
    m_durations->m_onChosen = m_life([this](ePriceType chosen) {
        m_CartData->m_PriceType = chosen;
        m_CartWnd->RefreshCartGoodsPrice();
    });
}

void UI_Cell_ShoppingCartGoods::ShowUI(const Shared<ShoppingCart_Goods>& line, UI_ShoppingCartWnd& window)
{
    // Both are kept before ShowLabelPrice runs, as it reads m_CartData. Calling ShowUI again gives
    // the row another line.
    m_CartData = line;
    m_CartWnd = &window;
    const Row<Item_t_item> item = line->m_Goods->m_ItemData->m_ConfigData;
    m_LabelName->SetText(item->f_Name());
    m_SpriteGrade->SetSprite(ItemGradeSprite(item->f_LabelType));
    m_IconElem.Show(*m_TxIcon, ItemPicture(item));
    m_NotSend->SetActive(!line->m_Goods->m_CanSend);
    m_durations->Show(*line->m_Goods, line->m_PriceType);
    ShowLabelPrice();
}

void UI_Cell_ShoppingCartGoods::ShowLabelPrice()
{
    // RefreshPrice goes through inactive rows too, so it can reach one that has not been given a
    // line.
    if (!m_CartData)
        return;
    currencyGrid->Show(m_CartData->m_Goods->m_CurrencyType, m_CartData->m_DicPrice);
    // The range starts at 1, so counting down does not take a line out of the cart; m_BtnDel does
    // that.
    m_count.Set(1, ClientMall::MaxBuyCount, m_CartData->m_BuyCount);
    // The false keeps m_onChange quiet. Otherwise OnSelected would refresh the prices, and the
    // refresh would come back here.
    m_CheckBoxSelected->Set(m_CartData->m_IsSelected, false);
}

void UI_Cell_ShoppingCartGoods::OnSelected()
{
    if (!m_CartData)
        return;
    m_CartData->m_IsSelected = m_CheckBoxSelected->Value();
    m_CartWnd->RefreshCartGoodsPrice();
    // Unticking a line unticks the check-all box, but ticking the last open line does not tick it
    // again.
    if (!m_CartData->m_IsSelected)
        m_CartWnd->SetCheckAllBoxFalse();
}

/* static */ void UI_ShoppingCartWnd::Create(OpenShoppingCartType openType, Callback<u8> onBought)
{
    Create(openType, ClientPlayer::Singleton().RoleInfo()->RoleSex(), std::move(onBought));
}

/* static */ void UI_ShoppingCartWnd::Create(OpenShoppingCartType openType, Sex_Type buyerSex, Callback<u8> onBought)
{
    UIManager::Open(UIFlag::ui_shopping_cart, {.data = Content{openType, buyerSex, onBought}, .previous = UIFlag::ui_mall});
}

/* static */ void UI_ShoppingCartWnd::BabyMallCreate(OpenShoppingCartType openType, Sex_Type buyerSex, Callback<u8> onBought)
{
    // The previous window is more than a way back: OnClickSend reads it and then offers friends of
    // both sexes.
    UIManager::Open(UIFlag::ui_shopping_cart, {.data = Content{openType, buyerSex, onBought}, .previous = UIFlag::ui_baby_mall});
}

void UI_ShoppingCartWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    engine::OnClick(*m_BtnClose, {this, &UI_ShoppingCartWnd::OnClickClose});
    engine::OnClick(*m_BtnBuy, {this, &UI_ShoppingCartWnd::OnClickBuy});
    engine::OnClick(*m_BtnSend, {this, &UI_ShoppingCartWnd::OnClickSend});
    m_CheckBoxCheckAll->m_onChange.Set({this, &UI_ShoppingCartWnd::OnCheckAll});
    m_SendWnd->m_onSend = {this, &UI_ShoppingCartWnd::SendGoodsForFriend};
    // OnClickSend has switched to the prices of a present, so closing the list of friends brings
    // back those of this cart's kind.
    m_SendWnd->m_onClosed = {this, &UI_ShoppingCartWnd::RefreshCartGoodsPrice};
    m_ListGoodsRow.Make(*m_WrapContentHelp, Template::Of(*m_linePattern), {this, &UI_ShoppingCartWnd::FillRow});
}

void UI_ShoppingCartWnd::RegisterMessage()
{
    Messenger::AddListener(ClientMall::Str_OnMallSendResHandle, {m_shown, this, &UI_ShoppingCartWnd::OnSent});
}

void UI_ShoppingCartWnd::OnShowWnd(const UIWndData& wndData)
{
    using enum OpenShoppingCartType;
    QVNormalWnd::OnShowWnd(wndData);
    const Content* content = wndData.Get<Content>();
    // Without a Content the window shows the ordinary cart for the player's own sex. Lines()
    // depends on m_content, so it is set before the cart is read.
    m_content = content ? *content : Content{OpenShoppingCart, ClientPlayer::Singleton().RoleInfo()->RoleSex(), {}};
    const OpenShoppingCartType cart = m_content.OpenType;
    // The flag decides whether the buy button is shown and how RefreshCartGoodsPrice calculates.
    // The send button stays in both cases, so an ordinary cart can be bought or sent.
    m_isSend = cart == Send || cart == SendShoppingCart || cart == SendAll;
    m_LabelTitle->SetKey(m_isSend                            ? "ShoppingCartTitle_Send"
                         : cart == OpenShoppingCartType::Buy ? "ShoppingCartTitle_Buy"
                         : cart == BuyAll                    ? "ShoppingCartTitle_BuyAll"
                                                             : "ShoppingCartTitle_Car");
    m_BtnBuy->SetActive(!m_isSend);
    // An empty cart ticks the box, since all_of is true for no lines.
    m_CheckBoxCheckAll->Set(std::ranges::all_of(Lines(), [](const auto& line) { return line->m_IsSelected; }), false);
    // The prices are calculated before the rows are filled, because ShowUI shows what the line
    // holds at that moment.
    RefreshCartGoodsPrice();
    m_ListGoodsRow.Show(Lines().size());
}

void UI_ShoppingCartWnd::FillRow(UI_Cell_ShoppingCartGoods& row, int index)
{
    // The list may ask for an index past the last line; that row is left as it is.
    if (index < std::ssize(Lines()))
        row.ShowUI(Lines()[index], *this);
}

void UI_ShoppingCartWnd::RefreshPrice(bool asPresent)
{
    ShoppingCartData& carts = ShoppingCartData::Singleton();
    // The totals and the rows below only read results, so the calculation comes first.
    carts.CalculateAllPrice(m_content.OpenType, asPresent);
    m_LabelTotalGem->SetText(std::to_string(carts.GetTotalPriceByType(MallCurrencyType::MallCurrencyType_Gem)));
    m_LabelTotalPt->SetText(std::to_string(carts.GetTotalPriceByType(MallCurrencyType::MallCurrencyType_Pt)));
    m_LabelTotalGold->SetText(std::to_string(carts.GetTotalPriceByType(MallCurrencyType::MallCurrencyType_Gold)));
    m_noLines->SetActive(Lines().empty());
    for (UI_Cell_ShoppingCartGoods* row : m_WrapContentHelp->Object().AllBelow<UI_Cell_ShoppingCartGoods>(Inactive::Include))
        row->ShowLabelPrice();
}

// The line may be a reference to the row's own m_CartData, which filling the rows again can
// replace, so it is not to be used after Update.
void UI_ShoppingCartWnd::RemoveOneGoodsInCart(const Shared<ShoppingCart_Goods>& line)
{
    ShoppingCartData::Singleton().RemoveOneGoodsData(m_content.OpenType, line);
    RefreshCartGoodsPrice();
    m_ListGoodsRow.Update(Lines().size());
}

void UI_ShoppingCartWnd::OnCheckAll()
{
    ShoppingCartData::Singleton().SetAllGoodsSelected(m_content.OpenType, m_CheckBoxCheckAll->Value());
    RefreshCartGoodsPrice();
}

void UI_ShoppingCartWnd::OnClickClose()
{
    // The flag is in the singleton and outlasts the window, so it is cleared by hand.
    ShoppingCartData::Singleton().isExitByBuyAll = false;
    Close();
}

void UI_ShoppingCartWnd::OnClickBuy()
{
    constexpr MallCurrencyType kGem = MallCurrencyType::MallCurrencyType_Gem;
    ShoppingCartData& carts = ShoppingCartData::Singleton();
    const OpenShoppingCartType cart = m_content.OpenType;
    if (Refused({{!carts.WhetherHaveOneGoodsSelected(cart), "Mall_Buy_NotSelectedGoods", Tell::Box},
            {carts.WhetherHaveDifferentSex(cart, m_content.BuyerSex), "Mall_HasDifferentSex", Tell::Box}}))
        return;
    RefreshCartGoodsPrice();
    const Callback<> buy{m_shown, this, &UI_ShoppingCartWnd::Buy};
    // What the total has beyond the goods' own gem price is what the player must agree to: with an
    // own price of 100 and a total of 130, the box names 30. With no extra, a cart of kind Buy is
    // bought at once, and the other kinds ask first.
    if (const u64 extraGems = carts.GetTotalPriceByType(kGem) - carts.GetOriginPriceByType(cart, kGem))
        GameHelper::ShowMsgBoxWithCurrency(Format(Localization::Get("点券不足,是否额外消耗{0}####购买？"), extraGems), kGem, buy);
    else if (cart != OpenShoppingCartType::Buy)
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("Mall_Buy_ConfirmAllGoods"), buy);
    else
        buy();
}

void UI_ShoppingCartWnd::Buy()
{
    // If the cart can't be paid, no request goes out, and the window stays open with its lines.
    if (Purchase::CanPayCart())
        ClientMall::Singleton().Buy(m_content.OpenType, {m_shown, this, &UI_ShoppingCartWnd::OnBought});
}

void UI_ShoppingCartWnd::OnBought(u8 buyType)
{
    // The opener hears of it while the cart still holds its lines. Create leaves this callback
    // empty by default, so calling an empty one must do nothing.
    m_content.OnBought(buyType);
    Messenger::Broadcast(MessengerEventDef::ShowMsgBuyComplete);
    CloseAndEmpty();
}

void UI_ShoppingCartWnd::OnClickSend()
{
    ShoppingCartData& carts = ShoppingCartData::Singleton();
    const OpenShoppingCartType cart = m_content.OpenType;
    // The refusal below returns when there is no value, so *sex can be read after it.
    const std::optional<Sex_Type> sex = carts.ReceiverSex(cart);
    if (Refused({{!carts.WhetherHaveOneGoodsSelected(cart), "Mall_Send_NotSelectedGoods", Tell::Box},
            {!sex, "Mall_HasDifferentSex", Tell::Box},
            {!carts.WhetherCanSend(cart), "购物车内有不可赠送商品，请先删除不可赠送商品后再操作。", Tell::Box}}))
        return;
    // The question names the gem price of a present, so the cart is recalculated as one even if it
    // was opened for buying. Cancelling the question calculates it back.
    RefreshPrice(true);
    const Sex_Type receivers = PreUIID() == UIFlag::ui_baby_mall ? Sex_Type::Both : *sex;
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("Mall_PresentHint"), carts.GetTotalPriceByType(MallCurrencyType::MallCurrencyType_Gem)),
        m_shown([this, receivers] { m_SendWnd->Show(UI_MallSendWnd::FriendsOfSex(receivers)); }),
        {m_shown, this, &UI_ShoppingCartWnd::RefreshCartGoodsPrice});
}

void UI_ShoppingCartWnd::SendGoodsForFriend(u32 roleID)
{
    // A roleID of 0 means that no friend has been chosen.
    if (!Refused({{roleID == 0, "Mall_Send_SelectedFriend", Tell::Box}}) && Purchase::CanPayCart())
        ClientMall::Singleton().MallSendGoods(roleID, m_content.OpenType);
}

void UI_ShoppingCartWnd::OnSent()
{
    // The cart is emptied when the message is confirmed, not when the answer arrives.
    UIMessageMgr::ShowMessageBoxOnlyOK(
        Localization::Get("Mall_Send_Complete"), {m_shown, this, &UI_ShoppingCartWnd::CloseAndEmpty});
}

void UI_ShoppingCartWnd::CloseAndEmpty()
{
    // The rows are not redrawn after CleanData, so the window closes first.
    Close();
    ShoppingCartData::Singleton().CleanData(m_content.OpenType);
}

} // namespace Modules::UI
