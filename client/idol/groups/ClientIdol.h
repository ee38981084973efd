#pragma once
#include "client/core/Core.h"
#include "client/core/IClentDataProcesser.h"

namespace GMClient {
struct IdolExchangeInfo;
}

namespace ClientData {

/// The player's idol road. Its chapters come here.
struct IdolRoadInfo {
    struct Daily {
        u32 m_nLeftPoint = 0; // points left today
    } m_daily;
};

/// The player's idols.
class ClientIdol : public CSingleton<ClientIdol>, public IClentDataProcesser {
public:
    void ClearData() override;

    ClientData::IdolRoadInfo IdolRoadInfo;
    u32 mineGroupId = 0;

    /// What the player has taken from the idol shop; none before the server has told it. No message fills it yet.
    Shared<GMClient::IdolExchangeInfo> IdolExchangeInfo;
};

} // namespace ClientData
