#include "client/protocol/pets/FishMessages.h"
#include "world/Area.h"

namespace World {

/// TODO(pets): The world has fish to catch. Until then it refuses to start fishing.
class FishingArea : public Area {
public:
    void Start() override
    {
        GameMsg_S2C_StartFishingRes refusal;
        refusal.m_nMsgCode = kNotPossible;
        Answer<GameMsg_C2S_StartFishing>(refusal);
    }
};
AREA(FishingArea)

} // namespace World
