#include "client/protocol/pets/SpriteCatchMessages.h"
#include "world/Area.h"

namespace World {

/// The client reports the end of a catch when it comes back from a dance. The message has no reply.
class SpiritCatchArea : public Area {
public:
    // TODO(pets): The world has no spirits to catch yet, so there is nothing to release.
    void Start() override { Ignore<GameMsg_C2S_Sprite_EndCatching>(); }
};
AREA(SpiritCatchArea)

} // namespace World
