#include "client/protocol/room/RoomSettingsMessages.h"
#include "world/Area.h"

namespace World {

/// TODO(social): The world holds weddings. Until then it refuses to start one.
class WeddingArea : public Area {
public:
    void Start() override
    {
        GameMsg_S2C_StartWeddingFail refusal;
        refusal.m_nError = kNotPossible;
        Answer<GameMsg_C2S_StartWedding>(refusal);
    }
};
AREA(WeddingArea)

} // namespace World
