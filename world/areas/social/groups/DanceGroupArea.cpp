#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "world/Area.h"

namespace World {

/// TODO(social): The world keeps dance groups. Until then it refuses to found one, and to give a place at its altar.
class DanceGroupArea : public Area {
public:
    void Start() override
    {
        GameMsg_S2C_DanceGroup_CreateRes refusal;
        refusal.m_nMsgCode = kNotPossible;
        Answer<GameMsg_C2S_DanceGroup_Create>(refusal);
        GameMsg_S2C_GodBless_JoinFail noAltar;
        noAltar.m_nMsgCode = kNotPossible;
        Answer<GameMsg_C2S_GodBless_Join>(noAltar);
        Ignore<GameMsg_C2S_GodBless_Cancel>();
    }
};
AREA(DanceGroupArea)

} // namespace World
