#include "client/protocol/room/RoomActionMessages.h"
#include "world/areas/dance/round/DanceRounds.h"

namespace World {

/// Tells a race's room of a rider's boost. The race itself is a round of DanceRounds.
class RaceArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_UseBombGas>(this); }

    // Every client counts the boosts of all riders, and ignores one that the rider does not have.
    void On(Player& player, const GameMsg_C2S_UseBombGas&)
    {
        GameRoom* room = Get<Rooms>().Of(player);
        if (!room || !room->m_isDancing || !room->State<DanceRound>().IsRace() || !room->State<DanceRound>().Find(player))
            return;
        GameMsg_S2C_UseBombGasRes boost;
        boost.RoleID = player.Id();
        room->Send(boost);
    }
};
AREA(RaceArea)

} // namespace World
