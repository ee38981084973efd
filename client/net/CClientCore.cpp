/*
 * Forwards its calls to the CGameClient singleton and keeps no state of its own.
 */
#include "client/net/CClientCore.h"

#include "client/net/CGameClient.h"
#include "client/net/TCPConnect.h"
#include "client/net/requests/app/LoginRequests.h"

namespace GMClient {

void CClientCore::Init() { CGameClient::Singleton().Init(); }

void CClientCore::InitScriptProgresser() { CGameClient::Singleton().InitScriptProgresser(); }

void CClientCore::Update() { CGameClient::Singleton().Update(); }

// The reference is into state that Init replaces, so fetch it again after an Init instead of
// keeping it.
TCPConnect& CClientCore::Net() { return CGameClient::Singleton().Net(); }

void CClientCore::Connect(std::string_view server, u16 port, Callback<const GameMsg_Connect&> connectAction,
    Callback<const GameMsg_Disconnect&> disconnectAction)
{
    // Both handlers are in place before the connection starts, so its outcome cannot arrive ahead
    // of them.
    ConnectRequests().OnConnect(std::move(connectAction));
    ConnectRequests().OnDisconnect(std::move(disconnectAction));
    Net().Connect(server, port);
}

void CClientCore::DisConnect() { Net().Disconnect(); }

bool CClientCore::IsConnected() const { return CGameClient::Singleton().Net().IsConnected(); }

} // namespace GMClient
