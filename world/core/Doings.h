#pragma once
#include <functional>

#include "world/Player.h"

namespace World {

/// Hears of every request that was carried out without a refusal: State<Doings>().m_onDone.push_back(…), in an area's Start.
struct Doings {
    std::vector<std::function<void(Player&, const GameMsgBase&)>> m_onDone;

    /// Hears of one kind of request only.
    template <class Request>
    void After(std::function<void(Player&, const Request&)> call)
    {
        m_onDone.push_back([call = std::move(call)](Player& player, const GameMsgBase& request) {
            if (request.Type() == Request::kType)
                call(player, static_cast<const Request&>(request));
        });
    }
};

} // namespace World
