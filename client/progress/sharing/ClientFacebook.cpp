/*
 * Takes the server's message about today's sharing and passes its flag to SetIsSharedToday, which
 * stores it and tells the listeners.
 */
#include "client/progress/sharing/ClientFacebook.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/protocol/progress/ActivityChargeMessages.h"

namespace ClientData {

CLIENT_DATA(ClientFacebook)

void ClientFacebook::RegisterMessage()
{
    AppInterface::Requests<ActivityRequests>().FacebookSyncInfoHandler(
        m_life([this](const GameMsg_S2C_Facebook_SynInfo& msg) { SetIsSharedToday(msg.m_bShare); }));
}

} // namespace ClientData
