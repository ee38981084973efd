#pragma once
#include <algorithm>

#include "engine/base/Types.h"

/// How gems help to pay a price: with its own currency as far as that goes, and with gems for what is missing. Gems are rounded
/// down, but nobody gets anything for nothing: who has none of the currency pays one gem at least.
struct GemPayment {
    engine::u64 m_own = 0, m_gems = 0;

    static constexpr GemPayment Of(engine::u64 price, engine::u64 held, engine::u64 perGem)
    {
        const engine::u64 own = std::min(price, held), gems = (price - own) / perGem;
        return {own, price != 0 && own == 0 ? std::max<engine::u64>(gems, 1) : gems};
    }
};

/// For further tries of the catch games, for idol groups and for the names of babies. Elsewhere Purse::GemToPtScale holds.
constexpr engine::u32 kFeaturePointsPerGem = 10;
