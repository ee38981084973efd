#pragma once
#include "client/core/Core.h"

/// The scene of the map with its buildings. It comes here.
class WorldMapController : public Owner {
public:
    void Destroy() {}
};
