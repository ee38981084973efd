#pragma once
#include "client/core/Singleton.h"
#include "client/role/spirits/ClientSpiritData.h"

namespace ClientData {

/// The spirit that the local player leads, as the server has told it. ClientSpirit keeps it.
struct CarriedSpirit : CSingleton<CarriedSpirit>, Owner {
    static Shared<ClientSpiritData> Data() { return Singleton().m_data; } // or null
    static eSpiritSkillType SpriteUseSkillType();
    static bool SpriteIsUseSkillByType(eSpiritSkillType skillType);
    static void SendMsgGetCarrySkillReward(); // if there is one

    Shared<ClientSpiritData> m_data;
    bool m_hasReward = false; // Its carry skill has found something, which waits to be collected.
};

} // namespace ClientData
