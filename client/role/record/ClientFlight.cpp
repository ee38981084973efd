/*
 * Sends the request that unlocks a wing or vehicle, and on the reply adds the item to the list of
 * activated ones and tells the listeners.
 */
#include "client/role/record/ClientFlight.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientFlight)

void ClientFlight::SendMsgActivateFlightItem(u32 itemID)
{
    GameMsg_C2S_ActivateSceneFly msg;
    msg.m_nItemType = itemID;
    const auto activated = [this](const GameMsg_S2C_ActivateSceneFlyRes& reply) {
        // A repeated reply for a listed item stops here, so the list gains no duplicate and
        // neither event is raised again.
        if (isActivatedFlyItem(reply.m_nItemType))
            return;
        m_activated.push_back(reply.m_nItemType);
        Messenger::Broadcast(Str_OnActivatedFlightItemSuc, reply.m_nItemType);
        Messenger::Broadcast(MessengerEventDef::RefreshFlightState);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgActivateFly(msg, Modules::UI::Ask(m_life, activated, Modules::UI::Tell::Box));
}

} // namespace ClientData
