#pragma once
#include "client/items/mall/ShoppingCartData.h"

namespace Modules::UI {

/// What an amount costs. Missing points are made up with gems, and a present is paid in gems alone.
CurrencyAmounts MallPriceOf(MallCurrencyType currency, u64 amount, u64 pointsHeld, bool isPresent);

} // namespace Modules::UI
