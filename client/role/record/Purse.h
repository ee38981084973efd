#pragma once
#include "client/core/Core.h"

enum class MallCurrencyType : int;
enum class eConsumeItemType : int;

namespace ClientData {

/// The player's currencies. Nothing is enough of an unknown one, or without a role.
class Purse {
public:
    static constexpr u32 GemToPtScale = 100;

    static u32 GetCurrencyCount(MallCurrencyType type);
    static bool CheckCurrencyEnough(MallCurrencyType type, u64 count);
    static bool CheckCurrencyEnough(eConsumeItemType type, u64 count);
    static bool CheckIsEnoughCurrency(MallCurrencyType type, u64 count); // Star stones are never enough here.
    /// Also tells the player what is lacking, and offers to buy it.
    static bool CheckCurrencyEnoughAndTurnBuy(MallCurrencyType type, u64 price);
    // These let gems pay for what is lacking.
    static bool CheckPtAndGemIsEnough(u32 needpt, u32& costpt, u32& costgem);
    static bool CheckGoldAndGemIsEnough(u32 needgold, u32& costGold, u32& costgem);

    // Action points come back with time up to the first limit, and gifts can add to them up to the second.
    static u32 AptUpperLimit();
    static u32 TotalAptUpperLimit();
};

} // namespace ClientData
