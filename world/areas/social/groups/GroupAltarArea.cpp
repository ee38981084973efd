#include "client/protocol/room/RoomActionMessages.h"
#include "world/Area.h"

namespace World {

/// TODO(social): The world holds the blessing ceremony. Until then it refuses to give a place at the altar.
class GroupAltarArea : public Area {
public:
    void Start() override
    {
        GameMsg_S2C_GodBless_JoinFail noAltar;
        noAltar.m_nMsgCode = kNotPossible;
        Answer<GameMsg_C2S_GodBless_Join>(noAltar);
        Ignore<GameMsg_C2S_GodBless_Cancel>();
    }
};
AREA(GroupAltarArea)

} // namespace World
