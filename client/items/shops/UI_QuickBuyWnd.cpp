/*
 * Runs two windows in which the player picks a count, sees the price and confirms. Both share one
 * path: showing the window checks the opener's data, ShowItem fills in the item and the count, and
 * a change of count leads to ShowLabelPrice. The mall window prices and pays through the shared
 * quick-buy cart, then waits for the purchase event before it closes. The other one reckons with
 * the opener's price, makes sure of the money and passes the count back. The order must be stored
 * before ShowItem is called, because ShowItem prices it at once.
 */
#include "client/items/shops/UI_QuickBuyWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/packs/UseGiftWnd.h"
#include "client/items/shops/Purchase.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_QuickBuyWnd, ui_quick_buy)
WINDOW(UI_QuickBuyNotInMallWnd, ui_quick_buy_not_in_mall)

void QuickBuyBase::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    engine::OnClick(*m_BtnClose, {this, &QuickBuyBase::CloseWnd});
    engine::OnClick(*m_BtnCancel, {this, &QuickBuyBase::CloseWnd});
    engine::OnClick(*m_BtnOK, {this, &QuickBuyBase::OnClickOK});
    m_count.Bind({.m_minus = m_BtnSub.Get(), .m_plus = m_BtnAdd.Get(), .m_input = m_InputCount.Get()});
    m_count.m_onChange.Set({this, &QuickBuyBase::ShowLabelPrice});
}

void QuickBuyBase::ShowItem(const ClientItemData& item, u32 count, int maxCount)
{
    m_LabelName->SetText(item.m_ConfigData->f_Name());
    m_LabelDescription->SetText(item.m_ConfigData->f_Description());
    // The window can be asked again for another item. Without this, the earlier item's bag
    // follower would go on writing to the same label.
    m_item.End();
    FollowBag(m_item([this, itemID = item.m_nItemID] {
        m_LabelOwnCount->SetText(Format(Localization::Get("拥有数量：{0}"), ClientItem::Singleton().GetItemAllCount(itemID)));
    }));
    m_SpriteGrade->SetSprite(ItemGradeSprite(item.m_ConfigData->f_LabelType));
    m_IconElem.Show(*m_TxIcon, ItemPicture(item.m_ConfigData));
    // An order above the limit is cut: with a limit of 99, a count of 150 starts at 99.
    m_count.Set(1, maxCount, static_cast<int>(std::min<u32>(count, maxCount)));
    ShowLabelPrice();
}

// Close is called directly, since CloseWnd in the window outside the mall relies on a hide
// callback that its OnShowWnd sets only after this check.
void QuickBuyBase::RefuseItem()
{
    TellKey("此道具不是商品", Tell::Tip);
    Close();
}

/* static */ void UI_QuickBuyWnd::CreateWnd(u32 buyID, u32 buyCount, Callback<> onBuyFinished, bool isOpenSelectCount)
{
    UIManager::Open(UIFlag::ui_quick_buy,
        {.data = QuickBuyExData{buyID, buyCount, eFromType::None, nullptr, std::move(onBuyFinished), isOpenSelectCount}});
}

void UI_QuickBuyWnd::RegisterMessage()
{
    Messenger::AddListener(ClientMall::Str_OnMallBuyResHandle, {m_shown, this, &UI_QuickBuyWnd::OnBought});
}

void UI_QuickBuyWnd::OnShowWnd(const UIWndData& wndData)
{
    QuickBuyBase::OnShowWnd(wndData);
    ShowOrder(wndData);
}

void UI_QuickBuyWnd::OnAskedAgain(const UIWndData& wndData)
{
    QuickBuyBase::OnAskedAgain(wndData);
    ShowOrder(wndData);
}

void UI_QuickBuyWnd::ShowOrder(const UIWndData& wndData)
{
    const QuickBuyExData* data = wndData.Get<QuickBuyExData>();
    const Shared<ClientGoodsData> goods = data ? ClientMall::Singleton().GetOffer(data->buyID) : nullptr;
    if (!goods || !goods->m_ItemData) {
        RefuseItem();
        return;
    }
    m_exdata = *data;
    m_Goods = ShoppingCartData::Singleton().SetQuickBuyData(goods, ePriceType::ePriceType_SevenDay);
    const bool isEquip = goods->m_ItemData->IsEquip();
    // Hiding the picker does not reset the count: the order still goes by the buyCount handed to
    // ShowItem below.
    countRoot->SetActive(!isEquip && m_exdata.isOpenSelectCount);
    timeLinessRoot->Object().SetActive(isEquip);
    timeLinessRoot->Show(*goods, m_Goods->m_PriceType);
    timeLinessRoot->m_onChosen = m_life([this](ePriceType chosen) {
        m_Goods->m_PriceType = chosen;
        ShowLabelPrice();
    });
    ShowItem(*goods->m_ItemData, m_exdata.buyCount, ClientMall::MaxBuyCount);
}

void UI_QuickBuyWnd::ShowLabelPrice()
{
    // Another quick purchase may have used the cart since this window opened.
    ShoppingCartData& carts = ShoppingCartData::Singleton();
    carts.GetGoodsByType(OpenShoppingCartType::QuickBuy) = {m_Goods};
    // The count must be stored before the calculation, so that m_DicPrice matches what the picker
    // shows.
    m_Goods->m_BuyCount = static_cast<u16>(m_count.Value());
    carts.CalculateAllPrice(OpenShoppingCartType::QuickBuy);
    m_prices->Show(m_Goods->m_Goods->m_CurrencyType, m_Goods->m_DicPrice);
}

void UI_QuickBuyWnd::OnClickOK()
{
    const ClientGoodsData& goods = *m_Goods->m_Goods;
    if (goods.m_IsShowGift && !goods.IsInSellTime(ServerClock::SavedServerTime())) {
        TellKey("您所选择购买的物品已经下架，购买失败。", Tell::Box);
        CloseWnd();
        return;
    }
    // Puts this order back into the shared cart before it is checked and bought; otherwise the
    // goods of another quick purchase could be paid for.
    ShowLabelPrice();
    if (Purchase::CanPayCart())
        ClientMall::Singleton().MallBuyGoods(OpenShoppingCartType::QuickBuy);
}

void UI_QuickBuyWnd::OnBought(u8 buyType)
{
    // Results of other kinds of purchase arrive by the same event and must not close this window.
    if (EBuyType{buyType} != EBuyType::EBuyType_QuickBill)
        return;
    if (m_exdata.fromType == eFromType::ActionCard && m_exdata.extendData)
        Messenger::Broadcast(MessengerEventDef::RoomQuickBuyAndUseActionCard, m_exdata.extendData.get());
    else
        OpenGiftPack();
    Messenger::Broadcast(MessengerEventDef::ShowMsgBuyComplete);
    // Copied out first, so that the call below does not depend on m_exdata once the window is
    // closed.
    const Callback<> onBuyFinished = m_exdata.OnBuyFinished;
    CloseWnd();
    onBuyFinished();
}

void UI_QuickBuyWnd::OpenGiftPack() const
{
    const Shared<ClientItemData> pack = ClientItem::Singleton().GetItemByItemID(m_exdata.buyID);
    if (pack && pack->IsExpendableOf({ItemExpendable_2ndType::Packet, ItemExpendable_2ndType::BabyGift}))
        UseGiftWnd::Open(pack);
}

void UI_QuickBuyWnd::CloseWnd()
{
    // Read before the window is hidden, as it still decides afterwards whether the task window is
    // reopened.
    const UIFlag previous = PreUIID();
    if (previous == UIFlag::ui_chat_auto_horn)
        Messenger::Broadcast(Str_RefreshAutoHornCount);
    UIManager::HideUIWnd(UIID());
    if (previous == UIFlag::ui_task)
        UIManager::Open(UIFlag::ui_task);
}

void UI_QuickBuyNotInMallWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr int kMaxBuyCount = 99;
    QuickBuyBase::OnShowWnd(wndData);
    const Extend* data = wndData.Get<Extend>();
    const Shared<ClientItemData> item = data ? ClientItemData::CreateItem(data->buyID) : nullptr;
    if (!item) {
        RefuseItem();
        return;
    }
    m_extend = *data;
    m_SpriteCurrencyType->SetSprite(CommonClass::GetCurrencySpriteName(m_extend.currencyType));
    m_LblPrice->SetText(std::to_string(m_extend.price));
    actionRunner->SetOnHide({this, &UI_QuickBuyNotInMallWnd::Close});
    ShowItem(*item, m_extend.buyCount, kMaxBuyCount);
}

// True if points, filled up with gems, cover the total; the two shares are then left in the
// arguments. The range check must come before the cast: 50,000,000 times 99 is 4,950,000,000,
// which would wrap to 655,032,704 and pass for a far smaller price.
bool UI_QuickBuyNotInMallWnd::TopsUpPoints(u32& points, u32& gems) const
{
    return m_extend.currencyType == MallCurrencyType::MallCurrencyType_Pt && std::in_range<u32>(TotalPrice()) &&
           Purse::CheckPtAndGemIsEnough(static_cast<u32>(TotalPrice()), points, gems);
}

void UI_QuickBuyNotInMallWnd::ShowLabelPrice()
{
    CurrencyAmounts amounts;
    if (u32 points = 0, gems = 0; TopsUpPoints(points, gems)) {
        amounts.Add(MallCurrencyType::MallCurrencyType_Pt, points);
        amounts.Add(MallCurrencyType::MallCurrencyType_Gem, gems);
    } else {
        amounts.Add(m_extend.currencyType, TotalPrice());
    }
    m_prices->Show(m_extend.currencyType, amounts);
}

void UI_QuickBuyNotInMallWnd::OnClickOK()
{
    u32 points = 0, gems = 0;
    // Pay is asked only when TopsUpPoints has returned false. If it refuses as well, the window
    // stays open and the opener hears nothing.
    if (!TopsUpPoints(points, gems) && !Purchase::Pay(m_extend.currencyType, TotalPrice(), {}))
        return;
    m_extend.okCallback(m_count.Value());
    CloseWnd();
}

// Closing takes two steps: the runner hides, and the callback given to SetOnHide in OnShowWnd then
// calls Close.
void UI_QuickBuyNotInMallWnd::CloseWnd() { actionRunner->Hide(); }

} // namespace Modules::UI
