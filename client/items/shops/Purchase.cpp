/*
 * Holds back an action until its cost can be met. Pay and CanPayCart test the purse, ConfirmPoints
 * may first ask about gems, and Need compares the bag with the wanted number and opens the
 * quick-buy window for the rest.
 */
#include "client/items/shops/Purchase.h"

#include "client/items/mall/ShoppingCartData.h"
#include "client/items/shops/PurchaseTips.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/GemPayment.h"
#include "client/role/record/Purse.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/message/UIMessageMgr.h"

bool Purchase::Pay(MallCurrencyType currency, u64 price, const Callback<>& then)
{
    if (!Purse::CheckCurrencyEnoughAndTurnBuy(currency, price))
        return false;
    then();
    return true;
}

void Purchase::ConfirmPoints(u64 points, const Callback<>& then)
{
    const u64 held = Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Pt);
    const u64 gems = GemPayment::Of(points, held, Purse::GemToPtScale).m_gems; // As the cart charges them.
    // With no gems needed, or with the question silenced, the action runs at once.
    if (gems != 0 && ClientSetting::Singleton().IsOpenPtToGemTips())
        Modules::UI::UI_ConvertPtTips::CreateUI(then, gems);
    else
        then();
}

void Purchase::Need(u32 itemID, u32 count, const Callback<>& then)
{
    const u32 held = ClientItem::Singleton().GetItemAllCount(itemID);
    if (held >= count) {
        then();
        return;
    }
    const auto onBought = [itemID, count, then] {
        if (ClientItem::Singleton().GetItemAllCount(itemID) >= count) // The player may have lowered the count.
            then();
    };
    // With 3 wanted and 1 held, the window offers 2. The early return above keeps the subtraction
    // from wrapping. The callback is bound to ClientMall's life, as this static method has no
    // object of its own.
    Modules::UI::UI_QuickBuyWnd::CreateWnd(itemID, count - held, ClientMall::Singleton().GetLife()(onBought));
}

bool Purchase::CanPayCart()
{
    using enum MallCurrencyType;
    const Modules::UI::ShoppingCartData& carts = Modules::UI::ShoppingCartData::Singleton();
    // Stops at the first currency that falls short, so the later ones are not checked: gems, then
    // gold, then points.
    return std::ranges::all_of(
        std::array{MallCurrencyType_Gem, MallCurrencyType_Gold, MallCurrencyType_Pt}, [&](MallCurrencyType currency) {
            return Purse::CheckCurrencyEnoughAndTurnBuy(currency, carts.GetTotalPriceByType(currency));
        });
}
