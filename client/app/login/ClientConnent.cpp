#include "client/app/login/ClientConnent.h"

#include "client/app/login/ClientLogin.h"
#include "client/core/app/AppInterface.h"
#include "client/net/CClientCore.h"
#include "client/net/TCPConnect.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/ui/message/UIMessageMgr.h"

namespace ClientData {

using namespace Modules::UI;

CLIENT_DATA(ClientConnent)

ClientConnent::ClientConnent() = default;
ClientConnent::~ClientConnent() = default;

bool ClientConnent::IsConnented() const { return AppInterface::ClientHandle().IsConnected(); }

void ClientConnent::Connect(std::string_view host, i32 port)
{
    ClientLogin::Singleton().SetIsDirectEnterGame(true);
    ConnentServer(host, port);
}

void ClientConnent::ConnentServer(std::string_view host, i32 port)
{
    m_wanted = {std::string(host), port};
    if (IsConnented() && m_tried == m_wanted) {
        if (!m_mask || !m_mask->IsUp()) // Else the link has only just opened, and its own announcement is still to come.
            Messenger::Broadcast(Str_OnConnectRes, GameMsg_Connect(true));
        return;
    }
    Log::Info("serverid={0},port={1}", host, port);
    m_mask = Hold<WaitMask>(m_life);
    if (!AppInterface::ClientHandle().Net().IsConnecting()) // else it begins when that attempt has ended
        Begin();
}

void ClientConnent::Begin()
{
    m_tried = m_wanted;
    AppInterface::ClientHandle().Connect(m_tried.m_host, static_cast<u16>(m_tried.m_port), {this, &ClientConnent::OnConnect},
        {this, &ClientConnent::OnDisconnect});
}

void ClientConnent::OnConnect(const GameMsg_Connect& msg)
{
    if (m_tried != m_wanted) { // the player has chosen another server meanwhile
        Begin();
        return;
    }
    Log::Info("Server Connent Succeed: {0}", msg.m_bSucceed);
    const std::shared_ptr<WaitMask> mask = std::move(m_mask); // comes down when everybody has heard
    Messenger::Broadcast(Str_OnConnectRes, msg);
}

void ClientConnent::OnDisconnect()
{
    Log::Warning("Server OnDisconnect!! ");
    UIMessageMgr::HideMsgWaitImmediate();
    Messenger::Broadcast(Str_OnDisconnect);
}

void ClientConnent::DisConnent()
{
    if (!IsConnented())
        return;
    AppInterface::ClientHandle().Net().TrySendMsg(); // what was said last shall still arrive
    AppInterface::ClientHandle().DisConnect();
}

} // namespace ClientData
