#include "client/protocol/progress/ActivityLoginMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "world/Area.h"

namespace World {

/// TODO(progress): The world runs timed activities. Until then an exchange has no offers, and recycling has no rewards.
class ActivityArea : public Area {
public:
    void Start() override
    {
        Answer<GameMsg_C2S_Activity_GetActivityExchangeInfo>(GameMsg_S2C_Activity_GetActivityExchangeInfoRes());
        Answer<GameMsg_C2S_GetItemRecyle>(GameMsg_S2C_GetItemRecyleRes());
    }
};
AREA(ActivityArea)

} // namespace World
