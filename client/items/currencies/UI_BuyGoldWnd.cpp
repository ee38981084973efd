/*
 * Sells one of three currencies for gems, at a price that depends on the purchases already
 * counted. Refresh derives the purchases left, the next price and the amount gained, and stores
 * them for OnClickBtnOk. A click must pass the limit and the payment, and for action points
 * perhaps a question about overflow, before Send makes the request. OnAnswer then lifts the wait
 * mask and either refreshes the window or reports the error.
 */
#include "client/items/currencies/UI_BuyGoldWnd.h"

#include "client/config/TableText.h"
#include "client/config/items/ShopTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/shops/ClientPurchases.h"
#include "client/items/shops/Purchase.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/role/record/VipStanding.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_BuyGoldWnd, ui_buy_gold, ui_world)

/* static */ void UI_BuyGoldWnd::Create(CurrencyType currencyType)
{
    UIManager::Open(UIFlag::ui_buy_gold, {.data = currencyType});
}

void UI_BuyGoldWnd::RegisterMessage()
{
    Messenger::AddListener(ClientPurchases::Str_OnPurshaseShopItemResHandle, {m_shown, this, &UI_BuyGoldWnd::OnAnswer});
    // The purchase counts and the VIP row both feed the limit, so a change of either works
    // everything out again.
    Messenger::AddListener(ClientPurchases::Str_OnPurchaseCountsChanged, {m_shown, this, &UI_BuyGoldWnd::Refresh});
    Messenger::AddListener(MessengerEventDef::OnRefreshVIPInfo, {m_shown, this, &UI_BuyGoldWnd::Refresh});
}

void UI_BuyGoldWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    m_currencyType = wndData.Number<CurrencyType>().value_or(CurrencyType::Gold);
    Refresh();
}

void UI_BuyGoldWnd::OnAskedAgain(const UIWndData& wndData)
{
    UI_PopupWnd::OnAskedAgain(wndData);
    // A repeated request without a currency keeps the present one, while a first opening falls
    // back to gold.
    m_currencyType = wndData.Number<CurrencyType>().value_or(m_currencyType);
    Refresh();
}

void UI_BuyGoldWnd::Refresh()
{
    const auto id = static_cast<u32>(m_currencyType);
    const Row<Item_t_purchase_times> config = Config_t_purchase_times::Singleton().GetConfig(id);
    const std::vector<u32> prices = ReadNumbers<u32>(config ? config->f_MoneyQuantity : "", "|");
    const u32 bought = ClientPurchases::Singleton().GetPurchaseShopBuyCount(id);
    const Row<Item_t_vip> vip = VipStanding::Config();
    u32 maxBuyNum = 0; // Without a price nothing is sold.
    // Gold has its limit in the purchase table, the others in the VIP row, without which the limit
    // stays 0. A price in the list proves that config is not null.
    if (m_currencyType == CurrencyType::Gold && !prices.empty())
        maxBuyNum = config->f_Times;
    else if (vip && !prices.empty())
        maxBuyNum = m_currencyType == CurrencyType::Apt ? vip->f_EnergyBuyNum : vip->f_VIP;
    // The inner minimum keeps the unsigned subtraction from wrapping: with a limit of 5 and 7
    // bought, 5 - 5 leaves 0.
    m_canBuyNum = maxBuyNum - std::min(bought, maxBuyNum);
    // Purchases past the end of the list cost its last price. With "10|20|30" the first costs 10,
    // and the sixth still costs 30.
    m_expendNum = prices.empty() ? 0 : prices[std::min<std::size_t>(bought, prices.size() - 1)];
    m_amount = config ? config->f_Value : 0;

    _icon->SetSprite(m_currencyType == CurrencyType::Gold  ? "new/s_gold"
                     : m_currencyType == CurrencyType::Apt ? "new/s_apt"
                                                           : "new/s_courtyard");
    lblExpend->SetText(std::to_string(m_expendNum));
    lblGet->SetText(std::to_string(m_amount));
    lblLeftTip->SetText(Format(Localization::Get("PurchaseBuy_BuyTimes"), m_canBuyNum));
}

void UI_BuyGoldWnd::OnClickBtnOk()
{
    if (Refused({{m_canBuyNum == 0, "PurchaseBuy_Full", Tell::Box}}) ||
        !Purchase::Pay(MallCurrencyType::MallCurrencyType_Gem, m_expendNum, {}))
        return;
    const u32 limit = Purse::TotalAptUpperLimit();
    // The sum is made in 64 bits so that it cannot wrap. With a limit of 100, 90 points and 20
    // more, it is 110 and the question names an overflow of 10. Reaching the limit exactly asks
    // nothing.
    const u64 after = u64{ClientPlayer::Singleton().RoleInfo()->Apt()} + m_amount;
    if (m_currencyType == CurrencyType::Apt && after > limit)
        UIMessageMgr::ShowMessageBoxOKCancel(
            Format(Localization::Get("能量上限：{0}，购买后将溢出 [ff0000]{1}[-] 点，是否继续？"), limit, after - limit),
            {m_shown, this, &UI_BuyGoldWnd::Send});
    else
        Send();
}

void UI_BuyGoldWnd::Send()
{
    m_mask = Hold<WaitMask>(m_shown);
    ClientPurchases::Singleton().SendMsgPurchaseShopInfo(static_cast<u32>(m_currencyType));
}

void UI_BuyGoldWnd::OnAnswer(u8 code)
{
    constexpr std::string_view kErrors[] = {
        "PurchaseBuy_Error_NotExist", "PurchaseBuy_Error_ToTop", "PurchaseBuy_Error_ResNotEnough"};
    // The mask goes before the code is looked at, so a failed purchase frees the window too.
    m_mask = nullptr;
    if (code == 0)
        Refresh();
    else if (code <= std::size(kErrors))
        TellKey(kErrors[code - 1], Tell::Box);
}

} // namespace Modules::UI
