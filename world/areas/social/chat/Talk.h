#pragma once
#include <functional>
#include <map>
#include <span>

#include "world/Player.h"

namespace World {

/// What a resident says, in each language that the residents speak.
struct Line {
    std::string_view m_english, m_chinese;

    std::string_view In(bool isChinese) const { return isChinese ? m_chinese : m_english; }
};

/// Tells what a resident once wrote in this language. A text that is none of the lines stays as it is.
inline void Retell(std::string& text, std::span<const Line> lines, bool isChinese)
{
    const auto written = [&](const Line& line) { return text == line.m_english || text == line.m_chinese; };
    if (const auto line = std::ranges::find_if(lines, written); line != lines.end())
        text = line->In(isChinese);
}

/// The language in which a player reads. The client tells it after the login and after each switch.
struct Tongue {
    bool m_isChinese = false;
};

/// Who has asked for this player's profile, and when. Their clients ask for the player's album next, in their own language.
struct Onlookers {
    std::map<u32, i64> m_since;
};

/// Whoever has written something to the players in their language writes it anew when one of them switches:
/// State<Rewriters>().m_onSwitch.push_back(…), in an area's Start.
struct Rewriters {
    std::vector<std::function<void(Player&)>> m_onSwitch;
};

/// Whether to speak Chinese to these players: there are persons among them, and all of those read it.
inline bool ReadChinese(const std::vector<Player*>& listeners)
{
    const auto isPerson = [](const Player* player) { return !player->IsResident() && player->IsOnline(); };
    return std::ranges::any_of(listeners, isPerson) && std::ranges::all_of(listeners, [&](Player* player) {
        return !isPerson(player) || player->State<Tongue>().m_isChinese;
    });
}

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
