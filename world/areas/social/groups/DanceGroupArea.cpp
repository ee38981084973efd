#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "world/Area.h"

namespace World {

/// TODO(social): The world keeps dance groups. Until then it refuses to found one.
class DanceGroupArea : public Area {
public:
    void Start() override
    {
        GameMsg_S2C_DanceGroup_CreateRes refusal;
        refusal.m_nMsgCode = kNotPossible;
        Answer<GameMsg_C2S_DanceGroup_Create>(refusal);
    }
};
AREA(DanceGroupArea)

} // namespace World
