#pragma once
#include "client/core/Singleton.h"

namespace Quovella {

/// What is known of the connection while it is lost. Connecting again in place comes here.
struct ReStartGame : CSingleton<ReStartGame> {
    bool IsConnecting = false;                                 // under way: a further loss is not told
    bool IsDisconnection = false;
};

} // namespace Quovella
