#include "client/protocol/room/RoomRoundMessages.h"
#include "world/Area.h"

namespace World {

/// The client gives up its round on every way back to the login, whether it is in one or not.
class LogoutArea : public Area {
public:
    void Start() override { Ignore<GameMsg_C2S_QuitHalfway>(); }
};
AREA(LogoutArea)

} // namespace World
