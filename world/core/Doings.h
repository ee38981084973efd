#pragma once
#include <functional>

#include "world/Player.h"

namespace World {

/// Hears of every request that was carried out without a refusal: State<Doings>().m_onDone.push_back(…), in an area's Start.
struct Doings {
    std::vector<std::function<void(Player&, const GameMsgBase&)>> m_onDone;
};

} // namespace World
