#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// The player's idols.
class ClientIdol : public CSingleton<ClientIdol> {
public:
    enum class Since { Today, Ever };

    /// How often the player has made an exchange of the idol shop; none before the server has told it.
    std::optional<u8> ExchangeCount(u8 exchangeId, Since since) const;
};

} // namespace ClientData
