#pragma once
#include "client/core/Core.h"

namespace World {

/// Whom a player knows, by role id: player.State<FriendBook>().
struct FriendBook {
    std::map<u32, std::string> m_friends; // Each has the player's remark.
    std::vector<u32> m_applicants;
    std::vector<u32> m_blocked;
    std::vector<u32> m_liked;
    std::vector<u32> m_danceMates; // The latest comes first.
    FIELDS(m_friends, m_applicants, m_blocked, m_liked, m_danceMates)

    bool Blocks(u32 roleId) const { return std::ranges::count(m_blocked, roleId) > 0; }
};

} // namespace World
