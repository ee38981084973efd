#pragma once
#include "client/core/Core.h"

enum class eConsumeItemType : int;

/// What is said of a currency or token, whose icon stands for it everywhere.
struct CurrencyTip {
    std::string_view spriteName;
    std::string_view titleKey;
    std::string_view tipsKey;
    eConsumeItemType kind{}; // the player's items of this kind are counted …
    u32 (*amount)() = nullptr; // … unless it is a value of its own

    static const CurrencyTip* Find(std::string_view spriteName);
    static u32 AmountOf(std::string_view spriteName); // 0 for an icon that is not known
};
