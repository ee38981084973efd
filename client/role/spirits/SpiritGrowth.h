#pragma once
#include "client/role/spirits/ClientSpiritData.h"

struct Config_t_spirit_level;

namespace ClientData {

constexpr std::size_t kEvolutionMaterials = 3; // So many spirits are given for another one's next star.
/// Those that the player can give. The carried spirit is none of them.
std::vector<Shared<ClientSpiritData>> EvolutionMaterialsFor(const ClientSpiritData& spirit);

/// What more experience does for a spirit. What lies beyond the highest level is not taken, and costs nothing.
struct SpiritGrowth {
    u32 m_level = 0, m_exp = 0;
    u64 m_price = 0; // In gold.

    static SpiritGrowth Of(u32 level, u32 exp, u64 addExp, const Config_t_spirit_level& levels, u32 goldFor100Exp);
};

} // namespace ClientData
