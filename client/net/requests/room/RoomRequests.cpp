/*
 * Binds the room requests to their message family and clears that family's push handlers in one
 * call. The room protocol is spread over five headers, for actions, lobby, party, rounds and
 * settings, which are included together here.
 */
#include "client/net/requests/room/RoomRequests.h"

#include "client/net/dispatch/Family.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"

namespace GMClient {

FAMILY(Room, "RoomMsgProcesser")

void RoomRequests::RemoveAllRoomPushRegisterMsg() { kRoomFamily.ForgetPushes(); }

} // namespace GMClient
