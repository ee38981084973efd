#pragma once
#include "client/core/IModule.h"

namespace Room {

/// Holds the open room; rooms come here.
class RoomModule : public IModule {
public:
    bool IsLocalPlayerInHotSpring() const { return false; }
};

} // namespace Room
