#include "client/protocol/social/FamilyMessages.h"
#include "world/Area.h"

namespace World {

/// TODO(social): The world keeps families. Until then it refuses to let anybody join one.
class FamilyArea : public Area {
public:
    void Start() override
    {
        GameMsg_S2C_ProcessFamilyApplicationRes refusal;
        refusal.m_nMsgCode = kNotPossible;
        Answer<GameMsg_C2S_ProcessFamilyApplication>(refusal);
    }
};
AREA(FamilyArea)

} // namespace World
