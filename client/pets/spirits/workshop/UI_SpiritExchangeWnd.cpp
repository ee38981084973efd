/*
 * Runs a shop whose offers ClientSpirit holds. Opening draws what is there and asks for the list
 * if it is needed; the event for the list leads to InitUI, which builds the cells. Later changes
 * of selection, lock, sale or fitting go through RefreshCells, which updates the same cells in
 * place. Unlocking, exchanging and refreshing each check the player's means, send a message and
 * leave the outcome to the listeners in RegisterMessage.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/shops/ExchangeOfferCell.h"
#include "client/items/shops/FittingRoom.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/windows/SpiritCard.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/Purse.h"
#include "client/role/record/VipStanding.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// One of today's offers. Rare ones are locked until the player has paid for the key.
class UI_Cell_SpiritExchangeItem : public ExchangeOfferCell {
    WIDGET(SceneObject, lockRoot);
    WIDGET(UILabel, lblUnlockPrice);
    WIDGET(SceneObject, m_BtnUnlock);

public:
    void Show(const ClientSpiritExchangeItem& item, Callback<> onUnlock);
    void RefreshState(const ClientSpiritExchangeItem& item, u32 selectedID);
};
COMPONENT(UI_Cell_SpiritExchangeItem)

void UI_Cell_SpiritExchangeItem::Show(const ClientSpiritExchangeItem& item, Callback<> onUnlock)
{
    // The table text must hold at least one reward, since front() is taken without a check.
    // Further rewards are not shown.
    const TableText::RewardItem offer = TableText::ParseRewards(item.exchangeConfig->f_ExchangeItem).front();
    ShowOffer(item.exchangeID, offer, item.exchangePrice(), "spiritStone", false);
    lblUnlockPrice->SetText(std::to_string(item.unlockPrice()));
    engine::OnClick(*m_BtnUnlock, m_life([onUnlock] { onUnlock(); }));
}

void UI_Cell_SpiritExchangeItem::RefreshState(const ClientSpiritExchangeItem& item, u32 selectedID)
{
    // bUnlock is true while the offer still has to be unlocked. A locked offer is therefore not
    // marked as exchanged, even if bValid is false.
    RefreshExchanged(!item.bUnlock && !item.bValid);
    RefreshSelected(selectedID);
    lockRoot->SetActive(item.bUnlock);
    // The button to unlock shows on the selected cell alone.
    m_BtnUnlock->SetActive(item.bUnlock && item.exchangeID == selectedID);
    // Comes after RefreshSelected, so that a locked offer ends up without its exchange button even
    // when it is selected.
    if (item.bUnlock)
        m_BtnExchange->SetActive(false);
}

/// A stall that takes gold bells. Clothes can be tried on, and the offers can be changed for others.
class UI_SpiritExchangeWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, m_BtnRefreshItem);
    WIDGET(UILabel, m_LabelRefreshHint);
    WIDGET(SceneObject, m_BtnHint);
    WIDGET(UILabel, m_freeCount);
    WIDGET(SceneObject, m_CostRefresh);
    WIDGET(UILabel, m_LabelRefreshPrice);
    WIDGET(FittingRoom, m_fitting);
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_pattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void AskForOffers();
    void InitUI();
    void RefreshCells();
    void ShowRefreshPrice();
    void OnClickRefreshItem();
    void OnClickItemSelf(u32 exchangeID, const Shared<ClientItemData>& itemData);
    void UnlockExchangeItem(const ClientSpiritExchangeItem& item);
    void ExchangeItem(const ClientSpiritExchangeItem& item);
    void OnClickBtnClose();

    std::vector<const ClientSpiritExchangeItem*> Offers() const; // Those that the tables know.

    CellList<UI_Cell_SpiritExchangeItem> m_cells;
    u32 m_SelectExchangeID = 0;
    u32 m_CurRefreshPrice = 0; // 0 while a refresh is free.
};
WINDOW(UI_SpiritExchangeWnd, ui_spirit_exchange, ui_spirit)

std::vector<const ClientSpiritExchangeItem*> UI_SpiritExchangeWnd::Offers() const
{
    std::vector<const ClientSpiritExchangeItem*> offers;
    if (const Shared<ClientSpiritExchangeInfo>& info = ClientSpirit::Singleton().ExchangeInfo())
        for (const ClientSpiritExchangeItem& item : info->listItems)
            if (item.itemData && item.exchangeConfig)
                offers.push_back(&item);
    return offers;
}

void UI_SpiritExchangeWnd::InitWndOnAwake()
{
    m_cells.Make(*m_grid, *m_pattern);
    engine::OnClick(*m_BtnClose, {this, &UI_SpiritExchangeWnd::OnClickBtnClose});
    engine::OnClick(*m_BtnRefreshItem, {this, &UI_SpiritExchangeWnd::OnClickRefreshItem});
    // Putting on or taking off clothes in the fitting room redraws the marks on the cells.
    m_fitting->m_onChanged.Set({this, &UI_SpiritExchangeWnd::RefreshCells});
    engine::OnClick(*m_BtnHint, m_life([] { TellKey("VIP等级越高，免费次数越多", Tell::Box); }));
}

void UI_SpiritExchangeWnd::RegisterMessage()
{
    using ClientData::ClientSpirit;
    Messenger::AddListener(ClientSpirit::Str_OnSpiritGetExchangeRes, {m_shown, this, &UI_SpiritExchangeWnd::InitUI});
    // The VIP level sets the number of free refreshes, so a change there touches the price but not
    // the offers.
    Messenger::AddListener(MessengerEventDef::OnRefreshVIPInfo, {m_shown, this, &UI_SpiritExchangeWnd::ShowRefreshPrice});
    // This listener just tells the result; new offers are drawn when Str_OnSpiritGetExchangeRes
    // arrives.
    Messenger::AddListener(ClientSpirit::Str_OnSpiritExchangeRefreshRes,
        m_shown([](ESpriteExchangeRefreshRes result) { TellResult(TextOf(result), Tell::Tip); }));
    Messenger::AddListener(ClientSpirit::Str_OnSpiritExchangeUnlockRes, m_shown([this](ESpriteExchangeUnlockRes result, u16) {
        // The default value of the result means success and gets a passing tip; a failure gets a
        // box.
        TellResult(TextOf(result), result == ESpriteExchangeUnlockRes() ? Tell::Tip : Tell::Box);
        RefreshCells();
    }));
    Messenger::AddListener(ClientSpirit::Str_OnSpiritExchangeRes, m_shown([this](ESpriteExchangeRes result, u16) {
        TellResult(TextOf(result), result == ESpriteExchangeRes() ? Tell::Tip : Tell::Box);
        RefreshCells();
    }));
}

void UI_SpiritExchangeWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The selection is cleared before InitUI, so that no cell of the last visit is drawn as
    // selected.
    m_SelectExchangeID = 0;
    InitUI();
    m_fitting->Open();
    if (ClientSpirit::Singleton().IsNeedGetInfo())
        AskForOffers();
}

void UI_SpiritExchangeWnd::AskForOffers()
{
    ClientSpirit::Singleton().SendMsgGetExchangeList();
    // The request has no failure event here, so the need for the list is tested again after the
    // wait. If it still stands, the player is told that no answer came.
    After(TimedRequest::kPatience, m_shown([] {
        if (ClientSpirit::Singleton().IsNeedGetInfo())
            TellKey("Request_NoAnswer", Tell::Tip);
    }));
}

void UI_SpiritExchangeWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // Matches the Open in OnShowWnd.
    m_fitting->Close();
}

void UI_SpiritExchangeWnd::InitUI()
{
    const std::vector<const ClientSpiritExchangeItem*> offers = Offers();
    m_cells.Show(offers.size(), [&](UI_Cell_SpiritExchangeItem& cell, int i) {
        const ClientSpiritExchangeItem& item = *offers[static_cast<std::size_t>(i)];
        // The handlers keep a copy of the offer, not the pointer, because a click can come after
        // the list has been replaced.
        cell.Show(item, m_shown([this, item] { UnlockExchangeItem(item); }));
        cell.AddEvent({this, &UI_SpiritExchangeWnd::OnClickItemSelf}, m_shown([this, item] { ExchangeItem(item); }));
    });
    RefreshCells();
    ShowRefreshPrice();
}

void UI_SpiritExchangeWnd::RefreshCells()
{
    // Cell and offer are matched by index, so Offers must give the same rows as at the last
    // InitUI. With fewer rows at() would throw; a new list has to go through InitUI.
    const std::vector<const ClientSpiritExchangeItem*> offers = Offers();
    m_cells.Each([&](UI_Cell_SpiritExchangeItem& cell, int i) {
        cell.RefreshState(*offers.at(static_cast<std::size_t>(i)), m_SelectExchangeID);
        cell.RefreshTriedOn(m_fitting->IsTryOn(cell.ItemData()));
    });
}

void UI_SpiritExchangeWnd::ShowRefreshPrice()
{
    const Shared<ClientSpiritExchangeInfo>& info = ClientSpirit::Singleton().ExchangeInfo();
    const Row<Item_t_vip> vip = VipStanding::Config();
    // Without a VIP row there are no free refreshes, and without offers none count as used.
    const int free = vip ? vip->f_RefreshNumOfSpiritExchange_Free : 0, used = info ? info->freeRefreshCount : 0;
    const bool isFree = used < free;
    const std::vector<u32> prices = ClientSpirit::RefreshExchangePrices();
    // Each paid refresh moves one step along the prices, and the last price then stays. With
    // prices 10, 20 and 50, the first costs 10 and the fourth still 50. The empty list is ruled
    // out first, since size() - 1 would wrap around.
    m_CurRefreshPrice =
        isFree || prices.empty() || !info ? 0 : prices[std::min<std::size_t>(info->alreadyRefreshCount, prices.size() - 1)];
    m_CostRefresh->SetActive(!isFree);
    m_BtnHint->SetActive(isFree);
    m_LabelRefreshHint->SetKey(isFree ? "免费次数:" : "刷新消耗:");
    m_freeCount->SetText(Format("{0}/{1}", free - used, free));
    m_LabelRefreshPrice->SetText(std::to_string(m_CurRefreshPrice));
}

void UI_SpiritExchangeWnd::OnClickRefreshItem()
{
    const Shared<ClientSpiritExchangeInfo>& info = ClientSpirit::Singleton().ExchangeInfo();
    const Row<Item_t_vip> vip = VipStanding::Config();
    // Free and paid refreshes share one limit: 2 free and 5 paid allow 7. Without a VIP row the
    // limit is 0.
    const int most = vip ? vip->f_RefreshNumOfSpiritExchange_Free + vip->f_RefreshNumOfSpiritExchange : 0;
    // Must come before the counts are read, as info may be null.
    if (!info) // The first offers have not come.
        return AskForOffers();
    if (info->alreadyRefreshCount + info->freeRefreshCount >= most)
        return VipStanding::ShowTimesNotEnough();
    // Checks the price that ShowRefreshPrice last put on the label; it is 0 for a free refresh.
    if (Purse::CheckCurrencyEnoughAndTurnBuy(ClientSpirit::RefreshCurrency(), m_CurRefreshPrice))
        ClientSpirit::Singleton().SendMsgExchangeRefresh();
}

void UI_SpiritExchangeWnd::OnClickItemSelf(u32 exchangeID, const Shared<ClientItemData>& itemData)
{
    // The selection is set before the redraw, which reads it. Marks for tried-on clothes follow
    // through m_onChanged of the fitting room.
    m_SelectExchangeID = exchangeID;
    RefreshCells();
    m_fitting->TryOn(itemData);
}

void UI_SpiritExchangeWnd::UnlockExchangeItem(const ClientSpiritExchangeItem& item)
{
    const u32 price = item.unlockPrice();
    // Runs after the player agrees, so it holds the price and the id by value. The purse is
    // checked then, not when the box opens.
    const auto unlock = [price, id = item.exchangeID] {
        if (Purse::CheckCurrencyEnoughAndTurnBuy(MallCurrencyType::MallCurrencyType_Gem, price))
            ClientSpirit::Singleton().SendMsgExchangeUnlock(id);
    };
    // The box names both costs, because unlocking does not buy the item: the exchange price is
    // still due afterwards.
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(
            Localization::Get("您消耗{0}钻石仅能解锁传说物品，解锁后还需消耗{1}精灵的信物购买。"), price, item.exchangePrice()),
        m_shown(unlock));
}

void UI_SpiritExchangeWnd::ExchangeItem(const ClientSpiritExchangeItem& item)
{
    // Having exactly the price is enough: 30 bells buy an offer for 30. No question is asked
    // before the message goes out.
    if (Refused({{ClientItem::Singleton().GetItemNum(eConsumeItemType::GoldBell) < item.exchangePrice(),
            "需要更多的精灵的信物才能兑换哦，请先去取得精灵的信物吧~", Tell::Box}}))
        return;
    ClientSpirit::Singleton().SendMsgExchange(item.exchangeID);
}

void UI_SpiritExchangeWnd::OnClickBtnClose() { Close(); }

} // namespace Modules::UI
