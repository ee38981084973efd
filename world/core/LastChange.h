#pragma once
#include "world/DemoWorld.h"

namespace World {

/// Who has last changed something that several players may change, such as a baby's name.
struct LastChange {
    u32 m_by = 0;
    double m_time = 0;

    static LastChange By(const Player& player) { return {player.Id(), player.GetWorld().Time()}; }

    /// Whether somebody else has made the change so lately that this player cannot have known of it when she asked for hers.
    bool Crosses(const Player& player) const
    {
        constexpr double kOnTheWay = 2; // The news and her request, on a slow link.
        return m_by != 0 && m_by != player.Id() && player.GetWorld().Time() < m_time + kOnTheWay;
    }
};

} // namespace World
