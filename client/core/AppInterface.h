#pragma once
#include "client/core/Core.h"

namespace BGM {
class BGMModule;
}
namespace Dance {
class DanceModule;
}
namespace GMClient {
class CClientCore;
}
namespace Modules::Network {
class NetworkModule;
}
namespace Modules::UI {
class GUIModule;
}
namespace Room {
class RoomModule;
}
namespace WeddingSite {
class WeddingSiteModule;
}

namespace Common {

/// The way to the modules, from everywhere. The first call makes the root and the module host.
class AppInterface {
public:
    static Modules::UI::GUIModule& GetGUIModule();
    static Modules::Network::NetworkModule& GetNetworkModule();
    static Dance::DanceModule& GetDanceModule();
    static Room::RoomModule& GetRoomModule();
    static BGM::BGMModule& GetBGMModule();
    static WeddingSite::WeddingSiteModule& GetWeddingSiteModule();

    /// The front to the server.
    static GMClient::CClientCore& ClientHandle();
};

} // namespace Common
