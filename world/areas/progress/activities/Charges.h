#pragma once
#include <functional>
#include <vector>

#include "world/Player.h"

namespace World {

/// Hears of every payment with real money by its recharge id: State<Charges>().m_onPaid.push_back(…), in an area's Start.
/// Whoever confirms a payment calls Tell.
struct Charges {
    std::vector<std::function<void(Player&, u32 rechargeID)>> m_onPaid;

    void Tell(Player& player, u32 rechargeID) const
    {
        for (const auto& hear : m_onPaid)
            hear(player, rechargeID);
    }
};

} // namespace World
