#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// The player's idol road. Its chapters come here.
struct IdolRoadInfo {
    struct Daily {
        u32 m_nLeftPoint = 0;                                  // points left today
    } m_daily;
};

/// The player's idols.
class ClientIdol : public CSingleton<ClientIdol> {
public:
    ClientData::IdolRoadInfo IdolRoadInfo;
    u32 mineGroupId = 0;

    enum class Since { Today, Ever };

    /// How often the player has made an exchange of the idol shop; none before the server has told it.
    std::optional<u8> ExchangeCount(u8 exchangeId, Since since) const;
};

} // namespace ClientData
