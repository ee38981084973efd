#pragma once
#include "client/core/Singleton.h"
#include "client/core/Core.h"
#include "client/net/requests/LoginRequests.h"

namespace GMClient {

namespace Network {
class TCPConnect;
}

/// The one front to the server. Its requests stand with their families, in client/net/requests: one line for each.
/// A request stores its callback in the slot of the answer's type; a later request of that type takes the place.
class CClientCore : public CSingletonBase<CClientCore>,
                    public LoginRequests {
public:
    void Init();
    void InitScriptProgresser();
    void Update();

    TCPConnect& Net();

    /// The actions hear of this and of all later connects and losses, until others take their place.
    void Connect(std::string_view server, u16 port, Callback<const GameMsg_Connect&> connectAction,
                 Callback<const GameMsg_Disconnect&> disconnectAction);
    void DisConnect();
    bool IsConnected() const;
};

} // namespace GMClient
