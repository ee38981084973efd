/*
 * Shows the offers held by ClientWishingWell as cells beside an avatar that tries them on. A click
 * on a cell selects and tries on its item; the exchange and refresh buttons check the limits and
 * the purse, then send a request through ClientWishingWell. The result comes back as an event and
 * the cells are drawn again from its data. The owner calls Reset() on opening and Clear() on
 * closing.
 */
#include "client/progress/wishing/UI_ExchangeVipWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/config/progress/WishTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/progress/wishing/ClientWishingWell.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_WishExchangeItem)
COMPONENT(UI_ExchangeVipWnd)

void UI_Cell_WishExchangeItem::Show(u32 exchangeID, bool isExchange)
{
    const Row<Item_t_wish_pool_exchange> row = Config_t_wish_pool_exchange::Singleton().GetConfig(exchangeID);
    // A shown offer therefore has its row, which OnClickItemExchange() relies on when it reads the
    // price without a check.
    if (!row || !Config_t_item::Singleton().GetConfig(row->ExchangeItem().ItemID)) {
        Log::Error("The offer {0} of the wishing well has no row or no item, so it is left out.", exchangeID);
        return Hide();
    }
    ShowOffer(exchangeID, row->ExchangeItem(), static_cast<u32>(row->MaterialItem().ItemCount), "starStone", isExchange);
}

void UI_ExchangeVipWnd::Awake()
{
    m_ArryExchangeItem.Make(*templateGrid, *templateItem);
    // The marks for tried-on items follow the avatar through this callback, whatever changed it.
    m_fitting->m_onChanged.Set({this, &UI_ExchangeVipWnd::RefreshCells});
    m_BtnRefreshItem->OnClick({this, &UI_ExchangeVipWnd::OnClickRefreshItem});
    Messenger::AddListener(ClientWishingWell::Str_OnRefreshInfo, {this, &UI_ExchangeVipWnd::InitData});
    // The VIP level sets the number of refreshes, so a change of it affects the refresh line but
    // not the offers.
    Messenger::AddListener(MessengerEventDef::OnRefreshVIPInfo, {this, &UI_ExchangeVipWnd::ShowRefreshPrice});
}

void UI_ExchangeVipWnd::OnEnable()
{
    // Added on every enabling and bound to ActiveLife(), unlike the listeners in Awake(). Each
    // result raises a tip, and the shop exists in two windows, so a listener left on the hidden
    // one would tell the result twice.
    Messenger::AddListener(ClientWishingWell::Str_OnExchangeItem, {ActiveLife(), this, &UI_ExchangeVipWnd::OnExchangeItem});
    Messenger::AddListener(
        ClientWishingWell::Str_OnRefreshExchangeItem, {ActiveLife(), this, &UI_ExchangeVipWnd::OnRefreshExchangeItem});
}

void UI_ExchangeVipWnd::Reset()
{
    m_SelectExchangeID = 0;
    ClientWishingWell::Singleton().SendMsgGetInfo();
    // Draws what is known at once, which may be nothing on the first opening. The push asked for
    // above then calls InitData() again through Str_OnRefreshInfo.
    InitData();
    m_fitting->Open();
}

void UI_ExchangeVipWnd::Clear() { m_fitting->Close(); }

void UI_ExchangeVipWnd::InitData()
{
    const OrderedMap<u32, u32>& offers = ClientWishingWell::Singleton().GetWishingWellExchangeData();
    // The cells are filled by index, so the map's entries are first copied into a list in the
    // map's order.
    std::vector<std::pair<u32, u32>> shown;
    for (const auto& [exchangeID, state] : offers)
        shown.emplace_back(exchangeID, state);
    m_ArryExchangeItem.Show(shown.size(), [&](UI_Cell_WishExchangeItem& cell, int i) {
        cell.Show(shown[static_cast<std::size_t>(i)].first, shown[static_cast<std::size_t>(i)].second != 0);
        cell.AddEvent({this, &UI_ExchangeVipWnd::OnClickItemSelf}, {this, &UI_ExchangeVipWnd::OnClickItemExchange});
    });
    RefreshCells();
    ShowRefreshPrice();
}

void UI_ExchangeVipWnd::RefreshCells()
{
    m_ArryExchangeItem.Each([this](UI_Cell_WishExchangeItem& cell, int) {
        cell.RefreshSelected(m_SelectExchangeID);
        cell.RefreshTriedOn(m_fitting->IsTryOn(cell.ItemData()));
    });
}

void UI_ExchangeVipWnd::ShowRefreshPrice()
{
    const ClientWishingWell& well = ClientWishingWell::Singleton();
    const u32 most = ClientWishingWell::MaxRefreshNum(), used = well.RefreshCount();
    // The check must precede the unsigned most - used, which would wrap for 3 - 5. On an error the
    // labels keep their old text. With a limit of 5 and 2 used, the tip shows 3/5.
    if (used > most)
        return Log::Error("刷新次数错误  最大次数：{0}    刷新次数：{1}", most, used);
    m_LabelRefreshTips->SetText(Format(Localization::Get("[000000]剩余刷新次数：[14ff00]{0}[-]/{1}"), most - used, most));
    m_LabelRefreshPrice->SetText(std::to_string(well.NextRefreshPrice().value_or(0)));
    m_SpRefreshCurrency->SetSprite(MallCurrencySprite(well.RefreshCurrency()));
}

void UI_ExchangeVipWnd::OnClickItemSelf(u32 exchangeID, const Shared<ClientItemData>& itemData)
{
    m_SelectExchangeID = exchangeID;
    // This moves the selection mark even if the item changes nothing on the avatar; a change by
    // TryOn() refreshes the cells again through m_onChanged.
    RefreshCells();
    m_fitting->TryOn(itemData);
}

void UI_ExchangeVipWnd::OnClickItemExchange(u32 exchangeID)
{
    const Row<Item_t_wish_pool_exchange> row = Config_t_wish_pool_exchange::Singleton().GetConfig(exchangeID);
    const auto price = static_cast<u64>(row->MaterialItem().ItemCount);
    const bool isPayable = Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyTYpe_Star, price);
    if (!Refused({{!isPayable, "Wishing_StarStoneNotEnouh"}}))
        ClientWishingWell::Singleton().ExchangeItem(exchangeID);
}

void UI_ExchangeVipWnd::OnClickRefreshItem()
{
    ClientWishingWell& well = ClientWishingWell::Singleton();
    // The count is checked before the purse, so a player without refreshes left is not sent to buy
    // currency for one.
    if (Refused({{well.RefreshCount() >= ClientWishingWell::MaxRefreshNum(), "ESpriteExchangeRefreshRes_NoCount"}}))
        return;
    if (Purse::CheckCurrencyEnoughAndTurnBuy(well.RefreshCurrency(), well.NextRefreshPrice().value_or(0)))
        well.RefreshExchangeItem();
}

void UI_ExchangeVipWnd::OnExchangeItem(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("Wishing_ExchangeSuc", Tell::Tip);
    // The reply itself changes no offer. This draws the state as it stands, and a push that comes
    // later redraws it.
    InitData();
}

void UI_ExchangeVipWnd::OnRefreshExchangeItem(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("Wishing_RefreshItemSuc", Tell::Tip);
    // The new offers may lack the selected one, so the selection is dropped before the cells are
    // drawn. After an exchange it is kept.
    m_SelectExchangeID = 0;
    InitData();
}

} // namespace Modules::UI
