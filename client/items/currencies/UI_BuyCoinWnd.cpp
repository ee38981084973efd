/*
 * Sells a coin through a confirm window. Opening it passes a coin type and a count; the window
 * turns the type into the goods of the purchase channel, and shows their unit price times the
 * chosen count. Confirming goes through the points confirmation to the purchase, whose answer
 * closes the window, broadcasts the event of a known coin and lists the rewards. OnShowWnd has to
 * run first, because the later steps read the type, the goods id and the price that it stores.
 */
#include "client/items/currencies/UI_BuyCoinWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/shops/Purchase.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_BuyCoinWnd, ui_confirm_buy_coin, ui_quick_buy)

namespace {

// Each row ties a coin to its description text and to the event that its counters listen to. An
// empty text key leaves the description label alone, but the event is still broadcast after a
// purchase.
constexpr struct EventCoin {
    eConsumeItemType m_type;
    std::string_view m_description;
    const Event<>& m_changed;
} kEventCoins[] = {
    {eConsumeItemType::AngelCoin, "AngelWishCoin_Tip", ClientItem::Str_OnRefreshWishAngelCoin},
    {eConsumeItemType::SpriteCoin, "SpriteWishCoin_Tip", ClientItem::Str_OnRefreshWishSpriteCoin},
    {eConsumeItemType::SpriteHatchCoin, "SpriteHatchCoin_Tip", ClientItem::Str_OnRefreshSpriteHatchCoin},
    {eConsumeItemType::ActGrabTreasureCoin, "ActGrabTreasureCoin_Tip", ClientItem::Str_OnRefreshActGrabTreasureCoin},
    {eConsumeItemType::ActGrabLuckStarCoin, "", ClientItem::Str_OnRefreshActGrabLuckStarCoin},
};

using Order = std::pair<eConsumeItemType, int>; // The coin, and how many the player may want.

} // namespace

/* static */ void UI_BuyCoinWnd::CreateUI(eConsumeItemType itemType) { Offer(itemType, 1); }

/* static */ void UI_BuyCoinWnd::Offer(eConsumeItemType itemType, u32 count)
{
    UIManager::Open(UIFlag::ui_confirm_buy_coin, {.data = Order(itemType, static_cast<int>(count))});
}

void UI_BuyCoinWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    engine::OnClick(*m_btnConfirm, {this, &UI_BuyCoinWnd::OnClickConfirm});
    engine::OnClick(*m_btnCancel, {this, &UI_BuyCoinWnd::CloseWindow});
    // The picker reports each change of the count to ShowPrice, so the total follows the buttons
    // and the input.
    m_count.Bind({.m_minus = m_btnReduceCount.Get(), .m_plus = m_btnAddCount.Get(), .m_input = m_inputCount.Get()});
    m_count.m_onChange.Set({this, &UI_BuyCoinWnd::ShowPrice});
}

void UI_BuyCoinWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    // Offer sends an Order, but a bare number is accepted too and starts the count at 1. Data of
    // neither kind gives None.
    const Order* order = wndData.Get<Order>();
    m_type = order ? order->first : wndData.Number<eConsumeItemType>().value_or(eConsumeItemType::None);
    const u32 coinId = Config_t_consume::Singleton().GetConsumeItemID(m_type);
    m_channelId = Config_t_purchase_channel::Singleton().GetBuyItemID(coinId);
    const Shared<ClientItemData> item = ClientItemData::CreateItem(m_channelId);
    if (Refused({{!item, "ItemError_34"}})) {
        Close();
        return;
    }
    m_iconItem->Show(item, false, true, true);

    std::string_view sprite;
    if (GameHelper::TryGetPrice(m_channelId, m_price, sprite)) // The purchase is for good, where the goods offer that.
        if (const auto permanent =
                ClientMall::Singleton().GetGoodsByID(m_channelId)->GetGoodsPrices(ePriceType::ePriceType_Permanent))
            m_price = permanent->m_CurrentPrice;
    m_spritePrice->SetSprite(sprite);
    // The count must be set before ShowPrice, which multiplies by it: at a unit price of 30, an
    // order of 5 shows 150.
    m_count.Set(1, ClientMall::MaxBuyCount, order ? order->second : 1);
    ShowPrice();

    const Row<Item_t_item> coin = Config_t_item::Singleton().GetConfig(coinId);
    for (const EventCoin& known : kEventCoins)
        if (known.m_type == m_type && coin && !known.m_description.empty())
            m_description->SetText(Format(Localization::Get(known.m_description), coin->f_Name()));
}

void UI_BuyCoinWnd::ShowPrice() { m_labelPrice->SetText(std::to_string(TotalPrice())); }

void UI_BuyCoinWnd::OnClickConfirm()
{
    // Goods that do not take points pass an amount of 0. Buy runs only as the callback of this
    // confirmation.
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetGoodsByID(m_channelId);
    Purchase::ConfirmPoints(goods && goods->CanUsePt() ? TotalPrice() : 0, {m_shown, this, &UI_BuyCoinWnd::Buy});
}

void UI_BuyCoinWnd::Buy()
{
    const auto count = static_cast<u16>(m_count.Value());
    // The count is copied into the callback, so the reward list shows what was ordered even if the
    // picker changes before the answer comes.
    GameHelper::QuickBuyItem(m_channelId, count, ePriceType::ePriceType_Permanent, false,
        m_life([this, count](u8, const std::vector<RewardItemElem>& gifts) { OnBought(count, gifts); }));
}

void UI_BuyCoinWnd::OnBought(u32 count, std::vector<RewardItemElem> rewards)
{
    CloseWindow();
    for (const EventCoin& known : kEventCoins)
        if (known.m_type == m_type)
            Messenger::Broadcast(known.m_changed);
    // The bought goods come first, and the gifts of the answer follow them.
    rewards.insert(rewards.begin(), {m_channelId, count});
    UI_ItemRewardWnd::Create(std::move(rewards));
}

} // namespace Modules::UI
