#pragma once
#include "client/protocol/player/PlayerFeatureRecords.h"
#include "client/protocol/player/RoleRecords.h"

namespace World {

/// What decorates a player's profile: player.State<Profile>().
struct Profile {
    BeautifyInfo m_cards;
    u32 m_theme = 0;
    u32 m_background = 0;
    u32 m_horseCard = 0;
    std::vector<PlayerPopularity> m_admirers; // Those who have given most come first.
    FIELDS(m_cards, m_theme, m_background, m_horseCard, m_admirers)
};

} // namespace World
