#pragma once
#include "client/core/Core.h"

ENUM(MallCurrencyType, int, Min, MallCurrencyType_Gem, MallCurrencyType_Pt, MallCurrencyType_Gold, MallCurrencyTYpe_Star, Max)

namespace ClientData {

/// For how long an item is bought.
ENUM(ePriceType, i32, ePriceType_SevenDay, ePriceType_ThirtyDay, ePriceType_Permanent)

} // namespace ClientData
