#pragma once
#include "client/core/Singleton.h"
#include "client/core/Core.h"
#include "client/net/requests/ChatRequests.h"

namespace GMClient {

struct GameMsg_Connect;
struct GameMsg_Disconnect;

/// The one front to the server. Its requests stand with their families, in client/net/requests.
/// A request stores its callback in the slot of the answer's type; a later request of that type takes the place.
class CClientCore : public CSingletonBase<CClientCore>, public ChatRequests {
public:
    void Init();
    void InitScriptProgresser();
    void Update();

    void Connect(std::string_view server, u16 port, Callback<const GameMsg_Connect&> connectAction,
                 Callback<const GameMsg_Disconnect&> disconnectAction);
    void DisConnect();
    bool IsConnected() const;
};

} // namespace GMClient
