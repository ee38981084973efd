#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace GMClient {

namespace Network {
class TCPConnect;
}

struct GameMsg_Connect;
struct GameMsg_Disconnect;

/// The link to the server. What is said over it are the operations of the families, in client/net/requests.
class CClientCore : public CSingletonBase<CClientCore> {
public:
    void Init();
    void InitScriptProgresser();
    void Update();

    TCPConnect& Net();

    /// The actions are called for this and every later connect and disconnect, until they are replaced.
    void Connect(std::string_view server, u16 port, Callback<const GameMsg_Connect&> connectAction,
        Callback<const GameMsg_Disconnect&> disconnectAction);
    void DisConnect();
    bool IsConnected() const;
};

} // namespace GMClient
