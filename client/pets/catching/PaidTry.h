#pragma once
#include "client/ui/message/UIMessageMgr.h"

namespace Modules::UI {

/// The price of a further try of a catch game: an entry of a row of t_sundry, or the last one past the end of the list.
struct TryPrice {
    // The rows.
    static constexpr u32 kOrdeal = 11, kWheel = 12, kWitch = 13, kRace = 14, kLottery = 15, kAngelBox = 23, kDemonBox = 24,
                         kThrow = 27;

    u32 m_amount = 0;
    MallCurrencyType m_currency = MallCurrencyType::MallCurrencyType_Pt;

    TryPrice() = default;
    TryPrice(u32 sundryRow, i32 paidTries);
};

/// Decides whether the player can pay, with gems for the points that are missing if that is all right with the player.
/// The server charges. One of the two follows: the try goes on, or the player cannot or will not pay.
void PayForTry(const TryPrice& price, const Callback<>& goOn, const Callback<>& decline = {});

} // namespace Modules::UI
