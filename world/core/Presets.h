#pragma once
#include <span>

#include "world/Area.h"
#include "world/core/Line.h"

namespace World {

inline constexpr int kUndressed = -1;
inline constexpr u32 kFirstRole = 1001; // Those below belong to the residents.

/// The data from which a role is made. The areas add their parts in Area::Prepare.
struct RolePreset {
    std::string_view m_account;
    Preset m_preset;
    std::string_view m_name;
    Sex_Type m_sex;
    int m_progress; // The level, in percent of the highest one in t_level.
    int m_look; // The number of an outfit that is picked from the wardrobe tables, or kUndressed.
    std::string_view m_birthday;
    std::string_view m_city;
    Line m_signature = {}; // Of a resident.
    u32 m_role = 0; // Of a resident too: the role id by which saved worlds know him, so nobody else may ever get it.
    u8 m_model = 0; // 0 means the first model of that sex.
};

const RolePreset& PreparedAccount(std::string_view account); // It throws for an unknown name.
std::span<const RolePreset> ResidentPresets();

/// Fills the role and the inventory of a player who already has a role id.
void ApplyPreset(Player& player, const RolePreset& preset);

} // namespace World
