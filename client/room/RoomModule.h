#pragma once
#include "client/core/IModule.h"

namespace engine {
class Texture;
}

namespace Room {

/// Holds the open room; rooms come here.
class RoomModule : public IModule {
public:
    bool IsInRoom() const { return false; }
    void QuitRoom() {}
    Shared<const Texture> RampTexture() const { return {}; }   // the open room's; none without one
    bool IsLocalPlayerInHotSpring() const { return false; }
};

} // namespace Room
