#pragma once
#include "client/core/Core.h"

/// A price in points. Who has too few pays all of them, and the rest in gems.
struct IdolPrice {
    u32 m_points = 0;
    u32 m_gems = 0;
    bool m_showsGems = false; // False also if the gems do not suffice; then the whole price is shown in points.

    static IdolPrice Of(u32 setting); // A row of t_system_config.
    bool IsPayable() const;
};
