#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

namespace GMClient {
struct GameMsg_Connect;
struct GameMsg_Disconnect;
} // namespace GMClient

namespace Modules::UI {
class WaitMask;
}

namespace ClientData {

/// Manages the connection to the selected game server and broadcasts its state.
class ClientConnent : public CSingleton<ClientConnent>, public IClentDataProcesser {
public:
    static constexpr Event<const GameMsg_Connect&> Str_OnConnectRes{"OnConnectRes"}; // an attempt has ended
    static constexpr Event<> Str_OnDisconnect{"OnDisconnect"}; // lost, or closed by ourselves

    ClientConnent();
    ~ClientConnent() override;

    bool IsConnented() const;

    /// Connects for a login that enters the game with the account's existing role.
    void Connect(std::string_view host, i32 port);
    /// A link to this very server answers at once, inside the call; one to another server is closed first.
    void ConnentServer(std::string_view host, i32 port);
    void DisConnent();

private:
    struct Server {
        std::string m_host;
        i32 m_port = 0;
        bool operator==(const Server&) const = default;
    };

    void Begin();
    void OnConnect(const GameMsg_Connect& msg);
    void OnDisconnect();

    Server m_wanted;
    Server m_tried; // the address of the connection, or of the pending attempt
    std::shared_ptr<Modules::UI::WaitMask> m_mask;
};

} // namespace ClientData
