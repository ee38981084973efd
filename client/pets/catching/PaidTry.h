#pragma once
#include "client/config/items/ItemTables.h"
#include "client/ui/message/UIMessageMgr.h"

namespace Modules::UI {

/// The price of a further try of a catch game: an entry of the list, or the last one past its end.
struct TryPrice {
    u32 m_amount = 0;
    MallCurrencyType m_currency = MallCurrencyType::MallCurrencyType_Pt;

    TryPrice() = default;
    TryPrice(SundryType type, i32 paidTries);
};

/// Decides whether the player can pay, with gems for the points that are missing if that is all right with the player.
/// The server charges. One of the two follows: the try goes on, or the player cannot or will not pay.
void PayForTry(const TryPrice& price, const Callback<>& goOn, const Callback<>& decline = {});

} // namespace Modules::UI
