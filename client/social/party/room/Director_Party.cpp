/*
 * Sets up the yacht party as an outing with its own stage, and reports the player as in the room
 * after entering.
 */
#include "client/social/party/room/Director_Party.h"

#include "client/social/party/room/PartyRoom.h"

namespace Quovella {

Director_Party::Director_Party()
    : Director_Outing(Room::eRoomModel::PartyRoom,
          {.m_StageName = std::string(Room::PartyRoom::kStage), .m_StageID = Room::PartyRoom::kScene})
{}

void Director_Party::Enter()
{
    Director_Outing::Enter();
    SetIsInRoom(true);
}

} // namespace Quovella
