/*
 * Binds the party requests to their message family, and includes the lobby messages as well as the
 * party ones.
 */
#include "client/net/requests/room/PartyRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"

namespace GMClient {

FAMILY(Party, "PartyMsgProcesser")

} // namespace GMClient
