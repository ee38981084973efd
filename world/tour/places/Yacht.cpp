/*
 * Brings the player from the city to the open party's yacht. JoinParty only sends the requests,
 * while BoardYacht also waits for the room through TheYacht.
 */
#include "world/tour/places/Yacht.h"

#include "client/social/party/ClientParty.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

void JoinParty(Finger& finger)
{
    ClientParty::Singleton().SendGetPartyRoomList(0);
    // Lets the list arrive before the party is joined.
    finger.Frames(2);
    ClientParty::Singleton().SendJoinParty(kOpenParty);
}

Room::PartyRoom& BoardYacht(Finger& finger)
{
    JoinParty(finger);
    return TheYacht(finger);
}

Room::PartyRoom& TheYacht(Finger& finger) { return dynamic_cast<Room::PartyRoom&>(UntilInRoom(finger)); }

} // namespace World
