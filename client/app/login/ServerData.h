#pragma once
#include "client/core/Core.h"
#include "client/core/ServerStatus.h"

namespace ClientData {

/// One game server that players can log in to.
struct ServerData {
    u32 id{}; // stays the same when the list is reloaded
    std::string name; // the player's choice is kept by it
    std::string ip;
    i32 port{};
    std::string bserver; // where its bills are written
    ServerStatus serverStatus{};
    std::string label; // "新服", "推荐", "火爆"
    std::vector<std::string> whitelist; // client addresses that may always log in
    std::vector<std::string> blacklist; // packages for which it is closed
    // The provider of the map of nearby players: its key, its table, and the addresses of its two services
    std::string lbsWebServiceKey, lbsTableID, lbsTableUrl, lbsMapUrl;
};

} // namespace ClientData
