#include "client/room/model/ClientRoom.h"

#include "client/core/AppInterface.h"
#include "client/net/CClientCore.h"
#include "client/protocol/room/RoomRoundMessages.h"

namespace ClientData {

/* static */ void ClientRoom::SendMsgQuitHalfway()
{
    CClientCore& client = AppInterface::ClientHandle();
    if (client.IsConnected())
        client.SendMsgQuitHalfway({});
}

} // namespace ClientData
