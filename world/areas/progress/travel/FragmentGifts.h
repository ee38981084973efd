#pragma once
#include "client/core/Core.h"

namespace World {

/// The friends to whom a player has given a jigsaw piece today: player.State<FragmentGifts>().
struct FragmentGifts {
    std::vector<u32> m_friends;
    FIELDS(m_friends)
};

} // namespace World
