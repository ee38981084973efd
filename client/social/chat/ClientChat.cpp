#include "client/social/chat/ClientChat.h"

namespace ClientData {

CLIENT_DATA(ClientChat)

void ClientChat::ClearData() { m_AdminQueue.clear(); }

} // namespace ClientData
