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
class NetworkModule;
} // namespace GMClient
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
    static GMClient::NetworkModule& GetNetworkModule();
    static Dance::DanceModule& GetDanceModule();
    static Room::RoomModule& GetRoomModule();
    static BGM::BGMModule& GetBGMModule();
    static WeddingSite::WeddingSiteModule& GetWeddingSiteModule();

    /// The front to the server.
    static GMClient::CClientCore& ClientHandle();
};

} // namespace Common
