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

    /// The front to the server, with the link and every family of requests.
    static GMClient::CClientCore& ClientHandle();
    /// One family of that front, for a module that includes only its own: Requests<MailRequests>().SendMsg_Mail_Read(…).
    template <class Family>
    static Family Requests()
    {
        GetNetworkModule(); // A family has no state, but what it sends needs the module.
        return {};
    }
};

} // namespace Common
