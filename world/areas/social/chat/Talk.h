#pragma once
#include <functional>
#include <map>

#include "world/Player.h"
#include "world/core/Line.h"

namespace World {

/// Who has asked for this player's profile, and when. Their clients ask for the player's album next, in their own language.
struct Onlookers {
    std::map<u32, i64> m_since;
};

/// What a player sees of what residents have written is sent anew when he switches to another language:
/// State<Rewriters>().m_onSwitch.push_back(…), in an area's Start.
struct Rewriters {
    std::vector<std::function<void(Player&)>> m_onSwitch;
};

/// What a resident is saying to those nearby. Each of them hears it in the language that he reads.
struct Speech {
    Line m_line;
    std::string m_name; // It goes into the line.
    u32 m_chineseWriter = 0; // Whoever has written Chinese is answered so.

    std::string For(Player& listener) const
    {
        const bool isChinese = listener.Id() == m_chineseWriter || listener.State<Tongue>().m_isChinese;
        return Format(m_line.In(isChinese), m_name);
    }
};

void SayNearby(Player& resident, const Speech& speech);

} // namespace World
