#pragma once
#include "client/core/Core.h"

enum class MallCurrencyType : int;

/// The steps before a request that costs something. Each tells the player what is lacking and offers to buy it.
/// GameHelper::QuickBuyItem buys one of the mall's goods without a window.
///
///   Purchase::Pay(row->f_CurrencyType, row->f_Price, {this, &UI_RenameWnd::Send});
///   Purchase::Need(hornID, 3, {this, &UI_ChatWnd::Shout});
struct Purchase {
    /// Runs the action if the player has the price.
    static bool Pay(MallCurrencyType currency, u64 price, const Callback<>& then);
    /// Runs the action at once if the player has the points. Otherwise it first asks whether gems shall make up for them,
    /// unless the player has silenced that question for today.
    static void ConfirmPoints(u64 points, const Callback<>& then);
    /// Runs the action at once if the bag holds so many, or else after the player has bought the rest in the quick-buy window.
    static void Need(u32 itemID, u32 count, const Callback<>& then);
    /// Whether the player has the totals of the cart that was calculated last.
    static bool CanPayCart();
};
