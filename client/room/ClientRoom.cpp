/*
 * Sends the message for quitting halfway, and does nothing at all while the client is not
 * connected.
 */
#include "client/room/ClientRoom.h"

#include "client/app/AppInterface.h"
#include "client/net/CClientCore.h"
#include "client/protocol/RoomRoundMessages.h"

namespace ClientData {

/* static */ void ClientRoom::SendMsgQuitHalfway()
{
    CClientCore& client = AppInterface::ClientHandle();
    if (client.IsConnected())
        client.SendMsgQuitHalfway({});
}

} // namespace ClientData
